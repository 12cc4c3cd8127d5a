/*
 * Listens for items bought, sold and won, raises inventory badges for them, and stores the sales
 * of which the player still has to hear. CharacterModelInfo holds sales in two lists, one of the
 * untold and one for the inventory. KeepUntoldSales writes the first to storage, and OnCreated
 * takes it up at the next start. FetchSoldItems asks for the sales of the last session, and
 * HandleSoldNFTsInLastSession adds those not yet known.
 */
#include "game/launchpad/lobby/CollectionNews.h"

#include "game/character/CharacterModelInfo.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gear/GearModelInfoUseCase.h"
#include "game/gear/GearNotificationHelper.h"
#include "game/ui/badges/StaticBadge.h"

namespace launchpad {

using namespace character;
using gear::GearNotificationHelper;

namespace {

void RaiseBadge(InventoryTab tab) { (*CharacterModelInfo::OnBadge)(tab); }

constexpr StoredJson UntoldSales{"UntoldSales"};

/// Empty when it can't be read: the news go on all the same.
template <class T>
T Kept(std::string_view key) {
    T kept;
    // On failure a fresh value is returned, whatever the read has put into this one.
    return TryReadJson(ReaderWriter::GetData(key).Str(), kept) ? kept : T();
}

std::vector<std::string> AnnouncedSales() { return Kept<std::vector<std::string>>(Constant::SOLD_NFT_IDS); }

}

/// An earlier run of the app has heard of them, but not the player.
void CollectionNews::TakeUpUntoldSales() {
    CharacterModelInfo& store = *CharacterModelInfo::Instance();
    // Sales already in memory stay, as loading would replace them.
    if (!store.SoldNftInfoDatas.empty()) return;
    store.SoldNftInfoDatas = Kept<Items>(UntoldSales);
    for (const Item& item : store.SoldNftInfoDatas) store.SoldNftInfoDatasForInventory.push_back(item);
}

void CollectionNews::OnCreated() {
    // This comes before the listeners: a sale handled earlier could fill the list, and the stored
    // sales would then be skipped and overwritten.
    TakeUpUntoldSales();
    CharactersModelInfoUseCase::NftPurchasedEvent->Add(this, &CollectionNews::HandleNftPurchaseEvent);
    CharactersModelInfoUseCase::NftSoldMsgEvent->Add(this, &CollectionNews::HandleNftSoldEvent);
    gear::GearModelInfoUseCase::GearRewardDataReceived->Add(this, &CollectionNews::OnGearRewardReceived);
    CharactersModelInfoUseCase::OnChampRewardDataReceived->Add(this, &CollectionNews::OnChampRewardReceived);
}

void CollectionNews::OnGearRewardReceived(const Items& items) {
    // Each id is noted, even if no badge follows because none of the rewarded gear can be
    // equipped.
    for (const Item& item : items) GearNotificationHelper::AddNewNftIds(item->characterId);
    if (items.empty() || !GearNotificationHelper::HasRewardedNftEquipable()) return;
    RaiseBadge(InventoryTab::Gear);
    RaiseBadge(InventoryTab::Inventory);
}

void CollectionNews::OnChampRewardReceived(const Items& items) {
    if (items.empty()) return;
    RaiseBadge(InventoryTab::Champs);
    RaiseBadge(InventoryTab::Inventory);
}

void CollectionNews::HandleNftSoldEvent(const NftMarketplaceListingDto& listing) {
    // The store takes in the sale first, since KeepUntoldSales writes what its list holds at that
    // moment.
    CharacterModelInfo::Instance()->HandleNftSoldEvent(listing);
    KeepUntoldSales();
    RaiseBadge(InventoryTab::Inventory);
}

/// What was bought back is announced again when it is sold once more.
void CollectionNews::HandleNftPurchaseEvent(const Item& item) {
    RaiseBadge(InventoryTab::Inventory);
    std::vector<std::string> ids = AnnouncedSales();
    // A null item takes the same way out as an id that was not announced: nothing is erased or
    // saved.
    auto found = item ? std::ranges::find(ids, item->characterId.Str()) : ids.end();
    if (found == ids.end()) return;
    ids.erase(found);
    ReaderWriter::SaveData(Constant::SOLD_NFT_IDS, ids);
}

void CollectionNews::KeepUntoldSales() {
    // The whole list is written each time, so sales taken out of it in memory vanish from storage
    // too.
    ReaderWriter::SaveData(UntoldSales, CharacterModelInfo::Instance()->SoldNftInfoDatas);
    ReaderWriter::Flush();
}

void CollectionNews::ForgetUser(const std::string&) {
    for (std::string_view key : {Constant::SOLD_NFT_IDS, UntoldSales}) ReaderWriter::DeleteData(key);
}

void CollectionNews::FetchSoldItems() {
    auto store = Ref<CharacterModelInfo>(CharacterModelInfo::Instance());
    // Sales already known raise the badge at once, without waiting for the answer or depending on
    // its success.
    if (!store->SoldNftInfoDatas.empty()) RaiseBadge(InventoryTab::Inventory);
    CharactersModelInfoUseCase::Instance()->FetchSoldNFTsDuringLastSession(
        [store](const Items& items) {
            if (store) HandleSoldNFTsInLastSession(items);
        },
        [](int64_t) {});
}

namespace {

/// One that the phone still holds was sold while the channel was lost: it goes as if that was announced now.
bool TakeFromCollection(const CharacterModelInfoData& item) {
    // The reference shows the list as it is after the event, so growth tells that a listener took
    // the item in. If 2 entries have become 3, the caller must not add it again; if there are
    // still 2, the caller does. This needs listeners that finish before the event call returns.
    const Items& sold = CharacterModelInfo::Instance()->SoldNftInfoDatas;
    size_t before = sold.size();
    (*CharactersModelInfoUseCase::NftSoldMsgEvent)(
        {.CharacterId = item.characterId, .CharacterType = item.characterType});
    return sold.size() > before;
}

}

void CollectionNews::HandleSoldNFTsInLastSession(const Items& items) {
    if (items.empty()) return;
    CharacterModelInfo& store = *CharacterModelInfo::Instance();
    std::vector<std::string> known = AnnouncedSales();
    for (const Item& sold : store.SoldNftInfoDatasForInventory) known.push_back(sold->characterId);
    for (const Item& item : items) {
        // The test with a side effect stands last, so that a sale already known does not raise the
        // sold event again.
        if (!item || std::ranges::count(known, item->characterId.Str()) > 0 || TakeFromCollection(*item)) continue;
        store.SoldNftInfoDatas.push_back(item);
        store.SoldNftInfoDatasForInventory.push_back(item);
    }
    KeepUntoldSales();
    if (!store.SoldNftInfoDatas.empty()) RaiseBadge(InventoryTab::Inventory);
}

void CollectionNews::ClearWhenAllIsSeen() {
    if (GearNotificationHelper::GetSavedNftIds().empty() &&
        CharacterModelInfo::Instance()->SoldNftInfoDatasForInventory.empty())
        StaticBadge::Send(NewNotificationId::INVENTORY, false);
}

}
