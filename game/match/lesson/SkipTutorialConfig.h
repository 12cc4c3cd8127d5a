#pragma once

#include <string>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace fue {

/// What asks the player whether he really wants to skip the lesson.
struct SkipTutorialConfig {
    std::string headerMessage, mainMessage;
    std::string goBackText, skipText;
};
RECORD(SkipTutorialConfig, headerMessage, mainMessage, goBackText, skipText)

}
