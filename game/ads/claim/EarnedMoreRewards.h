#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/ads/claim/EarnedMoreReward.h"
#include "game/ads/claim/EarnedMoreRewardDriver.h"
#include "game/ui/widgets/LoadingButton.h"

namespace ui {
class ButtonEffects_JumpStretchSqueeze;
}

namespace ads {

/// A free claim: its reward, and a button that counts down to the next one.
class EarnedMoreRewards : public Component {
public:
    /// False once the server has offered none: then no badge tells of it.
    static inline Global<bool> IsOffered{[] { return true; }};

    Ref<Label> m_rewardText, m_claimText;
    Ref<Image> m_rewardIcon;
    Ref<ButtonEffects_JumpStretchSqueeze> m_hop;
    /// The second one is the offer itself, which can be tapped too.
    Ref<LoadingButton> loadingButton, m_smallButton;
    Ref<IEarnedMoreRewardDriver> iearnedDriver;
    /// Seconds between two looks at the clock.
    int m_UpdateFrequency = 1;

    /// A row for a list.
    static Ref<EarnedMoreRewards> Make(SceneObject& parent);

    void FetchReward();
    void OnRewardClaim();

    void OnCreated() override { m_rewardText->text = ""; }
    void OnStart() override { FetchReward(); }
    void OnEnabled() override { ShowWhetherItIsDue(); }

private:
    Routine IeFetchDailyReward();
    Routine IeClaimReward();
    /// False for an answer without a reward.
    bool SetUI();
    void StoreTimes() const;
    void WaitForReset();
    void WaitForNextClaim();
    void OnTimerComplete();
    void OnSuccess();
    void ActivateClaim(bool show);
    void SetInteractable(bool value);
    void ShowWhetherItIsDue();

    EarnedMoreReward earnedMoreReward_;
    Running fetchRoutine_, ieClaimRoutine_, timerRoutine_, resetRoutine_;
};

}
