#pragma once

#include "game/Namespaces.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/ItemList.h"

namespace wallet_and_xp {

/// Champs, gear or passes that the server has given to the player.
struct NFTCreditResponse {
    Text AppId, UserId;
    int32_t Amount = 0;
    std::optional<character::Items> nftResponseDtoList;
};
RECORD(NFTCreditResponse, (AppId, "appId"), (UserId, "userId"), (Amount, "amount"),
       (nftResponseDtoList, "userCharacterResponseDtoList"))

}
