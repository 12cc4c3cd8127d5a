#pragma once

#include <memory>
#include <vector>

namespace gameContent {

struct AdsPlacementDto;
struct BattleEvent;
struct ChallengeDataEvent;
struct SaleEvent;
struct ShopItemDto;

// Records of the static data are shared: every list that has one has the same one.
using EventList = std::vector<std::shared_ptr<BattleEvent>>;
using SaleList = std::vector<std::shared_ptr<SaleEvent>>;
using SeasonList = std::vector<std::shared_ptr<ChallengeDataEvent>>;
using ShopItemList = std::vector<std::shared_ptr<ShopItemDto>>;
using AdsPlacementList = std::vector<std::shared_ptr<AdsPlacementDto>>;

}
