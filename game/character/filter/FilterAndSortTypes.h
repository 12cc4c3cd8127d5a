#pragma once
// The names are compared with the texts of records, and sent to the server and to analytics.

#include "engine/data/Enum.h"

namespace inventory {

ENUM(FilterScreenName, GearInventory, GearMarketplace, ChampInventory, ChampMarketplace)
ENUM(FilterType, PlayStyle, Grade, NftStatus, Rarity, Availability, PriceRange, GearSet, Season)
ENUM(PlayStyleFilterType, All, Baseliner, Server, Pusher, Balanced)
ENUM(NftStatusFilterType, All, Nft, NonNft)
ENUM(RarityFilterType, All, Common, Uncommon, Rare, Epic, Legendary)
/// What is listed for sale is unavailable.
ENUM(AvailabilityFilterType, All, Available, Unavailable)
ENUM(GearSetId, All, Gam, Ice, Cry, Bro, Shu, Bea, Tri, Ful, Dra, Nek, Tig, Fox, None = 1000)
ENUM(SortType, None, Newest, Oldest, LowToHighPrice, HighToLowPrice, Rarity)

}
