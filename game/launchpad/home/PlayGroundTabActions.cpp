// What the side buttons of the home page do, and the campaigns that show on it.

#include "game/launchpad/home/PlayGroundTab.h"

#include "game/api/ConnectionManager.h"
#include "game/challenges/ISeasonCalendar.h"
#include "game/common/logging/LogUtil.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/core/device/UrlOpener.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/data/ChallengeDataEvent.h"
#include "game/gameContent/events/ReturnToLobby.h"
#include "game/gameContent/images/CustomImages.h"
#include "game/launchpad/bi/SeasonTouchPointBi.h"
#include "game/launchpad/header/LaunchpadHeader.h"
#include "game/launchpad/lobby/InLobby.h"
#include "game/launchpad/lobby/LaunchpadHandler.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/leaderboard/bi/LeaderboardBi.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace launchpad {

namespace {

void LogCampaign(const std::string& step) { CustomLogger::Log("[PlaygroundTab] : " + step); }

// The match is exact and case-sensitive: "Shop" gives the Wallet page, while "shop", an empty
// string or an unknown name falls through to Playground. "Leaderboard" is not in the table because
// FollowCampaign handles it before it asks here.
UiPage PageOf(const std::string& url) {
    constexpr std::pair<const char*, UiPage> pages[] = {
        {"Me", UiPage::Profile}, {"Shop", UiPage::Wallet}, {"Contests", UiPage::EventSelection}};
    for (const auto& [name, page] : pages)
        if (url == name) return page;
    return UiPage::Playground;
}

}

void PlayGroundTab::OnChallengeButtonClicked() {
    const auto& calendar = *challenges::ISeasonCalendar::Current;
    if (IsMultiTouch() || !calendar) return;
    LogUtil::Instance()->SendLog("[PlaygroundChallenge] currentCardType :: " + calendar->GetChallengeCardType());
    if (!HasOpenSeason()) return;
    // Two flags are stored, one for the season and one for the day within it. A season named
    // "Summer" at daily index 3 writes "Summer" and "Summer3", so a new day has a flag of its own
    // while the season's stays set.
    std::string season = calendar->ActiveSeason()->seasonChallengeName;
    ReaderWriter::SetBool(season, true);
    ReaderWriter::SetBool(season + std::to_string(calendar->GetDailyChallengeIndex()), true);
    auto progress = calendar->UserProgress();
    // A player without progress is reported with milestone 0.
    ChallengeSelectedEvent(SeasonState(), "", progress ? progress->lastRedeemedMilestone : 0).Send();
    calendar->ShowChallengeViewScreen(*UiManager::TriggerSource);
}

void PlayGroundTab::OnSeasonDetailsButtonClicked() {
    // The order matters: the flag is set only once the panel may open, so a refused tap leaves it
    // clear. While it is set, further taps return here. It is cleared by a failed load or by
    // OnBattlePassReady.
    if (!PanelManager::CanOpen(PanelType::BattlePassPanel) || std::exchange(showBattlePassPanelRunning_, true)) return;
    DeviceBackManager::BlockBackButton();
    LoadingScreen::ShowGenericLoading("Loading...");
    PanelManager::GetOrInstantiatePanel(PanelType::BattlePassPanel,
                                        WhileAlive(this, &PlayGroundTab::OnBattlePassLoaded));
    SendTouchPoint("click", "season_card", false);
}

void PlayGroundTab::OnBattlePassLoaded(Ref<Panel> panel) {
    LoadingScreen::HideGenericLoading();
    // On success the flag stays set, since OnBattlePassReady uses it to tell that this tab asked
    // for the panel. Without a panel, the lines below undo what the tap did, so that the button
    // and the back key work again.
    if (panel) return PanelManager::ShowPanel(PanelType::BattlePassPanel);
    showBattlePassPanelRunning_ = false;
    DeviceBackManager::UnBlockBackButton();
}

void PlayGroundTab::OnBattlePassReady() {
    // The exchange clears the flag whichever way the second test goes. The lobby is hidden only if
    // this tab started the opening and another panel now lies on top; otherwise the player would
    // be left without the lobby on screen.
    if (std::exchange(showBattlePassPanelRunning_, false) && PanelManager::TopPanel() != PanelType::LaunchpadPanel)
        PanelManager::HidePanel(PanelType::LaunchpadPanel, false, true);
}

void PlayGroundTab::OnAnnouncementButtonClicked() {
    // The seen flag and the badge change only when the panel really opens, but the touch point
    // below is sent for every click.
    if (CustomImagesEvent() && PanelManager::CanOpen(PanelType::SeasonNotificationPanel)) {
        ReaderWriter::SetBool("seasonnotification", true);
        PanelManager::ShowContentPanel(PanelType::SeasonNotificationPanel, false);
        Clear(NewNotificationId::NEW_PLAYGROUND_ANNOUNCEMENT);
    }
    SendTouchPoint("click", "annoucements_popup", true);
}

void PlayGroundTab::OnStoryMissionButtonClicked() {
    if (IsMultiTouch() || !PanelManager::CanOpen(PanelType::StoryPanel)) return;
    PanelManager::ShowContentPanel(PanelType::StoryPanel, true, {}, PanelManager::LastSibling, nullptr, true);
    (*HomeHooks::OnStoryButtonClicked)("launchpad_view");
}

void PlayGroundTab::OnLeaderboardBtnClicked(const std::string& triggerSource) {
    if (!api::ConnectionManager::Instance()->IsInternetAvailable()) return CommonPopUps::ShowNoInternetPopup();
    // This has to come before the header and footer are hidden, because they come back only
    // through the tab's onHide.
    if (!leaderboardTab) return;
    LaunchpadHandler::Instance->ShowCharacter(false);
    LaunchpadPanel::Registered()->HideFooter(false);
    LaunchpadPanel::Registered()->HideHeader();
    // Set before ShowTab, so that the way back is in place as soon as the tab shows.
    leaderboardTab->onHide = WhileAlive(this, &PlayGroundTab::OnLeaderboardHide);
    leaderboardTab->ShowTab(triggerSource);
    SocialLeaderboardOpenClick().Send();
}

void PlayGroundTab::OnLeaderboardHide(bool showImmediate) {
    LaunchpadPanel::Registered()->ShowFooter(showImmediate);
    LaunchpadPanel::Registered()->ShowHeader();
    // A campaign may have led here from another page.
    UiPage page = LaunchpadPanel::Registered()->CurrentPage();
    UiManager::SetUiPage(page);
    // The character belongs to the Playground page alone, so after a visit that began on another
    // page it stays hidden.
    LaunchpadHandler::Instance->ShowCharacter(page == UiPage::Playground);
}

// Campaigns.

void PlayGroundTab::HandleMoengagePopUpClicked(const Campaign& campaign) {
    const std::string step = "HandleMoengagePopUpClicked : ";
    LogCampaign(step + "Start");
    // Navigation wins over a custom action, which is looked at only when there is no navigation or
    // its type is empty. The type is otherwise just logged; the url decides where to go.
    if (const auto& way = campaign.navigation; way && !way->navigationType.empty()) {
        LogCampaign(step + "inAppCampaign.navigation.navigationType : " + way->navigationType);
        LogCampaign(step + "inAppCampaign.navigation.url : " + way->url);
        // The routine takes the url by value, as it may wait long after the campaign reference has
        // ended.
        StartPersistent(FollowCampaign(way->url));
    } else if (campaign.customAction) {
        HandleMoengageCustomAction(campaign);
    }
    LogCampaign(step + "End");
}

/// The popup may have come only when the player had gone on to another screen.
Routine PlayGroundTab::FollowCampaign(std::string url) {
    if (!IsInLobby()) co_await UntilInLobby();
    if (PanelManager::TopPanel() != PanelType::LaunchpadPanel) ReturnToLobby();
    LaunchpadPanel::Registered()->Header->HideHeaderTooltipsIfShown();
    // The leaderboard is a tab laid over the page and not a page itself, so it must be caught
    // before PageOf, which would turn it into Playground.
    if (url == "Leaderboard") co_return OnLeaderboardBtnClicked(Constant::MOENGAGE_IN_APP_POPUP);
    LaunchpadPanel::Registered()->NavigateToTab(PageOf(url), Constant::MOENGAGE_IN_APP_POPUP, true);
}

void PlayGroundTab::HandleMoengageCustomAction(const Campaign& campaign) {
    LogCampaign("HandleMoengageCustomAction : Start");
    if (!campaign.customAction) return;
    // A copy, because operator[] inserts missing keys. A missing "actionType" thus reads as an
    // empty string and ends the method on the next line.
    auto pairs = *campaign.customAction;
    if (pairs["actionType"] != "openUrl") return;
    try {
        // Unlike operator[], at() throws when "web_url" is missing, so nothing is opened and the
        // catch below logs a warning.
        UrlOpener::Open(pairs.at("web_url"));
        LogCampaign("HandleMoengageCustomAction : try : End" + pairs["web_url"]);
    } catch (const std::exception& failure) {
        CustomLogger::LogWarning(failure.what());
    }
}

}
