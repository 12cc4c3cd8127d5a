/*
 * Looks up what champs and gear cost and bring by handing their JSON records to UserWalletUseCase,
 * whose table it fills itself. Renew builds that table at the start and again on each OnHour, with
 * the fees as ShownContent has them for sale. Since the table belongs to the one shared instance,
 * a renewal changes the prices for everyone who uses it. What a scrapped champ brings and which
 * grade opens a gear slot are worked out here, without the look-ups of UserWalletUseCase.
 */
#include "game/backend/champs/Prices.h"

#include "game/backend/champs/Collections.h"
#include "game/common/remoteconfig/RemoteConfig.h"

namespace backend {

using character::CharacterRewardConfigData;
using character::Item;
using wallet_and_xp::UserWalletUseCase;

namespace {

Item Read(const Json& item) { return FromJson<Item>(item); }

// The caller gets a copy of his own, which stays as it is when Renew swaps the table.
std::optional<Prices::Costs> Copied(const UserWalletUseCase::Fee& fee) {
    return fee ? std::optional(*fee) : std::nullopt;
}

}

Prices::Prices(Backend& backend)
    : shown_(backend.Get<ShownContent>()),
      table_(Backend::ReadContent("CharacterRewardFeeData/ProdRewardConfig.json")["data"]),
      hourPassed_(shown_.OnHour.Add([this] { Renew(); })) {
    Renew();
    Json settings = Backend::ReadContent(Backend::ReadContent("settings/game.json")["defaultRemoteConfig"].AsText());
    slotLocks_ = settings[RemoteConfig::GEAR_SLOT_LOCK];
}

void Prices::Renew() {
    // Starts from the table as it was read, so that one hour's changes don't pile up on those of
    // the hour before.
    Json table = table_;
    for (auto& [name, entry] : table.EditMembers())
        if (entry["configType"] == "FEE") entry = shown_.ForSale("fee " + name, entry, {"itemList"});
    Table().RewardFeeConfigData =
        std::make_shared<const UserWalletUseCase::Table>(FromJson<UserWalletUseCase::Table>(table));
}

std::optional<Prices::Costs> Prices::Level(const Json& champ) const {
    return Copied(Table().FetchCharacterUpgradeFee(*Read(champ)));
}
std::optional<Prices::Costs> Prices::GearSlot(const Json& champ, const std::string& gearSubType) const {
    return Copied(Table().GetGearSlotFee(*Read(champ), gearSubType));
}
std::optional<Prices::Costs> Prices::GearUpgrade(const Json& gear) const {
    return Copied(Table().GetGearUpgradeFees(*Read(gear)));
}
std::optional<Prices::Costs> Prices::Recruit(const Json& champ) const {
    return Copied(Table().FetchRecruitmentFee(*Read(champ)));
}

Prices::Costs Prices::LevelRewards(const Json& champ) const {
    return Copied(Table().FetchCharacterUpgradeRewards(Read(champ), "-1")).value_or(Costs());
}
Prices::Costs Prices::ScrappedGear(const Json& gear) const {
    return Copied(Table().GetGearScrapRewardsLists(*Read(gear))).value_or(Costs());
}

// Each entry holds from its level on.
Prices::Costs Prices::ScrappedChamp(const character::CharacterRewardConfigKeyMap& champ) const {
    // With entries from levels 1, 10 and 20, a champ of level 14 gets the one from 10: 20 is above
    // him, and 10 beats 1 in whatever order they come. Without an entry at or below his level he
    // brings nothing.
    const CharacterRewardConfigData* best = nullptr;
    // Compared as numbers, since as text "9" would come after "10".
    auto levelOf = [](const character::CharacterRewardConfigKeyMap& keys) { return Json(keys.LEVEL).AsInt(); };
    for (const auto& [name, entry] : *Table().RewardFeeConfigData) {
        const auto& keys = entry.configKeyMap;
        if (entry.eventType != "CHAMP_SCRAP" || keys.PLAY_STYLE != champ.PLAY_STYLE || keys.RARITY != champ.RARITY ||
            levelOf(keys) > levelOf(champ))
            continue;
        if (!best || levelOf(keys) > levelOf(best->configKeyMap)) best = &entry;
    }
    return best ? best->itemList : Costs();
}

int Prices::GradeOfSlot(const Json& champ, const std::string& gearSubType) const {
    Item record = Read(champ);
    auto config = record->CharacterConfig();
    return slotLocks_[ToLower(record->GetNftPlayStyle())][ToLower(gearSubType)][ToLower(config->GetNFTRarity())]
        .AsInt();
}

}
