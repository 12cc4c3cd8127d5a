#pragma once

#include "game/api/ConnectionManager.h"

namespace api {

/// The short way to ask for a network.
class Network {
public:
    static void IsAvailable(const std::function<void(ConnectionResult)>& callback) {
        ConnectionManager::Instance()->CheckConnection(callback);
    }
};

}
