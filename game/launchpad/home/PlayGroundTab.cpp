/*
 * Runs the lobby's home page, from its first showing to the start of a match. Enabling the page
 * and showing its tab both start routines that wait for the champs to load; these pick the quick
 * play event, free the buttons and then either open the page or send a new player into the first
 * match. The chosen event is kept in quickPlayBattleEvent_, which the click handlers and the
 * analytics read later and which may be null. Listeners are added once, some on creation and the
 * rest when the tab is first shown. Meanwhile a polling routine keeps the quest buttons and badges
 * in step with the season.
 */
#include "game/launchpad/home/PlayGroundTab.h"

#include "engine/input/Input.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Layout.h"
#include "game/authentication/UserService.h"
#include "game/battle/bi/PlaygroundBi.h"
#include "game/battle/flow/StartLobbyBattle.h"
#include "game/challenges/ISeasonCalendar.h"
#include "game/challenges/UserChallengeUseCase.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/screens/QuestSeasonProgressBar.h"
#include "game/challenges/screens/SeasonUiInfo.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/attributes/CharacterInfoAttributeView.h"
#include "game/common/lifetime/GlobalEvents.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/configuration/Config.h"
#include "game/core/device/ATTRequest.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/core/utilities/Utility.h"
#include "game/fue/FueManager.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gear/GearModelInfo.h"
#include "game/launchpad/MainMenuSceneManager.h"
#include "game/launchpad/bi/SeasonTouchPointBi.h"
#include "game/launchpad/home/PlayGroundEvents.h"
#include "game/launchpad/home/QuickPlay.h"
#include "game/launchpad/home/widgets/HomeWidgetController.h"
#include "game/launchpad/lobby/LaunchpadHandler.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/tournament/TournamentSessionUseCase.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/wallet_and_xp/UserXpSummaryUseCase.h"
#include "game/wallet_and_xp/XP.h"
#include "game/wallet_and_xp/cash/ProductCashUseCase.h"

namespace launchpad {

using challenges::ChallengeFlowCoordinator;
using challenges::ISeasonCalendar;
using character::CharacterDataHandler;
using gameContent::BattleEvent;
using gameContent::PlacementLocation;
using gameContent::StaticDataUseCase;
using enum NewNotificationId;

namespace {

constexpr const char* ViewName = "launchpad_view";

bool AreChampsLoaded() { return *CharacterDataHandler::AreAllCharactersLoaded; }
int DayOfSeason() { return ChallengeFlowCoordinator::Instance()->GetCurrentChallengeDay(); }
bool IsTutorialClosed() { return *MainMenuSceneManager::IsTutorialClosed; }

// The places are in order of preference: for {QuickPlay, _1vs1}, a 1vs1 event is taken only when
// quick play has none. Callers must expect null.
std::shared_ptr<BattleEvent> FirstEventAt(std::initializer_list<PlacementLocation> places) {
    for (PlacementLocation place : places)
        if (auto events = StaticDataUseCase::Instance()->GetGameEventsFor(place); !events.empty())
            return events.front();
    return nullptr;
}

}

// Coming and going.

void PlayGroundTab::OnCreated() {
    GlobalEvents::OnBoardingCompleted->Add(this, &PlayGroundTab::OnBoardingCompleted);
    UiManager::OnCurrentPageChangedEvent->Add(this, &PlayGroundTab::OnPageChanged);
}

void PlayGroundTab::OnEnabled() {
    // Without a user nothing below starts, neither the requests nor the routines.
    if (!authentication::UserService::RetrieveUser()) return;
    // On the first visit the event is still null here, because the routine started below is what
    // sets it. OnHomeReady sends a fuller version later.
    PlaygroundOrContestOpenEvent(ViewName, quickPlayBattleEvent_.get()).Send();
    (*HomeHooks::OnLeaderboardRewardsWanted)();
    StartRoutine(UpdateQuickPlayDetailsOnChampsLoaded());
    StartRoutine(EnableButtonsAfterChampsLoadDone());
    FetchUserChallengeData();

    const auto& calendar = *ISeasonCalendar::Current;
    // Asks only when there is a calendar without an active season; a running season needs no
    // search.
    if (calendar && !calendar->ActiveSeason()) calendar->CheckForNewChallenges();
    StartRoutine(FollowSeason());
    StaticDataUseCase::Instance()->checkNewEventNotfication();
    RaiseSeasonBadges();
    if (!fue::FueManager::Instance()->IsAnyFueStepRunning()) StartRoutine(TryShowMerchandiseOfferPopup());
    if (seasonProgressBar) seasonProgressBar->UpdateSeasonProgress();
    if (calendar) calendar->CheckQuestNotification();
    Raise(NEW_PLAYGROUND_EVENTS, true);
    if (homeWidgetController) homeWidgetController->Initialize();
}

// A season may begin or end while the page shows, or while the phone lies aside, and each of its days has new quests.
Routine PlayGroundTab::FollowSeason() {
    constexpr float Faint = 0.45f;
    // This never ends by itself. The first pass normally finds the day unchanged, so the badges
    // that OnEnabled raises are not raised twice.
    for (int shownDay = DayOfSeason();; co_await Seconds(0.25f)) {
        questCanvasGroup->alpha = topQuestCanvasGroup->alpha = HasOpenSeason() ? 1 : Faint;
        // The exchange stores today and hands back the day shown before. With 4 shown and day 5
        // begun, 4 differs from 5, so the badges are raised once and the next pass compares 5 with
        // 5. The wait in the loop header also runs after continue.
        if (std::exchange(shownDay, DayOfSeason()) == DayOfSeason()) continue;
        RaiseSeasonBadges();
        ChallengeFlowCoordinator::Instance()->CheckQuestNotification();
    }
}

void PlayGroundTab::ShowTab(const std::string& triggerSource) {
    UiManager::SetUiPage(UiPage::Playground);
    LaunchpadtabBase::ShowTab(triggerSource);
    // The tab can be shown again without being enabled anew, so the event is chosen here as well.
    // Routines are started only while the object is active in the hierarchy.
    if (Owner().ActiveInHierarchy()) StartRoutine(UpdateQuickPlayDetailsOnChampsLoaded());
    *UiManager::TriggerSource = ViewName;
    Raise(NEW_PLAYGROUND_EVENTS, true);
    Raise(NEW_PLAYGROUND_ANNOUNCEMENT, false);
    LaunchpadHandler::Instance->Show();
    ForceRebuild(playStyleParent);
    // HideTab fades the same image the other way, so a fade still running must be stopped before a
    // new one starts.
    Tween::Kill(bgImage);
    Tween::Fade(bgImage, 0, FADE_DURATION);
    // The flag is set as it is read, so later showings skip the setup and do not add the listeners
    // a second time.
    if (!std::exchange(isInitialised_, true)) SetUpOnce();

    tournament::TournamentSessionUseCase::Instance()->GetTournamentPlayerCount(nullptr);
    (*Engagement::Current)->ShowInApp({"Playground"});
    LaunchpadPanel::Registered()->ShowFooter(true);
    LaunchpadPanel::Registered()->ShowHeader();
    if (Owner().ActiveInHierarchy()) StartRoutine(OnAllChampsAreLoaded());
}

void PlayGroundTab::SetUpOnce() {
    wallet_and_xp::UserXpSummaryUseCase::Instance()->FetchUserStats();
    FetchUserChallengeData();

    LaunchpadHandler& hub = **LaunchpadHandler::Instance;
    HomeHooks::OnChallengeLobbyPanelClosed->Add(this, &PlayGroundTab::OnChallengeLobbyPanelClosed);
    HomeHooks::OnBattlePassReady->Add(this, &PlayGroundTab::OnBattlePassReady);
    // Progress may be pushed while the player is here.
    ChallengeFlowCoordinator::Instance()->OnChallengeDataUpdated.Add(this, &PlayGroundTab::RaiseSeasonBadges);
    DeviceBackManager::OnApplicationPauseEvent->Add(this, &PlayGroundTab::HandleApplicationPause);
    hub.OnCharacterSelected.Add(this, &PlayGroundTab::OnCharacterSelected);
    hub.OnCharacterInfoPanelHide.Add(this, &PlayGroundTab::HandleCharacterInfoPanelHide);
    // Opening the champ's info panel switches this whole object off; HandleCharacterInfoPanelHide
    // deals with the way back.
    hub.OnCharacterInfoPanelShow.Add(this, &PlayGroundTab::DisablePlayground);
    gear::GearModelInfo::OnTemplatesDataLoaded->Add(this, &PlayGroundTab::OnGearTemplatesDataLoaded);

    Engagement& campaigns = **Engagement::Current;
    campaigns.OnInAppShown.Add(this, &PlayGroundTab::HandleMoengagePopup);
    campaigns.OnInAppClicked.Add(this, &PlayGroundTab::HandleMoengagePopUpClicked);
    campaigns.OnInAppCustomAction.Add(this, &PlayGroundTab::HandleMoengageCustomAction);
    // Comes after the handlers are added, so they are in place before campaigns are enabled.
    campaigns.Enable();
}

void PlayGroundTab::ResetTab() {
    UiManager::SetUiPage(UiPage::Playground);
    if (leaderboardTab) leaderboardTab->HideTab();
}

void PlayGroundTab::HideTab() {
    LaunchpadtabBase::HideTab();
    if (leaderboardTab) leaderboardTab->HideTab();
    Tween::Kill(bgImage);
    Tween::Fade(bgImage, 1, FADE_DURATION);
    LaunchpadHandler::Instance->Hide();
}

// What waits for the champs.

Routine PlayGroundTab::UpdateQuickPlayDetailsOnChampsLoaded() {
    co_await Until(&AreChampsLoaded);
    if (const auto& champ = *CharacterDataHandler::SelectedCharacter) OnCharacterSelected(champ);
    // A finished first match must lose its mark before the next event is chosen, since the choice
    // may fall on the same shared record.
    UnmarkFirstMatch();
    // Until the first match is completed, quick play offers the marked Arena event instead of the
    // usual ones.
    auto event = Utility::IsFueMatchCompleted() ? FirstEventAt({PlacementLocation::QuickPlay, PlacementLocation::_1vs1})
                                                : MarkFirstMatch();
    quickPlayBattleEvent_ = event;
    if (event) event->CheckIfEventIsUnlocked();
    // The view is updated even with a null event, while the unlock check before it and the lock
    // condition after it need a real one.
    quickPlay->UpdateQuickPlayView(event);
    if (event) event->InitLockCondition();
}

Routine PlayGroundTab::EnableButtonsAfterChampsLoadDone() {
    for (const Ref<Button>& button : playgroundButtonsList) button->interactable = false;
    // Testing first avoids a needless wait: with the champs already loaded, the buttons are freed
    // in the same step that blocked them.
    if (!AreChampsLoaded()) co_await Until(&AreChampsLoaded);
    for (const Ref<Button>& button : playgroundButtonsList) button->interactable = true;
}

Routine PlayGroundTab::OnAllChampsAreLoaded() {
    // The gear templates are awaited here too, so this can finish later than the two routines that
    // need just the champs.
    co_await Until([] { return AreChampsLoaded() && *gear::GearModelInfo::AreAllTemplatesDataLoaded; });
    OnHomeReady();
    // Sent whichever way OnHomeReady went, even when it started the first match.
    SendTouchPoint("state_change", "nft_loading_complete", true);
}

void PlayGroundTab::OnHomeReady() {
    // A new player whose tutorial is closed does not get the home page: the match starts at once,
    // or, if onboarding is still going on, OnBoardingCompleted will start it. In both cases the
    // loading screen is not hidden here. While the tutorial is open, the page opens as usual.
    if (!Utility::IsFueMatchCompleted() && IsTutorialClosed()) {
        if (*Config::IsOnboardingCompleted) StartFirstFueMatch();
        return;
    }
    LoadingScreen::HideUnicornLoading();
    (*HomeHooks::OnQuestToastsAllowed)();
    if (quickPlayBattleEvent_)
        PlaygroundOrContestOpenEvent(ViewName, quickPlayBattleEvent_.get(), SeasonState(), seasonUIInfo->GetLabelText(),
                                     "")
            .Send();
}

// The first match.

std::shared_ptr<BattleEvent> PlayGroundTab::MarkFirstMatch() {
    // The record is remembered so that UnmarkFirstMatch can later clear the mark on the very event
    // that was given it.
    firstMatchEvent_ = FirstEventAt({PlacementLocation::Arena});
    if (firstMatchEvent_) firstMatchEvent_->isFue = true;
    return firstMatchEvent_;
}

/// All pages share the event's record, and for a result any value of the mark means a first match.
void PlayGroundTab::UnmarkFirstMatch() {
    // Resetting to no value matters, as false would still count as a mark. Emptying
    // firstMatchEvent_ in the same step makes further calls harmless.
    if (firstMatchEvent_ && Utility::IsFueMatchCompleted()) std::exchange(firstMatchEvent_, nullptr)->isFue.reset();
}

void PlayGroundTab::OnPageChanged(UiPage current, UiPage) {
    // The mark has to last through matchmaking, the game and its result. Going from Result to
    // Playground, for example, removes it if the match was completed.
    if (current != UiPage::Matchmaking && current != UiPage::GamePlay && current != UiPage::Result) UnmarkFirstMatch();
}

void PlayGroundTab::OnBoardingCompleted() {
    CustomLogger::Log("Onboarding", "PlaygroundTab OnBoardingCompleted");
    GlobalEvents::OnBoardingCompleted->Remove(this, &PlayGroundTab::OnBoardingCompleted);
    // If the page is inactive now, nothing is lost: OnHomeReady checks for completed onboarding
    // when the page is next shown.
    if (Owner().ActiveInHierarchy()) StartRoutine(InitiateFueMatch());
}

Routine PlayGroundTab::InitiateFueMatch() {
    co_await Until(&IsTutorialClosed);
    // The tutorial may have stayed open for long, so the first match may have been played
    // meanwhile.
    if (Utility::IsFueMatchCompleted()) co_return;
    LoadingScreen::HideSpinner();
    LoadingScreen::HideGenericLoading();
    StartFirstFueMatch();
}

void PlayGroundTab::StartFirstFueMatch() {
    CustomLogger::Log("Onboarding", "PlaygroundTab StartFirstFueMatch");
    if (Utility::IsFueMatchCompleted()) return;
    // The match can also start from OnHomeReady or from the quick play button. Dropping the
    // listener keeps onboarding from starting it once more.
    GlobalEvents::OnBoardingCompleted->Remove(this, &PlayGroundTab::OnBoardingCompleted);
    if (auto event = MarkFirstMatch()) battle::StartLobbyBattle(event, ViewName);
}

// The buttons at the bottom.

bool PlayGroundTab::IsMultiTouch() { return Input::Current->Touches().size() > 1; }

void PlayGroundTab::OnQuickPlayBtnClicked() {
    // With no attempts left, the popup's callback leads on to the events, and the return skips the
    // match, the sound and the click report.
    if (quickPlayBattleEvent_ && quickPlayBattleEvent_->MaxAttemptExpired())
        return CommonPopUps::ShowNoAttemptLeftPopup(WhileAlive(this, &PlayGroundTab::OnEventButtonClick));
    Utility::IsFueMatchCompleted() ? quickPlay->StartMatch() : StartFirstFueMatch();
    AudioManager::Instance()->PlaySFX("Menu_Slide");
    PlaygroundQuickPlayClickBi(quickPlayBattleEvent_.get()).Send();
}

void PlayGroundTab::OnEventButtonClick() {
    if (IsMultiTouch()) return;
    bool hasQuickPlay = GameServices::RemoteConfig().GetBool(Constant::ENABLE_QUICK_PLAY);
    // The entry must be that of the button in use: 0 for the events button, 1 for the play button.
    // A player at level 2 with a minimum of 3 stops here, and PlayGroundEvents answers the same
    // tap with its tooltip. With no events the minimum is the largest int, which stops lower
    // levels too.
    if (wallet_and_xp::XP::Level() < playGroundEvents[hasQuickPlay ? 0 : 1]->MinUnlockLevel()) return;
    Clear(NEW_PLAYGROUND_EVENTS);
    // The panel is preferred; when it cannot open, the lobby moves to its event selection tab
    // instead.
    if (PanelManager::CanOpen(PanelType::EventModeSelectPanel)) return ShowEventModeSelectPanel();
    LaunchpadPanel::Registered()->NavigateToTab(UiPage::EventSelection, ViewName);
}

void PlayGroundTab::ShowEventModeSelectPanel() {
    // The lobby is hidden only after the slide has ended, so it stays behind the panel as it comes
    // in. WhileAlive ties the callback to this page's lifetime.
    auto onReady = WhileAlive(this, [this](Ref<Panel> panel) {
        panel->OnSlideAnimationComplete.Add(this, &PlayGroundTab::OnEventSelectionArrived);
    });
    PanelManager::ShowContentPanel(PanelType::EventModeSelectPanel, false, {}, PanelManager::LastSibling, onReady,
                                   true);
    *EventModeSelectHooks::LastSelectedBattle = nullptr;
}

void PlayGroundTab::OnEventSelectionArrived() {
    Ref<Panel> list = PanelManager::GetRegisteredPanel(PanelType::EventModeSelectPanel);
    // Cleared before the check below, so an arrival that was cut short does not leave its listener
    // for the next slide. This drops all listeners of that event, not just this page's.
    list->OnSlideAnimationComplete = {};
    // Going back ends with this too when the arrival was cut short.
    if (!list->IsShowing) return;
    PanelManager::HidePanel(PanelType::LaunchpadPanel, false, true);
    PlaygroundChangeClick("event_selection", nullptr).Send();
    PlaygroundOrContestOpenEvent("event_selection_view", nullptr, "", "", "daily").Send();
}

// The champ.

void PlayGroundTab::OnChampNameClicked() { LaunchpadHandler::Instance->OnCharacterTapped(); }

void PlayGroundTab::OnCharacterSelected(const character::Item& champ) {
    characterName->text = champ->GetCharacterDisplayName(false);
    if (playStyleAttributeView) {
        playStyleParent->SetActive(true);
        playStyleAttributeView->SetAttributeData(champ);
    }
    // The name and attributes may have changed size, so the layout is computed again.
    ForceRebuild(playStyleParent);
}

void PlayGroundTab::OnGearTemplatesDataLoaded() {
    // A champ selected before the templates arrived is updated now that they are there.
    if (const auto& champ = *CharacterDataHandler::SelectedCharacter)
        CharacterDataHandler::UpdateCharacter(champ, true, true);
}

void PlayGroundTab::HandleCharacterInfoPanelHide(UiPage page, bool onBack) {
    // Closing forward to another page changes nothing here. Closing forward to Playground brings
    // back the header and footer, and going back also restores the page itself.
    if (page != UiPage::Playground && !onBack) return;
    Ref<LaunchpadPanel> lobby = LaunchpadPanel::Registered();
    lobby->ShowHeader();
    lobby->ShowFooter(true);
    if (!onBack) return;
    // The lobby may return to another of its pages.
    UiPage current = lobby->CurrentPage();
    current == UiPage::Playground ? ShowTab("nft_view") : UiManager::SetUiPage(current);
}

// Seasons, badges and nudges.

std::string PlayGroundTab::SeasonState() {
    const auto& calendar = *ISeasonCalendar::Current;
    return calendar ? calendar->GetSeasonState() : "season_coming_soon";
}

bool PlayGroundTab::HasOpenSeason() {
    const auto& calendar = *ISeasonCalendar::Current;
    // An active season whose card still says COMING_SOON does not count as open, so its quest
    // buttons stay faint.
    return calendar && calendar->ActiveSeason() && !EqualsIgnoreCase(calendar->GetChallengeCardType(), "COMING_SOON");
}

void PlayGroundTab::SendTouchPoint(const std::string& actionType, const std::string& actionName,
                                   bool withChamps) const {
    SeasonTouchPointBi().SendSeasonTouchPointBi(actionType, actionName, SeasonState(), seasonUIInfo->GetLabelText(), "",
                                                "", withChamps);
}

void PlayGroundTab::Raise(NewNotificationId id, bool animate) {
    SendNotification(id, true, "", 0, NewNotificationType::NOTIFICATION_DEFAULT, animate);
}

void PlayGroundTab::Clear(NewNotificationId id) {
    SendNotification(id, false, "", 0, NewNotificationType::NOTIFICATION_DEFAULT, false);
}

// Also runs whenever challenge data is updated, so it must bear being called repeatedly.
void PlayGroundTab::RaiseSeasonBadges() {
    Raise(NEW_PLAYGROUND_QUESTS, true);
    Raise(NEW_PLAYGROUND_EVENTS, true);
    Raise(SEASON_BANNER, false);
}

void PlayGroundTab::OnChallengeLobbyPanelClosed() {
    UiManager::SetUiPage(UiPage::Playground);
    RaiseSeasonBadges();
}

void PlayGroundTab::FetchUserChallengeData() {
    auto& quests = *challenges::UserChallengeUseCase::Instance();
    // The flag is cleared before the request goes out, so when OnEnabled and SetUpOnce both come
    // here on the first visit, the second finds nothing to do unless a refresh was asked for
    // again.
    if (!std::exchange(quests.RequiresChallengeRefresh, false)) return;
    quests.GetUserChallengeData(WhileAlive(this, [this](int64_t status) {
        if (status != 200)
            return CustomLogger::LogError("BattlePassPanel",
                                          Fill("GetUserChallengeData failed with status code: {0}", status));
        CustomLogger::Log("BattlePassPanel", "GetUserChallengeData success");
        Raise(SEASON_BANNER, false);
    }));
}

Routine PlayGroundTab::TryShowMerchandiseOfferPopup() {
    co_await Seconds(1);
    co_await Until([] { return fue::FueManager::Instance()->IsInitialized(); });
    // Checked again because a step may have begun during the waits, after OnEnabled made its own
    // check.
    if (fue::FueManager::Instance()->IsAnyFueStepRunning()) co_return;
    co_await Until(&HomeHooks::AreNudgesReady);
    // He may have gone on, or opened something.
    if (PanelManager::TopPanel() != PanelType::LaunchpadPanel || *UiManager::CurrentUiPage != UiPage::Playground ||
        *UiManager::IsPopupActive)
        co_return;
    (*HomeHooks::OnNudgeWanted)(Owner().Parent());
}

Routine PlayGroundTab::RequestAppTrackingAuthorization(std::function<void()> onDoneCallback) {
    constexpr const char* Name = "RequestAppTrackingAuthorization";
    co_await Seconds(1);
    CustomLogger::Log("PlaygroundTab", Name);
    ATTRequest::RequestAppTrackingAuthorization(std::move(onDoneCallback));
    // Saved as soon as the request call returns, whatever the player's answer; the answer itself
    // goes to the callback.
    ReaderWriter::SetBool(Name, true);
}

void PlayGroundTab::HandleApplicationPause(bool pause) {
    int64_t now = TimeUtility::GetServerTime();
    if (pause) pausedAt_ = now;
    // On pausing the difference is 0, so nudges can come only on return, and without a recorded
    // pause none come. Paused at 10000, a return at 11800 is exactly the limit and shows nothing;
    // 11801 does.
    if (pausedAt_ && now - *pausedAt_ > TIME_UNTIL_NUDGES_DISPLAYED)
        wallet_and_xp::ProductCashUseCase::Instance()->ShowBestNudges(true, nullptr);
    // The ladder of videos may have begun anew.
    if (!pause && homeWidgetController && Owner().ActiveInHierarchy()) homeWidgetController->Initialize();
}

}
