/*
 * Builds a screen of quests, keeps its countdowns going and plays out what a claim changes. Make
 * wires the parts once, Initialize readies them for a showing, and Clear drops what the owner has
 * added. The state of the season is read afresh from the shared ChallengeFlowCoordinator whenever
 * it is needed. A claim runs OnClaimReward, which updates the tiles and leaves a card's index in
 * cardIndexToScroll for snapChallengeToRewardItem.
 */
#include "game/challenges/spare/overview/ChallengeUIHander.h"

#include "engine/ui/Layout.h"
#include "game/challenges/bi/ChallengeBi.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/screens/QuestSeasonProgressBar.h"
#include "game/core/time/ServerCountdown.h"
#include "game/core/time/TimeUtility.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace challenges {

namespace {

ChallengeFlowCoordinator& Seasons() { return *ChallengeFlowCoordinator::Instance(); }

std::string TimeLeft(InlineTextSpriteData& icon, int seconds) {
    // Below one second the icon goes as well, so the label is quite empty.
    return seconds < 1 ? "" : icon.GetFormat() + " " + QuestTimer::TimeText(seconds);
}

/// Answers the label for the time.
Ref<Label> AddHeading(SceneObject& list, const char* title) {
    SceneObject& row = Row(list);
    Share(WriteLine(row, title, Large));
    return WriteLine(row, "", Small + 2, Tone::Dim());
}

}

Ref<ChallengeUIHander> ChallengeUIHander::Make(Page& page) {
    return page.body.Add<ChallengeUIHander>([&](ChallengeUIHander& screen) {
        screen.shieldAnim = QuestSeasonProgressBar::MakeShield(page.header, 72);
        screen.heroPopup = ChallengeHeroPopup::Make(page.root);
        screen.progressPopup = ChallengeProgressPopup::Make(page.root);
        // The progress popup owns this one, so it has to be made first.
        screen.infoPopup = screen.progressPopup->challengeInfoPopup;
        screen.m_challengeCard = ChallengeCardView::Make(page.sheet, page.sheet, screen.heroPopup);

        SceneObject& list = List(page.body, {.gap = 16});
        screen.layoutParent = &list;
        screen.m_challengeScrollRect = page.body.GetInChildren<ScrollView>(true);
        screen.dailyChallengeTimeLabel = AddHeading(list, "Today");
        screen.m_dailyChallengeCardHolder = &Column(list, {.gap = 16});
        screen.seasonChallengeTimeLabel = AddHeading(list, "This season");
        screen.m_seasonChallengeCardHolder = &Column(list, {.gap = 16});
        screen.m_DailyChallengeTimeTextSpriteData.spriteIndexOrName = "clock";
        screen.m_SeasonChallengeTimeTextSpriteData.spriteIndexOrName = "hourglass";
    });
}

void ChallengeUIHander::Initialize() {
    // RefreshLayout waits for the end of the frame before it snaps, so an owner that wants a card
    // in view sets the index after this call and before then; at -1 the list stays where it is.
    cardIndexToScroll = -1;
    addedEntries.clear();
    shieldBounces_ = ChallengeCardView::startShieldAnim->Add([this] { PlayShieldEffect(); });
    progressPopup->CleanUp();
    infoPopup->CleanUp();
    heroPopup->CleanUp();
    ShowTimes(Seasons().GetSeasonRemainingTime());
    StartRoutine(RefreshLayout());
    // Without a season the screen is still reset and laid out, but nothing is marked as seen and
    // no opening is reported.
    if (!Seasons().GetCurrentActiveChallengeData()) return;
    Seasons().MarkQuestsSeen();
    ChallengeBi().SendQuestViewOpenBi();
}

void ChallengeUIHander::Clear() {
    // The member is emptied before the first entry is destroyed, so nothing can reach a
    // half-destroyed list through it.
    for (const auto& entry : std::exchange(addedEntries, {})) Destroy(entry);
    StopTimers();
    ChallengeBi().SendQuestViewGoneBi();
    seasonRewards.clear();
    challengeCardViewList.clear();
}

// ---- countdowns

void ChallengeUIHander::ShowTimes(int seasonRemainingTime) {
    // A day can't outlast its season: with 50000 seconds left today and 3000 in the season, both
    // labels count from 3000.
    int today = std::min(Seasons().GetDailyChallengeRemainingTime(), seasonRemainingTime);
    dailyChallengeTimeLabel->text = TimeLeft(m_DailyChallengeTimeTextSpriteData, today);
    seasonChallengeTimeLabel->text = TimeLeft(m_SeasonChallengeTimeTextSpriteData, seasonRemainingTime);
}

void ChallengeUIHander::startTimer() {
    // Runs on every enabling, so earlier countdowns must go first or the end would be announced
    // twice.
    StopTimers();
    int64_t now = TimeUtility::GetServerTime();
    auto onEnd = [] { (*onTimeEnd)(); };
    if (int left = Seasons().GetSeasonRemainingTime(); left > 0)
        StartRoutine(seasonTimer_, CountDownTo(now + left, [this](int seconds) { ShowTimes(seconds); }, onEnd));
    // This countdown shows nothing; it only raises the same event when it ends.
    if (int left = Seasons().GetBufferRemainingTime(); left > 0)
        StartRoutine(bufferTimer_, CountDownTo(now + left, nullptr, onEnd));
}

void ChallengeUIHander::StopTimers() {
    seasonTimer_.Stop();
    bufferTimer_.Stop();
}

// ---- claims

Ref<SeasonReward> ChallengeUIHander::TileAt(int index) const {
    // Null for an index outside the list, such as that of the next milestone when the last one is
    // redeemed.
    return index >= 0 && index < std::ssize(seasonRewards) ? seasonRewards[static_cast<size_t>(index)] : nullptr;
}

void ChallengeUIHander::OnMilestoneUpdated() {
    const auto& record = Seasons().currentUserChallengeData;
    // The number redeemed is also the index of the tile after them, which is now the current one.
    if (auto tile = record ? TileAt(record->lastRedeemedMilestone) : nullptr) tile->UpdateCurrentMilestone(true);
}

void ChallengeUIHander::PlayShieldEffect() {
    // The event may come while the screen is hidden, when there is nothing to animate.
    if (Owner().ActiveInHierarchy()) Trigger(shieldAnim, "Bounce");
}

Routine ChallengeUIHander::OnClaimReward() {
    co_await Seconds(DELAY_FOR_SLIDER_PROGRESS);
    // Read after the wait, so that changes made during it count.
    auto season = Seasons().GetCurrentActiveChallengeData();
    auto record = Seasons().currentUserChallengeData;
    if (!season || !record) co_return;
    Trigger(shieldAnim, "BounceMulti");
    int redeemed = record->lastRedeemedMilestone;
    // With 2 redeemed and 4 completed, tiles 0 and 1 turn redeemed and tile 2 claimable; tile 3
    // has to wait its turn, though it is completed.
    for (int i = 0; i < std::ssize(season->rewardsDashboard); ++i) {
        Ref<SeasonReward> tile = TileAt(i);
        if (tile && i < redeemed) tile->RedeemedReward();
        if (tile && i == redeemed && i < record->lastCompletedMilestone) tile->UpdateClaimableStatus();
    }
    if (auto tile = TileAt(redeemed)) tile->UpdateRewardViews(true);

    // The first card with a reward to collect is the next to be shown; without one the list
    // doesn't move.
    auto card = std::ranges::find_if(challengeCardViewList,
                                     [](const auto& one) { return one && one->GetCollectRewardStatus(); });
    if (card == challengeCardViewList.end()) co_return;
    cardIndexToScroll = (*card)->cardIndexInUI;
    StartRoutine(snapChallengeToRewardItem(false, nullptr));
}

Routine ChallengeUIHander::RefreshLayout() {
    co_await EndOfFrame();
    MarkForRebuild(layoutParent);
    StartRoutine(snapChallengeToRewardItem(true, nullptr));
}

Routine ChallengeUIHander::snapChallengeToRewardItem(bool skipDelay, std::function<void()> onSnapCompleted) {
    if (cardIndexToScroll < 0) co_return;
    co_await Seconds(skipDelay ? 0 : 1);
    // Checked after the wait, since Clear may have emptied the list meanwhile and its size is
    // divided by below.
    if (challengeCardViewList.empty()) co_return;
    UpdateCanvases();
    // Position 1 is the top. Card 6 of 8 gives 1 - 0.75 = 0.25, and with 3 daily quests the
    // heading makes it 0.15.
    float target = 1 - static_cast<float>(cardIndexToScroll) / static_cast<float>(challengeCardViewList.size());
    // The second heading takes room, too.
    if (Seasons().GetAvailableDailyChallenges() < cardIndexToScroll) target -= 0.1f;
    target = Clamp01(target);
    // The way is also the time: from 1 to 0.15 takes 0.85 seconds, and no way takes more than one.
    float seconds = Clamp01(std::abs(m_challengeScrollRect->VerticalPosition() - target));
    co_await Tween::To(m_challengeScrollRect, &ScrollView::VerticalPosition, &ScrollView::SetVerticalPosition, target,
                       seconds)
        .Ease(Ease::OutBack);
    // Not reached by the early returns above, so a caller can't count on being called back.
    if (onSnapCompleted) onSnapCompleted();
}

}
