/*
 * Leads the player through the missing parts of the profile. EditProfile works out the missing
 * steps afresh, opens the first, and is called again when that step completes, until none is left
 * and the reward is due. The date step differs: it also reports to this object as its interactor,
 * and an age check stands between it and the next step.
 */
#include "game/profile/edit/EditProfileCoordinator.h"

#include "game/authentication/UserService.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/profile/date/BirthdateCheckHelper.h"
#include "game/profile/date/DateSelector.h"
#include "game/profile/name/UserNameSelectionPopup.h"
#include "game/profile/tab/MyProfileTab.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/PopUp.h"

namespace profile {

std::vector<PanelType> EditProfileCoordinator::MissingSteps() {
    auto user = authentication::UserService::RetrieveUser();
    std::vector<PanelType> steps;
    if (!user) return steps;
    if (user->firstName.IsEmpty() || user->lastName.IsEmpty()) steps.push_back(PanelType::FirstAndLastNamePopup);
    if (user->gender.IsEmpty()) steps.push_back(PanelType::GenderSelectionPopup);
    // A date that makes the player too young counts as missing, so it is asked for again.
    if (user->birthDate.IsEmpty() || BirthdateCheckHelper::IsTooYoung()) steps.push_back(PanelType::DateSelectorPanel);
    if (!user->HasProfilePicture()) steps.push_back(PanelType::ProfilePicSelectionPanel);
    return steps;
}

void EditProfileCoordinator::ShowUserNameSelectionPopup(std::function<void()> callback) {
    PanelManager::ShowContentPanel<UserNameSelectionPopup>(
        PanelType::UserNameSelectionPopup, false, {}, PanelManager::LastSibling,
        [callback](Ref<UserNameSelectionPopup> popup) { popup->SetOnComplete(callback); });
}

void EditProfileCoordinator::EditProfile(std::function<void()> callback) {
    mCallback = std::move(callback);
    EditProfile();
}

void EditProfileCoordinator::EditProfile() {
    // Has to come first: without a user MissingSteps returns an empty list, which would pass for a
    // complete profile.
    if (!authentication::UserService::IsRegisteredUser()) return;
    std::vector<PanelType> steps = MissingSteps();
    // With gender and picture missing, the gender popup opens now, and the picture follows on the
    // next call.
    steps.empty() ? ShowReward() : Open(steps.front());
}

void EditProfileCoordinator::Open(PanelType step) {
    // The callbacks capture this shared pointer, which keeps the coordinator alive as long as the
    // step holds its callback.
    auto self = std::static_pointer_cast<EditProfileCoordinator>(shared_from_this());
    auto prepare = [self](Ref<EditProfileStep> popup) {
        Ref<DateSelector> selector = popup.As<DateSelector>();
        if (!selector) return popup->SetOnComplete([self] { self->OnCompleteEditProfileStep(); });
        selector->InitializeForBirthDate(DateSelector::ProposedDate(), true, self.get(), "profile_view");
        selector->SetOnComplete([self] { self->BirthdateCheck(); });
    };
    PanelManager::ShowContentPanel<EditProfileStep>(step, false, {}, PanelManager::LastSibling, prepare, true);
}

void EditProfileCoordinator::ShowReward() {
    // The stored flag makes the reward a one-time matter: later calls return before anything is
    // shown or called back.
    if (ReaderWriter::GetBool(RewardShownKey)) return;
    ReaderWriter::SetBool(RewardShownKey, true);
    PanelManager::ShowContentPanel(PanelType::ProfileRewardPanel, false, {}, PanelManager::LastSibling, nullptr, true);
    OnEditProfileCompletion();
    // Dropped after use, so that the completion which OnConfirm still runs afterwards refreshes
    // the tab instead of calling back again.
    mCallback = nullptr;
}

void EditProfileCoordinator::OnCompleteEditProfileStep() {
    if (Ref<MyProfileTab> tab = *MyProfileTab::InScene) tab->UpdateCompletedEditProfileSteps();
    EditProfile();
}

void EditProfileCoordinator::BirthdateCheck() {
    // A player who is too young gets the message instead, and no further step opens until
    // EditProfile is called anew.
    if (BirthdateCheckHelper::IsOldEnough()) return OnCompleteEditProfileStep();
    PopUp::Show({.type = PopUpTypes::YES,
                 .heading = "Age Requirement",
                 .message = Fill("You must be {0}+ to play {1} Games.", BirthdateCheckHelper::MinimumAge(),
                                 GameConfigManager::Instance->GetRealCurrencyDisplayName(false)),
                 .yesString = "Okay"});
}

void EditProfileCoordinator::OnEditProfileCompletion() {
    if (mCallback) return mCallback();
    if (Ref<MyProfileTab> tab = *MyProfileTab::InScene) tab->UpdateEditProfile();
}

void EditProfileCoordinator::OnConfirm(std::optional<DateTime> date, std::function<void()> CloseAction) {
    auto self = shared_from_this(); // the selector lets go of it when it closes
    if (CloseAction && date) CloseAction();
    OnEditProfileCompletion();
}

void EditProfileCoordinator::OnCancel(std::function<void()> CloseAction) {
    if (CloseAction) CloseAction();
}

}
