#pragma once

#include <string>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "game/Namespaces.h"
#include "game/character/ItemList.h"

namespace inventory {

/// News between a champ's screen, the gear on it, and the popups of one piece.
struct GearEvents {
    using Item = character::Item;

    /// A card in the list of gear was tapped: its piece, whether the card is open, and whether it stands for the
    /// champ's own look. That one holds the champ.
    static inline Global<Event<const Item&, bool, bool>> OnGearCardSelected;
    /// The champ wears something else now; the store has it already.
    static inline Global<Event<>> OnGearsUpdate;
    /// True while the server is asked to put gear on or off.
    static inline Global<Event<bool>> GearRequestSent;

    /// A piece has its next grade.
    static inline Global<Event<const Item&>> OnGearUpgradeConfirm;
    /// A piece was scrapped.
    static inline Global<Event<>> OnGearScrapConfirm;
    /// The player wants to see a piece in full: the piece, the champ on display, and what he came from.
    static inline Global<Event<const Item&, const Item&, const std::string&>> ShowDetails;
    /// The same for all that a piece does on this champ.
    static inline Global<Event<const Item&, const Item&, const std::string&>> ShowAbilities;
};

}
