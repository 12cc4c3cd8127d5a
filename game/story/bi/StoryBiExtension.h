#pragma once

#include "game/bi/BiTables.h"
#include "game/story/bi/StoryBiData.h"

namespace story {

/// What the events of a story match and of its result say in place of an event's parameters.
class StoryBiExtension {
public:
    static StrParams GetCommonBiStrings(const StoryBiData& storyBiData, const Text& viewButtons);
    static IntParams GetCommonBiInts(const StoryBiData& storyBiData);
    static FloatParams GetCommonBiFloats(const StoryBiData& storyBiData);
};

}
