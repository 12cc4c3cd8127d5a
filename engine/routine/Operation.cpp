/*
 * Settles an operation once, then runs its callbacks.
 */
#include "engine/routine/Operation.h"

#include "engine/app/ErrorLog.h"

namespace engine {

void Operation::WhenDone(std::function<void()> callback) {
    if (Done())
        Guarded("operation callback", callback);
    else
        callbacks_.push_back(std::move(callback));
}

void Operation::End(Status status, std::string error) {
    if (Done()) return;
    // A callback may drop the last other reference; this one lasts until the loop ends.
    auto keep = weak_from_this().lock();
    status_ = status;
    error_ = std::move(error);
    // The status is already set, so callbacks added meanwhile run at once.
    for (auto& callback : std::exchange(callbacks_, {})) Guarded("operation callback", callback);
}

}
