/*
 * Turns champs into text for the analytics and dresses them as bots. A bot's config names a gear
 * item and a grade for each of four places; a table ties each place to its two config members, so
 * that one loop handles them. Gear known to GearModelInfo is both put into its slot and worn in
 * play, while GetBotGearModelData builds a separate record for a single gear item.
 */
#include "game/character/NftExtensions.h"

#include "engine/text/Strings.h"
#include "engine/web/Url.h"
#include "game/character/BotConfig.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/EnumExtensions.h"
#include "game/gear/GearModelInfo.h"

using character::BotConfig;
using character::CharacterModelInfoData;

namespace core {

namespace {

// Pointers to members let the loop read gear and grade from whichever BotConfig it is given; a
// further place takes one more row in botSlots.
struct BotSlot {
    uint32_t id;
    const char* name;
    std::string BotConfig::* gear;
    int BotConfig::* grade;
};
constexpr BotSlot botSlots[] = {{1, "Headwear", &BotConfig::Headwear, &BotConfig::Grade_Head},
                                {2, "Outfit", &BotConfig::Outfit, &BotConfig::Grade_Outfit},
                                {3, "Feet", &BotConfig::Feet, &BotConfig::Grade_Feet},
                                {4, "Racket", &BotConfig::Racket, &BotConfig::Grade_Racket}};

// Copies the worn list, adds to it and sets it as a whole, so gear put on before stays on.
void Wear(CharacterModelInfoData& character, character::MicroGearModel gear) {
    character.useBotGear = true;
    std::vector<character::MicroGearModel> worn = character.GameplayGear();
    worn.push_back(std::move(gear));
    character.SetGameplayGear(std::move(worn));
}

}

std::string NftExtensions::GetNftIds(const character::Items& nftList) {
    std::vector<std::string> ids;
    // Entries must not be null, as each one is dereferenced.
    for (const character::Item& item : nftList) ids.push_back(item->GetNftId());
    return Join(ids, ",");
}

bi::StrParams NftExtensions::GetNftBiStringDictionary(const CharacterModelInfoData& record) {
    auto config = record.CharacterConfig();
    return {{bi::Str10, record.GetNftId()},
            {bi::Str12, EnumExtensions::GetCharacterStatsString(record)},
            {bi::Str13, record.GetNftPlayStyle()},
            {bi::Str14, config ? EnumExtensions::GetAttributesString(config->traits) : ""},
            {bi::Str11, record.category}};
}

void NftExtensions::AddBotConfigGearToNft(CharacterModelInfoData& character, const BotConfig& botConfig) {
    character.displayGear = botConfig.displayGear;
    for (const BotSlot& slot : botSlots) {
        const std::string& name = botConfig.*slot.gear;
        if (name.empty()) continue;
        // Appends without clearing, so a second call on the same champ adds the slots again. A
        // headwear "Cap" with grade -1 gives slot 1 and, if its template is found, worn gear
        // "BOT_Cap" of grade 0.
        character.gearSlots.push_back({.id = slot.id, .gearSubType = slot.name, .gears = {name}});
        auto gear = gear::GearModelInfo::Instance()->FindGearAnyCase(name);
        if (!gear) continue;
        Wear(character, {.templateName = name,
                         .grade = std::max(botConfig.*slot.grade, 0),
                         .gearId = "BOT_" + name,
                         .setId = gear->SetId,
                         .gearSlot = slot.name,
                         .rarity = "COMMON",
                         .playStyle = gear->GetPlaystyle()});
    }
}

character::Item NftExtensions::GetBotGearModelData(const std::string& gearName, int grade) {
    auto [gear, record] = gear::GearModelInfo::Instance()->GenerateGearInfoData(gearName, grade);
    record->nftTemplateName = gearName;
    record->nft = std::make_shared<character::CharacterDisplayConfig>();
    record->nft->category = "bot";
    // Takes just the first medium as the picture; the record is filled in even when gear is null.
    if (gear && !gear->Media.empty())
        record->nft->media.push_back({gear->Media[0].MediaType, NormalUrl(gear->Media[0].File)});
    return record;
}

}
