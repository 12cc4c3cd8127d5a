#pragma once

#include "engine/ui/Label.h"
#include "game/profile/date/IDateSelectorInteractor.h"
#include "game/profile/edit/EditProfileStep.h"

namespace profile {

namespace wheel {
class ScrollView;
}

/// Three wheels for a date of birth. It saves the date, and then tells whoever has opened it.
class DateSelector : public EditProfileStep {
public:
    static constexpr const char* TRIGGER_SOURCE_BATTLE_ENTRY = "battle_entry";

    Ref<wheel::ScrollView> dayView, monthView, yearView;
    Ref<Label> titleText;
    Ref<SceneObject> profileCompletionProgressSliderRoot;

    DateSelector() : EditProfileStep("add_dob") {}

    /// For a player who has given none.
    static DateTime ProposedDate() { return {2000, 1, 1}; }
    static int DaysInMonth(int year, int month);

    /// Before it is shown. Unless the current date counts as selected, there is nothing to confirm until a wheel moves.
    void Initialize(DateTime startDate, DateTime currentDate, DateTime endDate, bool initializeSelectedDate,
                    Ref<IDateSelectorInteractor> interactor, std::string trigger);
    /// From 1900 until today.
    void InitializeForBirthDate(DateTime currentDate, bool initializeSelectedDate,
                                Ref<IDateSelectorInteractor> interactor, std::string trigger);

    DateTime CurrentDate() const { return currentDate_; }
    /// One after the end date becomes that, and the wheels turn there.
    void SetCurrentDate(DateTime date);
    const std::optional<DateTime>& SelectedDate() const { return selectedDate_; }

    void OnDayChanged(int index);
    void OnMonthChanged(int index);
    void OnYearChanged(int index);
    void Confirm();

    void Show() override;
    void OnBack() override;

private:
    void MoveToMonth(int year, int month);
    void UpdateDay();
    void UpdateSelectedCells();
    void OnSaved() override;

    DateTime startDate_, currentDate_, endDate_;
    std::optional<DateTime> selectedDate_;
    /// The wheels can still be turned while it is being saved.
    std::optional<DateTime> sentDate_;
    Ref<IDateSelectorInteractor> dateSelectorInteractor;
};

}
