#pragma once

#include "engine/scene/SceneObject.h"
#include "game/api/ConnectionResult.h"

namespace launchpad {

/// Looks for the network again and again while the lobby shows, and tells the player when it is gone.
class ConnectionWatch : public Component {
public:
    float pingDelay = 5;

    /// After bad news it rests until this is called.
    void Allow() { pingAllowed_ = true; }
    void OnFrame() override;

private:
    void OnAnswer(api::ConnectionResult result);
    void OnRetryInternet();

    bool pingAllowed_ = false;
    float sinceLastPing_ = 0;
};

}
