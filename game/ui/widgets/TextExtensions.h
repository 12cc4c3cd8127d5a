#pragma once

#include <functional>

#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace ui {

class TextExtensions {
public:
    /// What the text needs on one line and the offset together, but no less than the minimum.
    static float GetPreferredWidth(const Ref<Label>& text, float offset, float minWidth) {
        return std::max(minWidth, (text ? text->PreferredWidth() : 0) + offset);
    }
    /// The colour stays; the alpha ends at 0 and 1.
    static void SetAlpha(const Ref<Label>& text, float alpha) {
        if (text) text->SetAlpha(alpha);
    }
    static void FadeOutAnimation(const Ref<Label>& text, std::function<void()> OnFadeOutComplete = nullptr);
    static void FadeInAnimation(const Ref<Label>& text, std::function<void()> OnFadeInComplete = nullptr);
};

}
