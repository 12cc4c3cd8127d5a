/*
 * Passes a champ between players by way of the user's record. Writing puts the champ's JSON as a
 * string into a second JSON text, adds a short summary of type, style, gear and rarity, and saves
 * the user. Reading undoes the two layers in reverse.
 */
#include "game/character/MatchData.h"

#include "game/authentication/LeanUser.h"
#include "game/authentication/UserService.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharacterModelUtility.h"
#include "game/character/MatchMakingCharacterConfig.h"

namespace character {

using authentication::UserService;

void WriteMatchData(const Item& champ) {
    auto user = UserService::RetrieveUser();
    if (!user || !champ) return;
    user->customGameData = WriteJson(MatchMakingCharacterConfig{.character = WriteJson(*champ)});
    user->characterModel = std::make_shared<CharacterMicroData>(CharacterMicroData{
        .characterId = champ->characterId,
        .characterType = champ->characterType,
        .playStyle = champ->GetNftPlayStyle(),
        .gears = champ->GameplayGear(),
        .rarity = CharacterModelUtility::GetRarityAsString(*champ),
    });
    UserService::SaveUser();
}

}

namespace authentication {

std::shared_ptr<character::CharacterModelInfoData> LeanUser::GetCharacterModelData() {
    CustomLogger::Log("LeanUser", "GetCharacterModelData");
    // Only a user without custom data of his own is first filled from the signed-in user.
    if (auto user = CustomGameData.IsNone() ? UserService::RetrieveUser() : nullptr) CopyFromUser(*user);
    // Another player has written it. A champ takes a few kilobytes.
    constexpr size_t longestData = 64 * 1024;
    if (CustomGameData->size() > longestData) return nullptr;
    character::MatchMakingCharacterConfig config;
    character::Item champ;
    // Two steps, as the champ is a string within the outer JSON; if the outer text can't be read,
    // champ stays null.
    if (TryReadJson(CustomGameData, config)) TryReadJson(config.character, champ);
    return champ;
}

}
