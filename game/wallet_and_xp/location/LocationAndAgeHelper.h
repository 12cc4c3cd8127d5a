#pragma once

#include <functional>
#include <memory>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "game/Namespaces.h"
#include "game/wallet_and_xp/location/IDeductRequest.h"

namespace splash {

/// The gate before a contest for real money: only a player who is old enough, in a place where it is allowed, passes.
class LocationAndAgeHelper {
public:
    using AgeCheck = std::function<void(std::function<void(bool isOldEnough)> OnComplete, const std::string& trigger)>;

    /// `OnComplete` comes only when the player may go on; otherwise a popup says why not. `OnShowPopup` comes once the
    /// screen is blocked. A new check ends the one before it.
    static void CheckAgeAndLocation(std::function<void()> OnComplete, std::shared_ptr<IDeductRequest> deductRequest,
                                    std::function<void()> OnShowPopup);

    /// The popup that leads to the settings of the phone, and tells when it has.
    static void AskForPermission(std::function<void()> onSettings = nullptr);

    /// Unless a feature that can ask for the birth date puts its own here, the stored age decides.
    static Global<AgeCheck> CheckAgeRequirement;
    /// The player has answered the permission popup: action, reason, trigger source, title and text, for analytics.
    static inline Global<Event<std::string, std::string, std::string, std::string, std::string>> OnPermissionAnswered;
};

}
