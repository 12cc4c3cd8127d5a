/*
 * Collects names, gender and birth date, and lets the player go on once all of them are valid. The
 * handlers that change an answer recompute the overlay's continue button from the two input
 * fields, `currentGender_` and `birthDate_`. Gender and an accepted date are copied to the
 * controller's `userData` as soon as they are chosen, the names only in `OnContinue`, which then
 * opens the username screen.
 */
#include "game/onboarding/ui/UserAdditionalInfoPanel.h"

#include "engine/ui/ToggleGroup.h"
#include "game/authentication/User.h"
#include "game/bi/BiConstants.h"
#include "game/profile/date/DateSelector.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/ToastNotification.h"

namespace onboarding {

using profile::DateSelector;

namespace {

constexpr int AdultAge = 18;

}

void UserAdditionalInfoPanel::Show() {
    Owner().SetActive(true);
    currentGender_.reset();
    // Lets the form start with no gender; the first choice takes this away, so the player can then
    // switch but not clear it.
    genderToggleGroup->allowAllOff = true;
    for (const Ref<Toggle>& toggle : genderToggles) toggle->SetSilently(false);
    isNameChanged_ = false;
    firstNameIF->SetTextSilently("");
    lastNameIF->SetTextSilently("");
    birthDate_.reset();
    // The proposed date is only displayed, in the unselected colour. `birthDate_` stays empty, so
    // the button stays off until the selector confirms a date.
    ShowDate(DateSelector::ProposedDate(), false);
    Overlay().UpdateBlockerAndNext(false, true);
    SetContinueInteractability();
}

// Unlike `Show`, this keeps the answers. The button belongs to the shared overlay, so its state
// has to be worked out again here.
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
    // The object's name is data here: a toggle named "1" gives the gender whose number is 1, so
    // renaming it changes the answer.
    currentGender_ = ParseEnum<GenderType>(genderToggleGroup->Active()->Owner().name, {.numbers = true});
    SetContinueInteractability();
    SuggestUserName();
    Controller().userData.gender = currentGender_;
}

// Asks once per change of the names. While one of them is empty the flag stays set, so a later
// call can still ask.
void UserAdditionalInfoPanel::SuggestUserName() {
    if (!isNameChanged_ || !HasNames()) return;
    isNameChanged_ = false;
    Controller().SuggestUsername(firstNameIF->Text(), lastNameIF->Text());
}

void UserAdditionalInfoPanel::OnDOB_Click() {
    SuggestUserName();
    auto prepare = [this](Ref<DateSelector> selector) {
        selector->InitializeForBirthDate(birthDate_.value_or(DateSelector::ProposedDate()), true, this,
                                         BiConstants::ONBOARDING);
    };
    PanelManager::ShowContentPanel<DateSelector>(PanelType::DateSelectorPanel, false, {}, PanelManager::LastSibling,
                                                 WhileAlive(this, prepare));
}

void UserAdditionalInfoPanel::OnConfirm(std::optional<DateTime> chosen, std::function<void()> CloseAction) {
    if (CloseAction) CloseAction();
    // Confirming without a date accepts the proposed one. A date that is too young is kept as
    // well, so the selector opens on it next time, but it isn't copied to `userData`.
    DateTime date = birthDate_.emplace(chosen.value_or(DateSelector::ProposedDate()));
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

// False while no date is chosen; an age of 17 fails and 18 passes.
bool UserAdditionalInfoPanel::IsValidAge() const {
    return birthDate_ && authentication::User::AgeOf(*birthDate_) >= AdultAge;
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
    // Catches names that were edited after the gender and the date were chosen.
    SuggestUserName();
    // This screen stays below it, so that going back from there leads somewhere.
    PanelManager::ShowContentPanel(PanelType::UsernameSelectonPanel, true, Controller().parentTransform, 0);
}

}
