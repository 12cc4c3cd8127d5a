#pragma once

#include <memory>
#include <string>

#include "game/Namespaces.h"
#include "game/bi/StrellBiParameterConstants.h"
#include "game/character/ItemList.h"

namespace character {
struct BotConfig;
}

namespace core {

/// Champs for the analytics, and as bots wear them.
class NftExtensions {
public:
    /// "12,15"
    static std::string GetNftIds(const character::Items& nftList);
    static bi::StrParams GetNftBiStringDictionary(const character::CharacterModelInfoData& record);

    /// Gear without a template is only put into its slot.
    static void AddBotConfigGearToNft(character::CharacterModelInfoData& character,
                                      const character::BotConfig& botConfig);
    /// A record to show; without a picture when the template is unknown or has none.
    static character::Item GetBotGearModelData(const std::string& gearName, int grade);
};

}
