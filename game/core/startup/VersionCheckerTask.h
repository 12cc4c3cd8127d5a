#pragma once

#include "game/core/startup/StartupTask.h"

namespace splash {

/// Stops an app that is too old for good, and now and then offers an update to one that may go on.
class VersionCheckerTask : public StartupTask {
public:
    static constexpr const char* LAST_OPTIONAL_UPDATE_CHECKED = "LAST_OPTIONAL_UPDATE_CHECKED_TIME";

    Routine Execute(Completion OnComplete) override;
    std::string GetProcessInfo() const override { return "Checking for Updates"; }

    /// An app below the forced version is led to the store, and nowhere else. False for any other.
    static bool StopIfTooOld();
    static bool ShouldShowOptionalPopup();
    static void TakeToAppStore();

private:
    static void ForceUpdate();
    static void OfferUpdate(Completion OnComplete);
};

}
