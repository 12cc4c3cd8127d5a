#pragma once

#include <functional>
#include <string>

#include "engine/ui/Rect.h"
#include "game/Namespaces.h"

namespace engine {
class Image;
class Mask;
}

namespace core {

enum class SlideDirection { Up, Down, Left, Right };

/// Shows a new text by sliding it in while the old one slides out.
class TextSlideAndFadeTweener : public Component {
public:
    float animationDuration = 0;
    float fadeInDuration = 0;
    float fadeOutDuration = 0;
    float fadeInTargetAlpha = 1;
    float fadeOutTargetAlpha = 0;
    /// The text that is shown.
    Ref<Rect> textTransform;
    SlideDirection direction = SlideDirection::Up;
    /// Texts are seen only inside this component's rectangle while they slide.
    bool maskTextTransitions = true;
    bool showMaskImage = true;
    /// Places of the two texts outside. Down and left they change roles.
    Vec2 fadeOutVector{0, 0};
    Vec2 fadeInVector{0, 0};

    /// An empty text slides in the old one again. The callback gets the new text's place.
    void Tween(const std::string& textToDisplay, std::function<void(Ref<Rect>)> onTweenComplete = nullptr);
    void SetText(const std::string& text);
    std::string GetText() const;

    void OnCreated() override;

private:
    void AddMask();
    /// On the axis of the slide.
    Vec2 Offset(bool comingIn) const;
    void OnSlideEnded(Ref<Rect> leaving, Ref<Rect> coming, const std::function<void(Ref<Rect>)>& onTweenComplete);

    Ref<Rect> visibleTextTransform_;
    Vec2 textAnchoredPosition_{0, 0};
    /// Those that were added for the slide.
    Ref<Image> image_;
    Ref<Mask> mask_;
};

}
