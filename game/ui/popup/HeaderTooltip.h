#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/tween/TweenHandle.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Rect.h"
#include "game/core/device/IDeviceBackListener.h"
#include "game/core/remoteconfig/GameServices.h"

namespace ui {

/// The base of the tooltips that hang below a counter: they grow and fade in, and swallow the back key while open.
class HeaderTooltip : public Component, public IDeviceBackListener {
public:
    static constexpr float SCALE_DURATION = 0.2f, FADE_DURATION = 0.15f;

    bool OnDeviceBack() override { return true; }
    /// An override calls it.
    void OnCreated() override;
    /// An override calls it.
    void OnDisabled() override;

protected:
    /// Activates it and takes the back key.
    void Open();
    /// Gives the back key free, shrinks, and deactivates it.
    void Close(std::function<void()> onClosed = nullptr);
    /// Each takes the place of the movement that is under way, whose callback then never comes.
    void AnimateIn(std::function<void()> onComplete = nullptr);
    void AnimateOut(std::function<void()> onComplete);

    /// A record of the remote settings; empty when it is missing or can't be read.
    template <class Texts>
    static Texts ReadTexts(const char* key) {
        Texts texts{};
        Guarded(key, [&] { texts = GameServices::RemoteConfig().GetData<Texts>(key); });
        return texts;
    }
    /// One of its texts as labels take it.
    static std::string Prepare(std::string_view text);
    static std::string Prepare(const std::vector<std::string>& lines);

    Ref<CanvasGroup> canvasGroup;
    Ref<Rect> rectTransform;

private:
    void Animate(float to, Ease ease, std::function<void()> onComplete);
    void TakeBackKey(bool take);

    TweenHandle movement_;
    bool hasBackKey_ = false;
};

}
