#pragma once

#include <string>

#include "engine/event/Event.h"
#include "game/fue/FueStepData.h"

namespace fue {

/// A component that guides the player through one step. It registers with the `FueManager` for as long as it exists.
class IFueStep {
public:
    virtual ~IFueStep() = default;

    /// It has accepted `Init`; the manager calls `Run` at once.
    Event<IFueStep&> OnFueStepInitialized;
    /// The player has done what it asks; the manager calls `End` at once.
    Event<IFueStep&> OnFueStepRunCompleted;
    /// Its guidance is gone. Steps inside a match usually don't say so.
    Event<IFueStep&> OnFueStepEnd;
    /// An attempt, and whether it was right.
    Event<bool> OnFueAction;

    FueStepData StepData;
    /// As the lists of steps spell it.
    std::string Name;
    bool IsRunning = false, IsInitialized = false, IsCompleted = false;

    /// To accept, it keeps the data, sets `IsInitialized` and says so. Otherwise it is asked again in the next frame.
    virtual void Init(const FueStepData& data) = 0;
    /// Shows the guidance and sets `IsRunning`.
    virtual void Run() = 0;
    /// Removes it and sets `IsCompleted`.
    virtual void End() = 0;
};

}
