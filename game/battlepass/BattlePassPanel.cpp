/*
 * Runs one showing of the battle pass, from holding back toasts and filling the milestone track to
 * clearing it again. Show() notes that a ready signal is owed, OnEnabled() starts a short
 * countdown to it, and AnnounceReady() pays it once, freeing the back key and removing the loading
 * screen. Hide() pays it too if the countdown hasn't ended.
 */
#include "game/battlepass/BattlePassPanel.h"

#include "engine/routine/Calls.h"
#include "game/battlepass/bi/BattlePassBI.h"
#include "game/battlepass/track/MilestoneHandler.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/toast/ToastManager.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/ui/lobby/HomeHooks.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace battlepass {

using challenges::ChallengeFlowCoordinator;

namespace {

constexpr const char* Tag = "BattlePassPanel";
constexpr double SecondsUntilReady = 0.25;

void FetchProgressIfPushed() {
    auto& calls = *challenges::UserChallengeUseCase::Instance();
    // The flag is cleared before the request goes out, so a failed fetch is only logged and the
    // next showing doesn't repeat it unless the flag is set again.
    if (!std::exchange(calls.RequiresChallengeRefresh, false)) return;
    calls.GetUserChallengeData([](int64_t status) {
        if (status == 200) return CustomLogger::Log(Tag, "GetUserChallengeData success");
        CustomLogger::LogError(Tag, Fill("GetUserChallengeData failed with status code: {0}", status));
    });
}

}

void BattlePassPanel::Show() {
    challenges::ToastManager::Instance()->uiTrigger = false;
    // Set before the object becomes active, since activation leads to the countdown and
    // AnnounceReady() does nothing when no signal is owed.
    owesReady_ = true;
    Panel::Show();
    Owner().SetActive(true); // or it would be seen only when it has arrived
    UiManager::SetUiPage(UiPage::BattlePass);
    FetchProgressIfPushed();
    Initialize();
}

void BattlePassPanel::Initialize() {
    auto seasons = ChallengeFlowCoordinator::Instance();
    // Without an active season the track stays unfilled and no view_open is sent, yet the panel is
    // still shown and gets its ready signal.
    if (!seasons->GetCurrentActiveChallengeData()) return;
    milestoneHandler->Init();
    std::string state = seasons->GetChallengeCardTypeBiEvent(seasons->GetChallengeCardTypeAsString(true));
    BattlePassBI().Event("view_open", BattlePassBI::ViewName, state, -1);
}

void BattlePassPanel::OnEnabled() {
    Panel::OnEnabled();
    StartRoutine(readiness_, CallAfter(SecondsUntilReady, [this] { AnnounceReady(); }));
}

// Once for each showing: a chest that covers the screen enables it anew, and has its own reasons to hold the back key.
void BattlePassPanel::AnnounceReady() {
    if (!std::exchange(owesReady_, false)) return;
    OnUIReady();
    (*launchpad::HomeHooks::OnBattlePassReady)();
    DeviceBackManager::UnBlockBackButton();
    LoadingScreen::HideGenericLoading();
}

bool BattlePassPanel::OnBattlePassClosedToastTrigger() {
    return *UiManager::CurrentUiPage != UiPage::SeasonalShop && *UiManager::CurrentUiPage != UiPage::Quests;
}

void BattlePassPanel::Hide() {
    // A player who leaves after 0.1 seconds gets the signal here, or the back key could stay
    // blocked. A countdown that ends later finds nothing owed.
    AnnounceReady();
    (*OnBattlePassHide)();
    if (OnBattlePassClosedToastTrigger()) challenges::ToastManager::Instance()->uiTrigger = true;
    Panel::Hide();
    milestoneHandler->Clear();
}

}
