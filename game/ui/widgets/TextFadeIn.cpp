/*
 * Hides a label, then raises the alpha of its glyphs tick by tick, in a wave that runs up to the
 * last visible one.
 */
#include "game/ui/widgets/TextFadeIn.h"

#include "engine/ui/Label.h"

namespace ui {

void TextFadeIn::OnCreated() { m_TextComponent = Get<Label>(); }

Routine TextFadeIn::FadeInText(float delay) {
    co_await Seconds(delay);
    if (!m_TextComponent) co_return;
    m_TextComponent->SetAlpha(0);
    m_TextComponent->Rebuild();
    // A wave from the first character that still fades to the last one; one more joins it at every tick.
    int first = 0, last = 0;
    for (bool done = false; !done;) {
        int count = CharacterCount();
        for (int i = first; i <= last; ++i) {
            // A blank between words never counts as finished; the next finished character moves
            // first past it and is counted again a tick later.
            if (!FadeIn(i) || ++first != count) continue;
            (*OnComplete)();
            co_await Seconds(1);
            done = true;
        }
        if (last + 1 < count) ++last;
        co_await Seconds(0.25f - 0.2f);
    }
}

int TextFadeIn::CharacterCount() const {
    auto& glyphs = m_TextComponent->Glyphs();
    // The search runs from the back, so "Hi " gives 2.
    auto shown = std::find_if(glyphs.rbegin(), glyphs.rend(), [](auto& glyph) { return glyph.visible; });
    return static_cast<int>(glyphs.rend() - shown);
}

bool TextFadeIn::FadeIn(int character) const {
    auto& glyphs = m_TextComponent->Glyphs();
    if (character >= static_cast<int>(glyphs.size()) || !glyphs[static_cast<size_t>(character)].visible) return false;
    auto& colors = glyphs[static_cast<size_t>(character)].colors;
    // From 0 a character needs eight ticks: seven bring it to 252, and the eighth is capped at
    // 255.
    for (auto& color : colors) color.a = static_cast<uint8_t>(std::min(color.a + 36, 255));
    return colors[0].a == 255;
}

}
