#pragma once

#include "engine/paint/Coat.h"
#include "engine/paint/LetterSheet.h"
#include "engine/paint/Pictures.h"
#include "engine/ui/Label.h"

namespace engine {

class InputField;

/// Paints a label glyph by glyph, so that texts which code has bent or faded need nothing of their own.
class LabelPainter {
public:
    LabelPainter(Brush& brush, LetterSheet& letters, Pictures& pictures)
        : brush_(brush), letters_(letters), pictures_(pictures) {}

    void Paint(Label& label, const Placement& place);
    /// The text of a field, with its caret while it has the focus, moved so that the caret is seen.
    void Paint(const InputField& field, Placement place);

private:
    void PaintGlyphs(Label& label, const Coat& coat);
    void PaintLetter(char32_t code, const Label::Glyph& glyph, const Coat& coat);
    void PaintBox(const Placement& place, const Span& box, const std::array<Pixel, 4>& colors,
                  SDL_Texture* picture = nullptr, const Span& uv = {{0, 0}, {1, 1}});

    Brush& brush_;
    LetterSheet& letters_;
    Pictures& pictures_;
};

}
