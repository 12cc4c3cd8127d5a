/*
 * Reports the popup's opening and the click on its button, both with the trigger source given at
 * construction.
 */
#pragma once

#include "game/bi/BiEvent.h"

namespace profile {

/// The level-up popup is shown, and its prizes are collected.
class AccountLevelUpBi : public BiEvent {
public:
    explicit AccountLevelUpBi(std::string triggerSource)
        : BiEvent("level_up"), triggerSource_(std::move(triggerSource)) {}

    void SendWelcomeScreenViewEvent(const Text& requestId, const Text& instanceId, const Text& eventId,
                                    const Text& rewardJson);
    void SendConfirmClickEvent(const Text& buttonText, const Text& rewards, const Text& requestId,
                               const Text& instanceId, const Text& eventId);

private:
    void SendWords(const StrParams& words, const Text& requestId, const Text& instanceId, const Text& eventId);

    // Sent in `Str2` when the popup is shown but in `Str3` on the click, where `Str2` already
    // holds "level_up".
    std::string triggerSource_;
};

}
