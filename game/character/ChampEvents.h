#pragma once

#include <string>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "game/Namespaces.h"
#include "game/character/ItemList.h"

namespace character {

/// News between the champ's screen, its tabs and their popups. News of gear is in `inventory::GearEvents`.
struct ChampEvents {
    /// The player has paged to another champ.
    static inline Global<Event<const Item&>> OnDisplayedCharacterChanged;

    /// The new champ has been presented.
    static inline Global<Event<>> OnRecruitmentAnimationComplete;
    /// By its `characterId`.
    static inline Global<Event<const std::string&>> OnScrapComplete;
    /// The popup that asks for an upgrade has gone; whether the champ was upgraded.
    static inline Global<Event<bool>> OnUpgradePopupHide;
};

}
