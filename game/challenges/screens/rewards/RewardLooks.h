#pragma once
// What the reward widgets of quests and seasons have in common.

#include <memory>
#include <string>

#include "engine/render/Sprite.h"
#include "game/core/data/RewardsList.h"

namespace challenges {

bool IsMoney(gameContent::RewardType type);
/// It multiplies what matches bring, for a while.
bool IsMultiplier(gameContent::RewardType type);
/// With "$" in front, except in the crypto edition.
std::string MoneyText(float amount);
/// For how long a multiplier lasts.
float MinutesOf(const gameContent::RewardsList& reward);
/// Coins and tickets need no currency type.
std::shared_ptr<Sprite> RewardSprite(gameContent::RewardType type, const Text& currencyType,
                                     const Text& lootBoxName = {});

}
