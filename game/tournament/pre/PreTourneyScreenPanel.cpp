/*
 * Runs the screen that stands before a match or tournament, from coming in to leaving. Initialize
 * has to come first, as Show does nothing without its data. Show brings the panel in and goes on
 * to Present, directly or, for a tournament on the very first showing, once the handler reports
 * its first tab. Present fills the screen and subscribes to the events that may close it; Hide
 * drops those subscriptions. isUp_ keeps repeated calls of Show or Hide from sliding the panel
 * twice.
 */
#include "game/tournament/pre/PreTourneyScreenPanel.h"

#include "engine/input/Screen.h"
#include "engine/tween/Tween.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/matchmaking/MatchMakingPanel.h"
#include "game/bi/BiConstants.h"
#include "game/character/EnumExtensions.h"
#include "game/character/model/References.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/events/EventModeSelectHooks.h"
#include "game/tournament/pre/PreTourneyReport.h"
#include "game/tournament/pre/PreTourneyUiHandler.h"
#include "game/ui/panel/UiManager.h"

namespace tournament {

using Selection = launchpad::EventModeSelectHooks;

void PreTourneyScreenPanel::OnCreated() {
    Panel::OnCreated();
    graphicRaycaster = Get<TouchReceiver>();
    OnSlideAnimationComplete.Add(this, &PreTourneyScreenPanel::OnSlideEnd);
}

void PreTourneyScreenPanel::OnDestroyed() {
    StopWaiting();
    Panel::OnDestroyed();
}

void PreTourneyScreenPanel::Initialize(std::shared_ptr<launchpad::EventModeSelectData> data,
                                       OnEventStart onEventStartClicked, bool allowTransition) {
    eventModeSelectData_ = std::move(data);
    onEventStartClicked_ = std::move(onEventStartClicked);
    allowTransition_ = allowTransition;
    // The stored callback is looked up when Play is used, and may be empty. The report goes out
    // after it has run.
    preTourneyUiHandler->Initialize(eventModeSelectData_, [this](auto standings, auto event, bool cannotPay) {
        if (onEventStartClicked_) onEventStartClicked_(standings, event, cannotPay);
        Report().Started(cannotPay);
    });
}

// ---- coming

void PreTourneyScreenPanel::Show() {
    if (!eventModeSelectData_) return;
    ComeIn();
    SetGraphicRaycaster(true);
    // The flag is set by the first showing of any kind, so a tournament that follows a plain match
    // doesn't wait.
    bool isFirstTournament =
        !std::exchange(initialised_, true) && eventModeSelectData_->CurrentBattleEvent->isAsyncTournament();
    if (!isFirstTournament) return Present();
    loader_.emplace();
    // Subscribed before OnShow, so that a first tab that is ready at once isn't missed.
    firstTab_ = preTourneyUiHandler->OnReady.Add([this] { Present(); });
    preTourneyUiHandler->OnShow();
}

void PreTourneyScreenPanel::ComeIn() {
    Owner().SetActive(true);
    if (std::exchange(isUp_, true)) return;
    // A slide that is still taking it away would switch it off at its end.
    Tween::Kill(Owner().Child(0));
    // Panel::Show is left out without a transition, so the back button is registered and the panel
    // placed by hand.
    if (allowTransition_) return Panel::Show();
    RegisterBackButtonListener();
    MoveToTargetImmediately();
}

// The target is half the screen's width: 540 on a screen 1080 wide.
void PreTourneyScreenPanel::MoveToTargetImmediately() { MoveTo(static_cast<float>(Screen::Current->width / 2), true); }

void PreTourneyScreenPanel::Present() {
    // First of all, because OnShow below may report ready again, and a live firstTab_ would lead
    // back into Present.
    StopWaiting();
    preTourneyUiHandler->OnShow();
    RegisterEvents();
    OnReady(*this);
    Report().Shown();
}

void PreTourneyScreenPanel::StopWaiting() {
    firstTab_ = {};
    loader_.reset();
}

void PreTourneyScreenPanel::RegisterEvents() {
    auto hide = [this] { Hide(); };
    // Show can be called on a panel that is already up; without clearing, each tap would then be
    // handled twice.
    whileShown_.clear();
    whileShown_.push_back(OnLoadoutClicked->Add([this] { OnLoadoutTapped(); }));
    whileShown_.push_back(OnFilteredCharacterInfoPanelOpen->Add(hide));
    whileShown_.push_back(preTourneyUiHandler->OnTabChanged.Add([this](Text) { Report().TabChanged(); }));
    // A tournament with several entries stays open when matchmaking comes up.
    if (!eventModeSelectData_->CurrentBattleEvent->IsMultiEntryTournament())
        whileShown_.push_back(battle::MatchMakingPanel::OnMatchMakingScreenOpen->Add(hide));
}

void PreTourneyScreenPanel::OnReturn(PanelType panelType) {
    if (eventModeSelectData_) preTourneyUiHandler->Initialize(eventModeSelectData_, onEventStartClicked_);
    Panel::OnReturn(panelType);
}

// ---- going

void PreTourneyScreenPanel::Hide() {
    StopWaiting();
    whileShown_.clear();
    // Just the first call slides the panel out; touches are switched off either way.
    if (std::exchange(isUp_, false)) Panel::Hide();
    SetGraphicRaycaster(false);
}

// The slide's end is reported for both directions, so the handler is told only when the panel has
// gone.
void PreTourneyScreenPanel::OnSlideEnd() {
    if (!isUp_) preTourneyUiHandler->OnHideComplete();
}

bool PreTourneyScreenPanel::OnDeviceBack() {
    // Once the fee is accepted the search is on its way, and would come up over the screen below.
    return battle::BattleFlowCoordinator::Instance()->IsUnderWay() || Panel::OnDeviceBack();
}

void PreTourneyScreenPanel::OnBack() {
    // The hook is emptied before it is called, so it serves one return and the callback may set a
    // new one.
    if (auto backToOpener = std::exchange(*OnPreTourneyBackClicked, nullptr)) backToOpener();
    Ref<character::References> references = *character::References::Instance;
    if (references) references->BattleEventFilterSet = nullptr;
    if (eventModeSelectData_) Report().Cancelled();
    // The trigger source falls back to the playground unless an events tab is still selected.
    if (!references || references->SelectedEventsTab.empty())
        UiManager::TriggerSource = EnumExtensions::ToBiString(UiPage::Playground);
}

// ---- the champ's screen

void PreTourneyScreenPanel::OnLoadoutTapped() {
    // Before the trigger source changes, because the report reads it and would otherwise name this
    // screen as its own origin.
    Report().LoadoutClicked();
    UiManager::TriggerSource = Text(BiConstants::PRE_TOURNEY_VIEW);

    // The callbacks below hold this copy and not the panel, so they still work if the panel is
    // gone when they are called.
    auto data = eventModeSelectData_;
    auto openFiltered = [data](auto& open) {
        open(
            UiPage::PreTourney, data, [](bool onBack) { (*OnFilteredCharacterInfoPanelClosed)(onBack); },
            [] { (*OnFilteredCharacterInfoPanelOpen)(); });
    };
    auto chooseChamp = [=] { openFiltered(*Selection::ShowChampFilteredCharacterInfoPanel); };
    auto chooseGear = [=] { openFiltered(*Selection::ShowGearFilteredCharacterInfoPanel); };
    auto champSuits = (*Selection::VerifySelectedCharacter)(data, chooseChamp);
    auto gearSuits = (*Selection::VerifySelectedGear)(data, chooseGear);
    // Both checks have run by now, each with its own chooser to open. Anything but a plain true
    // from either ends the tap here.
    if (champSuits != true || gearSuits != true) return;
    // An event with a champ lock goes to the filtered choice even when champ and gear suit it.
    if (data->CurrentBattleEvent->IsChampLockAvailable()) return chooseChamp();

    // Called later, when the other screen opens, so it is guarded against the panel having been
    // destroyed.
    auto onOpen = WhileAlive(this, [this] {
        Hide();
        (*OnUnFilteredCharacterInfoPanelOpen)();
    });
    (*OnShowUnFilteredCharacterInfoPanel)(
        UiPage::PreTourney, onOpen, [](bool) { (*OnUnFilteredCharacterInfoPanelClose)(false); }, false);
}

// Needs eventModeSelectData_, which is why OnBack tests it first. Built anew for each event, since
// the tabs and standings change; the standings are null until the handler has a response.
PreTourneyReport PreTourneyScreenPanel::Report() const {
    const PreTourneyUiHandler& handler = *preTourneyUiHandler;
    return {.event = eventModeSelectData_->CurrentBattleEvent,
            .standings = handler.SessionResponse ? handler.SessionResponse->BattleSessionResult : nullptr,
            .section = ToLower(handler.GetSelectedTabName()),
            .otherSection = ToLower(handler.GetPreviousTabName()),
            .displayedInfo = handler.GetPreTourneyDisplayedInfoBiJsonData()};
}

}
