#pragma once

#include <string>

#include "game/Namespaces.h"

namespace bi {

/// Hears from the phone whether the app may send notifications. It stays across scenes.
class MoEngageSceneObject : public Component {
public:
    static inline Global<Ref<MoEngageSceneObject>> Instance;
    static inline Global<Event<const std::string&>> OnNotificationStatus;

    /// "Authorized" or "Denied".
    void GetNotificationStatus(const std::string& status);

    void OnCreated() override;
};

}
