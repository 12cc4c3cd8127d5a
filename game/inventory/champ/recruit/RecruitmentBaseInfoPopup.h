#pragma once

#include <functional>

#include "engine/tween/TweenHandle.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/device/IDeviceBackListener.h"
#include "game/ui/popup/PopupBase.h"

namespace character {

/// A text that slides in over the recruit tab. It is switched off when it has gone, and used again.
class RecruitmentBaseInfoPopup : public Component, public IDeviceBackListener {
public:
    static constexpr float IndentPercentage = 8, DoubleDigitIndentPercentage = 10;

    Ref<Label> titleText, descriptionText;
    Ref<Button> closeButton;
    Ref<Rect> popupRoot;
    float tweenDuration = 0.25f;

    void Show(std::function<void()> onHide = nullptr);
    void Hide();
    bool OnDeviceBack() override { return Hide(), true; }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    /// Says what it is to tell.
    virtual void InitializeData() = 0;
    void InitializeData(const std::string& title, const std::string& description);

    /// Over the whole parent, inactive.
    template <std::derived_from<RecruitmentBaseInfoPopup> T>
    static Ref<T> MakeOn(SceneObject& parent) {
        SceneObject& root = MakeRoot(parent);
        return root.Add<T>([&](T& popup) { popup.Build(root); });
    }

private:
    static SceneObject& MakeRoot(SceneObject& parent);
    void Build(SceneObject& root);
    float Away() const;

    std::function<void()> onHide_;
    TweenHandle slide_;
};

}
