/*
 * Decides from a champ's own data, and for selling also from the user's id, what may be done with
 * him.
 */
#include "game/inventory/champ/panel/ChampTabRules.h"

#include "game/character/CharacterModelInfoData.h"

namespace character {

bool ChampTabRules::IsStarter(const CharacterModelInfoData& champ) {
    auto config = champ.CharacterConfig();
    return champ.IsDefault() || (config && config->collectionName == "Starters");
}

bool ChampTabRules::CanSell(const CharacterModelInfoData& champ, const std::string& userId) {
    if (champ.IsDefault() || !champ.IsMinted()) return false;
    auto config = champ.CharacterConfig();
    // For a genesis champ the config has to name this user as `tempOwnerUserId`; without a config
    // he can't be sold.
    return !champ.IsGenesis() || (config && config->tempOwnerUserId == userId);
}

bool ChampTabRules::CanScrap(const CharacterModelInfoData& champ) {
    return !IsStarter(champ) && !champ.IsGenesis() && !champ.listed;
}

bool ChampTabRules::CanRecruit(const CharacterModelInfoData& champ) { return !champ.IsDefault() && champ.IsGenesis(); }

}
