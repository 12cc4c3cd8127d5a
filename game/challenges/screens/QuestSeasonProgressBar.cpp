/*
 * Turns the season's points into a bar that fills towards the next milestone, with that
 * milestone's reward beside it. Make builds the parts hidden; OnStart then ties the component to
 * the claim event and to changes of the challenge data, and both lead to UpdateSeasonProgress.
 * That method reads everything afresh from the ChallengeFlowCoordinator, takes the stretch to show
 * from LegToNextMilestone and animates the slider to it. The shield's animation names link
 * MakeShield, UpdateSeasonProgress and PlayShieldEffect and have to agree in all three.
 */
#include "game/challenges/screens/QuestSeasonProgressBar.h"

#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/screens/QuestProgress.h"
#include "game/challenges/screens/cards/ChallengeCardView.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/effects/ClipSwell.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"

namespace challenges {

using gameContent::MilestoneData;

namespace {

// A stretch between two milestones: the points made on it and its whole length.
struct Leg {
    int points, target;
};

/// Counted from the milestone that was reached last; at the track's end, from the one before it.
Leg LegToNextMilestone(const ChallengeFlowCoordinator& seasons) {
    // Reads the locked next milestone without a check, so the caller has to make sure that there
    // is one. Until a first milestone is reached the leg starts at zero points.
    Leg whole{seasons.GetCurrentCpPoints(), seasons.LockedNextMilestoneData->requiredCPPoints};
    const auto& current = seasons.CurrentMilestoneData;
    if (!current) return whole;
    // With 160 points, a current milestone at 100 and the next at 250, this gives 60 of 150.
    Leg part{whole.points - current->requiredCPPoints, whole.target - current->requiredCPPoints};
    if (current->IsLastMilestone) {
        // The last milestone has nothing after it, so the leg that led up to it is measured and
        // surplus points are cut off. With the target at 500, the milestone before at 400 and 530
        // points this gives 100 of 100. If no milestone has the number one lower, the leg begins
        // at 0.
        auto before =
            std::ranges::find(seasons.PremiumMilestoneData, current->milestone - 1, &MilestoneData::milestone);
        int begin = before == seasons.PremiumMilestoneData.end() ? 0 : before->requiredCPPoints;
        part = {std::min(whole.points, whole.target) - begin, whole.target - begin};
    }
    // Points below the current milestone's own requirement would make the leg negative; it is then
    // shown as 0 of that requirement.
    return part.points < 0 ? Leg{0, current->requiredCPPoints} : part;
}

}

// The swell's strengths are keyed by clip name, so a clip renamed in the controller has to be
// renamed in the strengths and in the calls to Trigger too.
Ref<Animator> QuestSeasonProgressBar::MakeShield(SceneObject& parent, float size) {
    SceneObject& shield = Icon(parent, "trophy", size)->Owner();
    shield.Add<launchpad::ClipSwell>(
        [](launchpad::ClipSwell& swell) { swell.strengths = {{"Bounce", 0.3f}, {"BounceMulti", 0.2f}}; });
    return shield.Add<Animator>([](Animator& made) {
        made.controller = std::make_shared<AnimatorController>(AnimatorController{
            .clips = {{"Rest"}, {.name = "Bounce", .length = 0.3f}, {.name = "BounceMulti", .length = 0.6f}}});
    });
}

// The component sits on the holder and not on the row. Hiding the row therefore leaves the
// component's own object active, and a later update can show the row again.
Ref<QuestSeasonProgressBar> QuestSeasonProgressBar::Make(SceneObject& parent, float height) {
    SceneObject& holder = Column(parent);
    holder.name = "SeasonProgress";
    return holder.Add<QuestSeasonProgressBar>([&](QuestSeasonProgressBar& bar) {
        SceneObject& row = FixSize(Row(holder), {-1, height});
        row.SetActive(false);
        bar.content = &row;
        bar.shieldAnim = MakeShield(row, height);
        bar.seasonProgressSlider = Grow(ProgressBar(row, Tone::Accent(), 30));
        bar.challengePointsLabel = WriteLine(bar.seasonProgressSlider->Owner(), "", Small);
        bar.challengePointsLabel->alignment = Align::Center;
        bar.challengePointsLabel->bold = true;
        Stretch(bar.challengePointsLabel->Owner());
        bar.seasonCompletedImage = Icon(row, "", height);
        bar.nextRewardParent = &bar.seasonCompletedImage->Owner();
        bar.freeTag = Pill(row, "FREE", Tone::Quiet(), 18)->Owner().Parent();
        bar.premiumTag = Pill(row, "PREMIUM", Tone::Gold(), 18)->Owner().Parent();
    });
}

void QuestSeasonProgressBar::OnStart() {
    ChallengeCardView::startShieldAnim->Add(this, &QuestSeasonProgressBar::PlayShieldEffect);
    ChallengeFlowCoordinator::onClaimRewardEvent->Add(this, &QuestSeasonProgressBar::UpdateSeasonProgress);
    ChallengeFlowCoordinator::Instance()->OnChallengeDataUpdated.Add(this,
                                                                     &QuestSeasonProgressBar::UpdateSeasonProgress);
}

// Without an active season or a locked next milestone the content is hidden and nothing below
// runs; LegToNextMilestone relies on that check.
void QuestSeasonProgressBar::UpdateSeasonProgress() {
    ChallengeFlowCoordinator& seasons = *ChallengeFlowCoordinator::Instance();
    bool hasMilestone = seasons.GetCurrentActiveChallengeData() && seasons.LockedNextMilestoneData;
    SetVisible(content, hasMilestone);
    if (!hasMilestone) return;
    seasons.GetFirstMilestoneData();
    Trigger(shieldAnim, "BounceMulti");

    auto [points, target] = LegToNextMilestone(seasons);
    SetText(challengePointsLabel, Fill("{0}/{1}", points, target));
    // Before the first milestone is reached no reward is pictured.
    seasons.CurrentMilestoneData ? SetNextMilestoneRewardIcon() : SetVisible(nextRewardParent, false);
    SetVisible(premiumTag, seasons.IsPremiumMember());
    SetVisible(freeTag, !seasons.IsPremiumMember());

    float end = PartOf(static_cast<float>(points), static_cast<float>(target));
    // The bar never runs backwards. If it stands at 0.9 and a new leg begins at 10 of 100, it
    // drops to 0 and fills up to 0.1.
    if (end < seasonProgressSlider->Value()) seasonProgressSlider->Set(0);
    // An earlier fill that is still running would go on writing to the same slider, so it is ended
    // before the new one starts.
    filling_.Kill();
    filling_ =
        Tween::To(seasonProgressSlider, &Slider::Value, &Slider::Set, end, 1.5).Ease(seasonProgressSliderEaseType);
}

// Without reward data the icon stays as it was. At the track's end, or for a NoReward entry, it is
// hidden.
void QuestSeasonProgressBar::SetNextMilestoneRewardIcon() {
    ChallengeFlowCoordinator& seasons = *ChallengeFlowCoordinator::Instance();
    auto reward = seasons.GetNextMilestoneReward();
    if (!reward) return;
    bool isAtEnd = seasons.CurrentMilestoneData && seasons.CurrentMilestoneData->IsLastMilestone;
    bool isAhead = reward->dailyRewardType != gameContent::RewardType::NoReward && !isAtEnd;
    if (isAhead || !nextRewardParent)
        wallet_and_xp::CurrencyIconConfig::Instance()->LoadCurrencyIcon(*reward, seasonCompletedImage);
    // This has to follow the loading, since the icon is shown only if the image holds a sprite by
    // now.
    SetVisible(nextRewardParent, isAhead && seasonCompletedImage->sprite);
}

void QuestSeasonProgressBar::PlayShieldEffect() {
    if (Owner().ActiveInHierarchy()) Trigger(shieldAnim, "Bounce");
}

}
