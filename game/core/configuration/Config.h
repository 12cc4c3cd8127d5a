#pragma once

#include <string>

#include "engine/app/Global.h"
#include "engine/data/Enum.h"

namespace core {

/// The server environments that a build can talk to.
ENUM(Environment, EnvTypeProd, EnvTypeStage, EnvTypeQa, EnvTypeMoon, EnvProdTestNet, EnvJupiter, EnvTesting)

/// What is fixed for this build, and a few flags of the running app.
class Config {
public:
    static constexpr Environment GetEnvironment() { return Environment::EnvTypeProd; }
    /// Part of stored keys, file names and content URLs.
    static std::string GetEnvironmentName() { return "prod"; }
    static constexpr bool IsProductionEnv() { return true; }
    static constexpr bool IsDebugEnabled() { return true; }
    /// The cloud platform's settings, not the engine's own.
    static constexpr bool UseFirebaseRemoteConfig() { return true; }

    /// The start-up runs again in the same app, after a guest signed in.
    static inline engine::Global<bool> IsReloading;
    static inline engine::Global<bool> IsOnboardingCompleted;
};

}
