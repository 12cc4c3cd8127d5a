#pragma once

#include "game/profile/date/IDateSelectorInteractor.h"

namespace profile {

/// The gate before what costs real money: who isn't known to be old enough is asked for his date of birth.
class BirthdateCheckHelper : public Object, public IDateSelectorInteractor {
public:
    std::function<void(bool isOldEnough)> OnComplete;

    /// A player who backs out gets no answer. A new check ends the one before it.
    static void CheckAgeRequirement(std::function<void(bool)> OnComplete, const std::string& triggerSource);

    static int MinimumAge();
    // Of the stored user; neither holds while his age is unknown.
    static bool IsOldEnough();
    static bool IsTooYoung();

    void OnConfirm(std::optional<DateTime> date, std::function<void()> CloseAction) override;
    void OnCancel(std::function<void()> CloseAction) override;
};

}
