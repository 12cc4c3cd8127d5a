/*
 * Fills the player's lobby page with names, level, streaks, graph, match history and tickets, and
 * updates it as events come in. OnCreated subscribes to sign-out, XP, wallet and ticket events;
 * ShowTab fetches the figures and the history anew through Refresh, and HideTab clears them.
 * Answers arrive later, so each reset counts showing_ up and a statistics answer that carries an
 * older count is dropped. A guest's login, the choice of a name and the completion of the profile
 * start here too, and their results come back to the same labels and buttons.
 */
#include "game/profile/tab/MyProfileTab.h"

#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "game/authentication/SignoutEvent.h"
#include "game/authentication/UserService.h"
#include "game/challenges/ISeasonCalendar.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/toast/ToastManager.h"
#include "game/character/EnumExtensions.h"
#include "game/common/lifetime/GlobalEvents.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/Clipboard.h"
#include "game/core/platform/Engagement.h"
#include "game/gameContent/bi/ProfileViewBi.h"
#include "game/gameContent/data/ChallengeDataEvent.h"
#include "game/gameContent/events/ReturnToLobby.h"
#include "game/launchpad/header/CurrencyHeader.h"
#include "game/launchpad/header/LaunchpadHeaderBase.h"
#include "game/profile/edit/EditProfileCoordinator.h"
#include "game/profile/edit/ProfileRewardPopup.h"
#include "game/profile/history/MatchHistoryUIHandler.h"
#include "game/profile/name/PhoneSignIn.h"
#include "game/profile/name/UserNameSelectionPopup.h"
#include "game/profile/picture/ChooseProfilePicPanel.h"
#include "game/profile/picture/UploadUserProfileImageUseCase.h"
#include "game/profile/tab/StatsGraph.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/badges/NewNotificationHandler.h"
#include "game/ui/build/Controls.h"
#include "game/ui/effects/SizeSlider.h"
#include "game/ui/layout/RebuildAtEndOfFrame.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"
#include "game/wallet_and_xp/UserXpSummaryUseCase.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/XP.h"
#include "game/wallet_and_xp/screens/TicketInfoPopUp.h"

namespace profile {

using authentication::UserService;
using launchpad::NewNotificationId;
using launchpad::NewNotificationType;
using namespace wallet_and_xp;

namespace {

std::string CurrentPageName() { return EnumExtensions::ToBiString(*UiManager::CurrentUiPage); }

}

// ---- life

void MyProfileTab::OnCreated() {
    InScene = this;
    authentication::SignoutEvent::OnSignoutEvent->Add(this, &MyProfileTab::OnSignOut);
    XP::OnXPChangedEvent->Add(this, &MyProfileTab::OnXPUpdated);
    Wallet::OnVirtualWalletUpdatedEvent->Add(this, &MyProfileTab::HandleVirtualWalletUpdate);
    Wallet::OnVirtualWalletBulkUpdateEvent->Add(this, &MyProfileTab::HandleVirtualWallets);
    TicketInfoPopUp::OnTimerComplete->Add(this, &MyProfileTab::HandleTicketTimerExpire);
    challenges::ChallengeFlowCoordinator::onNewChallenge->Add(this, &MyProfileTab::CheckTicketInfoButtonStatus);
    if (ticketInfoButton) ticketInfoButton->onClick.Add(this, &MyProfileTab::HandleTicketInfoButtonClicked);
    if (userIdButton) userIdButton->onClick.Add(this, &MyProfileTab::OnUserIdTapped);
    loginButton->onClick.Add(this, &MyProfileTab::OnLoginClicked);
    matchHistoryUIHandler->OnLayoutRebuild.Add(this, &MyProfileTab::HandleLayoutRebuild);
    // Scrolling stays off until the history reports its layout; HandleLayoutRebuild turns it on,
    // and each reset turns it off again.
    scrollRect->SetEnabled(false);
}

// It is seen while it slides in, before it counts as shown.
void MyProfileTab::OnEnabled() { InitView(); }

void MyProfileTab::InitView() {
    // Stays false while nobody is registered, so the next ShowTab runs InitView again and picks up
    // whoever has signed in since.
    isInitialised = UserService::IsRegisteredUser();
    const auto& xp = XP::Instance()->Get();
    // Without XP data a null pointer goes in, and ShowLevel writes placeholders instead.
    ShowLevel(xp ? &*xp : nullptr);
    ShowNames();
    ShowLoginButton(!UserService::IsRegisteredUser() || UserService::IsGuestUser());
    UpdateEditProfile();
    UpdateTicketBalance();
}

void MyProfileTab::ShowTab(const std::string& triggerSource) {
    challenges::ToastManager::Instance()->uiTrigger = false;
    // The page is set before Refresh because the profile's BI events read the current page's name
    // when they are sent.
    UiManager::SetUiPage(UiPage::Profile);
    LaunchpadtabBase::ShowTab(triggerSource);
    CheckTicketInfoButtonStatus(true);
    Refresh();
    if (!isInitialised) InitView();
    UploadUserProfileImageUseCase::SendFirstPictureAgain();
    (*Engagement::Current)->ShowInApp({"Me"});
}

void MyProfileTab::ResetTab() {
    // With another panel on top the page isn't touched, so the current UI page stays that panel's.
    if (PanelManager::TopPanel() != PanelType::LaunchpadPanel) return;
    Owner().SetActive(true);
    UiManager::SetUiPage(UiPage::Profile);
    matchHistoryUIHandler->GiveBarsBack();
    // A refetch happens only if XP changed while the page was inactive; otherwise the figures on
    // show are kept.
    if (isStale_) Refresh();
}

void MyProfileTab::HideTab() {
    LaunchpadtabBase::HideTab();
    matchHistoryUIHandler->GiveBarsBack();
    // This also counts showing_ up, so a statistics answer still on its way can't draw the graph
    // again after ClearData.
    ResetHistory();
    statsGraph->ClearData();
}

void MyProfileTab::OnSignOut() {
    // The next ShowTab then runs InitView for whoever is signed in by that time.
    isInitialised = false;
    ResetHistory();
}

// ---- figures and history

void MyProfileTab::ResetHistory() {
    // Every request made before this point is now out of date; UpdateStats compares its own copy
    // of the number with this one.
    ++showing_;
    // With winCountFetched down, the open event waits for new statistics and doesn't go out with
    // the old ones.
    winCountFetched = isStale_ = false;
    scrollRect->SetVerticalPosition(1);
    scrollRect->SetEnabled(false);
    matchHistoryUIHandler->ResetUI();
}

void MyProfileTab::Refresh() {
    ResetHistory();
    matchHistoryUIHandler->FetchData(true, true);
    UserWalletUseCase::Instance()->FetchUserWalletSummary(); // the boosts
    // Streaks already known are shown at once, so the labels needn't wait for the answer that
    // UpdateStats asks for next.
    if (const auto& known = UserXpSummaryUseCase::Instance()->UserStatistics) ShowStreaks(*known);
    UpdateStats();
}

void MyProfileTab::HandleLayoutRebuild() {
    scrollRect->SetEnabled(true);
    // The inner section is laid out first, because the height of the content around it depends on
    // it.
    ForceRebuild(bottomSectionRT);
    ForceRebuild(contentRT);
}

void MyProfileTab::ShowStreaks(const UserStats& stats) {
    SetText(winsText, ToText(stats.winStreak));
    SetText(allTimeWinsText, ToText(stats.bestWinStreak));
}

void MyProfileTab::UpdateStats() {
    // The lambda keeps the number of the showing that asked. If that was 4 and the tab is hidden
    // meanwhile, showing_ is 5 and the answer is dropped. WhileAlive covers the other case, a tab
    // that is gone by then.
    UserXpSummaryUseCase::Instance()->FetchUserStats(WhileAlive(this, [this, asked = showing_](const UserStats& stats) {
        if (asked != showing_) return;
        // Set before SendEventOnSelfProfileOpen below, which sends nothing while this is false.
        winCountFetched = true;
        ShowStreaks(stats);
        SetText(totalWinsText, ToText(stats.winCount));
        SetText(totalMatchesText, ToText(stats.matchesPlayed));
        statsGraph->DrawGraph(stats.dailyWinPercentages);
        SendEventOnSelfProfileOpen();
    }));
}

int32_t MyProfileTab::WinStreak() const {
    const auto& known = UserXpSummaryUseCase::Instance()->UserStatistics;
    // Zero stands both for no streak and for statistics not yet known. EditProfile tells the two
    // apart by winCountFetched.
    return known ? known->winStreak : 0;
}

void MyProfileTab::SendEventOnSelfProfileOpen() {
    // Statistics and history may arrive in either order. A call after the first of them ends here,
    // and a call after the second gets through.
    if (!matchHistoryUIHandler->MatchHistoryFetched || !winCountFetched) return;
    ProfileViewBi::Instance->SendSelfProfileOpenEvent(CurrentPageName(), WinStreak(),
                                                      matchHistoryUIHandler->MatchHistoryEntitiesCount());
}

void MyProfileTab::OnXPUpdated(const UserXPResponse& xp) {
    // The level below can be drawn from the event itself, but streaks, graph and history need a
    // fetch, which ResetTab makes up for when the page returns.
    if (!Owner().ActiveInHierarchy()) isStale_ = true;
    ShowLevel(&xp);
}

void MyProfileTab::ShowLevel(const UserXPResponse* xp) {
    float progress = xp ? xp->CurrentLevelProgressDisplay() : 0;
    // Points count from the very beginning, so the range takes off the start of the level. With a
    // previous target of 1000, a next one of 1500 and 1200 points it reads "200 / 500 XP". A first
    // level without a previous target starts at 0.
    int64_t start = xp ? xp->prevTarget.value_or(0) : 0;
    SetText(levelTitleText, "Level " + (xp ? ToText(xp->level) : ""));
    SetText(levelText, xp ? ToText(xp->level) : "-");
    SetText(xpRangeText, xp ? Fill("{0} / {1} XP", xp->points - start, xp->nextTarget - start) : "");
    if (xpSlider) xpSlider->Set(progress);
    if (xpSizeSlider) xpSizeSlider->SetValue(progress);
    // Without XP data the bar is left as it was. With data it is hidden while the progress equals
    // the default for a level without XP.
    if (xp) SetVisible(xpGreenBar, xp->CurrentLevelProgress() != UserXPResponse::DefaultZeroXpLevel);
}

// ---- who he is

void MyProfileTab::UpdateUserName() {
    // A lobby that shows below a popup stays there: shown again, it would bury that popup in the stack.
    Ref<Panel> lobby = PanelManager::GetRegisteredPanel(PanelType::LaunchpadPanel);
    if (lobby && !lobby->IsShowing) launchpad::ReturnToLobby();
    // The listener serves one change of name; AskForUserName adds it again for the next.
    // OnRegistrationCompleted also calls this method directly, when no listener was added.
    UserNameSelectionPopup::OnUsernameUpdate->Remove(this, &MyProfileTab::UpdateUserName);
    ShowNames();
}

void MyProfileTab::ShowNames() {
    auto user = UserService::RetrieveUser();
    if (!user) return;
    // One of the two names is enough for the full name. With neither, the user name takes its
    // place and so appears twice, the second time with an @.
    bool hasName = !user->firstName.IsEmpty() || !user->lastName.IsEmpty();
    // Labels read tags, as the coin sprite on the completion card shows. A name with tags in it
    // would otherwise change how the label looks.
    SetText(fullNameText, StripTags(hasName ? user->fullName() : user->userName.Str()));
    SetText(userNameText, "@" + StripTags(user->userName.Str()));
    if (!userIdButton) return;
    SetText(LabelOf(userIdButton), user->id.Str());
    userIdButton->Owner().Parent()->SetActive(false);
}

void MyProfileTab::OnUserIdTapped() {
    Ref<Label> id = LabelOf(userIdButton);
    if (!id) return;
    // The id is taken from the label, so what is copied is exactly what ShowNames wrote there.
    Clipboard::SetText(id->text);
    CommonPopUps::ShowGenericPopup("Text copied", "Your user id has been copied to clipboard.");
}

void MyProfileTab::UpdateEditProfile() {
    auto user = UserService::RetrieveUser();
    // A guest signs in first.
    SetVisible(editProfileGO, user && !UserService::IsGuestUser() && !user->IsProfileComplete());
    // Without a known amount the label keeps its text, which at first is the word "coins" from
    // AddCompletion.
    if (auto reward = ProfileRewardPopup::Amount()) SetText(editProfileRewardText, ToText(*reward));
    // The card's coming or going moves its neighbours, so the parent is laid out and not just the
    // card.
    ForceRebuild(editProfileGO->Parent());
}

void MyProfileTab::UpdateEditProfileProgress() {
    // Counted once, at the start. The total then stays fixed while steps are filled in, and
    // progress is measured against it.
    TotalStepsOfEditProfile = static_cast<int32_t>(EditProfileCoordinator::MissingSteps().size());
    StepsCompletedOfEditProfile = 0;
}

void MyProfileTab::UpdateCompletedEditProfileSteps() {
    // Never passes the total: with 3 steps, a fourth call leaves it at 3.
    StepsCompletedOfEditProfile = std::min(StepsCompletedOfEditProfile + 1, TotalStepsOfEditProfile);
}

void MyProfileTab::EditProfile() {
    const MatchHistoryUIHandler& history = *matchHistoryUIHandler;
    // Figures that haven't arrived are sent as absent, so they can't be mistaken for a real streak
    // of 0 or an empty history.
    ProfileViewBi::Instance->SendCompleteProfileClickEvent(
        CurrentPageName(), winCountFetched ? std::optional(WinStreak()) : std::nullopt,
        history.MatchHistoryFetched ? std::optional(history.MatchHistoryEntitiesCount()) : std::nullopt);
    // The missing steps must be counted before the coordinator starts to fill them in.
    UpdateEditProfileProgress();
    // This shared pointer is a temporary. The flow outlives the line only as long as something
    // started by EditProfile holds a reference of its own.
    std::make_shared<EditProfileCoordinator>()->EditProfile();
}

void MyProfileTab::ChangeProfilePic() {
    ProfileViewBi::Instance->SendSelfProfileCameraClickEvent(CurrentPageName(), WinStreak(),
                                                             matchHistoryUIHandler->MatchHistoryEntitiesCount());
    ChooseProfilePicPanel::Open();
}

// ---- a guest signs in

void MyProfileTab::ShowLoginButton(bool isGuest) {
    // One of the two buttons is offered, not both. The customize button sits on the completion
    // card, so it is seen only while UpdateEditProfile shows that card.
    SetVisible(loginButton, isGuest);
    SetVisible(customizeProfileButton, !isGuest);
}

void MyProfileTab::OnLoginClicked() {
    // Removed first, so that several taps on the button still leave a single listener and one
    // completed registration is handled once.
    GlobalEvents::OnRegistrationCompleted->Remove(this, &MyProfileTab::OnRegistrationCompleted);
    GlobalEvents::OnRegistrationCompleted->Add(this, &MyProfileTab::OnRegistrationCompleted);
    BeginPhoneSignIn({"profile_view", "complete registration"});
}

void MyProfileTab::OnRegistrationCompleted(bool isSuccess) {
    // After a failure he is still on the code's screen, and may try again.
    if (!isSuccess || UserService::IsGuestUser()) return;
    // Taken off only after success; a failed try returns above and leaves the listener for the
    // next one.
    GlobalEvents::OnRegistrationCompleted->Remove(this, &MyProfileTab::OnRegistrationCompleted);
    std::string name = UserService::GetUserName();
    // An empty name or one such as "Player123" counts as not chosen, and the popup asks for one.
    // "Striker7" goes straight to UpdateUserName. The match is case-sensitive, so "player1" counts
    // as chosen.
    name.empty() || name.starts_with("Player") ? AskForUserName() : UpdateUserName();
    ShowLoginButton(false);
    UpdateEditProfile();
}

void MyProfileTab::AskForUserName() {
    EndPhoneSignIn();
    // Listening begins in the panel's callback, and WhileAlive keeps that callback from touching a
    // tab that is gone.
    auto listen = [this](Ref<Panel>) {
        UserNameSelectionPopup::OnUsernameUpdate->Add(this, &MyProfileTab::UpdateUserName);
    };
    PanelManager::ShowContentPanel(PanelType::UserNameSelectionPopup, false, {}, PanelManager::LastSibling,
                                   WhileAlive(this, listen));
}

// ---- tickets

void MyProfileTab::CheckTicketInfoButtonStatus(bool available) {
    const auto& calendar = *challenges::ISeasonCalendar::Current;
    auto season = calendar ? calendar->ActiveSeason() : nullptr;
    // The argument can only hold the button back. Even when it is true, there must be a calendar
    // with an active season whose tickets expire.
    SetVisible(ticketInfoButton, available && season && season->enableTicketExpiry);
}

void MyProfileTab::HandleTicketInfoButtonClicked() {
    PanelManager::ShowContentPanel(PanelType::TicketInfoPanel, false);
}

void MyProfileTab::UpdateTicketBalance() {
    // The number comes from the header's counter, so page and header agree. A missing header,
    // counter or wallet gives 0.
    auto counter =
        launchpadHeader ? launchpadHeader->currencyHeader->GetCurrency(CurrencyType::TicketCurrency) : nullptr;
    auto tickets = counter ? counter->VirtualWallet() : std::nullopt;
    SetText(ticketBalance, ToText(tickets ? tickets->Amount : 0));
    // The new number may be wider or narrower than the old one, so its holder needs a new layout.
    RebuildAtEndOfFrame(*this, {ticketValueHolder});
}

void MyProfileTab::HandleTicketTimerExpire() {
    // Closes the ticket panel only if it is on top; otherwise PrevPanel would take away some other
    // panel.
    if (PanelManager::TopPanel() == PanelType::TicketInfoPanel) PanelManager::PrevPanel(false, false);
    if (auto tickets = Wallet::Instance()->GetVirtualWallet(GameConfigManager::Instance->GetTicketCurrency())) {
        // The expired tickets are set to zero in this phone's wallet at once. If the wallet has no
        // entry for tickets, none is made.
        tickets->Amount = 0;
        Wallet::Instance()->SetVirtualWallet(*tickets, true);
    }
    UpdateTicketBalance();
    CheckTicketInfoButtonStatus(false);
}

// ---- badges

void MyProfileTab::SendNotification(NewNotificationId id, bool show, const std::string& message, int value,
                                    NewNotificationType type, bool) {
    // The last argument isn't passed on: whatever the caller asks for, the handler gets false in
    // its place.
    SendStaticNotification(id, show, message, value, type);
}

void MyProfileTab::SendStaticNotification(NewNotificationId id, bool show, const std::string& message, int value,
                                          NewNotificationType type) {
    launchpad::NewNotificationHandler::Instance()->Notify(id, show, message, value, type, false);
}

void MyProfileTab::SendStaticFreeNotification(NewNotificationId id, bool show, const std::string& message) {
    SendStaticNotification(id, show, message, 0, NewNotificationType::NOTIFICATION_DEFAULT);
}

}
