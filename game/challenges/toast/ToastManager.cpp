/*
 * Decides when quest toasts appear by joining two conditions that can arrive in either order:
 * pushed challenge data sets `lsTrigger`, and a screen that permits toasts sets `uiTrigger`. The
 * frame check shows toasts once both hold and none is up. Hiding resets both along with
 * `isShowing`, so both must come again.
 */
#include "game/challenges/toast/ToastManager.h"

#include "game/authentication/UserService.h"
#include "game/battle/matchmaking/scripts/MatchMakingPanel.h"
#include "game/battle/results/ResultNeighbours.h"
#include "game/challenges/toast/QuestToastController.h"
#include "game/challenges/toast/QuestToastDataHandler.h"
#include "game/rewards/chest/LootBoxObject.h"
#include "game/ui/lobby/HomeHooks.h"
#include "game/wallet_and_xp/GlobalResource.h"

namespace challenges {

using battle::ResultNeighbours;
using wallet_and_xp::GlobalResource;

void ToastManager::Register() {
    GlobalResource::OnChallengeUserData->Add(+[](const Json&) { Instance()->lsTrigger = true; });
    for (auto* allows : {&launchpad::HomeHooks::OnQuestToastsAllowed, &ResultNeighbours::OnToastsAllowed,
                         &rewards::LootBoxObject::OnToastsAllowed})
        (*allows)->Add(+[] { Instance()->uiTrigger = true; });
    ResultNeighbours::IsToastShowing->Add(+[] {
        // Toasts that are due but still wait for the next frame count as showing, so a caller that
        // asks in between isn't told there are none.
        const ToastManager& toasts = *Instance();
        return toasts.isShowing || (toasts.lsTrigger && toasts.uiTrigger);
    });
    for (auto* ends : {&battle::scripts::MatchMakingPanel::HideQuestToast, &ResultNeighbours::OnHideToast,
                       &GlobalResource::OnHideChallengeToast})
        (*ends)->Add(+[] { Instance()->HideToast(); });
    authentication::UserService::OnUserChanged->Add(+[](const std::string&) { Instance()->HideToast(); });
}

void ToastManager::OnFrame() {
    if (isShowing || !lsTrigger || !uiTrigger) return;
    // Spent before the data is looked at, so a push that yields no toast isn't tried again each
    // frame; `uiTrigger` stays set for the next push.
    lsTrigger = false;
    ShowToast();
}

void ToastManager::ShowToast() {
    CustomLogger::Log("Toast", "toast show triggerd");
    std::vector<QuestToastData> questToastData = QuestToastDataHandler().GetFilteredData();
    if (questToastData.empty()) return;
    isShowing = true;
    CustomLogger::Log("Toast", "toast have data toast card will show");
    if (!questToastController_) questToastController_ = QuestToastController::Make(Owner());
    questToastController_->Show(questToastData);
}

void ToastManager::HideToast() {
    lsTrigger = isShowing = uiTrigger = false;
    if (questToastController_) questToastController_->Hide();
}

}
