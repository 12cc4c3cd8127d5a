#pragma once

#include <string>

namespace character {

/// Has the server make a new champ. `CharactersModelInfoUseCase::OnNftCraftResponse` tells how it ended.
struct NFTCraftingUseCase {
    static void CraftNft(const std::string& characterId);
};

}
