/*
 * Takes stat changes for the player and the opponent through one interface and passes both to a
 * shared static helper. The two entry points differ just in the feed they fill and the tag they
 * log under.
 */
#pragma once

#include "game/match/hud/PowerUpFeed.h"
#include "game/match/scene/SceneParts.h"

namespace match {

/// Hands the stat changes of both sides to their feeds.
class GearAbilityFxHandler : public engine::Component, public IPowerUpFeeds {
public:
    // Either may stay unset: its entries are then logged but not shown.
    engine::Ref<PowerUpFeed> playerPowerUpFeed, opponentPowerUpFeed;

    void AddPlayerPowerUpEntry(const std::string& powerUpName, float powerUpPoints, bool isCurseAbility) override {
        Add(playerPowerUpFeed, "AbilityFx Player", powerUpName, powerUpPoints, isCurseAbility);
    }
    void AddOpponentPowerUpEntry(const std::string& powerUpName, float powerUpPoints, bool isCurseAbility) override {
        Add(opponentPowerUpFeed, "AbilityFx Opponent", powerUpName, powerUpPoints, isCurseAbility);
    }

private:
    static void Add(const engine::Ref<PowerUpFeed>& feed, const char* tag, const std::string& name, float points,
                    bool isCurse);
};

}
