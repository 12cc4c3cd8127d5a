/*
 * Drives the screen shown before an event is entered. Initialize takes the event and chooses a
 * tab, and OnShow waits for the lobby and the characters before SetUp fills the screen and starts
 * the countdown, the watch for new entries and the subscription to game results. GetTabInitializer
 * supplies the loaders of the tabs: a tournament first goes through FetchAndLoad, a plain match
 * straight to Load, which fills the tab and raises OnReady. The tabs, the countdown and the noted
 * analytics share SessionResponse and the play button's state in overviewInfo. Hide stops the work
 * in progress, and OnHideComplete then removes the mode icon.
 */
#include "game/tournament/pre/PreTourneyUiHandler.h"

#include "engine/routine/Calls.h"
#include "engine/ui/Layout.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/bi/BiConstants.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/EnumExtensions.h"
#include "game/gameContent/NewEntries.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/events/ModeOf.h"
#include "game/tournament/TournamentSessionUseCase.h"
#include "game/tournament/icons/ModeIcons.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/tabs/TabController.h"
#include "game/wallet_and_xp/GlobalResource.h"

namespace tournament {

using gameContent::EventDisplayStatus;

namespace {

// Once this has passed, the screen is set up without the characters, and again when they arrive.
constexpr double SecondsToWaitForChamps = 5;

bool IsLobbyThere() { return PanelManager::CheckAvailability(PanelType::LaunchpadPanel); }
bool AreChampsThere() { return *character::CharacterDataHandler::AreAllCharactersLoaded; }
bool IsBattleUnderWay() { return battle::BattleFlowCoordinator::Instance()->IsUnderWay(); }

/// The first of the list whose mode belongs to the event's first placement; null when none does.
template <class Entry>
const Entry* EntryFor(const std::vector<Entry>& entries, const gameContent::BattleEvent& event) {
    // Without this, front() below would read from an empty list.
    if (event.placementDataList.empty()) return nullptr;
    auto found = std::ranges::find(entries, event.placementDataList.front().placementLocation, [](const Entry& one) {
        return EnumExtensions::GetPlacementLocation(one.eventMode);
    });
    // The pointer goes into the caller's vector, so it holds only while that vector is unchanged.
    return found == entries.end() ? nullptr : &*found;
}

// isCalculated is asked first and wins whatever isComplete says. Only without it does isComplete
// choose between results that are still pending and a plain end.
const char* EndText(Completion completion) {
    if (completion.isCalculated) return "FINAL STANDINGS";
    return completion.isComplete ? "CALCULATING RESULTS" : "EVENT ENDED";
}

}

// ---- coming and going

void PreTourneyUiHandler::Initialize(std::shared_ptr<launchpad::EventModeSelectData> data,
                                     OnEventStart onEventStartClicked) {
    // Both run before the fields change, so that routines, icon and pending answers of the former
    // event are gone when the new one moves in.
    Hide();
    OnHideComplete();
    eventData_ = std::move(data);
    battleEvent_ = eventData_->CurrentBattleEvent;
    onEventStartClicked_ = std::move(onEventStartClicked);
    SessionResponse.reset();
    // A fee index above 0 counts as an earlier entry: with index 0 a multi-entry tournament opens
    // on Overview, with index 1 on Leaderboard.
    bool hasEntered = battleEvent_->IsMultiEntryTournament() && battleEvent_->entryFeeIndex > 0;
    SelectedTabName = hasEntered ? Leaderboard : Overview;
}

void PreTourneyUiHandler::OnShow() { StartRoutine(setUp_, WaitAndSetUp()); }

/// While the champs load, the lobby says of every requirement that it isn't met.
Routine PreTourneyUiHandler::WaitAndSetUp() {
    if (!IsLobbyThere()) co_await Until(&IsLobbyThere);
    // Adds up frame times, so at 0.02 seconds a frame it gives up after about 250 frames.
    // Characters that are already loaded cost no frame at all.
    for (double waited = 0; !AreChampsThere() && waited < SecondsToWaitForChamps; waited += Time().FrameTime())
        co_await NextFrame();
    SetUp();
    if (AreChampsThere()) co_return;
    co_await Until(&AreChampsThere);
    SetUp();
}

// May run several times for one showing: up to twice from WaitAndSetUp and again after new
// entries. A step added here has to bear repetition.
void PreTourneyUiHandler::SetUp() {
    SetText(titleText, battleEvent_->displayName);
    SetText(subtitleText, battleEvent_->matchWinCriteria);
    SetVisible(subtitleText, !battleEvent_->matchWinCriteria.IsEmpty());
    // Until a tournament's standings come, Play would still be that of the event before.
    if (battleEvent_->isAsyncTournament()) overviewInfo->Initialize(eventData_, onEventStartClicked_, SessionResponse);
    // Passed on before the base initializes, so that a repeated SetUp starts with the selected tab
    // and not with the default one.
    SetTabToInitialize(SelectedTabName);
    TabControllerBase::Initialize();
    SetVisible(tabController, battleEvent_->IsMultiEntryTournament());
    RegisterEvents();

    StartCountdown();
    StartRoutine(newEntries_, AwaitNewEntries());
    // The callback captures this. Its subscription is therefore kept in gameResults_, which Hide
    // empties.
    gameResults_ =
        wallet_and_xp::GlobalResource::OnGameResultUpdate->Add([this](const std::string& push) { OnGameResult(push); });
    ShowMode();
    NoteDisplayedInfo();
    // Laid out once before the tab height is adjusted, and once more afterwards to take in the new
    // height. Without the adjuster one pass is enough, and the method ends early.
    ForceRebuild(Ref(&Owner()));
    if (!adjustTabDynamicHeight) return;
    adjustTabDynamicHeight->AdjustTabHeight();
    ForceRebuild(Ref(&Owner()));
}

/// The event is then another one for the player, also with other standings.
Routine PreTourneyUiHandler::AwaitNewEntries() {
    co_await gameContent::UntilNewEntries({battleEvent_});
    // A battle in progress leaves the screen as it is. The watch ends here too, until another
    // SetUp starts it.
    if (IsBattleUnderWay()) co_return;
    // Dropped before SetUp, which would otherwise hand the old standings to the overview.
    SessionResponse.reset();
    // SetUp also starts this routine afresh, so the next change of entries is awaited in turn.
    SetUp();
}

void PreTourneyUiHandler::Hide() {
    // Makes the number held by each pending request outdated, so an answer that arrives after
    // hiding is ignored.
    ++requests_;
    setUp_.Stop();
    newEntries_.Stop();
    newResult_.Stop();
    gameResults_ = {};
    countdown_.Stop();
    UnregisterEvents();
    if (overviewInfo) overviewInfo->Reset();
    if (leaderboardInfo) leaderboardInfo->Reset();
    // With no current tab, the next Load finds its tab to be different and calls ChangeTab, even
    // if it is the same one as before.
    PreviousTabInfo = CurrentTabInfo = nullptr;
}

void PreTourneyUiHandler::OnHideComplete() {
    // The routine's callback uses the animator inside this icon, so it has to stop before the icon
    // is destroyed.
    iconRoutine_.Stop();
    Destroy(modeIcon_);
}

void PreTourneyUiHandler::OnDisabled() {
    Hide();
    SetVisible(timerRoot, false);
    SetText(timerText, "");
}

// ---- the tabs

std::vector<std::string> PreTourneyUiHandler::SetTabsToDisable() {
    // The same test shows or hides the tab bar in SetUp, so a single-entry event has neither the
    // bar nor a Leaderboard tab.
    if (battleEvent_->IsMultiEntryTournament()) return {};
    return {Leaderboard};
}

void PreTourneyUiHandler::OnTabSelected(int index, const Text& name, bool available) {
    TabControllerBase::OnTabSelected(index, name, available);
    if (available) OnTabChanged(name);
}

std::function<void()> PreTourneyUiHandler::GetTabInitializer(const Text& name) {
    bool isTournament = battleEvent_->isAsyncTournament();
    if (ContainsIgnoreCase(name, Overview)) {
        if (isTournament) return [this] { FetchAndLoad(Tabs::Enum::OVERVIEW); };
        return [this] { Load(Tabs::Enum::OVERVIEW, std::nullopt); };
    }
    if (isTournament && ContainsIgnoreCase(name, Leaderboard)) return [this] { FetchAndLoad(Tabs::Enum::LEADERBOARD); };
    // No loader for other names, nor for Leaderboard when the event is a plain match.
    return nullptr;
}

/// The prizes are booked, and the standings tell them. A push comes for each of his entries, but all at once.
void PreTourneyUiHandler::OnGameResult(const std::string& push) {
    std::string session = Json(push).AsJson()["gameSessionId"].AsText();
    // The reload waits in the one slot newResult_, so three pushes arriving together lead to one
    // fetch. The tab is the one selected when the push came.
    if (battle::BattleUtility::GetBattleIdFrom(session) == ToText(battleEvent_->id))
        StartRoutine(newResult_, CallAfter(0, GetTabInitializer(SelectedTabName)));
}

void PreTourneyUiHandler::FetchAndLoad(Tabs::Enum tab) {
    // The number is taken when the request is made. If this one gets 5 and another tab then asks
    // and gets 6, the answer to 5 no longer equals requests_ and is dropped.
    auto load = [this, tab, request = ++requests_](std::optional<TournamentSessionResponse> answer) {
        if (request == requests_) Load(tab, std::move(answer));
    };
    // On failure the response held at that moment is loaded again, so standings that were already
    // shown stay. That path passes the same number check, and WhileAlive ties both callbacks to
    // this object.
    TournamentSessionUseCase::Instance()->FetchNewSessionData(battleEvent_->id, WhileAlive(this, load),
                                                              WhileAlive(this, [=, this] { load(SessionResponse); }));
}

void PreTourneyUiHandler::Load(Tabs::Enum tab, std::optional<TournamentSessionResponse> answer) {
    // Stored even if the display is left alone below, so later readers get the newest answer.
    SessionResponse = std::move(answer);
    // Play was tapped before the answer came, and stays as it is.
    bool isEntering = overviewInfo->PreTourneyCommonInfo->IsPlayButtonLoading() && IsBattleUnderWay();
    if (!isEntering) {
        Ref<launchpad::ITabInfo> info = leaderboardInfo;
        if (tab == Tabs::Enum::OVERVIEW) info = overviewInfo;
        // A reload of the open tab, as after a game result, only refreshes its content and doesn't
        // switch tabs.
        if (info != CurrentTabInfo) ChangeTab(info);
        // Filled for the Leaderboard tab too, because the countdown, the play button and
        // NoteDisplayedInfo read from it whichever tab is open.
        overviewInfo->Initialize(eventData_, onEventStartClicked_, SessionResponse);
        if (tab == Tabs::Enum::LEADERBOARD)
            leaderboardInfo->Initialize(SessionResponse ? SessionResponse->BattleSessionResult : nullptr, battleEvent_);
        StartCountdown();
        NoteDisplayedInfo();
    }
    // Raised outside the condition, so listeners also hear of an answer that came while the player
    // was entering.
    OnReady();
}

// ---- around the tabs

void PreTourneyUiHandler::StartCountdown() {
    countdown_.Start(*this, battleEvent_, [this](const auto& tick) { OnSecond(tick); }, true);
}

void PreTourneyUiHandler::OnSecond(const launchpad::EventCountdown::Tick& tick) {
    TournamentLobbyCommonInfo& play = *overviewInfo->PreTourneyCommonInfo;
    // A check of age or place that the player fails, or leaves, tells nobody.
    if (play.IsPlayButtonLoading() && !IsBattleUnderWay()) overviewInfo->OnPopupClose(false);
    // Comes after the loading state was given up above, so the button is updated from its present
    // state.
    play.UpdatePlayButtonStatus();
    // The last tick: it writes the closing text and stops the countdown. The return keeps the line
    // below from replacing that text.
    if (tick.status == EventDisplayStatus::notToDisplay) {
        ShowTimer("Event Ended");
        return countdown_.Stop();
    }
    // In the result phase the tick's own text is ignored, and the wording follows how far the
    // standings are.
    ShowTimer(tick.status == EventDisplayStatus::result ? EndText(play.IsTournamentComplete()) : tick.text);
}

void PreTourneyUiHandler::ShowTimer(const std::string& text) {
    SetVisible(timerRoot, battleEvent_->hideEndTime != true && !text.empty());
    // An empty text drops the sprite as well, so no icon is left standing alone.
    SetText(timerText, text.empty() ? "" : timerSpriteData.GetFormat() + " " + text);
}

void PreTourneyUiHandler::ShowMode() {
    for (const auto& picture : champs) picture->sprite = launchpad::ModeScene(launchpad::IconModeOf(*battleEvent_));
    // A mode without an entry leaves the background colours as they are.
    if (const EventGradient* colors = EntryFor(eventGradients, *battleEvent_); colors && backgroundGradient) {
        backgroundGradient->color1 = colors->top;
        backgroundGradient->color2 = colors->bottom;
    }
    const ModeIconAnimation* icon = EntryFor(modeIcons, *battleEvent_);
    if (!icon) return;
    // SetUp may come here again while the icon exists. It is then shown and animated again, but
    // neither cloned nor initialized twice.
    bool isNew = !modeIcon_;
    if (isNew) modeIcon_ = Clone(icon->modeIconAnimator, modeIconParent);
    modeIcon_->SetActive(true);
    auto animator = modeIcon_->GetInChildren<launchpad::ISelectModeIconAnimator>();
    // An icon without an animator is shown but stays still.
    if (!animator) return;
    if (isNew) animator->Initialize();
    animator->Animate();
    StartRoutine(iconRoutine_, CallEvery(DURATION_BETWEEN_ANIMATIONS, [animator] { animator->Animate(); }));
}

// A snapshot, not a live view. Load takes it again because the answer can change the requirements,
// the button text and the funds message.
void PreTourneyUiHandler::NoteDisplayedInfo() {
    const gameContent::BattleEvent& event = *battleEvent_;
    const TournamentLobbyCommonInfo& play = *overviewInfo->PreTourneyCommonInfo;
    // Replaces the whole record, so nothing of an earlier snapshot remains. A plain match reports
    // 2 players, while a tournament must carry its forcedAsyncPlayerCount. An event without
    // repetitions has no end time.
    displayedInfo_ = {
        .PreTourneyTitle = event.displayName,
        .PreTourneySubTitle = event.matchWinCriteria,
        .EventEndTime = event.repetitions.empty() ? Text::None() : event.repetitions.front().repetitionKeyValueMap.end,
        .RequirementsJson = overviewInfo->GetPreTourneyRequirementBiJsonData(),
        .MaxPlayersCount = event.isAsyncTournament() ? *event.forcedAsyncPlayerCount : 2,
        .ButtonText = play.GetPlayButtonText(),
        .AttemptsLeft = event.GetAttemptsLeft(),
        .ErrorMessage = play.IsInsufficientFunds() ? BiConstants::LOW_BALANCE : ""};
}

}
