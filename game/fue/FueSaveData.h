#pragma once

#include <string>

#include "engine/data/OrderedMap.h"
#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace fue {

struct FueSaveDataItem {
    bool IsCompleted = false;
    bool IsContextual = false;
};
RECORD(FueSaveDataItem, IsCompleted, IsContextual)

/// How far the player has come with the guided steps.
struct FueSaveData {
    bool AllStepsCompleted = false;
    /// The one that was started last.
    std::string CurrentStep;
    /// By the step's name.
    OrderedMap<std::string, FueSaveDataItem> Items;

    void SetStepData(const std::string& name, bool completed, bool contextual) {
        Items[name] = {completed, contextual};
    }
    /// Only of a step that has an entry.
    void SetStepProgress(const std::string& name, bool completed);
    bool IsStepCompleted(const std::string& name) const { return Items.Get(name).IsCompleted; }
    bool IsStepContextual(const std::string& name) const { return Items.Get(name).IsContextual; }
};
RECORD(FueSaveData, AllStepsCompleted, CurrentStep, Items)

}
