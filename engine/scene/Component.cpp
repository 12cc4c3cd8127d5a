/*
 * Switches components on and off and ties the routines they start to the owner's active state. The
 * world acts on a change of the flag, while routines_ keeps the handles so that all can be stopped
 * together.
 */
#include "engine/scene/Component.h"

#include "engine/app/App.h"
#include "engine/routine/Routines.h"
#include "engine/scene/World.h"

namespace engine {

Component::~Component() = default;

void Component::SetEnabled(bool enabled) {
    if (enabled_ == enabled || ending_ || dead_) return;
    enabled_ = enabled;
    if (!owner_) return;
    World& world = App::Current().Scene();
    enabled ? world.Enable(*this) : world.Disable(*this);
}

bool Component::ActiveAndEnabled() const { return enabled_ && !dead_ && owner_->ActiveInHierarchy(); }

Running Component::StartRoutine(Routine routine) {
    Running handle;
    StartRoutine(handle, std::move(routine));
    return handle;
}

void Component::StartRoutine(Running& handle, Routine routine) {
    if (dead_ || !owner_->ActiveInHierarchy()) {
        LogWarning("{} on the inactive object {} can't start a routine", class_->name, owner_->name);
        handle = Running();
        return;
    }
    std::erase_if(routines_, [](const Running& running) { return !running; });
    handle.Stop();
    StartPersistent(handle, std::move(routine)); // may start others here, or put the object to sleep
    routines_.push_back(handle);
    // The first step may have put the object to sleep before the handle stood in routines_, where
    // StopAllRoutines couldn't find it yet.
    if (dead_ || !owner_->ActiveInHierarchy()) handle.Stop();
}

void Component::StopAllRoutines() {
    // The list is emptied first, so a routine started while these stop can't disturb the loop.
    for (Running& running : std::exchange(routines_, {})) running.Stop();
}

}
