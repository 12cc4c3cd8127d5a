#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/data/Record.h"
#include "game/Namespaces.h"
#include "game/authentication/CharacterMicroData.h"

namespace character {
struct CharacterModelInfoData;
}
namespace gameInteraction {
struct UserInfo;
}

namespace authentication {

struct User;

/// Any player, as matches, results, tournaments and leaderboards show them.
struct LeanUser {
    Text UserId;
    Text UserName;
    Text ProfileImage;
    Json UserFirstName;
    Json UserLastName;
    int32_t GameLevel = 0;
    Text CustomGameData;
    Text CurrencyCode;
    Json CustomGameLeaderboardData;
    /// The champ in use.
    std::shared_ptr<character::CharacterMicroData> CharacterModel;
    int64_t UserSubscriptionBasedVisualDisplay = 0;
    Text ProfileUrl;

    LeanUser() = default;
    explicit LeanUser(const User& user) { CopyFromUser(user); }
    /// What another player's record says of the player, without the rest.
    static LeanUser Of(const LeanUser& other);

    /// Leaves the level and what a user's record doesn't know.
    void CopyFromUser(const User& user);
    /// This is the signed-in user.
    bool IsSelf() const;
    /// For a match. The second form names the player in the game's own service.
    gameInteraction::UserInfo GetUserInfo() const;
    gameInteraction::UserInfo GetUserInfo(const std::string& gameUserId) const;
    /// The champ that the player shows to others; none when there is none or it can't be read. A record without game
    /// data becomes the signed-in user's. Defined beside the champs.
    std::shared_ptr<character::CharacterModelInfoData> GetCharacterModelData();
};
RECORD(LeanUser, (UserId, "userId"), (UserName, "userName"), (ProfileImage, "profileImage"),
       (UserFirstName, "userFirstName"), (UserLastName, "userLastName"), (GameLevel, "gameLevel"),
       (CustomGameData, "customGameData"), (CurrencyCode, "currencyCode"),
       (CustomGameLeaderboardData, "customGameLeaderboardData"), (CharacterModel, "characterModel"),
       (UserSubscriptionBasedVisualDisplay, "userSubscriptionBasedVisualDisplay"), (ProfileUrl, "profileUrl"))

}
