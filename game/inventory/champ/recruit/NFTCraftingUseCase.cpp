/*
 * Posts the request to recruit with one champ and turns the answer into `OnNftCraftResponse`.
 */
#include "game/inventory/champ/recruit/NFTCraftingUseCase.h"

#include "game/api/UserCall.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/character/CraftResponse.h"

namespace character {

// An answer without the new champ is a failure: nobody could show him.
void NFTCraftingUseCase::CraftNft(const std::string& characterId, int earlierRecruits) {
    // The key for `PayingOnce` stays the same when a request is repeated, say "recruit abc 2", and
    // changes once the count has grown to 3.
    api::UserCall("character", "craft", "Crafting")
        .With("characterId", characterId)
        .WithPlatform()
        .WithEconomyVariant()
        .PayingOnce(fmt::format("recruit {} {}", characterId, earlierRecruits))
        .Post([](const api::NetworkResponse& response) {
            std::shared_ptr<CraftResponse> made;
            if (response.isSuccess) TryReadJson(response.data, made);
            if (made && !made->craftedNft) made = nullptr;
            (*CharactersModelInfoUseCase::OnNftCraftResponse)(made != nullptr, made);
            // Comes after the event, and for failed answers too.
            CharacterModelInfo::Instance()->CatchUpAfter(response);
        });
}

}
