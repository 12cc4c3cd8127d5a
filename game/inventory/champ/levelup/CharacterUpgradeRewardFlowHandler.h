#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/common/lifetime/Once.h"
#include "game/inventory/champ/levelup/CharacterUpgradeInfo.h"
#include "game/rewards/pages/MarqueeRewardPage.h"

namespace character {

class CharacterGradesInfo;

/// Leafs through what a champ has gained with his new grade: strengths, then slots for gear, then places for recruits.
/// The player taps on, or waits. What has no page is handed back at the end.
class CharacterUpgradeRewardFlowHandler : public Component {
public:
    static constexpr const char* Template = "popups/champ_upgrade_pages";
    static constexpr size_t maxRecruitSlotPerRewardPage = 2, maxGearSlotPerRewardPage = 3;
    static constexpr double autoScrollTime = 4, gradeInitializeDelay = 1.75, RewardsInitializeDelay = 2.75;

    /// Copied for each page; rewards without one are left out.
    Ref<rewards::MarqueeRewardPage> marqueeChampStatsRewardPageTemplate, marqueeRecruitSlotRewardPageTemplate,
        marqueeGearSlotUnlockRewardPageTemplate;
    Ref<SceneObject> rewardsHolder;
    Ref<Button> seeRewardsButton, continueButton, tappableBgButton;
    Ref<CharacterGradesInfo> characterGradesInfo;
    /// Its own text is the format.
    Ref<Label> gradeText;

    static void Register();

    void Initialize(const Item& champ, const gameContent::Costs& rewards,
                    CharacterUpgradeInfo::OnRewardsLeft onRewardCollectedAction);

private:
    using Costs = gameContent::Costs;

    void Sort(const Costs& rewards);
    void AddGearSlotRewards();
    Routine CollectRewardsAsync();
    void CollectRewards();
    bool HasPages() const {
        return !champStatRewards_.empty() || !gearSlotRewards_.empty() || !recruitSlotRewards_.empty();
    }
    void ShowPage(const Ref<rewards::MarqueeRewardPage>& page, const Costs& entries);
    Routine AutoScrollTap();
    void OnBackgroundTapped();
    void OnScreenTap();
    void EndFlow();
    /// The player has done something: the page doesn't turn by itself now.
    void TakeTap();
    void SetButtonsInteractable(bool interactable);

    Item champ_;
    Costs champStatRewards_, gearSlotRewards_, recruitSlotRewards_, otherRewards_;
    CharacterUpgradeInfo::OnRewardsLeft onComplete_;
    Ref<rewards::MarqueeRewardPage> currentRewardPage_;
    Running autoScrollRoutine_;
    bool isLastPage_ = false;
};

}
