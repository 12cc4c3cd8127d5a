#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/data/OrderedMap.h"
#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace fue {

struct ButtonData {
    /// Empty for a dialog that has no button and is closed by a tap.
    engine::Text Text;
    bool IsEnabled = false;
    float NagWaitTime = 0;
};
RECORD(ButtonData, Text, IsEnabled, NagWaitTime)

struct DialogBoxData {
    Text Title, Subtitle, Description, PortraitImage;
    int32_t DisplayTime = 0;
    fue::ButtonData ButtonData;
};
RECORD(DialogBoxData, Title, Subtitle, Description, PortraitImage, DisplayTime, ButtonData)

/// What the server says of one guided step.
struct FueStepData {
    Text Id;
    std::string Name;
    std::vector<DialogBoxData> DialogBoxes;
    std::vector<OrderedMap<std::string, std::string>> CustomData;
    /// A player above the first one's "account_level" doesn't need the step.
    std::vector<OrderedMap<std::string, int32_t>> CompletionRequirements;
    Text SoundFx;
    /// A rule in JSON logic.
    Text TriggerCriteria;
};
RECORD(FueStepData, Id, Name, DialogBoxes, CustomData, CompletionRequirements, SoundFx, TriggerCriteria)

struct FueStepDataConfig {
    std::vector<FueStepData> FueSteps;
};
RECORD(FueStepDataConfig, FueSteps)

}
