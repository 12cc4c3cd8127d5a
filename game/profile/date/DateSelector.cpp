/*
 * Keeps one date in step with three wheels and saves it as the player's date of birth. A turned
 * wheel leads to SetCurrentDate, for month and year by way of MoveToMonth; in the other direction
 * UpdateSelectedCells turns the wheels to the date. The comparison with currentDate_ ends this
 * exchange, so the two don't call each other endlessly. After a save the interactor, if there is
 * one, is handed the action that closes the panel.
 */
#include "game/profile/date/DateSelector.h"

#include "engine/date/Now.h"
#include "game/authentication/UserService.h"
#include "game/profile/date/wheel/ScrollView.h"
#include "game/ui/OptionalParts.h"

namespace profile {

namespace {

std::vector<wheel::ItemData> Numbers(int first, int last) {
    std::vector<wheel::ItemData> items;
    for (int value = first; value <= last; ++value) items.push_back({value});
    return items;
}

std::string MonthName(int32_t index) { return DateTime(2000, index + 1, 1).ToString("MMM"); }

}

// Goes to the first of the next month and one day back: for February 2024 that is 1 March, then 29
// February, hence 29.
int DateSelector::DaysInMonth(int year, int month) { return DateTime(year, month, 1).AddMonths(1).AddDays(-1).Day(); }

void DateSelector::Initialize(DateTime startDate, DateTime currentDate, DateTime endDate, bool initializeSelectedDate,
                              Ref<IDateSelectorInteractor> interactor, std::string trigger) {
    startDate_ = startDate;
    endDate_ = endDate;
    // The lower bound is 1 January of the start year, so the index of the year can't be negative.
    // std::clamp needs an end date that isn't before it.
    currentDate_ = std::clamp(currentDate, DateTime(startDate.Year(), 1, 1), endDate);
    selectedDate_ = initializeSelectedDate ? std::optional(currentDate_) : std::nullopt;
    dateSelectorInteractor = interactor;
    monthView->context->MessageOverride = &MonthName;
    monthView->UpdateData(Numbers(0, 11));
    yearView->UpdateData(Numbers(startDate.Year(), endDate.Year()));
    // Needs currentDate_ to be set: the wheels report the cells chosen here, the date comes out
    // equal, and selectedDate_ is left as it is.
    UpdateSelectedCells();
    triggerSource = std::move(trigger);
    SetVisible(profileCompletionProgressSliderRoot, triggerSource != TRIGGER_SOURCE_BATTLE_ENTRY);
}

void DateSelector::InitializeForBirthDate(DateTime currentDate, bool initializeSelectedDate,
                                          Ref<IDateSelectorInteractor> interactor, std::string trigger) {
    Initialize({1900, 1, 1}, currentDate, LocalNow().Date(), initializeSelectedDate, interactor, std::move(trigger));
}

// ---- the wheels

void DateSelector::SetCurrentDate(DateTime date) {
    if (date == currentDate_) return;
    selectedDate_ = currentDate_ = std::min(date, endDate_);
    if (date > endDate_) UpdateSelectedCells();
}

void DateSelector::UpdateDay() {
    // The cells come first, since SelectCell ignores an index beyond them, such as 30 while there
    // are only 30 days.
    dayView->UpdateData(Numbers(1, DaysInMonth(currentDate_.Year(), currentDate_.Month())));
    dayView->SelectCell(currentDate_.Day() - 1);
}

void DateSelector::UpdateSelectedCells() {
    UpdateDay();
    monthView->SelectCell(currentDate_.Month() - 1);
    yearView->SelectCell(currentDate_.Year() - startDate_.Year());
}

void DateSelector::OnDayChanged(int index) { SetCurrentDate({currentDate_.Year(), currentDate_.Month(), index + 1}); }
void DateSelector::OnMonthChanged(int index) { MoveToMonth(currentDate_.Year(), index + 1); }
void DateSelector::OnYearChanged(int index) { MoveToMonth(startDate_.Year() + index, currentDate_.Month()); }

/// A day that the new month lacks becomes its first.
void DateSelector::MoveToMonth(int year, int month) {
    int days = DaysInMonth(year, month);
    // Compared before SetCurrentDate overwrites the old month. From 31 January to April, 31
    // exceeds 30, so the date becomes 1 April and the day wheel is refilled with 30 cells.
    bool hasOtherLength = days != DaysInMonth(currentDate_.Year(), currentDate_.Month());
    SetCurrentDate({year, month, currentDate_.Day() <= days ? currentDate_.Day() : 1});
    if (hasOtherLength) UpdateDay();
}

// ---- the panel

void DateSelector::Show() {
    auto user = authentication::UserService::RetrieveUser();
    titleText->text = user && !user->birthDate.IsEmpty() ? "Confirm Your Birthdate" : "Set Your Birthdate";
    EditProfileStep::Show();
}

void DateSelector::OnBack() {
    editProfileBi.SendPopupClickEvent(triggerSource, false);
    if (!dateSelectorInteractor) return Close();
    dateSelectorInteractor->OnCancel(WhileAlive(this, [this] { Close(); }));
}

void DateSelector::Confirm() {
    if (!selectedDate_) return;
    // sentDate_ is set inside the change, which Save doesn't run while another save is pending, so
    // a second tap can't alter the date that OnSaved reports.
    Save([this](authentication::User& user) { user.UpdateDOB(*(sentDate_ = selectedDate_)); });
}

void DateSelector::OnSaved() {
    if (!dateSelectorInteractor) return Close();
    dateSelectorInteractor->OnConfirm(sentDate_, WhileAlive(this, [this] { Close(); }));
}

}
