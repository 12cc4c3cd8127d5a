#pragma once

#include <optional>
#include <vector>

#include "engine/ui/InputField.h"
#include "engine/ui/Toggle.h"
#include "game/onboarding/ui/OnBoardingScreen.h"
#include "game/profile/date/IDateSelectorInteractor.h"

namespace onboarding {

/// Asks a signed-in player for names, gender and date of birth. Only adults may go on.
class UserAdditionalInfoPanel : public OnBoardingScreen, public profile::IDateSelectorInteractor {
public:
    Ref<InputField> firstNameIF, lastNameIF;
    Ref<Label> dobText;
    Ref<ToggleGroup> genderToggleGroup;
    /// Each object is named by the number of its `GenderType`.
    std::vector<Ref<Toggle>> genderToggles;
    /// While no valid date is chosen.
    Color dobUnselectedColor;

    void OnNamesChanges(const std::string&);
    void OnGenderChanged(bool isOn);
    void OnDOB_Click();

    void OnConfirm(std::optional<DateTime> date, std::function<void()> CloseAction) override;
    void OnCancel(std::function<void()> CloseAction) override;
    void OnDateChanged(DateTime) override { SetContinueInteractability(); }

    void Show() override;
    void Hide() override { Owner().SetActive(false); }
    void OnContinue() override;
    void OnReturn(PanelType) override;

private:
    void SuggestUserName();
    bool HasNames() const { return !firstNameIF->Text().empty() && !lastNameIF->Text().empty(); }
    bool IsValidAge() const;
    void SetContinueInteractability();
    void ShowDate(DateTime date, bool isValid);

    /// Since the last suggestion was asked for.
    bool isNameChanged_ = false;
    std::optional<GenderType> currentGender_;
    std::optional<DateTime> birthDate_;
};

}
