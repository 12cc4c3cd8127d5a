#pragma once

#include "game/character/LootBoxConfig.h"

namespace rewards {

class RewardPopupManager;

/// Registers the templates of chests and reward popups, and listens for the contents of loot boxes. The program calls
/// it once, before the first scene.
void Register();

// For the start scene: where those templates are.
character::LootBoxConfig ChestTemplates();
void SetPopupTemplates(RewardPopupManager& manager);

}
