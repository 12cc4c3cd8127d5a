#pragma once

#include <functional>

#include "game/api/ConnectionResult.h"
#include "game/common/lifetime/ComponentSingleton.h"

namespace api {

/// Tells whether the device has any network at all. It sends nothing: the server may still be out of reach.
class ConnectionManager : public ComponentSingleton<ConnectionManager> {
public:
    bool IsInternetAvailable() const;
    /// Answers before it returns.
    void CheckConnection(const std::function<void(ConnectionResult)>& callback) const;
};

}
