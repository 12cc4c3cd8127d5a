/*
 * Brings up the cloud platform once and tells everyone who asked how it went. The first Initialize
 * creates the app from the packaged configuration and starts the dependency check;
 * OnDependenciesChecked then stores the status, publishes App and Auth if the platform is
 * available, and calls the waiting methods. The stored status is final: nothing here resets it, so
 * a failed start isn't tried again. The remaining methods pass on to the crash reports of the
 * current platform.
 */
#include "game/core/remoteconfig/FirebaseManager.h"

#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"
#include "game/common/logging/LogUtil.h"
#include "game/core/platform/CrashReporter.h"

namespace core {

// A caller meets one of three states: finished, where it is answered at once from the stored
// status; under way, where it is only queued; or not begun, where it is queued and this call does
// the work.
void FirebaseManager::Initialize(InitializedMethod initializedMethod) {
    if (dependencyStatus_) {
        if (initializedMethod) initializedMethod(*dependencyStatus_);
        return;
    }
    // Queued before the check below, so that the caller that starts the work and those that come
    // during it are answered by the same loop.
    if (initializedMethod) initializedMethods_.push_back(std::move(initializedMethod));
    if (std::exchange(isInitialising_, true)) return;

    CloudPlatform& platform = **CloudPlatform::Current;
    platform.LogEverything();
    CustomLogger::Log("Firebase: Using config file from path:" + Packaged().Path());
    std::optional<std::string> configuration = Packaged().ReadText("google-services.json");
    // A missing configuration takes the normal way out, so the queued methods still hear of it,
    // with NotConfigured.
    if (!configuration) return OnDependenciesChecked(DependencyStatus::NotConfigured);
    CustomLogger::Log("Firebase: Loaded firebase google-services.json file");
    CustomLogger::Log("Firebase: Applying app options.");
    platform.CreateApp(*configuration);
    CustomLogger::Log("FireabaseManager Created app.");
    platform.CheckDependencies(WhileAlive(this, &FirebaseManager::OnDependenciesChecked));
}

void FirebaseManager::OnDependenciesChecked(DependencyStatus status) {
    CustomLogger::Log("FireabaseManager CheckAndFixDependenciesAsync done.");
    // Stored before the methods run: one that calls Initialize again is answered at once and
    // doesn't join a list that is already being worked through.
    dependencyStatus_ = status;
    if (Initialized()) {
        CustomLogger::Log("FirebaseManager Setting up Firebase Auth");
        App = *CloudPlatform::Current;
        Auth = App->Auth();
        // Only now, with the platform available, do log lines begin to flow into the crash
        // reports.
        LogUtil::Instance()->SetLogHandler(this, &FirebaseManager::SendLog);
    } else {
        CustomLogger::LogError("Could not resolve all Firebase dependencies: " + EnumName(status));
    }
    CustomLogger::Log("FirebaseManager CallInitializedMethods");
    // The list is emptied as it is taken, so no method is called a second time.
    for (const InitializedMethod& method : std::exchange(initializedMethods_, {})) {
        CustomLogger::Log("FirebaseManager Invoking initializedMethods");
        Guarded("FirebaseManager", [&] { method(status); });
    }
}

void FirebaseManager::SetUserID(std::string_view userid) { CloudPlatform::Current->Crashes().SetUserId(userid); }
void FirebaseManager::SendLog(std::string_view message) { CloudPlatform::Current->Crashes().Log(message); }
void FirebaseManager::SendNonFatalException(const std::exception& exception) {
    CloudPlatform::Current->Crashes().Record(exception.what());
}

}
