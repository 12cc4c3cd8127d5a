/*
 * Turns a link's path into a page of the lobby. HandleDeeplink stores the request, and
 * ParseDeeplinkDependencies either follows it or waits for the lobby and then runs again from the
 * top. The path's second part is put into the request's addInfo, where the page's own method looks
 * it up. The shop takes the longest way: other panels are closed and the lobby is shown, and only
 * then do the listeners hear of the tab. Since all steps read the one request_, a late step sees
 * the newest request.
 */
#include "game/launchpad/deeplink/DeeplinkManager.h"

#include "engine/text/Parse.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/challenges/QuestTabs.h"
#include "game/character/model/References.h"
#include "game/common/logging/LogUtil.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/events/EventModeSelectHooks.h"
#include "game/launchpad/MainMenuSceneManager.h"
#include "game/launchpad/header/LaunchpadHeader.h"
#include "game/launchpad/lobby/InLobby.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace launchpad {

using challenges::QuestTab;
using character::References;

namespace {

constexpr const char* Id = "Id";
constexpr const char* Section = "Section";

// Any other name, and a missing one too, leads to the offers.
std::string ShopSectionOf(const std::string& name) {
    return name == "Resources" || name == "SeasonShop" ? name : "Offers";
}

}

void DeeplinkManager::HandleDeeplink(DeeplinkNavigationDependencies request) {
    request_ = std::move(request);
    // Ends the wait of an earlier request, which would otherwise parse the new one a second time.
    waiting_.Stop();
    ParseDeeplinkDependencies();
}

void DeeplinkManager::ParseDeeplinkDependencies() {
    const std::vector<std::string>& path = request_.path;
    // An empty path or an unknown page ends here, and the completion isn't called.
    auto page = path.empty() ? std::nullopt : ParseEnum<UiPage>(path[0], {.numbers = true});
    if (!page) return;
    // Who can't pay for his next match goes to the shop from the result.
    bool leadsOutOfResult = page == UiPage::SeasonalShop && OnNavigateToTab->HasListeners() &&
                            !battle::BattleFlowCoordinator::Instance()->IsUnderWay() && !AreChampsOnTheirWay();
    // Nothing above changes request_, so the second pass from FollowFromLobby starts from the same
    // state and tests everything anew. Only the shop may be opened from outside the lobby, and
    // only with a listener present, no battle under way and no champs still coming.
    if (!IsInLobby() && !leadsOutOfResult) return RoutineRunner::IStartRoutine(waiting_, FollowFromLobby());
    // A number is taken as an id and anything else as a section: "EventSelection", "42" stores Id
    // 42, while "SeasonalShop", "Resources" stores Section Resources.
    if (path.size() > 1) request_.addInfo[Parse<int32_t>(path[1]) ? Id : Section] = path[1];
    AudioManager::Instance()->PlaySFX("callout_woosh", 1, 0.1f);
    UiManager::TriggerSource = request_.triggerSource;
    // Else the shade of one would lie over the next screen.
    if (auto lobby = LaunchpadPanel::Registered(); lobby && lobby->Header) lobby->Header->HideHeaderTooltipsIfShown();
    if (page == UiPage::Quests) NavigateToQuests();
    if (page == UiPage::CharacterInventory) NavigateToCharacterDetails();
    if (page == UiPage::EventSelection) NavigateToEvents();
    if (page == UiPage::SeasonalShop) NavigateToShop();
}

Routine DeeplinkManager::FollowFromLobby() {
    co_await UntilInLobby();
    ParseDeeplinkDependencies();
}

/// The callback may make the next request.
void DeeplinkManager::Complete(bool reached) const {
    // Copied first, because a new request made inside the callback assigns request_ and would
    // replace the function while it runs.
    if (auto completion = request_.completion) completion(reached);
}

void DeeplinkManager::NavigateToQuests() {
    std::optional<Season> season = (*CurrentSeason)();
    if (!season) return Complete(false);
    // A missing or unknown section falls back to the kick-off tab. The choice is stored before the
    // screen is asked for, so it is in place when that opens.
    QuestTab tab = ParseEnum<QuestTab>(request_.addInfo.Get(Section)).value_or(QuestTab::KickOffQuest);
    References::Instance->SelectedQuestTab = challenges::QuestTabs::ToUIString(tab);
    LogUtil::Instance()->SendLog("[DarizeBattlePassPanel] currentCardType :: " + season->cardType);
    if (EqualsIgnoreCase(season->cardType, "COMING_SOON")) return Complete(false);
    if (!season->challengeName) return;
    LoadingScreen::ShowGenericLoading("");
    ReaderWriter::SetBool(*season->challengeName, true);
    // Two flags are set, one for the challenge and one for its day: a name "Run" with index 3
    // gives the keys "Run" and "Run3".
    ReaderWriter::SetBool(*season->challengeName + std::to_string(season->dailyChallengeIndex), true);
    (*OnShowChallengeViewScreen)(request_.triggerSource);
    Complete(true);
}

void DeeplinkManager::NavigateToCharacterDetails() {
    // Already on top, so there is nothing to open.
    if (PanelManager::TopPanel() == PanelType::CharacterInfoPanel) return;
    (*OnShowUnFilteredCharacterInfoPanel)(UiPage::Quests, nullptr, nullptr, true);
    UiManager::SetUiPage(UiPage::CharacterInventory);
}

void DeeplinkManager::NavigateToEvents() {
    if (!OnEventSelectionShown->HasListeners()) return Complete(false);
    UiManager::SetUiPage(UiPage::EventSelection);
    // The id is read when the panel appears, not when it is asked for. If there is none or it
    // isn't a number, the listeners get an empty value.
    auto onShown = [this](Ref<Panel>) { (*OnEventSelectionShown)(Parse<int32_t>(request_.addInfo.Get(Id))); };
    PanelManager::ShowContentPanel(PanelType::EventModeSelectPanel, true, {}, PanelManager::LastSibling, onShown, true);
}

void DeeplinkManager::NavigateToShop() {
    if (!OnNavigateToTab->HasListeners()) return Complete(false);
    // Taken before panels are popped and the lobby is shown, so that HandleShopNavigation can put
    // it back whatever those steps set.
    UiPage page = *UiManager::CurrentUiPage;
    // Else the screen that led here would lie below the lobby, and come back later. After a match the list of events
    // would even cover the shop.
    PanelManager::PopPanelsTill(PanelType::LaunchpadPanel, true);
    EventModeSelectHooks::LastSelectedBattle = nullptr;
    if (PanelManager::CheckAvailability(PanelType::LaunchpadPanel))
        return PanelManager::ShowContentPanel(PanelType::LaunchpadPanel, true, {}, PanelManager::LastSibling,
                                              [this, page](Ref<Panel>) {
                                                  LoadingScreen::HideGenericLoading();
                                                  HandleShopNavigation(page);
                                              });
    MainMenuSceneManager::Instance()->ShowLaunchPad();
    // Not tied to waiting_, so a new request doesn't stop this wait; the section is then read from
    // that newer request.
    RoutineRunner::IStartRoutine(WaitForLobby(page));
}

Routine DeeplinkManager::WaitForLobby(UiPage pageToRestore) {
    co_await Until([] { return PanelManager::CheckAvailability(PanelType::LaunchpadPanel); });
    HandleShopNavigation(pageToRestore);
}

/// The shop reads its section as the lobby moves to it.
void DeeplinkManager::HandleShopNavigation(UiPage pageToRestore) {
    // Restored before the listeners run, so that they find the page the player came from as the
    // current one.
    UiManager::SetUiPage(pageToRestore);
    References::Instance->SelectedShopTab = ShopSectionOf(request_.addInfo.Get(Section));
    (*OnNavigateToTab)(UiPage::SeasonalShop, request_.triggerSource);
    Complete(true);
}

}
