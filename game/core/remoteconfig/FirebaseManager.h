#pragma once

#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "game/Namespaces.h"
#include "game/common/lifetime/Singleton.h"
#include "game/core/platform/CloudPlatform.h"

namespace core {

/// Starts the cloud platform once and passes log lines, the user and survived failures to its crash reports.
class FirebaseManager : public Singleton<FirebaseManager> {
public:
    using InitializedMethod = std::function<void(DependencyStatus)>;

    /// Both are set once the platform is ready.
    static inline Global<std::shared_ptr<CloudPlatform>> App;
    static inline Global<std::shared_ptr<CloudAuth>> Auth;

    /// Every caller hears how it went, also when it failed; those that come later at once.
    void Initialize(InitializedMethod initializedMethod = nullptr);
    bool Initialized() const { return dependencyStatus_ == DependencyStatus::Available; }

    void SetUserID(std::string_view userid);
    void SendLog(std::string_view message);
    void SendNonFatalException(const std::exception& exception);

private:
    void OnDependenciesChecked(DependencyStatus status);

    std::vector<InitializedMethod> initializedMethods_;
    bool isInitialising_ = false;
    std::optional<DependencyStatus> dependencyStatus_;
};

}
