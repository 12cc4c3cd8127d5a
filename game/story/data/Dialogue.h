#pragma once

#include "game/Game.h"

namespace story {

/// One line that a champ says.
struct Dialogue {
    Text DialogueText;
    /// The player's champ speaks, not the opponent.
    bool IsSelf = false;
    /// After a match: "WIN" or "LOSS", in any case.
    Text DialogueType;
    /// The speaker's face; empty for its usual one.
    Text Expression;

    bool operator==(const Dialogue&) const = default;
};
RECORD(Dialogue, (DialogueText, "dialogueText"), (IsSelf, "isSelf"), (DialogueType, "dialogueType"),
       (Expression, "expression"))

}
