/*
 * Feeds raw JSON commands to the receiver and checks which of them reach the listener. The
 * listener writes each call into a list as the name of the handler and the text of its data, so
 * choice, content and order can be compared at once. Further tests cover the request for a refresh
 * that follows one kind of update, and the data that the receiver keeps until it is removed.
 */
#include "game/messaging/GlobalMessageReceiver.h"

#include "tests/support/Test.h"

namespace messaging {
namespace {

using namespace testing;

struct Listener : Object, IGlobalResourceListener {
    std::vector<std::string> calls;

// The handler's own name becomes the start of its entry, so a command that is sent to the wrong
// handler shows up in the list.
#define HEAR(name) \
    void name(const Json& data) override { calls.push_back(#name " " + data.ToString()); }
    HEAR(UserWalletRecieved)
    HEAR(VirtualWalletReceived)
    HEAR(UserXPUpdateReceived)
    HEAR(TrueSkillsUpdateReceived)
    HEAR(ChallengeEventUpdated)
    HEAR(ArenaEventUpdated)
    HEAR(GameResultUpdateReceived)
    HEAR(ArenaBattleResultReceived)
    HEAR(CharacterXpUpdateReceived)
    HEAR(CharacterAutoUpdateReceived)
    HEAR(MintPassCreditUpdateRecieved)
    HEAR(FlowBlockchainResponseReceived)
    HEAR(CharacterSoldReceived)
    HEAR(CharacterGearDataReceived)
    HEAR(LootBoxRewardDataReceived)
    HEAR(EntryCountUpdateReceived)
    HEAR(EnergyRegenChanged)
    HEAR(ChallengePointsUpdated)
    HEAR(ShopUserMetadataReceived)
    HEAR(AdsLadderStatusReceived)
#undef HEAR
};

class GlobalCommands : public Test {
protected:
    // The members are ready when this body runs: the app comes first among them, before the
    // receiver's instance is asked for.
    GlobalCommands() { receiver.Initialize(listener); }

    TestApp app;
    std::shared_ptr<Listener> listener = std::make_shared<Listener>();
    GlobalMessageReceiver& receiver = *GlobalMessageReceiver::Instance();
};

TEST_F(GlobalCommands, OnlyAKnownCommandWithDataReachesTheListener) {
    // Broken or unfit JSON, a command that isn't a string or differs in case, an unknown command
    // and one without data must all be dropped. Data that is null counts as data and is passed on,
    // unlike data that is absent.
    for (const char* message : {
             "",
             "{",
             R"(["REAL_WALLET_UPDATE"])",
             R"({"data": 1})",
             R"({"command": 0, "data": 1})",
             R"({"command": "real_wallet_update", "data": 1})",
             R"({"command": "REAL_WALLET_UPDATE"})",
             R"({"command": "LOOTBOX_REWARD_COMMAND", "data": 1})",
             R"({"command": "LOOTBOX_REWARD_COMMAND_V2", "data": null})",
             R"({"command": "REAL_WALLET_UPDATE", "data": {"cash": 2.50}, "more": 1})",
             R"({"command": "Arena Challenge Event Update", "data": "text"})",
         })
        receiver.OnMessageReceived(message);
    // The amount keeps its written form, 2.50 and not 2.5, and the member beside the data is
    // ignored.
    EXPECT_THAT(listener->calls, ElementsAre("LootBoxRewardDataReceived null", R"(UserWalletRecieved {"cash":2.50})",
                                             R"(ArenaEventUpdated "text")"));
}

TEST_F(GlobalCommands, AChallengeUpdateAsksForARefreshAfterTheListenerHadIt) {
    // The refresh goes into the same list as the handlers' calls, which shows that it comes after
    // the listener's turn. The points update brings none.
    Subscription asked =
        GlobalMessageReceiver::OnChallengeRefreshRequired->Add([&] { listener->calls.push_back("refresh"); });
    receiver.OnMessageReceived(R"({"command": "Challenge Event Update", "data": 1})");
    receiver.OnMessageReceived(R"({"command": "Challenge Points Update", "data": 2})");
    EXPECT_THAT(listener->calls, ElementsAre("ChallengeEventUpdated 1", "refresh", "ChallengePointsUpdated 2"));
    EXPECT_FALSE(receiver.GetDataFromQueue("Challenge Event Update"));
}

TEST_F(GlobalCommands, TheLatestAutoUpdateIsKeptAlsoWithoutAListener) {
    // The fixture lets go of the listener before the first message, so what is kept can't depend
    // on a handler having run.
    listener = nullptr;
    receiver.OnMessageReceived(R"({"command": "CHARACTER_AUTO_UPDATE", "data": 1})");
    receiver.OnMessageReceived(R"({"command": "CHARACTER_AUTO_UPDATE", "data": 2})");
    // The second update has replaced the first instead of queuing behind it, and reading doesn't
    // remove it: that takes the call below.
    EXPECT_EQ(receiver.GetDataFromQueue("CHARACTER_AUTO_UPDATE"), Json(2));
    receiver.RemoveDataFromQueue("CHARACTER_AUTO_UPDATE");
    EXPECT_FALSE(receiver.GetDataFromQueue("CHARACTER_AUTO_UPDATE"));
}

}
}
