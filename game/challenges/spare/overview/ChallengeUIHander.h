#pragma once

#include "engine/ui/ScrollView.h"
#include "game/challenges/screens/cards/ChallengeCardView.h"
#include "game/challenges/screens/popups/ChallengeHeroPopup.h"
#include "game/challenges/screens/popups/ChallengeProgressPopup.h"
#include "game/challenges/screens/rewards/SeasonReward.h"
#include "game/ui/widgets/InlineTextSpriteData.h"

namespace ui {
struct Page;
}

namespace challenges {

/// A screen with today's and the season's quests in one list. It counts both down and answers claims; its owner puts
/// the cards and the milestones' tiles on it.
class ChallengeUIHander : public Component {
public:
    static constexpr float DELAY_FOR_SLIDER_PROGRESS = 1.15f;

    /// The season has ended, or the time for collecting its rewards.
    static inline Global<Event<>> onTimeEnd;

    Ref<Label> dailyChallengeTimeLabel, seasonChallengeTimeLabel;
    InlineTextSpriteData m_DailyChallengeTimeTextSpriteData, m_SeasonChallengeTimeTextSpriteData;
    Ref<SceneObject> m_dailyChallengeCardHolder, m_seasonChallengeCardHolder, layoutParent;
    Ref<ChallengeCardView> m_challengeCard;
    Ref<ScrollView> m_challengeScrollRect;
    Ref<ChallengeProgressPopup> progressPopup;
    Ref<ChallengeInfoPopup> infoPopup;
    Ref<ChallengeHeroPopup> heroPopup;
    Ref<Animator> shieldAnim;

    /// `Clear` destroys them.
    std::vector<Ref<SceneObject>> addedEntries;
    /// In the order of the milestones.
    std::vector<Ref<SeasonReward>> seasonRewards;
    std::vector<Ref<ChallengeCardView>> challengeCardViewList;
    /// -1 for none.
    int cardIndexToScroll = -1;

    static Ref<ChallengeUIHander> Make(Page& page);

    void Initialize();
    void Clear();
    void startTimer();
    void onClaimedRewardEvent() { StartRoutine(claimReaction_, OnClaimReward()); }
    void OnMilestoneUpdated();
    void PlayShieldEffect();
    void OnFueShow() { m_challengeScrollRect->vertical = false; }
    void OnFueHide() { m_challengeScrollRect->vertical = true; }
    Routine snapChallengeToRewardItem(bool skipDelay, std::function<void()> onSnapCompleted);

    void OnEnabled() override { startTimer(); }
    void OnDisabled() override { claimReaction_.Stop(); }

private:
    void ShowTimes(int seasonRemainingTime);
    void StopTimers();
    Ref<SeasonReward> TileAt(int index) const;
    Routine RefreshLayout();
    Routine OnClaimReward();

    Running seasonTimer_, bufferTimer_, claimReaction_;
    Subscription shieldBounces_;
};

}
