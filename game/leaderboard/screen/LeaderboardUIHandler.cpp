/*
 * Fetches the running and the last round, fills the leaderboard screen and opens a round's final
 * standings when its end is owed. FetchData sends the requests through Request, which drops
 * answers while the screen isn't shown, and TakeRound stores the round that the other steps read.
 * Display then loads the reward event, after which PopulateData sets the lock, prizes, rows and
 * countdown. The countdown ticks each second and asks for the final standings once the time is up,
 * while RoundMarker decides whether an end is still to be handled.
 */
#include "game/leaderboard/screen/LeaderboardUIHandler.h"

#include "engine/device/Device.h"
#include "engine/routine/Calls.h"
#include "engine/storage/Preferences.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/presentation/HourGlass.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/leaderboard/GlobalLeaderBoardUseCase.h"
#include "game/leaderboard/LeaderboardRewardsManager.h"
#include "game/leaderboard/list/Prizes.h"
#include "game/leaderboard/screen/LeaderboardBestPanel.h"
#include "game/leaderboard/screen/LeaderboardLastRoundPanel.h"
#include "game/leaderboard/screen/LeaderboardLocked.h"
#include "game/leaderboard/screen/RoundMarker.h"
#include "game/rewards/flight/DisplayReward.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/lobby/ILaunchpadPanel.h"
#include "game/ui/panel/PanelManager.h"

namespace leaderboard {

using api::NetworkResponse;

namespace {

// Keeps the final standings from opening over a match or its result. Without a coordinator there
// is no match to disturb, so the answer is no.
bool IsInMatchOrResult() {
    using battle::BattleFlowCoordinator;
    if (!BattleFlowCoordinator::HasInstance()) return false;
    battle::BattleState state = BattleFlowCoordinator::Instance()->BattleState();
    return state == battle::BattleState::GamePlay || state == battle::BattleState::Result;
}

// T can't be deduced from the callback because of type_identity_t: callers name the panel, and any
// callable that converts to the callback type will do.
template <class T>
void OpenOverScreen(PanelType type, std::type_identity_t<PanelManager::PanelCallback<T>> fill) {
    PanelManager::ShowContentPanel<T>(type, false, {}, PanelManager::LastSibling, std::move(fill), true);
}

}

void LeaderboardUIHandler::OnCreated() {
    countdownTimer->text = "";
    RoundMarker::Begin();
    // Built once, as only the time behind it changes; UpdateCountdown appends that.
    countdownText = countdownSpriteData.GetFormat() + EndsIn;
}

void LeaderboardUIHandler::OnEnabled() {
    StartRoutine(CallEvery(1, [this] { UpdateCountdown(); }));
}

void LeaderboardUIHandler::OnDisabled() {
    // With both flags down, Request drops late answers, OnEventFetched ignores its event, and no
    // final standings come from a round of an earlier showing.
    isShown_ = isFresh_ = false;
    RoutineRunner::IStopRoutine(fetchDataRoutine);
}

void LeaderboardUIHandler::OnDestroyed() {
    if (leaderboardData && lastPopupTime == 0) RoundMarker::SkipEnd(*leaderboardData);
}

void LeaderboardUIHandler::Clear() {
    // Called directly because the page may still be active while it slides out; answers have to be
    // dropped from now on, not from the end of the slide.
    OnDisabled();
    leaderboardScroller->ClearLeaderboard();
}

// ---- fetching

void LeaderboardUIHandler::FetchData() {
    isShown_ = true;
    // When the use case already holds a round, the screen isn't emptied: an additional request
    // goes first, and its answer fills the screen without waiting for the hourglass or the reward
    // event.
    if (GlobalLeaderBoardUseCase::LastLeaderBoardData()) {
        Request(false, &LeaderboardUIHandler::OnEarlyAnswer);
    } else {
        if (hourGlass) hourGlass->Show(true);
        leaderboardLocked->Hide();
        leaderboardScroller->ResetUI();
    }
    // The last round is asked for first. Its answer is judged by the mark of a seen running round,
    // which the current round's answer may set anew, and Display compares both rounds at its end.
    Request(true, &LeaderboardUIHandler::OnLastRound);
    Request(false, &LeaderboardUIHandler::OnCurrentRound);
}

void LeaderboardUIHandler::Request(bool lastRound, void (LeaderboardUIHandler::*onAnswer)(const NetworkResponse&)) {
    auto handOn = [this, onAnswer](const NetworkResponse* answer) {
        // The flag is read when the answer comes, not when it is asked for. A null answer becomes
        // a default response, so the handlers can take a reference.
        if (isShown_) (this->*onAnswer)(answer ? *answer : NetworkResponse());
    };
    GlobalLeaderBoardUseCase::Get()->GetGlobalLeaderBoard(WhileAlive(this, handOn), lastRound);
}

// On a failed or unreadable answer it returns false and leaves the earlier round and its flags
// untouched. Success also resets the bookkeeping for the final standings, since that belongs to
// one round.
bool LeaderboardUIHandler::TakeRound(const NetworkResponse& answer) {
    auto round = answer.isSuccess ? Round::Read(answer.data) : nullptr;
    if (!round) return false;
    round->CopyRows();
    leaderboardData = round;
    // An end at 5000 with the server at 4940 leaves 60; zero or less means that the round is over.
    lastPopupTime = round->endTime - TimeUtility::GetServerTime();
    isFresh_ = true;
    isEndAsked_ = false;
    earlyEnds_ = 0;
    analytics_.TakeRound(*round);
    return true;
}

void LeaderboardUIHandler::OnEarlyAnswer(const NetworkResponse& answer) {
    if (TakeRound(answer)) PopulateData();
}

void LeaderboardUIHandler::OnLastRound(const NetworkResponse& answer) {
    auto round = answer.isSuccess ? Round::Read(answer.data) : nullptr;
    if (!round) return;
    previousLeaderboardData = round;
    // Has to happen before CheckPreviousRound, which shows nothing unless this has noted the round
    // as not yet shown.
    RoundMarker::NoteLastRound(*round);
}

void LeaderboardUIHandler::OnCurrentRound(const NetworkResponse& answer) {
    // Only one Display runs at a time: a newer answer replaces one that still waits for the
    // hourglass. OnDisabled stops the same handle.
    RoutineRunner::IStopRoutine(fetchDataRoutine);
    RoutineRunner::IStartRoutine(fetchDataRoutine, Display(answer, *UiManager::TriggerSource));
}

// The parameters are values because the coroutine can wait for the hourglass longer than the
// caller's references live.
Routine LeaderboardUIHandler::Display(NetworkResponse answer, Text triggerSource) {
    if (hourGlass && hourGlass->ActiveAndEnabled()) {
        co_await Until([this] { return hourGlass->GetAnimationStatus(); });
        hourGlass->Show(false);
    }
    // The hourglass is already hidden here, even if the answer turns out to have failed; then the
    // screen stays as it was and no event is asked for.
    if (!TakeRound(answer)) co_return;
    // Set before the event is requested, as OnEventFetched reports it.
    analytics_.triggerSource = triggerSource;
    ApplyActivity();
    (*LeaderboardRewardsManager::Instance)->GetDataFromAPI(WhileAlive(this, &LeaderboardUIHandler::OnEventFetched));
    CheckPreviousRound();
}

void LeaderboardUIHandler::OnEventFetched(const NetworkResponse& answer) {
    // The screen may have been left while the event was loading. A fresh round also means that
    // leaderboardData is set, which PopulateData relies on.
    if (!answer.isSuccess || !isFresh_) return;
    PopulateData();
    SocialLeaderboardTabOpenEvent(analytics_.triggerSource, analytics_.rank.isRanked, analytics_.meetsUnlockRule,
                                  analytics_.challenge)
        .Send();
}

// ---- showing

void LeaderboardUIHandler::PopulateData() {
    // The lock comes first, since the info button below depends on `locked`.
    ApplyLock();
    SetRewards(*leaderboardData);
    leaderboardData->currentLeaderboard->startTime = static_cast<int32_t>(leaderboardData->startTime);
    leaderboardScroller->Initialize(leaderboardData->currentLeaderboard,
                                    WhileAlive(this, &LeaderboardUIHandler::ChooseContest),
                                    WhileAlive(this, &LeaderboardUIHandler::UserClicksSelfRank), false);
    // Follows Initialize because it may scroll to the player's row, which has to be in the list by
    // then.
    RevealLeaderboard();
    leaderboardInfoButton->interactable = !locked;
    hasLeaderboardData = leaderboardData->totalEntries > 0;
    // UpdateCountdown does nothing until this flag or the one above is set. Calling it here spares
    // the label the wait for the next tick.
    initialized = true;
    UpdateCountdown();
    // This can clear the mark that RevealLeaderboard has just set for an ended round. The popup
    // still doesn't come twice, because TakeEnd also stored the round's end, and only a later end
    // counts as unhandled.
    ApplyActivity();
    launchpad::LeaderboardContentLoadEvent(analytics_.rank).Send();
}

void LeaderboardUIHandler::ApplyActivity() {
    // A start of zero or less means that no round runs: the countdown and the info button
    // disappear, and no end is noted as owed.
    bool isRunning = leaderboardData->startTime > 0;
    SetVisible(countdownTimer, isRunning);
    SetVisible(leaderboardInfoButton, isRunning);
    if (isRunning) RoundMarker::NoteRunningRound();
}

void LeaderboardUIHandler::ApplyLock() {
    Ref<LeaderboardRewardsManager> manager = *LeaderboardRewardsManager::Instance;
    // Until the event has loaded, the lock stays as it was.
    if (!manager->LeaderboardData) return;
    analytics_.TakeEvent(*manager->LeaderboardData);
    analytics_.meetsUnlockRule = manager->CheckLockStatus();
    // An unlock level of 0 opens the leaderboard even to a player who fails the rule, while
    // analytics keep the rule's real result.
    if (analytics_.meetsUnlockRule || manager->UnlockLevel == 0)
        UnlockLeaderboards(manager->UnlockLevel);
    else
        LockLeaderboards(manager->UnlockLevel);
}

void LeaderboardUIHandler::UnlockLeaderboards(int32_t level) {
    // The preference is only read here. While it is 0 the panel is shown in its unlocking form and
    // gets RevealLeaderboard as its callback.
    if (Prefs().GetInt(LeaderboardLocked::HAS_UNLOCKED_LEADERBOARD_PREF) != 0)
        leaderboardLocked->Hide();
    else
        leaderboardLocked->Show(level, true, WhileAlive(this, &LeaderboardUIHandler::RevealLeaderboard));
    leaderboardScroller->SetLocked(false);
    ReaderWriter::SetInt(LEADERBOARD_UNLOCKED_LEVEL, level);
    analytics_.rank.locked = locked = false;
    launchpad::LeaderboardUnlockEvent(analytics_.rank).Send();
}

void LeaderboardUIHandler::LockLeaderboards(int32_t level) {
    leaderboardLocked->Show(level, false);
    leaderboardScroller->SetLocked(true);
    analytics_.rank.locked = locked = true;
}

void LeaderboardUIHandler::RevealLeaderboard() {
    // The popup is checked first, because it takes the place of the scroll and brings ScrollToUser
    // as a callback of its own. The first call uses up firstLoad either way, so later refreshes
    // don't move the list under the player.
    bool openedPopup = CheckShowLastRoundPanel();
    if (std::exchange(firstLoad, false) && !openedPopup) leaderboardScroller->ScrollToUser();
}

void LeaderboardUIHandler::SetRewards(const Round& data) {
    // A start of 0 hides the pool, a negative one leaves it as it was, and a positive one fills it
    // once the event has loaded.
    if (data.startTime == 0) return SetVisible(singleReward, false);
    auto event = LeaderboardRewardsManager::LoadedEvent();
    if (!event || data.startTime < 0) return;
    auto pool = PrizePool(*event, rewardSpriteData);
    const auto& [real, coins, tickets] = pool;
    analytics_.challenge.poolAmount1 = static_cast<float>(real.amount);
    analytics_.challenge.poolAmount2 = static_cast<float>(coins.amount);
    analytics_.challenge.poolAmount3 = static_cast<float>(tickets.amount);
    // The analytics amounts above are set even without the widget.
    if (!singleReward) return;
    SetVisible(singleReward, true);
    // Counts the totals that carry a tag: with real money and coins tagged and tickets not, it
    // gives 2.
    auto kinds = std::ranges::count_if(pool, [](const TaggedPrize& total) { return !total.tag.empty(); });
    singleReward->SetRewardValues(real.ToString(true), coins.ToString(false), tickets.ToString(false),
                                  static_cast<int>(kinds));
}

// ---- the ends of rounds

void LeaderboardUIHandler::UpdateCountdown() {
    // The ticks begin as soon as the component is enabled, before a round may have come; without
    // this, leaderboardData could be null below.
    if (!initialized && !hasLeaderboardData) return;
    lastPopupTime = leaderboardData->endTime - TimeUtility::GetServerTime();
    if (lastPopupTime < 1) {
        countdownTimer->text = CompletedText;
        // Runs again on each tick after the end. The checks inside keep that from becoming a
        // request every second while one is on its way.
        AskForFinalStandings();
        return;
    }
    // Clamped before the cast: 3,000,000,000 seconds become 2,147,483,647 instead of a wrong
    // 32-bit value.
    int seconds = static_cast<int>(std::min<int64_t>(lastPopupTime, INT32_MAX));
    countdownTimer->text = countdownText + TimeUtility::ConvertSecondsToDayHrMinFormat(seconds, true, true, true);
}

// Others may have won since the last answer, and taken the player's place and prize.
void LeaderboardUIHandler::AskForFinalStandings() {
    // Once TakeEnd has handled the end it is no longer owed, and that stops the asking.
    if (!isFresh_ || isEndAsked_ || !RoundMarker::IsOwed(*leaderboardData)) return;
    isEndAsked_ = true;
    // Asks for the last round, not the current one, because the round on the screen has just
    // ended.
    Request(true, &LeaderboardUIHandler::OnFinalStandings);
}

// The server's clock may be a little behind: then the next second asks again. Who can't be told sees what he has.
void LeaderboardUIHandler::OnFinalStandings(const NetworkResponse& answer) {
    constexpr int MostEarlyEnds = 3;
    isEndAsked_ = false;
    auto round = answer.isSuccess ? Round::Read(answer.data) : nullptr;
    // If the screen's round ends at 2000 and the answer's at 1000, the server hasn't moved on yet.
    // The first two such answers return and leave the next tick to ask again; the third goes on
    // with the rows at hand.
    if (round && round->endTime < leaderboardData->endTime && ++earlyEnds_ < MostEarlyEnds) return;
    // Only an answer with the same end may replace the round. PopulateData then leads through
    // RevealLeaderboard to the popup, now with the final rows.
    if (round && round->endTime == leaderboardData->endTime && TakeRound(answer)) return PopulateData();
    CheckShowLastRoundPanel();
}

bool LeaderboardUIHandler::CheckShowLastRoundPanel() {
    // The order matters: TakeEnd marks the end as handled, so it runs only when the round is fresh
    // and over. An unranked player's round is marked as well, just without a popup.
    return isFresh_ && lastPopupTime <= 0 && RoundMarker::TakeEnd(*leaderboardData) && ShowIfRanked(*leaderboardData);
}

void LeaderboardUIHandler::CheckPreviousRound() {
    if (previousLeaderboardData &&
        RoundMarker::TakePrevious(*leaderboardData, *previousLeaderboardData, TimeUtility::GetServerTime()))
        ShowIfRanked(*previousLeaderboardData);
}

bool LeaderboardUIHandler::ShowIfRanked(Round& round) {
    bool isRanked = round.totalEntries > 0 && round.SelfEntry();
    if (isRanked) ShowLastRoundPanel(round);
    return isRanked;
}

void LeaderboardUIHandler::ShowLastRoundPanel(Round& data) {
    if (IsInMatchOrResult()) return;
    // A board without top rows, or one that is still to come, is rebuilt from the round's own top
    // and near rows. The new board is put into the round itself, so it stays for later calls.
    if (data.currentLeaderboard->topLeaderboardItems.empty() || data.currentLeaderboard->ComingSoon())
        data.currentLeaderboard = std::make_shared<Leaderboard>(
            Leaderboard{static_cast<int32_t>(data.startTime), static_cast<int32_t>(data.endTime),
                        data.topLeaderboardItems, data.nearLeaderboardItems});
    // A copy, so that the ended round's figures don't overwrite those kept for the running one.
    LeaderboardAnalytics values = analytics_;
    values.TakeRound(data);
    if (auto event = LeaderboardRewardsManager::LoadedEvent()) values.TakeEvent(*event);

    // The board is captured as a shared pointer and the figures by value, so the panel can be
    // filled later even if another round has been taken by then.
    auto fill = [this, board = data.currentLeaderboard, values](Ref<LeaderboardLastRoundPanel> panel) {
        panel->scroller->SetBIData(values);
        panel->Initialize(board, WhileAlive(this, &LeaderboardUIHandler::ChooseContest),
                          WhileAlive(leaderboardScroller, &LeaderboardScroller::ScrollToUser),
                          WhileAlive(this, &LeaderboardUIHandler::UserClicksSelfRank));
    };
    OpenOverScreen<LeaderboardLastRoundPanel>(PanelType::LeaderboardLastRoundPanel, WhileAlive(this, fill));
    SocialLeaderboardLastRoundResultsPopupEvent(values.triggerSource, values.title, values.metricValue,
                                                values.challenge)
        .Send();
    leaderboardScroller->SetBIData(values);
}

// ---- taps

void LeaderboardUIHandler::ShowBestPanel() {
    // The panel is filled from leaderboardData, so there is nothing to open before a round has
    // come.
    if (locked || !leaderboardData) return;
    auto fill = [this](Ref<LeaderboardBestPanel> panel) {
        panel->Initialize(*leaderboardData);
        launchpad::LeaderboardLeagueCardIButtonPopupEvent("leaderboard_best_panel", "GLOBAL LEADERBOARD", "",
                                                          analytics_.rank.figures)
            .Send();
    };
    launchpad::LeaderboardLeagueCardIButtonClickEvent(analytics_.rank).Send();
    OpenOverScreen<LeaderboardBestPanel>(PanelType::LeaderboardBestPanel, WhileAlive(this, fill));
}

void LeaderboardUIHandler::UserClicksSelfRank() {
    launchpad::LeaderboardLeagueSelfRankClickEvent(analytics_.rank).Send();
}

void LeaderboardUIHandler::ChooseContest() { launchpad::LeaderboardPlayClickEvent(analytics_.rank).Send(); }

void scripts::LeaderboardUIHandler::ChooseContest() {
    // Without a registered lobby nothing is navigated, but the click is still reported by the
    // base.
    if (auto lobby = launchpad::ILaunchpadPanel::Registered())
        lobby->NavigateToTab(UiPage::Playground, Constant::LEADERBOARD_VIEW, false);
    leaderboard::LeaderboardUIHandler::ChooseContest();
}

}
