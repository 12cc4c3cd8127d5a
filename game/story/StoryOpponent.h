#pragma once

#include "game/character/ItemList.h"
#include "game/story/data/Stage.h"

namespace story {

/// Who waits in a stage.
struct StoryOpponent {
    Text name, seasonName;
    /// A record of its own, in the gear of the stage's bot; null when the stage names none that can be read.
    character::Item champ;

    /// A bot that doesn't show its gear wears it only when forced, which is for the match.
    explicit StoryOpponent(const Stage& stage, bool forceAddGear = false) : StoryOpponent(stage, stage, forceAddGear) {}
    /// The champ of one stage in the gear of another one's bot.
    StoryOpponent(const Stage& stage, const Stage& gearOf, bool forceAddGear = false);
};

}
