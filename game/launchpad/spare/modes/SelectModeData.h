#pragma once

#include <memory>

#include "engine/object/Ref.h"
#include "engine/render/Sprite.h"
#include "game/gameContent/EventList.h"
#include "game/gameContent/data/GameModes.h"

namespace launchpad {

class SelectModeEvent;

/// An event of the selection by mode, as its widget hands it to the panel.
struct SelectModeData {
    gameContent::SelectModeType ModeType{};
    std::shared_ptr<Sprite> ModeIcon;
    std::shared_ptr<gameContent::BattleEvent> CurrentBattleEvent;
    /// May be absent.
    Ref<SelectModeEvent> CurrentSelectModeEvent;
};

}
