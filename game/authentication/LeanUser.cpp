/*
 * Converts between the forms in which a player is described. A LeanUser is filled from a full User
 * or from another LeanUser, and GetUserInfo turns it into what a match needs. On these ways a
 * missing picture is replaced by the default one.
 */
#include "game/authentication/LeanUser.h"

#include "game/authentication/UserService.h"
#include "game/common/gameInteraction/UserInfo.h"
#include "game/core/configuration/CommonConstants.h"

namespace authentication {

using gameInteraction::UserInfo;

LeanUser LeanUser::Of(const LeanUser& other) {
    // Copies the pointer to the champ, not the champ: a change to it shows in both records.
    LeanUser copy = other;
    copy.ProfileImage = other.ProfileImage.Or(CommonConstants::DEFAULT_PROFILE_PIC());
    // Currency, profile address and subscription display are cleared, so they don't travel with
    // the copy.
    copy.CurrencyCode = copy.ProfileUrl = Text::None();
    copy.UserSubscriptionBasedVisualDisplay = 0;
    return copy;
}

void LeanUser::CopyFromUser(const User& user) {
    UserId = user.id;
    UserName = user.userName;
    ProfileImage = user.profileImage.Or(CommonConstants::DEFAULT_PROFILE_PIC());
    UserFirstName = user.firstName;
    UserLastName = user.lastName;
    CustomGameData = user.customGameData;
    CustomGameLeaderboardData = user.customGameLeaderboardData;
    CharacterModel = user.characterModel;
}

bool LeanUser::IsSelf() const { return UserId == UserService::GetUserId().Str(); }

UserInfo LeanUser::GetUserInfo() const {
    UserInfo info;
    info.userId = UserId;
    // A player without a name and with the id 42 appears as "user-42".
    info.userName = UserName.IsEmpty() ? "user-" + UserId : UserName.Str();
    info.profileUrl = ProfileImage.Or(CommonConstants::DEFAULT_PROFILE_PIC());
    info.gameLevel = GameLevel;
    info.abandonGameLevel = 1;
    return info;
}

// Builds on the first form, so both share its fallbacks for name and picture.
UserInfo LeanUser::GetUserInfo(const std::string& gameUserId) const {
    UserInfo info = GetUserInfo();
    info.gameUserId = gameUserId;
    return info;
}

}
