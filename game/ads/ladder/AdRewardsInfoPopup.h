#pragma once

#include <functional>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/ads/EAdFinishedState.h"
#include "game/gameContent/data/AdsPlacementDto.h"
#include "game/ui/popup/PopupBase.h"

namespace ads {

/// Shows what the next video on the ladder brings, plays it, and lets the player collect.
class AdRewardsInfoPopup : public PopupBase {
public:
    using Ladder = gameContent::AdsABTestRewardsDto;

    Ref<Label> titleText, buyButtonText;
    Ref<Button> buyButton;
    Ref<Image> bundleImage;
    /// For the levels of the ladder.
    Ref<SceneObject> steps;
    std::vector<Ref<SceneObject>> rectTransformToRebuild;

    static void Register();
    /// Tells at its end whether a video was watched.
    static void Open(const Ladder& ladder, std::function<void(bool)> onClose);

    void Show(const Ladder& ladder, std::function<void(bool)> callback);
    void OnBuyClicked();

    void Show(float delay) override;
    void Close() override;
    bool OnDeviceBack() override;
    void OnHideCompleted() override;
    void OnDestroyed() override { TellOpener(); }

private:
    static constexpr const char* Template = "popups/ad_rewards_info";

    void Initialize();
    void OnVideoEnded(EAdFinishedState state);
    Routine WaitForRewardCollection();
    void TellOpener();

    Ladder ladder_;
    size_t ladderLevel_ = 0;
    /// Of the ladder, before the video.
    std::string statusBefore_;
    bool hasAdCompletedSuccessfully_ = false;
    /// It has answered since the video ended.
    bool isServerInReach_ = false;
    std::function<void(bool)> adCompletedCallback_;
};

}
