/*
 * Feeds server answers and pushed messages into the wallet, points, rating, tickets and reward
 * handlers, and checks what they store and announce. A push travels as JSON through
 * GlobalMessageReceiver to GlobalResource, which must be connected first; summaries, points and
 * tickets are fetched over the fake web and arrive during app.Run. Announcements collect in one
 * list, so their order can be checked as well as their number. Wallet totals are also compared
 * with the rule data kept in storage.
 */
#include "game/api/AppModule.h"
#include "game/authentication/UserService.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/utilities/Utility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gear/GearModelInfoUseCase.h"
#include "game/messaging/GlobalMessageReceiver.h"
#include "game/wallet_and_xp/GlobalResource.h"
#include "game/wallet_and_xp/TrueSkill.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"
#include "game/wallet_and_xp/UserXpSummaryUseCase.h"
#include "game/wallet_and_xp/WalletUtility.h"
#include "game/wallet_and_xp/XP.h"
#include "game/wallet_and_xp/energy/EnergyService.h"
#include "tests/game/wallet_and_xp/WalletFixture.h"
#include "tests/support/Mutate.h"

namespace wallet_and_xp {
namespace {

// Connects the message receiver to its handlers and listens to the four wallet events. The list
// they write to is declared before the subscriptions, so it is destroyed after them.
class Balances : public WalletFixture {
protected:
    Balances() { messaging::GlobalMessageReceiver::Instance()->Initialize(GlobalResource::Instance()); }

    // Puts the data into the envelope as it stands, so it has to be JSON text itself; a string
    // needs its own quotes. The doubled braces are fmt's way of writing single ones.
    static void Push(std::string_view command, std::string_view data) {
        messaging::GlobalMessageReceiver::Instance()->OnMessageReceived(
            fmt::format(R"({{"command": "{}", "data": {}}})", command, data));
    }
    // Gives back the status passed to the callback, or -1 if none came within the short run. The
    // callback writes to a local variable, so the answer is expected before the function returns.
    int64_t FetchSummary(std::string body) {
        int64_t status = -1;
        Serve("/wallet/users/42/walletSummary", std::move(body));
        UserWalletUseCase::Instance()->FetchUserWalletSummary([&](int64_t code) { status = code; });
        app.Run(0.1);
        return status;
    }
    // Reads the stored copy and not the wallet in memory, so a test also sees whether the change
    // was written.
    static Json RuleData() { return ReaderWriter::GetData<Json>(Constant::USER_JSON_LOGIC); }

    // All three parts make 2.50 + 1 + 4 = 7.50; deposit and winnings without the bonus make 6.50.
    static constexpr const char* Summary = R"({
        "realWallets": [{"currencyCode": "QEL", "depositAmount": 2.50, "bonusAmount": 1, "winningsAmount": 4}],
        "virtualWallets": [{"currencyType": "COINS", "amount": 5}]})";

    std::vector<std::string> heard;
    Subscription real = Wallet::OnWalletUpdatedEvent->Add([this](auto& one) { heard.push_back(one.currencyCode); });
    Subscription other =
        Wallet::OnVirtualWalletUpdatedEvent->Add([this](auto& one) { heard.push_back(one.CurrencyType); });
    Subscription reals = Wallet::OnWalletBulkUpdateEvent->Add([this](auto&) { heard.push_back("all real"); });
    Subscription others =
        Wallet::OnVirtualWalletBulkUpdateEvent->Add([this](auto&) { heard.push_back("all virtual"); });
};

TEST_F(Balances, TheFirstSummaryIsAnnouncedAsAWholeAndReachesTheRuleData) {
    // A body that is a list instead of an object is reported as 502 and announces nothing, which
    // keeps the next summary the first one. That one raises the two bulk events, virtual before
    // real, and no event for a single currency.
    EXPECT_EQ(FetchSummary("[1]"), 502);
    EXPECT_EQ(FetchSummary(Summary), 200);
    EXPECT_THAT(heard, ElementsAre("all virtual", "all real"));
    EXPECT_EQ(RuleData()["wallet"].AsText(), "7.50");
    EXPECT_EQ(RuleData()["depositWinAmount"].AsText(), "6.50");
}

TEST_F(Balances, APushCountsOnlyWhenATotalChanges) {
    FetchSummary(Summary);
    heard.clear();
    // Four pushes that must change nothing: a deposit of 7.5 equals the total already held, USD is
    // not the currency of the wallet, the coins are still 5, and the last one names no currency.
    Push("REAL_WALLET_UPDATE", R"({"currencyCode": "QEL", "depositAmount": 7.5})");
    Push("REAL_WALLET_UPDATE", R"({"currencyCode": "USD", "depositAmount": 1})");
    Push("VIRTUAL_WALLET_UPDATE", R"({"currencyType": "COINS", "amount": 5, "capacity": 9})");
    Push("VIRTUAL_WALLET_UPDATE", R"({"amount": 6})");
    EXPECT_THAT(heard, IsEmpty());
    // The pushes were dropped as a whole: the old split with its bonus of 1 remains, and the
    // capacity of 9 was not taken over.
    EXPECT_EQ(Held().GetWallet()->bonusAmount, 1);
    EXPECT_FALSE(Held().GetVirtualWallet()->Capacity);

    // Totals that differ do count: 9 against 7.5 and 6 coins against 5. The coins' data comes as a
    // quoted string with the object inside, a form that must be read as well.
    Push("REAL_WALLET_UPDATE", R"({"currencyCode": "QEL", "depositAmount": 9})");
    Push("VIRTUAL_WALLET_UPDATE", Json(R"({"currencyType": "COINS", "amount": 6})").ToString());
    Push("VIRTUAL_WALLET_UPDATE", R"({"currencyType": "GEMS", "amount": 1})");
    EXPECT_THAT(heard, ElementsAre("QEL", "COINS", "GEMS")) << "his first gems, too";
    EXPECT_EQ(RuleData()["wallet"].AsInt(), 9);
}

TEST_F(Balances, APushThatOvertakesASummaryCounts) {
    int coins = 400;
    // The handler holds the amount by reference and so tells the balance of the moment it is
    // called, as a server would.
    app.web.On("GET", "/wallet/users/42/walletSummary", [&](const WebRequest&) {
        return WebResponse{.status = 200,
                           .body = Fill(R"({"virtualWallets": [{"currencyType": "COINS", "amount": {0}}]})", coins)};
    });
    UserWalletUseCase::Instance()->FetchUserWalletSummary();
    coins = 580;
    // This push comes while the summary is still on its way. If an answer made with 400 were taken
    // afterwards, the newer 580 would be lost.
    Push("VIRTUAL_WALLET_UPDATE", R"({"currencyType": "COINS", "amount": 580})");
    app.Run(0.1);
    EXPECT_EQ(Held().AmountOf("COINS"), 580);
}

TEST_F(Balances, APushThatOvertakesTheTicketsCounts) {
    int tickets = 10;
    // The same race for the ticket refresh: an answer still saying 10 must not undo the push that
    // says 9.
    app.web.On("POST", "/refreshTickets", [&](const WebRequest&) {
        return WebResponse{.status = 200,
                           .body = Fill(R"({"currencyType": "TICKETS", "amount": {0}, "capacity": 10})", tickets)};
    });
    EnergyService::Instance()->UpdateEnergy();
    tickets = 9;
    Push("VIRTUAL_WALLET_UPDATE", R"({"currencyType": "TICKETS", "amount": 9, "capacity": 10})");
    app.Run(0.1);
    EXPECT_EQ(Held().AmountOf("TICKETS"), 9);
}

TEST_F(Balances, APushThatOvertakesThePointsCounts) {
    int points = 20;
    // The same race for the points, which have their own request and push: 20 from the earlier
    // fetch must not replace the pushed 50.
    app.web.On("GET", "/user/42/userXp", [&](const WebRequest&) {
        return WebResponse{.status = 200, .body = Fill(R"({"level": 1, "points": {0}})", points)};
    });
    UserXpSummaryUseCase::Instance()->FetchUserXpSummary();
    points = 50;
    Push("USER_XP_UPDATE", R"({"level": 1, "points": 50})");
    app.Run(0.1);
    EXPECT_EQ(XP::Points(), 50);
}

// Fills wallet and rating for one user, then raises the change of user before the new user's data,
// in the order a sign-in would. The new summary has no virtual wallets, so coins still found there
// would be the former user's. The rating must be gone from memory and from storage, or the next
// start would bring it back.
TEST_F(Balances, AnotherUserInheritsNothing) {
    FetchSummary(Summary);
    Push("TRUE_SKILLS_UPDATE", Fill(R"({"gameId": "{0}", "cashMeanSkill": 40})", api::AppModule::GetGameId()));
    (*authentication::UserService::OnUserChanged)("43");
    (*UserWalletUseCase::OnWalletAndXpReceived)(WalletSummaryResponse{.realWallets = {{"QEL", 1}}},
                                                UserXPResponse{.level = 4});
    EXPECT_FALSE(Held().GetVirtualWallet());
    EXPECT_EQ(RuleData()["wallet"].AsInt(), 1);
    EXPECT_EQ(XP::Instance()->Get()->level, 4);
    EXPECT_EQ(TrueSkill::Instance()->GetUserTrueSkills(true), 0);
    EXPECT_FALSE(ReaderWriter::HasData(Constant::USER_TS_INFO)) << "nor after a restart";
}

TEST_F(Balances, ShardsAndCollectiblesAreAddedUpForOffers) {
    HoldMoney(0, 0, 0);
    // PUSH_S and SEASONAL_WINTER make 2 + 3 = 5 shards, while the 50 of ANY_S stay out. The
    // collectibles are known by their type, whatever its capitals: 4 + 1 = 5.
    Hold("PUSH_S", 2), Hold("SEASONAL_WINTER", 3), Hold("ANY_S", 50), Hold("COINS", 0);
    Hold("SHELL", 4, "collectible"), Hold("PEARL", 1, "Collectible");
    Json data = Held().GetAllCurrencyDataForJsonLogic();
    EXPECT_EQ(data["TOTAL_SHARDS"].AsInt(), 5);
    EXPECT_EQ(data["TOTAL_COLLECT"].AsInt(), 5);
    EXPECT_THAT(Held().GetAllCurrencyBalanceDataJson(), StartsWith(R"([{"CurrencyName":"PUSH_S","Amount":2)"));
}

TEST(Prizes, ReadAsPlayersKnowThem) {
    auto text = [](const char* amount, bool isReal, const char* code, bool abbreviated) {
        return WalletUtility::ConvertPrizeToString(Decimal::Parse(amount), isReal, code, true, abbreviated);
    };
    // Each line holds one rule: the minus sign is dropped and thousands are shortened; the euro
    // keeps its sign and cents; 999.50 is below the first step and QEL has no sign; a virtual
    // amount is cut, not rounded, and gets no dollar sign; without shortening, all digits stay.
    EXPECT_EQ(text("-1500", true, "USD", true), "$1.50K");
    EXPECT_EQ(text("1500.25", true, "EUR", false), "€1500.25");
    EXPECT_EQ(text("999.50", true, "QEL", true), "999.50");
    EXPECT_EQ(text("999.9", false, "USD", true), "999");
    EXPECT_EQ(text("2500000", false, "", false), "2500000");
}

TEST_F(Balances, TheFirstPointsShowThatAMatchWasPlayed) {
    // With 0 of 100 points the bar still shows a sliver of 0.05; with 20 it shows the true 0.2.
    // The match counts as completed as soon as there are points.
    for (int points : {0, 20}) {
        Serve("/user/42/userXp", Fill(R"({{"level": 1, "points": {0}, "nextTarget": 100}})", points));
        UserXpSummaryUseCase::Instance()->FetchUserXpSummary();
        app.Run(0.1);
        EXPECT_EQ(Utility::IsFueMatchCompleted(), points > 0);
        EXPECT_FLOAT_EQ(XP::Instance()->Get()->CurrentLevelProgressDisplay(), points ? 0.2f : 0.05f);
    }
}

TEST_F(Balances, ARatingThatIsMissingCountsAsABeginners) {
    std::string game = api::AppModule::GetGameId();
    EXPECT_EQ(TrueSkill::Instance()->GetUserTrueSkills(true), 0);
    // The push leaves out the mean for play without cash, which then reads 25. The rating is the
    // mean less three deviations; the tiny cash deviation of 0.0005 counts as 8 there, so 30 - 3 *
    // 8 = 6. A deviation of 0.001 is kept as sent.
    Push("TRUE_SKILLS_UPDATE", R"({"gameId": ")" + game + R"(", "cashMeanSkill": 30, "cashStandardDeviation": 0.0005,
                                   "nonCashStandardDeviation": 0.001})");
    EXPECT_EQ(TrueSkill::Get(game).nonCashStandardDeviation, 0.001);
    EXPECT_EQ(TrueSkill::Get(game).nonCashMeanSkill, 25);
    EXPECT_EQ(TrueSkill::Instance()->GetUserTrueSkills(true), 30 - 3 * 8);

    TrueSkill::SetDebug(30);
    int64_t status = 0;
    // With a debug rating set, the callback has already run when the call returns: the status is
    // read without any app.Run.
    TrueSkill::FetchUserTrueSkill([&](int64_t code) { status = code; });
    EXPECT_EQ(status, 200);
    EXPECT_EQ(TrueSkill::Get(game).cashStandardDeviation, 10);
}

TEST_F(Balances, DebugCreditsNeedATokenAndKeepItSecret) {
    std::vector<bool> results;
    auto credit = [&] {
        UserWalletUseCase::Instance()->DebugAddVirtualCurrency(5, "COINS", [&](bool done) { results.push_back(done); });
        app.Run(0.1);
    };
    Serve("/virtualWalletTransactions", "{}");
    // Before there is a token the call fails without a request, so the single request counted
    // below belongs to the second call.
    credit();
    GameConfigManager::Instance->configData->serviceAuthToken = "sesame";
    credit();
    EXPECT_THAT(results, ElementsAre(false, true));
    EXPECT_EQ(app.web.requests.size(), 1u);
    EXPECT_FALSE(app.Logged("sesame"));
}

TEST_F(Balances, TicketsAreAskedForOnlyWhenDueAndOneCallAtATime) {
    EnergyService& energy = *EnergyService::Instance();
    // Asks twice in a row before any answer can arrive. The second call must find the first under
    // way, so at most one request may be counted.
    auto update = [&] {
        energy.UpdateEnergy(), energy.UpdateEnergy();
        app.Run(0.1);
        return app.web.CountNew();
    };
    Hold("TICKETS", 3);
    // Forgets the event raised by Hold, so that the later check sees just what the refresh and the
    // push announce.
    heard.clear();
    Serve("/platform/Android/refreshTickets", R"({"currencyType": "TICKETS", "amount": 9})");
    EXPECT_EQ(update(), 1u);
    // The next ticket is now 5 seconds away, so nothing may be asked. Neither the refreshed 9 nor
    // the pushed 8 raises a wallet event.
    Push("ENERGY_REGEN_CHANGED",
         Fill(R"({{"nextRegenTime": {0}, "amount": 8, "capacity": 9, "currencyType": "TICKETS"}})", Now() + 5));
    EXPECT_EQ(update(), 0u);
    EXPECT_THAT(heard, IsEmpty());

    // Brings the clock to the due time, after which one request is allowed again.
    app.Run(5);
    Serve("/refreshTickets", R"({"currencyType": "TICKETS", "amount": 4, "capacity": 5})");
    EXPECT_EQ(update(), 1u);
    EXPECT_EQ(Held().AmountOf("TICKETS"), 4);
}

// Two gear items, written GEAR and Gear, one NFT and a null between them; the amount of 3 stands
// beside the list and is not what the listeners receive.
constexpr const char* Credit = R"({"amount": 3, "userCharacterResponseDtoList": [
    {"characterId": "a", "characterType": "GEAR"}, {"characterId": "b", "characterType": "NFT", "nft": {"generation": 1}},
    null, {"characterId": "c", "characterType": "Gear"}]})";

TEST_F(Balances, CreditedItemsGoToTheOwnersOfTheirKind) {
    auto note = [this](const std::string& what, const character::Items& items) {
        heard.push_back(what + " " + ToText(items.size()));
    };
    auto gearItems = gear::GearModelInfoUseCase::GearRewardDataReceived->Add([&](auto& items) { note("gear", items); });
    auto champs = character::CharactersModelInfoUseCase::OnChampRewardDataReceived->Add(
        [&](auto& items) { note("champs", items); });
    auto counts = GlobalResource::OnCollected->Add(note);
    // The items are sorted by kind without regard to capitals and the null is skipped: a and c go
    // out as gear, b as a champ. Each kind's items are announced before its count, gear first.
    Push("CHARACTER_GEAR_REWARD", Credit);
    // An empty list must raise no event, not even one with a count of 0.
    Push("CHARACTER_GEAR_REWARD", R"({"userCharacterResponseDtoList": []})");
    EXPECT_THAT(heard, ElementsAre("gear 2", "COLLECTED_GEAR_COUNT 2", "champs 1", "COLLECTED_CHAMPS_COUNT 1"));
}

TEST_F(Balances, AnEntryCountGoesToItsEvent) {
    auto event = FromJson<std::shared_ptr<gameContent::BattleEvent>>(
        R"({"id": 3, "appId": "tessivo.ralvanto", "gameIdToGameDataMap": {"ralvanto": {}}, "entryFeeList": [{}]})");
    // Only an event with id 3 is known, so the count for id 4 has no taker and must not end up on
    // this one.
    gameContent::StaticDataUseCase::Instance()->BattleEvents = {event};
    Push("ENTRY_COUNT_UPDATE", R"({"eventId": 3, "count": 8})");
    Push("ENTRY_COUNT_UPDATE", R"({"eventId": 4, "count": 9})");
    EXPECT_EQ(event->PlayerCount.value().Count, 8);
}

TEST_F(Balances, AnArenaPushHasZerosForNullsButKeepsItsTexts) {
    auto arena =
        GlobalResource::OnArenaChallengeUserData->Add([&](const Json& data) { heard.push_back(data.ToString()); });
    // The name contains the letters of null and must survive, while the real null deep in the list
    // becomes 0. Data that is null as a whole raises no event.
    Push("Arena Challenge Event Update", R"({"name": "annulled", "steps": [{"done": null}]})");
    Push("Arena Challenge Event Update", "null");
    EXPECT_THAT(heard, ElementsAre(R"({"name":"annulled","steps":[{"done":0}]})"));
}

TEST_F(Balances, BrokenPushesLeaveAWalletThatCanStillBeRead) {
    const std::pair<const char*, const char*> pushes[] = {
        {"REAL_WALLET_UPDATE", R"({"currencyCode": "QEL", "depositAmount": 2.50, "bonusAmount": 1})"},
        {"VIRTUAL_WALLET_UPDATE", R"({"currencyType": "PUSH_S", "amount": 5, "capacity": 9, "type": "Collectible"})"},
        {"USER_XP_UPDATE", R"({"level": 2, "points": 120, "nextTarget": 250, "prevTarget": 100, "trigger": "GAME_END",
                              "levelRewardPopupDtos": [{"reward": {"RewardType": "Coin", "Amount": 3}}]})"},
        {"TRUE_SKILLS_UPDATE", R"({"gameId": "ralvanto", "cashMeanSkill": 30, "cashStandardDeviation": 2})"},
        {"Arena Challenge Event Update", R"({"steps": [{"done": null}]})"},
        {"CREDIT_MINT_PASS", Credit},
        {"CHARACTER_GEAR_REWARD", Credit},
        {"CHARACTER_SOLD", R"({"id": 3, "listingPrice": 2.5})"},
        {"LOOTBOX_REWARD_COMMAND_V2", R"({"userId": "42", "rewards": [{"name": "Gold"}]})"},
        {"ENTRY_COUNT_UPDATE", R"({"eventId": 3, "count": 8})"},
        {"ENERGY_REGEN_CHANGED", R"({"nextRegenTime": 1798290000, "currentRegenRate": 600, "amount": 3})"},
        {"SHOP_USER_METADATA", R"({"userShopItemMetadata": [{"count": 1}]})"},
    };
    // A fixed seed gives the same damage on every run, so a failure can be repeated. 150 rounds of
    // 12 commands make 1800 damaged messages, all for the same wallet, so harm done by one can
    // show up in a later round.
    std::mt19937 luck(7);
    for (int round = 0; round < 150; ++round) {
        for (auto [command, data] : pushes) Push(command, Mutated(data, luck));
        // Reading everything back after each round is the real test: a broken value that was let
        // in would do its harm here. Progress must stay finite even when the damaged targets leave
        // no distance to divide by.
        Held().GetAllCurrencyDataForJsonLogic();
        TrueSkill::Instance()->GetUserTrueSkills(true);
        EnergyService::Instance()->GetTimeLeftInSeconds();
        if (const auto& xp = XP::Instance()->Get()) ASSERT_TRUE(std::isfinite(xp->CurrentLevelProgress()));
        app.Step(0);
    }
    // Proves that some damaged pushes still got through; if all were refused, the rounds above
    // would test little.
    EXPECT_THAT(heard, testing::Contains("PUSH_S"));
}

}
}
