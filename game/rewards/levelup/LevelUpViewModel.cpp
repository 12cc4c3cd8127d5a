/*
 * Decides whether a risen level has prizes to show, and opens the popup for them. The static
 * checks work on the record they are given, or on the stored one if there is none. A due level
 * gets a view model of its own, which carries the match's ids and reports the view before the
 * popup is shown. The panel may come later through a callback, so the model keeps itself alive
 * until then.
 */
#include "game/rewards/levelup/LevelUpViewModel.h"

#include "game/rewards/levelup/LevelUpPopup.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/XP.h"

namespace profile {

namespace {

// Hands back the argument itself when it is filled, so the result mustn't be kept longer than the
// argument.
const LevelUpViewModel::XpRecord& OrStored(const LevelUpViewModel::XpRecord& data) {
    return data ? data : wallet_and_xp::XP::Instance()->Get();
}

}

LevelUpViewModel::LevelUpViewModel(std::string buttonString, wallet_and_xp::UserXPResponse userXPResponse,
                                   Ref<ILevelUpInteractor> interactor, std::string triggerSource)
    : ButtonString(std::move(buttonString)),
      UserXPResponse(std::move(userXPResponse)),
      levelUpInteractor(interactor),
      AccountLevelUpBi(std::move(triggerSource)) {}

bool LevelUpViewModel::IsLevelUpRequired(const XpRecord& data) {
    const XpRecord& xp = OrStored(data);
    return xp && xp->IsLevelIncremented() && !xp->levelRewardPopupDtos.empty();
}

void LevelUpViewModel::LoadLevelupIfRequired(const XpRecord& data) {
    if (IsLevelUpRequired(data)) PanelManager::LoadPanels(nullptr, {}, {PanelType::LevelUpPopup});
}

void LevelUpViewModel::CheckAndShowLevelUpPopup(Ref<ILevelUpInteractor> interactor, const XpRecord& data,
                                                Text requestId, Text instanceId, Text eventID,
                                                std::function<void()> onComplete) {
    if (!IsLevelUpRequired(data)) return;
    // The record can be read without another check, since IsLevelUpRequired is false for an empty
    // one. The model must be held by a shared_ptr because ShowPopup calls shared_from_this.
    auto viewModel = std::make_shared<LevelUpViewModel>("COLLECT", *OrStored(data), interactor, "game");
    viewModel->RequestId = std::move(requestId);
    viewModel->InstanceId = std::move(instanceId);
    viewModel->EventId = std::move(eventID);
    // The ids have to be set before this call, because the callback may run at once and sends
    // them.
    viewModel->ShowPopup(std::move(onComplete));
}

void LevelUpViewModel::ShowPopup(std::function<void()> onComplete) {
    // Holding self keeps the model alive until the panel arrives, even after the caller has let go
    // of it.
    auto show = [this, self = shared_from_this(), onComplete](Ref<LevelUpPopup> popup) {
        if (!popup) return onComplete ? onComplete() : void();
        AccountLevelUpBi.SendWelcomeScreenViewEvent(RequestId, InstanceId, EventId, GetRewardsJSON());
        // The callback and the model are handed over before the panel is shown, so the popup has
        // both when it opens.
        popup->OnComplete = onComplete;
        popup->SetViewModel(self, levelUpInteractor);
        PanelManager::ShowPanel(PanelType::LevelUpPopup, false);
    };
    // Without a panel manager the empty popup takes the failure path, so the caller's onComplete
    // still runs.
    if (!*PanelManager::Instance) return show({});
    PanelManager::GetOrInstantiatePanel<LevelUpPopup>(PanelType::LevelUpPopup, show);
}

std::string LevelUpViewModel::GetRewardsForBi() const {
    std::vector<std::string> titles;
    for (const auto& reward : UserXPResponse.levelRewardPopupDtos) titles.push_back(reward.title.Str());
    return Join(titles, ",");
}

std::string LevelUpViewModel::GetRewardsJSON() const { return WriteJson(UserXPResponse.levelRewardPopupDtos); }

}
