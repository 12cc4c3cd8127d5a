#pragma once

#include <functional>
#include <optional>

#include "engine/date/DateTime.h"
#include "game/Namespaces.h"

namespace profile {

/// Whoever has opened the date selector. It closes the selector with the action that it is given.
class IDateSelectorInteractor {
public:
    virtual ~IDateSelectorInteractor() = default;
    /// The date has been saved.
    virtual void OnConfirm(std::optional<DateTime> date, std::function<void()> CloseAction) = 0;
    virtual void OnCancel(std::function<void()> CloseAction) = 0;
    virtual void OnDateChanged(DateTime) {}
};

}
