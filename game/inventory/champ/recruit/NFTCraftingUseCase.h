#pragma once

#include <string>

namespace character {

/// Has the server make a new champ, for the price that the player was shown after so many earlier ones.
/// `CharactersModelInfoUseCase::OnNftCraftResponse` tells how it ended.
struct NFTCraftingUseCase {
    static void CraftNft(const std::string& characterId, int earlierRecruits);
};

}
