/*
 * Runs the lobby's strip of pages: it brings a page into sight, tells pages when they have been
 * entered or left, and fetches fresh player data after an outage or a pause. A request goes
 * through NavigateToTab and the footer to ShowTab, then ChangePage, a slide, and
 * OnTransitionComplete. Three fields trace the way: currentTab is the page aimed at,
 * currentSavedTab the one a move starts from and the lobby reopens on, and arrivedPage_ the last
 * page told that it is shown. Pages must stand in launchpadtabs, and Header and Footer must be
 * set, before OnCreated runs.
 */
#include "game/launchpad/lobby/LaunchpadPanel.h"

#include "engine/input/Screen.h"
#include "engine/routine/Calls.h"
#include "game/ads/AdsHandler.h"
#include "game/ads/ladder/AdLadderHandler.h"
#include "game/authentication/AccessAndRefreshTokenTask.h"
#include "game/authentication/UserService.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/challenges/UserChallengeUseCase.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/carousel/CharacterSpawner.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/core/utilities/Utility.h"
#include "game/fue/FueManager.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/launchpad/deeplink/DeeplinkManager.h"
#include "game/launchpad/footer/LaunchpadFooter.h"
#include "game/launchpad/header/LaunchpadHeader.h"
#include "game/launchpad/lobby/CollectionNews.h"
#include "game/launchpad/lobby/ConnectionWatch.h"
#include "game/launchpad/lobby/QuickPlayHint.h"
#include "game/match/scene/MatchScene.h"
#include "game/messaging/LSMessageService.h"
#include "game/story/StoryMissionService.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/badges/NewNotificationHandler.h"
#include "game/ui/badges/StaticBadge.h"
#include "game/ui/lobby/LobbyHooks.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/ui/widgets/ScreenTransition.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"
#include "game/wallet_and_xp/UserXpSummaryUseCase.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"

namespace launchpad {

namespace {

/// How long the cover that a match or the tutorial has left stays over the lobby.
constexpr double SecondsUnderCover = 1.5;

}

Ref<LaunchpadPanel> LaunchpadPanel::Registered() { return ILaunchpadPanel::Registered().As<LaunchpadPanel>(); }

// ---- life

void LaunchpadPanel::OnCreated() {
    Panel::OnCreated();
    currentSavedTab = UiPage::Playground;
    Header->LaunchpadPanelInstance = Footer->LaunchpadPanelInstance = this;
    // The index grows for empty entries too, so a gap in the list keeps its place on the strip.
    for (int index = 0; const auto& tab : launchpadtabs) {
        if (tab) tab->Arrange(index);
        ++index;
    }
    DeviceBackManager::OnApplicationPauseEvent->Add(this, &LaunchpadPanel::HandleApplicationPause);
    UiManager::OnCurrentPageChangedEvent->Add(this, &LaunchpadPanel::OnCurrentPageChangedEvent);
    messaging::LSMessageService::Instance()->OnLsConnectionStateChanged.Add(this, &LaunchpadPanel::OnChannel);
    DeeplinkManager::OnNavigateToTab->Add(this, &LaunchpadPanel::OnPageWanted);
    battle::BattleFlowCoordinator::OnLobbyPageWanted->Add(this, &LaunchpadPanel::OnPageWanted);
    // QuickPlayHint waits for this initialisation before it decides anything.
    if (!fue::FueManager::Instance()->IsInitialized()) fue::FueManager::Instance()->Init({});
    wallet_and_xp::CurrencyIconConfig::Instance()->GetRemoteCurrencyData();
    GameConfigManager::Instance->GetRemotePlayStyleData();
    ads::AdsHandler::Instance()->Initialise();
}

/// The next lobby is another player's.
void LaunchpadPanel::OnDestroyed() {
    Panel::OnDestroyed();
    LaunchpadHeader::ShownBalances = LaunchpadHeader::Balances();
    StaticBadge::ForgetAll();
}

// The order matters. The object has to be active before the hint refreshes, because the hint's
// check does nothing on an inactive object. isFirstTime must stay true until NavigateToTab
// returns, since TriggerSourceOfShow, ChangePage and ArriveIfInSight read it to place the first
// page without a slide.
void LaunchpadPanel::Show() {
    connection->Allow();
    Owner().SetActive(true);
    hint->Refresh();
    StartPersistent(CallAfter(SecondsUnderCover, &LoadingScreen::HideMmLoading));
    NavigateToTab(currentSavedTab, TriggerSourceOfShow());
    if (std::exchange(isFirstTime, false)) StartPersistent(FinishFirstShow());
    LoadingScreen::HideGenericLoading();
}

// A recorded lack of balance wins even on the first show. After that the first show is
// "onboarding", and later ones take the recorded source or, when it is empty, the text of the
// current page.
std::string LaunchpadPanel::TriggerSourceOfShow() const {
    std::string recorded = (*UiManager::TriggerSource).Str();
    if (Contains(recorded, "insufficient_balance")) return recorded;
    if (isFirstTime) return "onboarding";
    return recorded.empty() ? std::string(EnumText(*UiManager::CurrentUiPage)) : recorded;
}

/// The hourglass also goes when no champ could be loaded, and when a link has led on: the champs' stage then sleeps.
Routine LaunchpadPanel::FinishFirstShow() {
    if (Utility::IsFueMatchCompleted()) LoadingScreen::ShowUnicornLoading();
    co_await Until([this] {
        bool hasChamps = *character::CharacterDataHandler::AreAllCharactersLoaded;
        return (hasChamps && characterSpawner->CarouselInitialized) || !Owner().ActiveInHierarchy();
    });
    if (Utility::IsFueMatchCompleted()) LoadingScreen::HideUnicornLoading();
    // This wait has no time limit: sold items are not asked for here until the carousel holds at
    // least one item.
    co_await Until([this] { return characterSpawner->carousel->GetItemCount() > 0; });
    CollectionNews::FetchSoldItems();
    (*LobbyHooks::OnLiveOpsMoment)();
}

void LaunchpadPanel::OnReturn(PanelType) {
    PrepPanel(true);
    // The lobby outlives matches, so it can be returned to while a match scene is active. It must
    // then stay hidden.
    if (Scenes::Active().name == match::MatchScene::name) return;
    Owner().SetActive(true);
    ShowPreviousTab();
    (*LobbyHooks::OnLiveOpsMoment)();
}

void LaunchpadPanel::OnCurrentPageChangedEvent(UiPage current, UiPage previous) {
    (*LobbyHooks::OnLiveOpsMoment)();
    hint->OnPageChanged(current, previous);
}

// What was pushed meanwhile comes no other way, so an answer that is lost is asked for again.
void LaunchpadPanel::FetchBalances() {
    auto onAnswer = WhileAlive(this, [this](int64_t code) {
        if (code == 200) return;
        auto again = CallAfter(5, WhileAlive(this, &LaunchpadPanel::FetchBalances));
        RoutineRunner::IStartRoutine(fetchingAgain_, std::move(again));
    });
    wallet_and_xp::UserWalletUseCase::Instance()->FetchUserWalletSummary(onAnswer);
    wallet_and_xp::UserXpSummaryUseCase::Instance()->FetchUserXpSummary(onAnswer);
}

// Only a connection that follows a loss fetches anything; the first one finds wasLost_ false. The
// flag is cleared only when the state is connected, so other states in between keep it:
// disconnected, then some other state, then connected gives exactly one refresh.
void LaunchpadPanel::OnChannel(messaging::LSConnStatus status) {
    using enum messaging::LSConnStatus;
    if (status == disconnected || status == disconnectedWillRetry) wasLost_ = true;
    if (status != connected || !std::exchange(wasLost_, false)) return;
    FetchBalances();
    ads::AdLadderHandler::Instance()->FetchUsersAdMetaData();
    CollectionNews::FetchSoldItems();
    character::CharacterModelInfo::Instance()->FetchWhatWasMissed();
    story::StoryMissionService::Instance()->RefreshProgression();
    challenges::UserChallengeUseCase::Instance()->RequiresChallengeRefresh = true;
    (*gameContent::StaticDataUseCase::OnPurchaseLimitsWanted)();
}

// The access token may have run out meanwhile, and another day may have begun, with new attempts. A sale that the
// server has told a silent phone it tells again until it is asked for.
void LaunchpadPanel::HandleApplicationPause(bool paused) {
    using authentication::UserService;
    if (paused || !UserService::IsRegisteredUser()) return;
    NewNotificationHandler::Instance()->Notify(NewNotificationId::PROFILE, true); // what is free by now
    // The requests wait until the token task calls back, and they run whatever result it hands
    // over. The player may have signed out during the wait, hence the second check.
    auto fetch = WhileAlive(this, [this](bool) {
        if (!UserService::IsRegisteredUser()) return;
        FetchBalances();
        gameContent::StaticDataUseCase::Instance()->FetchEntryFeeData();
        story::StoryMissionService::Instance()->RefreshProgression();
        CollectionNews::FetchSoldItems();
    });
    RoutineRunner::IStartRoutine(std::make_shared<authentication::AccessAndRefreshTokenTask>()->Execute(fetch));
}

// ---- header and footer

void LaunchpadPanel::ShowHeader() { SetVisible(Header, true); }

void LaunchpadPanel::HideHeader() { SetVisible(Header, false); }

Ref<ILaunchpadFooter> LaunchpadPanel::GetLaunchpadFooter() const { return Footer; }
Ref<ICurrencyHeader> LaunchpadPanel::Counters() const { return Header; }

// ---- from page to page

void LaunchpadPanel::NavigateToTab(UiPage page, const std::string& triggerSource, bool) {
    Owner().SetActive(true);
    // A page that isn't on the strip leaves the current one untouched, though the lobby itself has
    // already been made active.
    if (!HasTab(page)) return;
    Footer->Select(page);
    HideTab(currentTab);
    ClickFooter(page);
    // Set last because ShowTab stores a source of its own on the way. A page that arrives after
    // its slide is then told the caller's source.
    triggerSource_ = triggerSource;
}

void LaunchpadPanel::ShowChooseContest(const std::string& triggerSource, bool) {
    NavigateToTab(UiPage::Playground, triggerSource);
}

// Replays currentTab, the page the player was last on, not the one before it. Before the first
// page there is no toggle for it, and nothing happens.
void LaunchpadPanel::ShowPreviousTab() {
    if (!Footer->ToggleOf(currentTab)) return;
    Footer->Select(currentTab);
    ClickFooter(currentTab);
}

/// Without a network the footer refuses, but the player must stand on some page.
void LaunchpadPanel::ClickFooter(UiPage page) {
    Ref<Toggle> button = Footer->ToggleOf(page);
    if (button && Footer->TabClicked(button)) return;
    // With no button for the page, or with no page yet to fall back on, the footer is bypassed.
    if (!button || currentTab == UiPage::None) return ShowTab(page, "bottom_menu", false);
    // The footer has refused. NavigateToTab may already have selected the new button and hidden
    // the old page, so both are put back.
    Footer->Select(currentTab);
    SetVisible(GetLaunchpadTab(currentTab), true);
    ArriveIfInSight();
}

void LaunchpadPanel::HideTab(UiPage page) {
    if (auto tab = GetLaunchpadTab(page)) tab->Hide();
}

void LaunchpadPanel::ShowTab(UiPage page, const std::string& triggerSource, bool snapping) try {
    CustomLogger::Log("LaunchpadPanel", fmt::format("ShowTab : {}/{}", EnumName(page), triggerSource));
    // The page already in place is reset rather than moved. The source "challenges" is excepted
    // and goes through a full change even to the same page.
    if (page == currentTab && triggerSource != "challenges") {
        Owner().SetActive(true);
        GetTabPage(page)->ResetTab();
        GetTabPage(page)->Owner().SetActive(true);
        return ArriveIfInSight();
    }
    triggerSource_ = triggerSource;
    ChangePage(page, snapping);
} catch (const std::exception& failure) {
    CustomLogger::LogError(failure.what());
}

// currentSavedTab is updated last, because MoveTowards takes it as the page being left. If it were
// set earlier, old and new page would be the same and the old one would never slide away.
void LaunchpadPanel::ChangePage(UiPage page, bool snapping) {
    currentTab = page;
    if (isFirstTime) {
        GetTabPage(page)->MoveTo(static_cast<float>(Screen::Current->width / 2), page, true);
        OnTransitionComplete();
        if (currentSavedTab == UiPage::Playground) CurrentTab()->TransitionItems(true);
    } else {
        MoveTab(page, snapping);
    }
    currentSavedTab = currentTab;
}

void LaunchpadPanel::MoveTab(UiPage page, bool snapping) {
    ScreenTransition::ShowTransition();
    Move move = MoveTowards(page);
    if (!transitionTabItemsOnTabSelect || move.oldTab == move.newTab) return Slide(move, snapping);
    // The old page's items leave first and the slide starts from their callback. By then
    // currentSavedTab has changed, so the move is worked out beforehand and passed on by value.
    move.oldTab->TransitionItems(false, WhileAlive(this, [=, this] { Slide(move, snapping); }));
}

void LaunchpadPanel::Slide(const Move& move, bool snapping) {
    Ref<LaunchpadtabBase> tab = move.newTab;
    std::function<void()> arrive = WhileAlive(this, &LaunchpadPanel::OnTransitionComplete);
    // The lambda copies the earlier callback before it replaces it. The items therefore come in
    // first, and only then is the transition complete.
    if (transitionTabItemsOnTabSelect) arrive = [tab, arrive] { tab->TransitionItems(true, arrive); };
    // On a width of 1080, a move to the right sends the old page to -2160 and brings the new one
    // from 1080 to 540. When old and new are the same page, it must not be sent away.
    if (move.oldTab != tab) move.oldTab->MoveTo(move.LeavePlace(), move.oldTab->GetUiPage(), snapping);
    // The new page jumps to its starting edge while it is not yet switched on here, so it isn't
    // seen at the place where it last stood.
    tab->MoveTo(move.moveRight ? move.width : -move.width, tab->GetUiPage(), true);
    tab->Owner().SetActive(true);
    tab->MoveTo(move.Middle(), tab->GetUiPage(), snapping, arrive);
}

// Arrival comes before the clean-up, so the page being left still gets its HideTab call before it
// is switched off. The page kept is currentTab as it is now, even if the player has moved on since
// this slide began.
void LaunchpadPanel::OnTransitionComplete() {
    Footer->OnTransitionComplete();
    ArriveIfInSight();
    for (const auto& tab : launchpadtabs)
        if (tab && tab->GetUiPage() != currentTab) tab->Owner().SetActive(false);
    (*LobbyHooks::OnLiveOpsMoment)();
}

/// Another screen may have covered the page on its way. It then arrives when it shows again.
void LaunchpadPanel::ArriveIfInSight() {
    Ref<LaunchpadtabBase> tab = GetLaunchpadTab(currentTab);
    if (!tab || tab->IsInTransition) return;
    if (!isFirstTime && !tab->Owner().ActiveInHierarchy()) return;
    // The player comes back to it, from a screen that had a name of its own.
    if (currentTab == arrivedPage_ && PanelManager::TopPanel() == type) return UiManager::SetUiPage(currentTab);
    if (currentTab == arrivedPage_) return;
    // arrivedPage_ changes before the pages are told, so a nested call finds this arrival already
    // made. The new page's ShowTab runs before the old page's HideTab, and on the first arrival
    // there is no old page to tell.
    UiPage left = std::exchange(arrivedPage_, currentTab);
    tab->ShowTab(triggerSource_);
    if (auto old = GetLaunchpadTab(left)) old->HideTab();
}

}
