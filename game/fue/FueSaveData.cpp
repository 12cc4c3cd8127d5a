/*
 * Changes the completion flag of a step that already has an entry; an unknown name is logged and
 * adds nothing.
 */
#include "game/fue/FueSaveData.h"

#include "game/common/logging/CustomLogger.h"

namespace fue {

void FueSaveData::SetStepProgress(const std::string& name, bool completed) {
    if (auto* item = Items.Find(name))
        item->IsCompleted = completed;
    else
        CustomLogger::LogWarning("FueSaveData", "Couldn't find " + name + " to set progress");
}

}
