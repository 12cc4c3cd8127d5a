/*
 * Polls how the device is held and raises an event when that changes, until the component's
 * destruction clears isAlive.
 */
#include "game/match/stage/DeviceManager.h"

#include "engine/routine/Waits.h"
#include "game/common/lifetime/PersistentObjectManager.h"

namespace match {

void DeviceManager::OnStart() {
    PersistentObjectManager::DontDestroyOnLoad(&Owner(), false);
    // An earlier watcher may have ended.
    isAlive = true;
    StartRoutine(CheckForChange());
}

Routine DeviceManager::CheckForChange() {
    resolution = Screen::Current->Size();
    orientation = Screen::Current->device;
    while (*isAlive) {
        Orientation now = Screen::Current->device;
        bool ignored =
            now == Orientation::Unknown || now == Orientation::LandscapeLeft || now == Orientation::LandscapeRight;
        // Ignored readings leave the stored orientation alone, so going from portrait to landscape
        // and back raises nothing.
        if (!ignored && now != *orientation) {
            // Stored before the event, so listeners that read it see the new value.
            orientation = now;
            (*OnOrientationChange)(now);
        }
        co_await Seconds(*CheckDelay);
    }
}

}
