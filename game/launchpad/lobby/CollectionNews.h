#pragma once

#include "engine/scene/SceneObject.h"
#include "game/character/ItemList.h"

namespace character {
struct NftMarketplaceListingDto;
}

namespace launchpad {

/// Raises the inventory's badges when the player wins or sells champs and gear, also while he was away.
class CollectionNews : public Component {
public:
    static void FetchSoldItems();
    /// For the next start: the sales of which the player still has to hear. Call it after each that he was told.
    static void KeepUntoldSales();
    /// The next player on this phone has sold nothing.
    static void ForgetUser(const std::string&);
    /// Keeps those of which he wasn't told yet.
    static void HandleSoldNFTsInLastSession(const character::Items& items);
    /// Takes the inventory's badge off, unless something new or sold waits there.
    static void ClearWhenAllIsSeen();

    void OnCreated() override;

private:
    static void TakeUpUntoldSales();
    void OnGearRewardReceived(const character::Items& items);
    void OnChampRewardReceived(const character::Items& items);
    void HandleNftSoldEvent(const character::NftMarketplaceListingDto& listing);
    void HandleNftPurchaseEvent(const character::Item& item);
};

}
