/*
 * Tests the service between the game and the live-ops network: set-up, sign-in, the inbox,
 * cooldowns, settings and gifts. The service asks a configuration for the player and his state and
 * reports back to it, so the tests steer it through one fake and read the results from that fake
 * and from the network's log. Its work is done in routines that move on as the app runs, which
 * lets a test start two of them at once.
 */
#include "game/liveops/service/KinoaManagerService.h"
#include "game/liveops/service/KinoaServiceImpl.h"
#include "tests/game/liveops/LiveOpsTest.h"

namespace liveops {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Config : IKinoaConfig {
    std::string GameID() override { return "game"; }
    std::string GameToken() override { return "token"; }
    std::string UserId() override { return userId; }
    Json PlayerState() override { return Json().Set("level", 3); }
    void OnLocalInboxStorageUpdated(const Messages& messages, bool onLaunch) override {
        reports.push_back({messages.size(), onLaunch});
    }
    void SetKinoaSessionId(const std::string& id) override { sessionId = id; }
    // The network is given settings for the first key alone, so the second stands for a key
    // without any.
    std::vector<std::string> FeatureSettingsKeys() override { return {"known", "unknown"}; }
    void OnFeatureSettingsDownloaded(const FeatureSettings& downloaded) override { settings.push_back(downloaded); }
    bool ShouldDeleteKinoaInappIfKinoaDisabled() override { return deletesWhileOff; }
    bool ShouldEnableKinoa() override { return !deletesWhileOff; }

    std::string userId, sessionId;
    std::vector<std::pair<size_t, bool>> reports;
    std::vector<FeatureSettings> settings;
    // One switch drives both answers, so that deleting is asked for exactly when the service is
    // disabled.
    bool deletesWhileOff = false;
};

class KinoaService : public LiveOpsTest {
protected:
    // Starts the routine and gives it time to finish. Where calls have to overlap, the tests use
    // StartPersistent alone.
    void Do(Routine routine) {
        StartPersistent(std::move(routine));
        app.Run(0.3);
    }
    /// As at the next start of the app.
    void MakeService() { service = std::make_shared<KinoaServiceImpl>(&config); }

    // Declared before the service, which gets its address, and so destroyed after it.
    Config config;
    std::shared_ptr<KinoaServiceImpl> service = std::make_shared<KinoaServiceImpl>(&config);
};

TEST_F(KinoaService, SignsEachPlayerInOnceAndStartsASessionForHim) {
    // Before any set-up there is no player to update, so nothing reaches the network.
    Do(service->UpdateKinoaPlayerState());
    EXPECT_THAT(network->log, IsEmpty());

    // The second set-up begins while the first is under way, and still the network is initialised
    // once.
    StartPersistent(service->SetupSDK());
    Do(service->SetupSDK());
    EXPECT_THAT(network->log, ElementsAre("initialize"));
    EXPECT_EQ(network->setup.gameToken, "token");

    Do(service->OnUserIdSet("42"));
    EXPECT_EQ(network->PlayerId(), "42");
    EXPECT_THAT(config.sessionId, testing::StartsWith("42"));
    EXPECT_EQ(network->lastState.CoreData["level"].AsInt(), 3);
    EXPECT_THAT(config.reports, ElementsAre(std::pair(0, true)));

    // The same id again changes nothing, while another id creates a player and starts a second
    // session.
    Do(service->OnUserIdSet("42"));
    EXPECT_EQ(CountCalls("create 42"), 1);
    EXPECT_EQ(CountCalls("start session"), 1);
    Do(service->OnUserIdSet("43"));
    EXPECT_EQ(CountCalls("create 43"), 1);
    EXPECT_EQ(CountCalls("start session"), 2);

    // The configuration now names a player who was created before. The new service must know this
    // from what was kept, so the count stays at 1.
    config.userId = "43";
    MakeService();
    Do(service->SetupSDK());
    EXPECT_EQ(CountCalls("create 43"), 1);
}

TEST_F(KinoaService, WhatComesLateForTheLastPlayerIsNotForTheNext) {
    Do(service->OnUserIdSet("42"));
    // The message is pushed while the change from 42 to 43 is still going on, so it belongs to the
    // player who leaves and must not land in the new inbox.
    StartPersistent(service->OnUserIdSet("43"));
    Push({MakeMessage("a1")});
    EXPECT_EQ(network->PlayerId(), "43");
    EXPECT_EQ(service->InboxCount(), 0);
}

TEST_F(KinoaService, TriesAgainWhatFailedWithoutANetwork) {
    network->isOffline = true;
    Do(service->SetupSDK());
    EXPECT_FALSE(service->KinoaSetUpDone);
    Do(service->OnUserIdSet("42"));
    EXPECT_TRUE(app.Logged("The live-ops player could not be created"));

    network->isOffline = false;
    // Signing in also makes up for the set-up that failed, so no separate call is needed.
    Do(service->OnUserIdSet("42"));
    EXPECT_TRUE(service->KinoaSetUpDone);
    EXPECT_FALSE(config.sessionId.empty());
}

TEST_F(KinoaService, FetchesSettingsWithPausesBetween) {
    network->settings["known"] = {{{"known", 300}}};
    Do(service->OnUserIdSet("42"));
    Do(service->UpdateKinoaPlayerState());
    // One update comes from signing in and one from the call, but they are so close together that
    // the settings are fetched just once. After five more seconds they are fetched again.
    EXPECT_EQ(CountCalls("update_player_state"), 2);
    ASSERT_EQ(config.settings.size(), 1);
    EXPECT_EQ(config.settings[0].Size(), 1);
    EXPECT_EQ(config.settings[0].At("known").at(0).AdditionalData.At("known").AsInt(), 300);
    app.Run(5);
    Do(service->UpdateKinoaPlayerState());
    EXPECT_EQ(config.settings.size(), 2);
}

TEST_F(KinoaService, KeepsTheLastDeliveryOfEachMessageThatRuns) {
    Do(service->OnUserIdSet("42"));
    int64_t now = DateUtility::GetCurrentTimeInSeconds();
    // Scheduling ends in milliseconds and the countdown in seconds. A countdown that has run out
    // removes its message if it is visible; the hidden one has no effect, so h1 stays.
    auto ended = MakeMessage("x1", 9), over = MakeMessage("y1", 9), hidden = MakeMessage("h1", 5);
    ended->Scheduling = {.EndTimeMs = now * 1000 - 1};
    over->CountdownTimer = {.IsVisible = true, .EndTimestamp = now - 1};
    hidden->CountdownTimer = {.IsVisible = false, .EndTimestamp = now - 1};
    // Of a1 and a2 the later delivery stays, although the older one comes second in the push.
    Push({MakeMessage("a2", 2, 1), MakeMessage("a1", 1, 3), ended, over, hidden, MakeMessage("b1", 3, 2)});
    EXPECT_THAT(Uuids(service->LocalInboxStorage), ElementsAre("a2", "b1", "h1"));
    EXPECT_EQ(CountCalls("delete a1") + CountCalls("delete x1") + CountCalls("delete y1"), 3);

    Message kept = service->LocalInboxStorage[0];
    // Now the lower order wins over the newer time: a2 with 1 stays ahead of a3 with 5, and b0
    // with 1 replaces b1 with 2. A repeated a2 leaves the existing object in place.
    service->SortUsingOrder = true;
    Push({MakeMessage("a2", 7), MakeMessage("a3", 9, 5), MakeMessage("b0", 0, 1)});
    EXPECT_THAT(Uuids(service->LocalInboxStorage), ElementsAre("a2", "b0", "h1"));
    EXPECT_EQ(service->LocalInboxStorage[0], kept);

    // The message leaves the local inbox at once, and with these flags the network is not asked to
    // delete it.
    StartPersistent(service->DeleteInboxMessageAsync(kept, false, false));
    EXPECT_EQ(service->InboxCount(), 2);
    EXPECT_EQ(CountCalls("delete a2"), 0);
    service->DeleteAllInAppMessages();
    EXPECT_FALSE(service->GetLatestInAppMessage());
}

TEST_F(KinoaService, GivesTheNewestMessageThatWasNotShownAShortWhileAgo) {
    Do(service->OnUserIdSet("42"));
    Push({MakeMessage("a1", 1), MakeMessage("b1", 2)});
    int64_t now = DateUtility::GetCurrentTimeInSeconds();
    // Set by message id, not by delivery, so it also holds back later deliveries of b. The newer
    // b1 is passed over for a1.
    service->UpdateCooldownOfInAppMessage("b", now + 60);
    EXPECT_EQ(service->GetLatestInAppMessage()->Uuid, "a1");
    // A new service still knows the cooldown, so it is stored outside the object.
    MakeService();
    EXPECT_FALSE(service->HasCooldownPeriodOver("b"));
    app.Run(61);
    EXPECT_TRUE(service->HasCooldownPeriodOver("b"));
}

TEST_F(KinoaService, DeletesWhatComesWhileItIsOff) {
    Do(service->OnUserIdSet("42"));
    config.deletesWhileOff = true;
    // Drops the report made at sign-in, so that the last check sees just what the push causes.
    config.reports.clear();
    Push({MakeMessage("a1")});
    EXPECT_EQ(service->InboxCount(), 0);
    EXPECT_EQ(CountCalls("delete all"), 1);
    EXPECT_THAT(config.reports, IsEmpty());
}

TEST_F(KinoaService, AsksTheBackEndForAGift) {
    std::vector<std::string> answers;
    auto note = [&](const auto& answer) { answers.push_back(answer ? answer->Status.Str() : "failed"); };
    // A reply that can't be read and a failed request both reach the callback as a null answer,
    // even though the first has status 200.
    for (WebResponse answer : {WebResponse{.status = 200, .body = R"({"status": "done"})"},
                               WebResponse{.status = 200, .body = "<html>"}, WebResponse{.status = 500}}) {
        app.web.On("POST", "/creditKinoaInAppMessageRewards", answer);
        KinoaManagerService::Instance()->GetRewards({"m", "u", "Android"}, note);
        app.Run(0.1);
    }
    EXPECT_THAT(answers, ElementsAre("done", "failed", "failed"));
    EXPECT_EQ(app.web.requests[0].body, R"({"inAppMessageId":"m","uuid":"u","platform":"Android"})");
}

}
}
