#pragma once

#include "game/rewards/UpgradeRewardsUITemplate.h"

namespace rewards {

/// An icon above an amount, for a row.
Ref<UpgradeRewardsUITemplate> MakeRewardCard(SceneObject& parent);

/// Registers the currency popup and its rig, and the flying icons that the reward catalogue names.
void RegisterCurrencyRewardTemplates();

}
