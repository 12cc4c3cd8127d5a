#pragma once

#include "engine/animation/Animator.h"
#include "game/core/device/IDeviceBackListener.h"
#include "game/ui/build/PopupCard.h"

namespace challenges {

/// What the popups of the quest screens share: they lie over a shade, take the back key, fade out with a sound, and go
/// with their screen.
class ChallengePopup : public Component, public IDeviceBackListener {
public:
    Ref<Animator> popupAnimator;

    /// At once.
    virtual void CleanUp() { Owner().SetActive(false); }

    bool OnDeviceBack() override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    /// An inactive card below the root of a screen.
    static PopupCard MakeCardOn(SceneObject& screen, std::string name, const CardStyle& style);
    /// `then` comes after `CleanUp`. Nothing happens while it is closing already.
    void Close(std::function<void()> then = nullptr);

private:
    bool isClosing_ = false;
};

}
