#pragma once

#include <functional>
#include <memory>
#include <string_view>

#include "engine/app/Global.h"
#include "engine/data/Enum.h"
#include "game/Namespaces.h"

namespace core {

class CloudAuth;
class CloudSettings;
class CrashReporter;

/// Whether the device has all that the cloud platform needs.
ENUM(DependencyStatus, Available, Missing, Outdated, Disabled, NotConfigured)

/// The outside service for remote settings, sign-in and crash reports. All callbacks arrive on the main thread.
class CloudPlatform {
public:
    virtual ~CloudPlatform() = default;

    virtual void LogEverything() = 0;
    /// With the text of the project's configuration file.
    virtual void CreateApp(std::string_view projectConfiguration) = 0;
    /// Mends what it can before it answers.
    virtual void CheckDependencies(std::function<void(DependencyStatus)> done) = 0;

    virtual CloudSettings& Settings() = 0;
    virtual CrashReporter& Crashes() = 0;
    /// None while this platform can't sign anybody in.
    virtual std::shared_ptr<CloudAuth> Auth() = 0;
    /// The app ends.
    virtual void Shutdown() = 0;

    /// A stand-in unless the program puts the real one here.
    static Global<std::shared_ptr<CloudPlatform>> Current;
};

}
