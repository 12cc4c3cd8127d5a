/*
 * Holds a plain snapshot of the player's account, progress and balances, which `KinoaPlayerState`
 * carries as its optional "player_profile" part.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace authentication {

/// The player's state, as the live-ops service is told.
struct PlayerProfile {
    Text UserName;
    Text UserId;
    Text CountryIsoCode;
    Text Platform;
    Text AppVersion;
    // Numbers start at 0 and flags at false, so a field left unset is sent like a real zero or
    // false.
    bool GenesisHolder = false;
    /// Whole days since the account was created.
    double DSI = 0;
    int32_t XPLevel = 0;
    int32_t CurrentBattlePassLevel = 0;
    bool PremiumBattlePassUser = false;
    std::vector<std::string> IncompleteQuestIds;
    int32_t NoOfGamesPlayed = 0;
    int32_t StoryMissionsCompleted = 0;
    int64_t Coins = 0;
    int64_t Tickets = 0;
    int64_t Slam = 0;
    int64_t SeasonalCoins = 0;
    /// Milliseconds since 1970.
    int64_t CreatedAt = 0;
    bool IsGuestUserConversion = false;
    bool IsGuestUser = false;
};
// A new field needs an entry here as well to belong to the record. The quoted names are the ones
// written out, and they don't all follow the members: `NoOfGamesPlayed` becomes
// "numberOfGamesPlayed".
RECORD(PlayerProfile, (UserName, "userName"), (UserId, "userId"), (CountryIsoCode, "countryIsoCode"),
       (Platform, "platform"), (AppVersion, "appVersion"), (GenesisHolder, "genesisHolder"), (DSI, "dsi"),
       (XPLevel, "xpLevel"), (CurrentBattlePassLevel, "currentBattlePassLevel"),
       (PremiumBattlePassUser, "premiumBattlePassUser"), (IncompleteQuestIds, "incompleteQuestIds"),
       (NoOfGamesPlayed, "numberOfGamesPlayed"), (StoryMissionsCompleted, "storyMissionsCompleted"), (Coins, "coins"),
       (Tickets, "tickets"), (Slam, "slam"), (SeasonalCoins, "seasonalCoins"), (CreatedAt, "createdAt"),
       (IsGuestUserConversion, "isGuestUserConversion"), (IsGuestUser, "isGuestUser"))

}
