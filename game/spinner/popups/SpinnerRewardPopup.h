/*
 * Declares the popup that presents a won reward and leaves the collecting to its listeners. The
 * owner makes it once, adds its listeners, and then calls Show with the data of a reward; a tap
 * doesn't close it by itself, so a listener has to call Hide.
 */
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/spinner/popups/SpinnerRewardData.h"
#include "game/ui/popup/PopupBase.h"

namespace spinner {

/// Shows the reward of a spin until it is collected.
class SpinnerRewardPopup : public PopupBase {
public:
    static constexpr const char *CLAIM_STRING = "CLAIM", *DEFAULT_HEADER = "CONGRATS!", *TRY_AGAIN_STRING = "TRY AGAIN";

    Ref<Image> rewardIcon, multiplierIcon;
    Ref<Label> rewardText, headerText, multiplierText;
    Ref<Button> collectButton, watchAdButton;
    Ref<Label> collectButtonText, watchAdButtonText, watchAdDescription;

    /// Hidden at first.
    static Ref<SpinnerRewardPopup> Make(SceneObject& parent);

    template <class T>
    void AddListenerOnCollectButton(T* owner, void (T::*action)()) {
        collectButton->onClick.Add(owner, action);
    }
    template <class T>
    void AddListenerOnWatchAdButton(T* owner, void (T::*action)()) {
        watchAdButton->onClick.Add(owner, action);
    }
    void SetInteractable(bool interactable);

    using PopupBase::Hide;
    using PopupBase::Show;
    // The using lines above keep the base's overloads reachable, which this name would otherwise
    // hide; the definition needs them to start the opening.
    void Show(const SpinnerRewardData& data);
    /// Does nothing when it isn't shown.
    void Hide();
    void OnHideCompleted() override;

private:
    void ApplyRewardConfig();
    void ApplyMultiplierReward(bool shown);
    void setAdButtonStateFor2xReward(bool shown);
    void ResetPopup();

    // A copy, so the caller's data needn't outlive the call to Show.
    SpinnerRewardData rewardData;
};

}
