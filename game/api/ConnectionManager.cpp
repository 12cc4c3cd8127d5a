/*
 * Reads the device's reachability afresh at each question and answers from it alone, so
 * CannotReachWebsite never comes from here.
 */
#include "game/api/ConnectionManager.h"

#include "engine/device/Device.h"

namespace api {

bool ConnectionManager::IsInternetAvailable() const {
    return Device::Current->reachability != Reachability::NotReachable;
}

void ConnectionManager::CheckConnection(const std::function<void(ConnectionResult)>& callback) const {
    callback(IsInternetAvailable() ? ConnectionResult::Working : ConnectionResult::NetorkCardDisabled);
}

}
