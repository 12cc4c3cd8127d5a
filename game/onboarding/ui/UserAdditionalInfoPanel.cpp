#include "game/onboarding/ui/UserAdditionalInfoPanel.h"

#include "engine/date/Now.h"
#include "engine/ui/ToggleGroup.h"
#include "game/authentication/User.h"
#include "game/bi/BiConstants.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/ToastNotification.h"

namespace onboarding {

namespace {

constexpr int AdultAge = 18;

DateTime ProposedDate() { return {2000, 1, 1}; }

}

void UserAdditionalInfoPanel::Show() {
    Owner().SetActive(true);
    currentGender_.reset();
    genderToggleGroup->allowAllOff = true;
    for (const Ref<Toggle>& toggle : genderToggles) toggle->SetSilently(false);
    isNameChanged_ = false;
    firstNameIF->SetTextSilently("");
    lastNameIF->SetTextSilently("");
    dateSelector_ = {};
    ShowDate(ProposedDate(), false);
    Overlay().UpdateBlockerAndNext(false, true);
    SetContinueInteractability();
}

void UserAdditionalInfoPanel::OnReturn(PanelType) {
    PrepPanel();
    Owner().SetActive(true);
    SetContinueInteractability();
}

void UserAdditionalInfoPanel::OnNamesChanges(const std::string&) {
    isNameChanged_ = true;
    SetContinueInteractability();
}

void UserAdditionalInfoPanel::OnGenderChanged(bool isOn) {
    if (!isOn) return;
    genderToggleGroup->allowAllOff = false;
    currentGender_ = ParseEnum<GenderType>(genderToggleGroup->Active()->Owner().name, {.numbers = true});
    SetContinueInteractability();
    SuggestUserName();
    Controller().userData.gender = currentGender_;
}

void UserAdditionalInfoPanel::SuggestUserName() {
    if (!isNameChanged_ || !HasNames()) return;
    isNameChanged_ = false;
    Controller().SuggestUsername(firstNameIF->Text(), lastNameIF->Text());
}

void UserAdditionalInfoPanel::OnDOB_Click() {
    SuggestUserName();
    auto prepare = [this](Ref<Panel> panel) {
        if (dateSelector_) return;
        dateSelector_ = panel.As<profile::IDateSelector>();
        dateSelector_->Initialize({.startDate = DateTime(1900, 1, 1),
                                   .currentDate = ProposedDate(),
                                   .endDate = LocalNow().Date(),
                                   .interactor = this,
                                   .triggerSource = BiConstants::ONBOARDING});
    };
    PanelManager::ShowContentPanel(PanelType::DateSelectorPanel, false, {}, PanelManager::LastSibling,
                                   WhileAlive(this, prepare));
}

void UserAdditionalInfoPanel::OnConfirm(std::optional<DateTime>, std::function<void()> CloseAction) {
    if (CloseAction) CloseAction();
    if (!dateSelector_) return;
    if (!dateSelector_->SelectedDate()) dateSelector_->SetSelectedDate(dateSelector_->CurrentDate());
    DateTime date = *dateSelector_->SelectedDate();
    ShowDate(date, IsValidAge());
    if (IsValidAge())
        Controller().userData.birthdate = date;
    else
        ToastNotification::Show("You must be at least 18 years old to register", 3);
    SetContinueInteractability();
}

void UserAdditionalInfoPanel::OnCancel(std::function<void()> CloseAction) {
    if (CloseAction) CloseAction();
}

bool UserAdditionalInfoPanel::IsValidAge() const {
    std::optional<DateTime> date = dateSelector_ ? dateSelector_->SelectedDate() : std::nullopt;
    return date && authentication::User::AgeOf(*date) >= AdultAge;
}

void UserAdditionalInfoPanel::ShowDate(DateTime date, bool isValid) {
    dobText->text = date.ToString("dd MMMM yyyy");
    dobText->color = isValid ? Color{1, 1, 1, 1} : dobUnselectedColor;
}

void UserAdditionalInfoPanel::SetContinueInteractability() {
    Overlay().SetContinueInteractability(HasNames() && currentGender_ && IsValidAge());
}

void UserAdditionalInfoPanel::OnContinue() {
    UserData& userData = Controller().userData;
    userData.firstName = firstNameIF->Text();
    userData.lastName = lastNameIF->Text();
    SuggestUserName();
    // This screen stays below it, so that going back from there leads somewhere.
    PanelManager::ShowContentPanel(PanelType::UsernameSelectonPanel, true, Controller().parentTransform, 0);
}

}
