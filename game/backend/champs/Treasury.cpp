/*
 * Takes fees and pays out rewards, in money as well as in items. Pay and Sell each settle a reason
 * once per user: they ask Wallets whether it is booked, and Give books it when the goods have been
 * handed out. Give opens the chests first, so that their contents go the same way as all other
 * lines, and tells the phone last. TakeFee goes the other way and takes money and mint passes
 * together or neither.
 */
#include "game/backend/champs/Treasury.h"

#include "engine/crypto/SecureRandom.h"
#include "game/backend/champs/ItemKinds.h"
#include "game/backend/realtime/RealTime.h"
#include "game/backend/shop/LootBoxes.h"
#include "game/messaging/LSMessageConstants.h"

namespace backend {

using gameContent::Costs;
using gameContent::RewardCharacterType;
using gameContent::RewardsList;
using gameContent::RewardType;

namespace {

/// Some lists name it in the one member, some in the other.
RewardType TypeOf(const RewardsList& line) {
    return line.rewardType == RewardType::NoReward ? line.dailyRewardType : line.rewardType;
}

// Lists write a pass in two ways: as a type of its own, or as an NFT whose character type is a
// mint pass.
bool IsPass(const RewardsList& line) {
    return TypeOf(line) == RewardType::MintPass ||
           (TypeOf(line) == RewardType::NFT && line.CharacterType == RewardCharacterType::MINT_PASS);
}

// A line that gives no amount still means one item or chest: 0 counts as 1, and 3 as 3.
int UnitsOf(const RewardsList& line) { return std::max(int(line.amount), 1); }

// Only the money in a fee. Passes are left out here, and TakeFee counts them itself.
gameContent::EntryFeeList MoneyIn(const Costs& fee) {
    gameContent::EntryFeeList money;
    for (const RewardsList& line : fee) {
        if (TypeOf(line) == RewardType::VirtualCurrency)
            money.virtualAmountList.push_back({Decimal::From(line.amount), line.currencyType});
        if (TypeOf(line) == RewardType::DepositCurrency)
            money.realAmount = {.MaxBonusCutPercentage = 100,
                                .Amount = Decimal::From(line.amount),
                                .Currency = line.currencyCode,
                                .MaxWinningsCutPercentage = 100};
    }
    return money;
}

}

Treasury::Treasury(Backend& backend)
    : wallets_(backend.Get<Wallets>()),
      collections_(backend.Get<Collections>()),
      kinds_(backend.Get<ItemKinds>()),
      lootBoxes_(backend.Get<LootBoxes>()),
      realTime_(backend.Get<RealTime>()) {
    // Goes through every chest at the start, so that a reward that doesn't exist stops the back
    // end then and not when a player opens the chest.
    for (const auto& [name, chest] : lootBoxes_.All()) {
        Check("backend/LootBoxes.json", LinesOf(chest.certain));
        for (const LootBoxDrop& drop : chest.drops) Check("backend/LootBoxes.json", LinesOf({drop.reward}));
    }
}

// Both types are read from the same JSON members, so the way through JSON converts one into the
// other.
Costs Treasury::LinesOf(const std::vector<gameContent::Reward>& rewards) { return FromJson<Costs>(ToJson(rewards)); }

void Treasury::Check(const char* file, const Costs& rewards) const try {
    for (const RewardsList& line : rewards) {
        // Called only because it throws for an unknown name. Gear is looked up even without a
        // name, since ItemFor draws champs and passes by chance but no gear.
        if (!line.TemplateName.IsEmpty() || line.CharacterType == RewardCharacterType::GEAR) ItemFor(line);
        if (TypeOf(line) == RewardType::LootBox) lootBoxes_.Get(line.Name);
        if (TypeOf(line) == RewardType::VirtualCurrency && line.currencyType.IsEmpty())
            throw std::invalid_argument("An amount names no currency");
    }
} catch (const std::invalid_argument& missing) {
    throw std::invalid_argument(fmt::format("\"{}\" promises a reward that can't be given. {}", file, missing.what()));
}

void Treasury::Pay(const std::string& userId, const std::string& reason, const Costs& rewards,
                   const char* description) {
    if (!wallets_.HasBooked(userId, reason)) Give(userId, reason, {}, rewards, description);
}

bool Treasury::Sell(const std::string& userId, const std::string& reason, const Costs& price, const Costs& goods) {
    // A repeated purchase counts as done: the buyer hears true, but neither pays nor gets the
    // goods again.
    if (wallets_.HasBooked(userId, reason)) return true;
    std::optional<Booking> booking = wallets_.PriceFor(userId, MoneyIn(price));
    // The price goes in as the start of the booking and Give adds any money among the goods, so
    // both are booked in one step.
    if (booking) Give(userId, reason, *booking, goods, "Purchase");
    return booking.has_value();
}

void Treasury::Give(const std::string& userId, const std::string& reason, Booking booking, Costs rewards,
                    const char* description) {
    // Has to come before the loop, which hands out what the chests add to the rewards. The list is
    // a copy, so the caller's stays as it was.
    rewards::LootboxRewardLSResponseV2 chests = OpenChests(rewards);
    Json gear, passes;
    for (const RewardsList& line : rewards) {
        RewardType type = TypeOf(line);
        if (type == RewardType::VirtualCurrency) booking.virtuals[line.currencyType.Str()] += int32_t(line.amount);
        if (type == RewardType::DepositCurrency || type == RewardType::BonusCurrency) {
            booking.currency = line.currencyCode;
            (type == RewardType::BonusCurrency ? booking.bonus : booking.deposit) += Decimal::From(line.amount);
        }
        if (type == RewardType::XPMultiplier || type == RewardType::VirtualCurrencyMultiplier)
            wallets_.Of(userId).Extend(std::string(EnumName(type)), int32_t(line.amount), line.duration);
        // Each unit asks ItemFor anew, so three champs without a name can be three different ones.
        // A line that stands for no item gets null at once and ends the loop.
        for (int left = UnitsOf(line); left > 0; --left) {
            Json item = ItemFor(line);
            if (item.IsNull()) break;
            (IsPass(line) ? passes : gear).Add(collections_.Shown(collections_.Give(userId, item)));
        }
    }
    // Booked before the pushes, so that a phone that asks for its balance on hearing them finds
    // the money there.
    wallets_.Book(userId, reason, booking, description);
    auto tell = [&](const char* command, const Json& items) {
        if (!items.IsNull()) realTime_.PushCommand(userId, command, Json().Set("userCharacterResponseDtoList", items));
    };
    // This list holds champs as well: everything that was given except passes.
    tell(messaging::LSMessageConstants::CHARACTER_GEAR_REWARD, gear);
    tell(messaging::LSMessageConstants::CREDIT_MINT_PASS, passes);
    if (!chests.LootboxRewardResponses.empty())
        realTime_.PushCommand(userId, messaging::LSMessageConstants::LOOTBOX_REWARD_COMMAND_V2, ToJson(chests));
}

// Null for a line that isn't an item. Without a name, each call draws again, so whoever needs the
// same item twice has to keep the name.
Json Treasury::ItemFor(const RewardsList& line) const {
    if (IsPass(line)) return line.TemplateName.IsEmpty() ? kinds_.AnyPass() : kinds_.Pass(line.TemplateName.Str());
    if (TypeOf(line) != RewardType::NFT) return nullptr;
    if (line.CharacterType == RewardCharacterType::GEAR) return kinds_.Gear(line.TemplateName.Str());
    return line.TemplateName.IsEmpty() ? kinds_.AnyChamp() : kinds_.Champ(line.TemplateName.Str());
}

// A page is coloured and comes by its item's rarity, and the phone finds a champ by his traits.
rewards::LootboxRewardLSResponseV2 Treasury::OpenChests(Costs& rewards) const {
    rewards::LootboxRewardLSResponseV2 opened;
    // Loops over a copy, because the contents are added to the rewards meanwhile and would
    // invalidate the iterators. A chest that comes out of a chest isn't opened.
    for (const RewardsList& chest : Costs(rewards))
        for (int left = TypeOf(chest) == RewardType::LootBox ? UnitsOf(chest) : 0; left > 0; --left) {
            Costs contents = LinesOf(lootBoxes_.Draw(chest.Name));
            for (RewardsList& line : contents) {
                if (TypeOf(line) != RewardType::NFT || IsPass(line)) continue;
                Json item = ItemFor(line);
                line.Rarity = item["nft"]["rarity"].AsText();
                if (line.CharacterType != RewardCharacterType::NFT) continue;
                // Pins down a champ drawn by chance: Give calls ItemFor again for this line and
                // has to hand out the one that the page shows. For this, his display name must be
                // his name in the list of champs as well.
                line.TemplateName = item["nft"]["display"]["name"].AsText();
                line.traits = FromJson<std::vector<character::Attribute>>(item["nft"]["traits"]);
            }
            // Copied into the rewards before the move below empties the contents.
            rewards.insert(rewards.end(), contents.begin(), contents.end());
            // One entry for each chest, with an id of its own: a line with amount 3 makes three
            // entries of amount 1.
            opened.LootboxRewardResponses.push_back(
                {.LootBoxData = {.RewardType = RewardType::LootBox, .Amount = 1, .Name = chest.Name.Str()},
                 .Rewards = std::move(contents),
                 .LsMessageId = NewGuid()});
        }
    return opened;
}

// Passes that are for sale don't count. The ids keep the order of Of, oldest first.
std::vector<std::string> Treasury::FreePasses(const std::string& userId) {
    std::vector<std::string> ids;
    for (const Json* item : collections_.Of(userId))
        if ((*item)["characterType"] == "MINT_PASS" && !(*item)["listed"].AsBool())
            ids.push_back((*item)["characterId"].AsText());
    return ids;
}

bool Treasury::TakeFee(const std::string& userId, const std::string& reason, const Costs& fee,
                       std::vector<std::string>* usedPasses) {
    size_t passes = 0;
    for (const RewardsList& line : fee)
        if (IsPass(line)) passes += size_t(line.amount);
    std::vector<std::string> free = FreePasses(userId);
    // Passes are counted before the wallet is touched, and removed only once the money is taken,
    // so a false leaves the user with all he had.
    if (free.size() < passes || !wallets_.TakeFee(userId, reason, MoneyIn(fee), "Champ fee")) return false;
    // The oldest are used up: with a fee of two passes and three free ones, the newest stays.
    free.resize(passes);
    for (const std::string& id : free) collections_.Remove(id);
    if (usedPasses) *usedPasses = std::move(free);
    return true;
}

}
