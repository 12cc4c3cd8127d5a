#pragma once

#include <memory>
#include <vector>

namespace character {

struct CharacterModelInfoData;

/// A champ, gear item or pass. Whoever shows one shares it with the store, which changes it in place.
using Item = std::shared_ptr<CharacterModelInfoData>;
using Items = std::vector<Item>;
/// A list that several share; null until it has come.
using ItemList = std::shared_ptr<Items>;

}
