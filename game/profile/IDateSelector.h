#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/date/DateTime.h"
#include "engine/object/Ref.h"
#include "game/Namespaces.h"

namespace profile {

/// Whoever has opened the date selector. It closes the selector with the action that it is given.
class IDateSelectorInteractor {
public:
    virtual ~IDateSelectorInteractor() = default;
    virtual void OnConfirm(std::optional<DateTime> date, std::function<void()> CloseAction) = 0;
    virtual void OnCancel(std::function<void()> CloseAction) = 0;
    virtual void OnDateChanged(DateTime dateTime) = 0;
};

/// The panel `DateSelectorPanel`, on which a player chooses a date of birth.
class IDateSelector {
public:
    struct Settings {
        DateTime startDate, currentDate, endDate;
        /// The current date counts as chosen from the beginning.
        bool isDateSelected = false;
        Ref<IDateSelectorInteractor> interactor;
        std::string triggerSource;
    };

    virtual ~IDateSelector() = default;
    virtual void Initialize(const Settings& settings) = 0;
    /// The one that it shows.
    virtual DateTime CurrentDate() const = 0;
    virtual std::optional<DateTime> SelectedDate() const = 0;
    virtual void SetSelectedDate(DateTime date) = 0;
};

}
