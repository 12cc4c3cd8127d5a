/*
 * Checks how fees and prices are weighed against the player's wallet, from a single entry fee to a
 * whole price list, and how a fee is looked up in the config table. The tests fill the shared
 * wallet through WalletFixture, then ask UserWalletService, CostRows, WalletBalanceVerification or
 * UserWalletUseCase and compare the answers. Fees turns the service's callbacks into a short
 * string, while FeeTable numbers its entries so that an answer tells which one was picked. Wallet
 * and use case are reached through shared instances, so a test must set them up before the call
 * that reads them.
 */
#include "game/battle/flow/BattleSession.h"
#include "game/battle/flow/EntryFeeRequest.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/gameContent/data/GameData.h"
#include "game/wallet_and_xp/fees/CostRows.h"
#include "game/wallet_and_xp/fees/InsufficiencyHelper.h"
#include "game/wallet_and_xp/fees/RealCurrencyHandler.h"
#include "game/wallet_and_xp/fees/UserWalletService.h"
#include "game/wallet_and_xp/fees/WalletBalanceVerification.h"
#include "tests/game/wallet_and_xp/WalletFixture.h"

namespace wallet_and_xp {
namespace {

using gameContent::Costs;
using gameContent::RewardType;
using Verification = WalletBalanceVerification;

class Fees : public WalletFixture {
protected:
    /// "paid", or what is missing and its sprite.
    static std::string Check(ResourceType type, const char* fee, const char* currency, float bonus = 0,
                             float winnings = 0) {
        // Both callbacks append to this local by reference, so they have to run before
        // CheckDeductionRequest returns. An empty result means that neither ran, and a longer one
        // than expected shows a callback that ran too often.
        std::string outcome;
        DeductResourceRequest request(type, Decimal::Parse(fee), bonus, winnings, currency);
        UserWalletService().CheckDeductionRequest(
            request, {.completion = [&] { outcome += "paid"; },
                      .onCustomPopup = [&](Decimal missing,
                                           auto& sprite) { outcome += ToText(missing.ToDouble()) + " " + sprite; }});
        return outcome;
    }
    // Virtual currencies are named by currencyType, while real money in Cash is named by
    // currencyCode. Filling the other field would leave the line without a currency to look up.
    static gameContent::RewardsList Line(const char* type, float amount) {
        return {.rewardType = RewardType::VirtualCurrency, .amount = amount, .currencyType = type};
    }
    static gameContent::RewardsList Cash(const char* code, float amount) {
        return {.rewardType = RewardType::DepositCurrency, .amount = amount, .currencyCode = code};
    }
};

TEST_F(Fees, BonusAndWinningsPayOnlyTheirShares) {
    using enum ResourceType;
    EXPECT_EQ(Check(qelCoin, "2.5", "QEL"), "2.5 12");
    HoldMoney(5, 3, 20);
    // A fee of 10 may take 10 percent from bonus, which is 1, and 50 percent from winnings, which
    // is 5. With the deposit of 3 that makes 9, so 1 is missing although the three balances add up
    // to 28.
    EXPECT_EQ(Check(qelCoin, "10", "QEL", 10, 50), "1 12");
    // With both shares at zero just the deposit of 3 counts, which leaves 0.01 missing.
    EXPECT_EQ(Check(qelCoin, "3.01", "QEL"), "0.01 12");
    EXPECT_FALSE(ReaderWriter::GetBool("SHOWN_STARTER_POPUP"));
    // A winnings share of 60 percent gives 6, and 6 + 1 + 3 meets the fee exactly. The starter
    // popup flag is still unset after the refused fees and is set once this one is paid.
    EXPECT_EQ(Check(qelCoin, "10", "QEL", 10, 60), "paid");
    EXPECT_TRUE(ReaderWriter::GetBool("SHOWN_STARTER_POPUP"));

    Hold("TICKETS", 2);
    EXPECT_EQ(Check(key, "2", "TICKETS"), "paid");
    EXPECT_EQ(Check(key, "3", "TICKETS"), "1 10");
    // The sprite follows the currency, not the resource type: both requests are for key, yet
    // missing tickets give 10 and missing coins give 11. A fee of zero is paid even with no coins
    // held.
    EXPECT_EQ(Check(key, "3", "COINS"), "3 11");
    EXPECT_EQ(Check(key, "0", "COINS"), "paid");
}

TEST_F(Fees, APricesRowsTellWhatIsHeldOfEachCurrency) {
    Hold("COINS", 200);
    HoldMoney(0, 3, 0);
    // A row that falls short shows held and price, and one that is met shows the price alone. The
    // price of 200.9 is cut to 200 and so is met by 200 coins. A currency that was never held
    // counts as zero, and USD, which isn't the real currency here, gives an empty text without
    // being marked as short.
    Costs price = {Line("COINS", 1500), Line("COINS", 200.9f), Line("NEVER_HAD", 5), Cash("QEL", 3), Cash("USD", 9)};
    std::vector<std::string> rows;
    for (const CostRow& row : CostRows(&price, Held())) rows.push_back(row.AmountText() + (row.IsEnough() ? "" : "!"));
    EXPECT_THAT(rows, ElementsAre("200/1.50K!", "200", "0/5!", "3", ""));
    EXPECT_TRUE(CostRows(nullptr, Held()).empty());
}

TEST_F(Fees, TheDollarBuildHasItsOwnWalletSpriteAndSymbols) {
    using enum ResourceType;
    auto rows = [](const char* code) {
        return RealCurrencyHandler({code, 0, 1, 20}).GetDataForDeductionPopup(10, 50, 100, code);
    };
    // The bonus share of 50 percent would allow 5, but the wallet holds 1, so winnings cover the
    // other 9. The deposit is zero and gets no row.
    EXPECT_THAT(rows("QEL"), ElementsAre(DeductData{"Bonus", "1", money}, DeductData{"Winnings", "9", qelCoin},
                                         DeductData{"Entry Fee", "10", qelCoin}));
    SetRemote("real_currency", R"("USD")");
    // The 100 QEL don't help with a fee in USD: 4 of the 5 are held, so 1 is missing.
    HoldMoney(0, 100, 0), HoldMoney(0, 4, 0, "USD");
    EXPECT_EQ(Check(money, "5", "USD"), "1 17");
    EXPECT_THAT(rows("USD"), ElementsAre(DeductData{"Bonus", "$1", money}, DeductData{"Winnings", "$9", money},
                                         DeductData{"Entry Fee", "$10", money}));
}

TEST_F(Fees, WithoutAPopupOfItsOwnTheCallerGetsTheOneThatLeadsToTheShop) {
    std::string told;
    DeductResourceRequest request(ResourceType::key, 5, 0, 0, "COINS");
    auto confirmed = InsufficiencyHelper::Instance()->OnInsufficientPopupConfirm.Add([&] { told += " screens"; });
    // With no onCustomPopup given, the service shows a popup itself. Tapping its button tells the
    // OnInsufficientPopupConfirm listeners first and runs walletRechargeClicked after them.
    UserWalletService().CheckDeductionRequest(
        request, {.walletRechargeClicked = [&] { told += " recharge"; }, .onShow = [&] { told += "show"; }});
    ExpectNoScreenFaults("not-enough");
    Tap("GO TO SHOP");
    EXPECT_EQ(told, "show screens recharge");
}

TEST_F(Fees, AShortfallIsReportedExceptInATournament) {
    // Eight players go first, so that the expected count of zero is read before the two-player
    // round has sent its report to the same analytics.
    for (int players : {8, 2}) {
        auto event = FromJson<std::shared_ptr<gameContent::BattleEvent>>(
            R"({"isAsyncEnabled": true, "entryFeeList": [{"realAmount": {"amount": 5}}]})");
        event->forcedAsyncPlayerCount = players;
        auto session =
            std::make_shared<battle::BattleSession>(event, std::make_shared<gameContent::GameData>(), nullptr);
        battle::EntryFeeRequest request(ResourceType::qelCoin, session, 5, 0, 0, "QEL");
        EXPECT_TRUE(request.isRealCurrencyReward);
        UserWalletService().CheckDeductionRequest(request, {.onCustomPopup = [](Decimal, auto&) {}});
        EXPECT_THAT(analytics->Sent(),
                    testing::Contains(HasSubstr("insufficient_balance")).Times(players == 2 ? 1 : 0));
    }
}

TEST_F(Fees, EachFormOfPriceIsCheckedByItsOwnRule) {
    HoldMoney(1, 1, 0), Hold("COINS", 10), Hold("TICKETS", 1), Hold("SHELL", 2, "Collectible");
    auto covers = [](Costs costs) { return Verification::HasSufficientBalance(&costs); };
    // Bonus and deposit are added here without shares, so 1 + 1 just covers 2, and the currency
    // code may be in lower case. USD and UNKNOWN don't block the purchase although neither is
    // held.
    EXPECT_TRUE(covers({Line("COINS", 10), Cash("qel", 2), Cash("USD", 99), Line("UNKNOWN", 1)}));
    EXPECT_FALSE(covers({Cash("qel", 2.01f)}));
    EXPECT_FALSE(covers({Line("COINS", 11)}));

    auto entry = [](const char* type, int amount) {
        return Verification::HasSufficientBalance(nullptr, {{amount, type}});
    };
    // In this form gold_coins is read as the COINS balance. PUSH_S passes at 99 without being
    // held, whereas the collectible SHELL is held to its balance of 2.
    EXPECT_TRUE(entry("gold_coins", 10) && entry("SHELL", 2) && entry("PUSH_S", 99));
    EXPECT_FALSE(entry("gold_coins", 11) || entry("SHELL", 3) || entry("tickets", 2));

    gameContent::Reward unknown{.RewardType = RewardType::VirtualCurrency, .Amount = 1, .CurrencyType = "UNKNOWN"};
    // A list of rewards is refused when it names an unknown currency and also when it is empty,
    // unlike the price lists above, which let UNKNOWN through.
    EXPECT_FALSE(Verification::HasSufficientBalance(std::vector{unknown}));
    EXPECT_FALSE(Verification::HasSufficientBalance(std::vector<gameContent::Reward>()));
    EXPECT_TRUE(Verification::HasSufficientBalance(&unknown, 0.9f));

    Costs upgrade{Line("SHELL", 3), Line("COINS", 4), Cash("QEL", 1.5)};
    PurchaseFees fees;
    // The call fills in one fee per kind as well as the overall answer. Having 2 SHELL against 3
    // fails the whole purchase, but the coin fee still reports as covered, and the ticket fee,
    // which the price doesn't name, counts as sufficient with no currency type.
    EXPECT_FALSE(Verification::HasSufficientBalance(&upgrade, fees));
    EXPECT_EQ(fees.CashFee.Amount, Decimal::Parse("1.5"));
    EXPECT_TRUE(fees.CoinFee.IsSufficientAmount && fees.TicketFee.IsSufficientAmount);
    EXPECT_TRUE(fees.TicketFee.CurrencyType.IsNone());
    EXPECT_FALSE(fees.CollectibleFee.IsSufficientAmount);
    EXPECT_EQ(fees.CollectibleFee.Amount, 3);
}

// Builds a fee table entry by entry and runs lookups for one level 2, grade 1 item against it.
class FeeTable : public WalletFixture {
protected:
    /// Its one item has the number of the entry, from 1, as its amount.
    void Add(const char* event, const char* type, const char* keys, RewardType item = RewardType::VirtualCurrency) {
        float number = float(table->Size() + 1);
        (*table)[ToText(number)] = {.eventType = event,
                                    .configType = type,
                                    .configKeyMap = FromJson<character::CharacterRewardConfigKeyMap>(keys),
                                    .itemList = {{.rewardType = item, .amount = number}}};
        // The use case shares this table, so later entries reach it too. Until the first Add it
        // has not been given the table at all.
        fees.RewardFeeConfigData = table;
    }
    // Joins the amounts without a separator, so "67" means entries 6 and 7. This can be read back
    // just while a table has fewer than ten entries. An absent fee gives "none", an empty one an
    // empty string.
    static std::string Entries(const UserWalletUseCase::Fee& fee) {
        std::string numbers = fee ? "" : "none";
        for (const auto& line : fee ? *fee : Costs()) numbers += ToText(line.amount);
        return numbers;
    }

    std::shared_ptr<UserWalletUseCase::Table> table = std::make_shared<UserWalletUseCase::Table>();
    // Member initializers run after the WalletFixture constructor, so Register() has been called
    // by this point.
    UserWalletUseCase& fees = *UserWalletUseCase::Instance();
    character::Item item = FromJson<character::Item>(R"({"level": 2, "grade": 1, "nftTemplateName": "cap",
        "nft": {"rarity": "RARE", "generation": 1, "traits": [{"name": "Style", "value": "pusher"}]}})");
};

TEST_F(FeeTable, TheFirstEntryThatFitsAChampAnswers) {
    const char* levelUp = UserWalletUseCase::CHARACTER_LEVEL_UP;
    // Nothing has been added yet, and a fee that can't be found isn't taken as free.
    EXPECT_FALSE(fees.IsFree(fees.GetGearSlotFee(*item, "Feet")));
    Add(levelUp, "FEE", R"({"RPG_CLASS": "Pusher", "LEVEL": "3"})");
    Add(levelUp, "FEE", R"({"RPG_CLASS": "3", "LEVEL": "3", "RARITY": "EPIC"})");
    Add(levelUp, "FEE", R"({"RPG_CLASS": "3", "LEVEL": "3"})");
    Add(levelUp, "FEE", R"({"RPG_CLASS": "pusher", "LEVEL": "3", "RARITY": "RARE"})");
    Add(levelUp, "REWARD", R"({"RPG_CLASS": "3", "LEVEL": "6", "GENERATION": "1"})", RewardType::Slots);
    Add(levelUp, "REWARD", R"({"RPG_CLASS": "3", "LEVEL": "2", "GENERATION": "1"})", RewardType::Slots);
    Add(levelUp, "REWARD", R"({"RPG_CLASS": "3", "LEVEL": "3", "GENERATION": "1"})");
    Add("GEAR_SLOT_UNLOCK", "FEE", R"({"RPG_CLASS": "pusher", "GEAR_SUB_TYPE": "Feet"})");
    Add("RECRUITMENT", "FEE", R"({"SLOT": "1", "GENERATION": "1"})");
    // The item is at level 2, so the fee for level 3 is sought. Entry 1 is passed over, entry 2
    // asks for EPIC while the item is RARE, and entry 3 answers before the more exact entry 4 is
    // reached.
    EXPECT_EQ(Entries(fees.FetchCharacterUpgradeFee(*item)), "3");
    EXPECT_EQ(Entries(fees.FetchCharacterUpgradeRewards(item, "-1")), "7");
    // The range includes its first level but not its last: level 2 gives entry 6, level 3 gives
    // entry 7, and entry 5 at level 6 is left out. An equal start and end therefore finds nothing.
    EXPECT_EQ(Entries(fees.FetchCharacterUpgradeRewards(item, 2, 6)), "67");
    EXPECT_EQ(Entries(fees.FetchCharacterUpgradeRewards(item, 5, 5)), "none");
    EXPECT_EQ(Entries(fees.FetchRecruitmentFee(*item)), "9");
    EXPECT_EQ(fees.GetNextSlotRewardForTier(item), 7);
    EXPECT_TRUE(fees.IsFree(fees.GetGearSlotFee(*item, "Feet")));
}

TEST_F(FeeTable, GearIsFoundByTemplateGradeAndWhetherItIsMinted) {
    Add("GEAR_UPGRADE", "FEE", R"({"TEMPLATE_NAME": "cap", "GRADE": "1"})");
    Add("GEAR_UPGRADE", "FEE", R"({"TEMPLATE_NAME": "cap", "GRADE": "2"})");
    Add("GEAR_SCRAP", "REWARD", R"({"TEMPLATE_NAME": "cap", "GRADE": "1", "MINTED": "true"})");
    Add("GEAR_SCRAP", "REWARD", R"({"TEMPLATE_NAME": "cap", "GRADE": "1"})");
    // The entry for the next grade is the one that counts, so grade 1 leads to entry 2.
    EXPECT_EQ(Entries(fees.GetGearUpgradeFees(*item)), "2");
    EXPECT_EQ(fees.GetMaxGearGradeCount({.Name = "cap"}), 3);
    // While it is unknown whether the item is minted, neither entry fits, not even the one without
    // a MINTED key. The first pair is written out in full because the type of the others is taken
    // from it.
    for (auto [minted, entry] : {std::pair(std::optional<bool>(), "none"), {true, "3"}, {false, "4"}}) {
        item->nft->minted = minted;
        EXPECT_EQ(Entries(fees.GetGearScrapRewardsLists(*item)), entry);
    }
}

}
}
