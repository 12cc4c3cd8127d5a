/*
 * Runs the event selection screen and carries out the choice made on a card. A choice arrives in
 * ShowTournamentPanel and is sorted by TournamentSelected: a battle starts at once, a tournament
 * first fetches its session, and whatever isn't ready opens the screen before the match. Three
 * members keep choices from crossing: isUp_ tells whether the panel shows, awaited_ names the
 * tournament being fetched, and opening_ lives while the next screen loads. LaunchSavedEvent is a
 * second way in, which repeats the last choice after its own checks.
 */
#include "game/launchpad/events/select/EventModeSelectPanel.h"

#include "engine/input/Screen.h"
#include "engine/routine/Calls.h"
#include "game/api/AppModule.h"
#include "game/battle/bi/PreTourneyBi.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/battle/matchmaking/MatchMakingPanel.h"
#include "game/challenges/ISeasonCalendar.h"
#include "game/core/audio/AudioManager.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/data/GameData.h"
#include "game/gameContent/events/ModeOf.h"
#include "game/gameContent/images/CustomImages.h"
#include "game/launchpad/bi/GameEventClickEvent.h"
#include "game/tournament/TournamentSessionUseCase.h"
#include "game/tournament/pre/PreTourneyScreenPanel.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/widgets/ShowPicture.h"

namespace launchpad {

using battle::BattleUtility;
using gameContent::BattleEvent;
using tournament::TournamentSessionUseCase;

namespace {

constexpr double SecondsBetweenSeasonChecks = 2;

/// Being asked lets the next season begin.
void CheckForUpcomingSeason() {
    if (const auto& seasons = *challenges::ISeasonCalendar::Current) seasons->GetSeasonRemainingTime();
}

bool IsBattleUnderWay() { return battle::BattleFlowCoordinator::Instance()->IsUnderWay(); }

/// Into a copy: the listed mode is that of every other event's matches too.
void SelectModeOf(const BattleEvent& event) {
    auto game = gameContent::StaticDataUseCase::Instance()->GameData();
    if (!game) return;
    // Cleared first, so that a mode found here after the lookup can only come from that lookup and
    // not from an earlier event. If the lookup fails, no mode stays selected.
    game->selectedGameModeData = nullptr;
    if (!BattleUtility::GetGameData(game->gameID, gameContent::GameMode::BATTLE)) return;
    const auto* own = event.gameIdToGameDataMap.Find(game->gameID);
    if (!own || !game->selectedGameModeData) return;
    game->selectedGameModeData = std::make_shared<gameContent::GameModeData>(*game->selectedGameModeData);
    game->selectedGameModeData->PopulateEventOverride(*own);
}

}

// ---- coming and going

void EventModeSelectPanel::OnCreated() {
    Panel::OnCreated();
    eventInfo->OnShowTournamentPanel.Add(this, &EventModeSelectPanel::ShowTournamentPanel);
    eventInfo->OnEventChanged.Add(this, &EventModeSelectPanel::InitCurrentModeData);
}

void EventModeSelectPanel::Show() {
    UiManager::SetUiPage(UiPage::EventSelection);
    AudioManager::Instance()->PlaySFX("callout_woosh");
    // A slide that is still taking it away would switch it off at its end.
    Tween::Kill(Owner().Child(0));
    Owner().SetActive(true);
    StartRoutine(checkForUpcomingSeason_, CallEvery(SecondsBetweenSeasonChecks, &CheckForUpcomingSeason));
    TournamentSessionUseCase::Instance()->GetTournamentPlayerCount(nullptr);
    ShowSeasonHeader();
    // An answer to a request from an earlier showing no longer counts.
    awaited_ = nullptr;
    eventInfo->Initialize();
    // Taken out as it is used, so an event named by a deep link is scrolled to once, and only
    // after Initialize has set up the list.
    if (auto eventId = std::exchange(firstEvent_, std::nullopt)) eventInfo->ScrollTo(*eventId);

    isUp_ = true;
    if (!std::exchange(onReturn_, false)) return Panel::Show();
    // Coming back from another panel skips Panel::Show, so the steps needed here are done by hand:
    // preparing the panel, taking the back key and moving it into place.
    PrepPanel(true);
    RegisterBackButtonListener();
    MoveTo(static_cast<float>(Screen::Current->width / 2), true);
}

void EventModeSelectPanel::ShowSeasonHeader() {
    std::string picture = CustomImage("Events_Header");
    if (picture.empty()) seasonBgImage->sprite = seasonBgDefaultSprite;
    ShowPicture(seasonBgImage, picture.empty() ? "" : api::AppModule::GetAssetUrl(picture));
}

void EventModeSelectPanel::Hide() {
    PrepPanel(false);
    awaited_ = nullptr;
    // Hide can be called again while the panel is already down, for instance by the search opening
    // after a close; the base class is then left alone.
    if (!std::exchange(isUp_, false)) return;
    checkForUpcomingSeason_.Stop();
    Panel::Hide();
}

void EventModeSelectPanel::Hide(Chosen data, bool isCharacterFilterRequired) {
    if (!data) CustomLogger::Log("EventModeSelectPanel :: SaveEvent - No Event Selected.");
    if (isCharacterFilterRequired) Hide();
}

void EventModeSelectPanel::OnReturn(PanelType panelType) {
    onReturn_ = true;
    // The flag is set before the base call, so that a Show coming out of it already takes the path
    // for a return.
    Panel::OnReturn(panelType);
}

bool EventModeSelectPanel::OnDeviceBack() {
    // Once the fee is accepted the search is on its way, and would come up over the lobby.
    if (IsBattleUnderWay() || !opening_.expired()) return true;
    *LastSelectedBattle = nullptr;
    PanelManager::PrevPanel();
    return true;
}

void EventModeSelectPanel::ClosePanel(bool reset) {
    if (reset) *LastSelectedBattle = nullptr;
    Hide();
}

void EventModeSelectPanel::OnMatchMakingOpen() {
    // The subscription is dropped first, so one battle start hides the panel once and later
    // searches don't reach it.
    searchOpens_ = {};
    Hide();
}

// ---- a choice

void EventModeSelectPanel::InitCurrentModeData(const EventPtr& battleEvent) {
    // A new object each time: data handed out for an earlier choice, such as the one
    // LaunchSavedEvent keeps, is not changed by it.
    CurrentModeData = std::make_shared<EventModeSelectData>(ModeOf(*battleEvent), nullptr, battleEvent);
}

// A choice counts only while the panel is up, no battle is under way and no screen is loading. It
// replaces a tournament still being fetched, whose answer is then ignored. The buttons are given
// back even for a dropped choice, or its card would stay dead.
void EventModeSelectPanel::ShowTournamentPanel(Chosen data, bool forceOpen) {
    if (isUp_ && !IsBattleUnderWay() && opening_.expired()) {
        awaited_ = nullptr;
        (*VerifySelectedCharacter)(data, nullptr);
        (*VerifySelectedGear)(data, nullptr);
        TournamentSelected(data, forceOpen);
    }
    GiveButtonsBack();
}

/// Only a request keeps its card waiting: whatever else follows a choice covers the list, or drops further ones.
void EventModeSelectPanel::GiveButtonsBack() {
    for (const auto& card : eventInfo->ModeCards())
        if (card->BattleEvent() != awaited_) card->GiveButtonBack();
}

void EventModeSelectPanel::TournamentSelected(Chosen data, bool forceOpen) {
    const EventPtr& event = data->CurrentBattleEvent;
    // Ready means not forced to the next screen, all requirements met and enough balance. A ready
    // event that is no tournament starts its battle, and a ready tournament with room fetches a
    // session. A full one falls through to the screen before the match, as does everything that
    // isn't ready.
    bool isReady = !forceOpen && EventRequirements(*data).AllRequirementsMet() && !data->InsufficientBalance;
    if (isReady && !event->isAsyncTournament()) return StartBattle(data, nullptr);
    if (isReady && !event->IsTournamentFull()) return FetchSessionAndStart(event);
    LaunchTournamentPanel(data);
}

void EventModeSelectPanel::OnInfoButtonCLicked() {
    if (CurrentModeData) LaunchTournamentPanel(CurrentModeData);
}

void EventModeSelectPanel::StartBattle(Chosen data, Callback onEventLaunched) {
    SendEventClickBI(*data->CurrentBattleEvent, "battle");
    *LastSelectedBattle = data->CurrentBattleEvent;
    // Subscribed before EnterBattle, so that a search opening during that call is noticed too. The
    // assignment replaces the subscription of an earlier start.
    searchOpens_ = battle::MatchMakingPanel::OnMatchMakingScreenOpen->Add([this] { OnMatchMakingOpen(); });
    EnterBattle(data->CurrentBattleEvent, std::move(onEventLaunched));
}

/// The answer counts only while the panel shows, nothing else was chosen, and the event still runs.
void EventModeSelectPanel::FetchSessionAndStart(const EventPtr& event) {
    SendEventClickBI(*event, "tournament");
    awaited_ = event;
    // Ends the wait once, and only for the latest request. If A is asked for as request 1, the
    // panel is hidden and shown, and A is chosen again as request 2, awaited_ is A both times;
    // only the number tells the late first answer apart.
    auto endWait = [this, request = ++requests_] {
        if (!awaited_ || request != requests_) return false;
        awaited_ = nullptr;
        GiveButtonsBack();
        return true;
    };
    auto start = [this, endWait, event](const tournament::TournamentSessionResponse& sessionResponse) {
        // The wait ends before the status is checked, so the card gets its button back even if the
        // event is over by now.
        if (!endWait() || event->GetEventStatus() != gameContent::EventDisplayStatus::live) return;
        *LastSelectedBattle = event;
        FollowBattleFlow();
        BattleUtility::StartTournament(sessionResponse.BattleSessionResult, event);
    };
    TournamentSessionUseCase::Instance()->FetchNewSessionData(event->id, WhileAlive(this, start),
                                                              WhileAlive(this, [endWait] { endWait(); }));
}

void EventModeSelectPanel::LaunchTournamentPanel(Chosen data) {
    BattleEvent& event = *data->CurrentBattleEvent;
    CustomLogger::LogWarning(event.displayName + " selected!");
    // The pointer matters for its lifetime, not its value. The fill callback holds it and opening_
    // only watches it, so when the loader lets go of the callback without ever running it,
    // opening_ expires and the list takes choices again.
    auto loading = std::make_shared<bool>();
    opening_ = loading;
    auto fill = [this, data, loading](Ref<tournament::PreTourneyScreenPanel> panel) {
        // The running callback still holds the pointer, so opening_ wouldn't expire by itself
        // until the callback is released.
        opening_.reset();
        SelectModeOf(*data->CurrentBattleEvent);
        *LastSelectedBattle = data->CurrentBattleEvent;
        panel->Initialize(data, WhileAlive(this, &EventModeSelectPanel::OnTournamentPlayClicked), true);
    };
    PanelManager::ShowContentPanel<tournament::PreTourneyScreenPanel>(
        PanelType::TournamentLobbyPanel, true, {}, PanelManager::LastSibling, WhileAlive(this, fill), true);
    if (event.isAsyncTournament()) battle::PreTourneyBi("tournament_battle").SendTournamentEntryBi(event);
}

void EventModeSelectPanel::OnTournamentPlayClicked(std::shared_ptr<tournament::BattleSessionResult> battleSessionResult,
                                                   EventPtr tournamentEvent, bool insufficientBalance) {
    if (insufficientBalance) return;
    CustomLogger::Log("Starting tournament: " + tournamentEvent->displayName);
    SendEventClickBI(*tournamentEvent, "tournament");
    FollowBattleFlow();
    // Both arguments are moved away here, so the log and the report above have to read the event
    // first.
    BattleUtility::StartTournament(std::move(battleSessionResult), std::move(tournamentEvent));
}

void EventModeSelectPanel::SendEventClickBI(BattleEvent& battleEvent, const char* type) const {
    // The report contains the card's place in the list, so nothing is sent before the list is set
    // up.
    if (!eventInfo->loopGridView->Initialized()) return;
    GameEventClickEvent(battleEvent, type, "regular", eventInfo->IndexOfCard(battleEvent), *UiManager::TriggerSource,
                        "", "")
        .Send();
}

// ---- the last choice once more

void EventModeSelectPanel::LaunchSavedEvent(Callback onEventLaunched) {
    // Kept apart from CurrentModeData, which changes with the next choice; SavedEvent goes on
    // returning the event of this launch.
    newEventModeSelectData_ = CurrentModeData;
    if (CurrentModeData) StartGameplay(newEventModeSelectData_, std::move(onEventLaunched));
}

void EventModeSelectPanel::StartGameplay(Chosen data, Callback onEventLaunched) {
    // Both checks run before either answer is used, so the gear is checked even when the champ
    // doesn't suit. Each gets a callback that opens its own filtered character panel for this
    // event.
    auto champSuits = (*VerifySelectedCharacter)(
        data, [data] { (*ShowChampFilteredCharacterInfoPanel)(UiPage::Playground, data, nullptr, nullptr); });
    auto gearSuits = (*VerifySelectedGear)(
        data, [data] { (*ShowGearFilteredCharacterInfoPanel)(UiPage::Playground, data, nullptr, nullptr); });
    // Anything but a clear true stops the start, and onEventLaunched is then not called.
    if (champSuits != true || gearSuits != true || !AllowsTokenMatch(*data->CurrentBattleEvent)) return;
    if (EventRequirements(*data).AllRequirementsMet()) StartBattle(data, std::move(onEventLaunched));
}

void EventModeSelectPanel::OnBattleRequirementSuccess(bool yesClicked) {
    if (yesClicked) Hide(newEventModeSelectData_, false);
}

EventModeSelectPanel::EventPtr EventModeSelectPanel::SavedEvent() const {
    return newEventModeSelectData_ ? newEventModeSelectData_->CurrentBattleEvent : nullptr;
}

}
