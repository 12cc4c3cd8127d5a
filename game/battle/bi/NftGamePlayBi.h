#pragma once

#include "game/bi/BiEvent.h"
#include "game/character/ItemList.h"
#include "game/gear/GearAbilityManager.h"

namespace battle {

class BattleSession;

/// The champ and the gear that the player took into a match, and what the gear did there.
class NftGamePlayBi : public BiEvent {
public:
    static constexpr const char* NFT_GAME_PLAY = "nft_gameplay";

    NftGamePlayBi() : BiEvent(NFT_GAME_PLAY) {}

    /// Nothing without the own champ.
    void SendNftGameEndBi(const BattleSession& session, const character::Item& champ,
                          const character::Item& opponentChamp);
    /// "id : player power : 4%;id : ", or "-1".
    static std::string GetEquippedGearStats(const character::Item& champ);
    /// A `StatsData`.
    static std::string GetStatsJsonForBI(const gear::GearAbilityManager::StatValues& passiveAbilities,
                                         const gear::GearStatModHolders& activatedStatMods);
};

}
