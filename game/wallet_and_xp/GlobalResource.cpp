/*
 * Turns the server's pushes into changes of shared stores or into events for other features. The
 * data may be an object or a text, so ValueOf unwraps it before Read makes a record of it or
 * PassOn forwards it. Handlers that need a record stop when there is none. A few others send the
 * text on unread, and their listeners get whatever came.
 */
#include "game/wallet_and_xp/GlobalResource.h"

#include "game/character/CharactersModelInfoUseCase.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gear/GearModelInfoUseCase.h"
#include "game/wallet_and_xp/TrueSkill.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/XP.h"
#include "game/wallet_and_xp/data/NFTCreditResponse.h"
#include "game/wallet_and_xp/energy/EnergyService.h"

namespace wallet_and_xp {

using character::CharactersModelInfoUseCase;
using character::Items;

namespace {

constexpr const char* Tag = "GlobalResource";

// The server sends the data as an object, or as a text that holds one.
std::string TextOf(const Json& data) { return data.IsText() ? data.AsText() : data.ToString(); }
Json ValueOf(const Json& data) { return data.IsText() ? data.AsJson() : data; }

template <class T>
std::optional<T> Read(const Json& data) {
    // Stays empty when the data can't be read, which is how the handlers below know to change
    // nothing.
    std::optional<T> record;
    TryReadJson(ValueOf(data), record);
    return record;
}

std::optional<Items> ReadCredited(const Json& data) {
    // An unreadable response becomes a default one, so a failed read and a missing list take the
    // same path.
    std::optional<Items> items = Read<NFTCreditResponse>(data).value_or(NFTCreditResponse()).nftResponseDtoList;
    // Null entries must go, because CharacterGearDataReceived looks into each item without a
    // check.
    if (items) std::erase(*items, nullptr);
    return items;
}

void PassOn(const Global<GlobalResource::Push>& push, const Json& data) {
    // A list, a number or a null reaches no listener, which keeps the promise that each of them
    // gets an object.
    if (Json value = ValueOf(data); value.IsObject()) (*push)(value);
}

// Works in place and at every depth: {"a": null, "b": [null, 2]} becomes {"a": 0, "b": [0, 2]}.
void ReplaceNullsByZero(Json& value) {
    if (value.IsNull())
        value = 0;
    else if (value.IsArray())
        for (Json& item : value.EditItems()) ReplaceNullsByZero(item);
    else if (value.IsObject())
        for (auto& [name, member] : value.EditMembers()) ReplaceNullsByZero(member);
}

void Log(const char* tag, const char* line, const Json& data) { CustomLogger::Log(tag, line + TextOf(data)); }

}

void GlobalResource::UserWalletRecieved(const Json& data) {
    // Goes up before the data is read, so an unreadable push counts as well.
    ++UserWalletUseCase::Instance()->pushes;
    if (auto wallet = Read<RealWallet>(data)) Wallet::Instance()->SetWallet(*wallet, true);
}

void GlobalResource::VirtualWalletReceived(const Json& data) {
    Log(Tag, "VirtualWalletReceived called ", data);
    ++UserWalletUseCase::Instance()->pushes;
    if (auto wallet = Read<VirtualWallet>(data)) Wallet::Instance()->SetVirtualWallet(*wallet, true);
}

void GlobalResource::UserXPUpdateReceived(const Json& data) {
    Log(Tag, "UserXPUpdateReceived called ", data);
    if (auto xp = Read<UserXPResponse>(data)) XP::Instance()->Set(*xp);
}

void GlobalResource::TrueSkillsUpdateReceived(const Json& data) {
    // Set merges by game, so this list of one replaces the rating of its own game and keeps the
    // others.
    if (auto rating = Read<UserTrueSkillResponse>(data)) TrueSkill::Instance()->Set({*rating});
}

void GlobalResource::ChallengeEventUpdated(const Json& data) {
    Log(Tag, "ChallengeEventUpdated called ", data);
    PassOn(OnChallengeUserData, data);
}

void GlobalResource::ArenaEventUpdated(const Json& data) {
    Log(Tag, "ArenaEventUpdated called ", data);
    // The nulls are replaced in a copy, since the data itself is const. PassOn accepts the copy as
    // it is, already unwrapped.
    Json value = ValueOf(data);
    ReplaceNullsByZero(value);
    PassOn(OnArenaChallengeUserData, value);
}

// Needs no object, unlike the events behind PassOn: the text goes out without being parsed.
void GlobalResource::GameResultUpdateReceived(const Json& data) { (*OnGameResultUpdate)(TextOf(data)); }

void GlobalResource::ArenaBattleResultReceived(const Json& data) {
    Log(Tag, "ArenaBattleResultReceived.. ", data);
    PassOn(OnArenaBattleResult, data);
}

void GlobalResource::CharacterXpUpdateReceived(const Json& data) {
    CustomLogger::Log("Toast", "Upgrade received");
    (*CharactersModelInfoUseCase::CharacterXpValueUpdateEvent)(TextOf(data));
}

void GlobalResource::CharacterAutoUpdateReceived(const Json& data) {
    (*CharactersModelInfoUseCase::CharacterLevelUpSuccessEvent)(TextOf(data));
}

void GlobalResource::MintPassCreditUpdateRecieved(const Json& data) {
    Log("NFT_MINTPASS", "MintPassCreditUpdateRecieved.. ", data);
    std::optional<Items> passes = ReadCredited(data);
    // Only a missing list stops here; an empty one still fires the event.
    if (!passes)
        return CustomLogger::Log("NFT_MINTPASS", "(MintPassCreditUpdateRecieved) Response wasn't parsed properly");
    (*CharactersModelInfoUseCase::OnMintPassCreditLSEvent)(*passes);
}

void GlobalResource::FlowBlockchainResponseReceived(const Json& data) {
    (*CharactersModelInfoUseCase::RecruitedChampValueUpdateEvent)(TextOf(data));
}

void GlobalResource::CharacterSoldReceived(const Json& data) {
    if (auto listing = Read<character::NftMarketplaceListingDto>(data))
        (*CharactersModelInfoUseCase::NftSoldMsgEvent)(*listing);
}

// Sorts one credited list into gear and champs. Each group goes first to the listeners of its own
// kind and then to OnCollected, and a group without items fires nothing.
void GlobalResource::CharacterGearDataReceived(const Json& data) {
    Log("NFT_GEAR", "GearCreditReceived.. ", data);
    std::optional<Items> items = ReadCredited(data);
    if (!items) return CustomLogger::Log("NFT_GEAR", "(GearCreditReceived) Response wasn't parsed properly");

    Items gearItems, champs;
    // Letter case doesn't matter, and whatever isn't gear counts as a champ: the types "gear",
    // "GEAR" and "Rare" give two gear items and one champ.
    for (const character::Item& item : *items)
        (EqualsIgnoreCase(item->characterType, "Gear") ? gearItems : champs).push_back(item);
    if (!gearItems.empty()) {
        (*gear::GearModelInfoUseCase::GearRewardDataReceived)(gearItems);
        (*OnCollected)("COLLECTED_GEAR_COUNT", gearItems);
    }
    if (!champs.empty()) {
        (*CharactersModelInfoUseCase::OnChampRewardDataReceived)(champs);
        (*OnCollected)("COLLECTED_CHAMPS_COUNT", champs);
    }
}

void GlobalResource::LootBoxRewardDataReceived(const Json& data) {
    Log("Lootbox Reward", "LootBox Data Received.. ", data);
    Json response = ValueOf(data);
    // Checked before any event is fired, so an unreadable box doesn't take away the challenge's
    // toast.
    if (!response.IsObject()) return CustomLogger::Log("Lootbox Reward", "LootBox Response wasn't parsed properly");
    CustomLogger::Log("Toast", "lootbox received");
    (*OnHideChallengeToast)();
    (*OnLootBoxReward)(response);
}

void GlobalResource::EntryCountUpdateReceived(const Json& data) {
    auto count = Read<tournament::TournamentPlayerCount>(data);
    // The event is looked up only when the count was read. If either is missing, the pointer is
    // null and nothing changes.
    if (auto event = count ? gameContent::StaticDataUseCase::Instance()->FindValidGameEvent(count->EventId) : nullptr)
        event->PlayerCount = count;
}

void GlobalResource::EnergyRegenChanged(const Json& data) {
    Log("EnergyRefresh", "Energy refresh changed: ", data);
    // An empty value is what a change of user passes in to clear the energy data, so a failed read
    // must not get through to SetRegenInfo.
    if (auto regenInfo = Read<EnergyRegenInfo>(data)) EnergyService::Instance()->SetRegenInfo(regenInfo);
}

void GlobalResource::ChallengePointsUpdated(const Json& data) {
    Log("ChallengePointsUpdate", "[GlobalResource] ChallengePointsUpdated called ", data);
    PassOn(OnChallengePoints, data);
}

void GlobalResource::ShopUserMetadataReceived(const Json& data) {
    Json response = ValueOf(data);
    // The name is matched in any letter case. A missing or empty list sends nothing, so listeners
    // can rely on at least one entry.
    const Json* counts = response.FindAnyCase("UserShopItemMetadata");
    if (counts && !counts->Items().empty()) (*OnShopItemsPurchaseCount)(*counts);
}

void GlobalResource::AdsLadderStatusReceived(const Json& data) { PassOn(OnAdsLadderStatus, data); }

}
