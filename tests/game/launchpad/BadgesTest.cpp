/*
 * Tests how badges are switched on by id, and what the counter of ended matches and the menu do
 * with them. A call to the one shared handler reaches the carriers placed under the same id, and
 * each shows the mark for the kind it was sent. The counter compares a stored list of pending
 * matches with the server's and keeps its result in local storage, from where the menu's badge
 * takes its number.
 */
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/launchpad/badges/FeatureBadges.h"
#include "game/launchpad/badges/MenuNotification.h"
#include "game/launchpad/badges/MenuNotificationHandler.h"
#include "game/ui/badges/Badge.h"
#include "game/ui/badges/NewNotificationHandler.h"
#include "game/ui/badges/StaticBadge.h"
#include "game/ui/build/Build.h"
#include "tests/support/Screens.h"
#include "tests/support/SignedInPlayer.h"

using namespace launchpad;
using enum NewNotificationId;
using enum NewNotificationType;

namespace {

class BadgesTest : public SignedInPlayer {
protected:
    // Puts a badge of the wanted class on a new button and returns its visible part. The same id
    // may be placed several times.
    template <class T = Badge>
    Ref<NewNotificationUI> Place(NewNotificationId id) {
        return AddBadge<T>(Tappable(page.body, std::string(EnumName(id)))->Owner(), id)->notificationUI;
    }
    /// One match for each letter.
    static std::string Pending(std::string_view ids) {
        // Each letter becomes a session id: "cd" gives two waiting matches, c and d.
        Json matches = Json::Array();
        for (char id : ids)
            matches.Add(Json::Parse(R"({"userSummaries": [{"result": "ASYNC_AWAITING"}]})")
                            .Set("gameSessionId", std::string(1, id)));
        return matches.ToString();
    }
    void Serve(std::string_view ids, int status = 200) {
        app.web.On("GET", "matchHistoryWithUserData", {.status = status, .body = Pending(ids)});
    }
    // Lets the answer arrive first, then reads the stored number and not what a badge shows.
    int Count() {
        app.Run(0.1);
        return ReaderWriter::GetInt(Constant::GAME_RESULT_COUNT);
    }

    Page page = MakePage("Badges");
    NewNotificationHandler& handler = *NewNotificationHandler::Instance();
};

TEST_F(BadgesTest, EachKindShowsItsMarkOnTheCarriersOfItsId) {
    auto quests = Place(DAILY_QUESTS), twin = Place(DAILY_QUESTS), shop = Place(SHOP), gear = Place(INVENTORY_GEAR);
    // Two digits do not fit the mark, so from 10 on it reads "9+"; 0 has no text.
    for (auto [value, text] : {std::pair(0, ""), {1, "1"}, {9, "9"}, {10, "9+"}}) {
        handler.Notify(DAILY_QUESTS, true, "", value, NOTIFICATION_NUMBER);
        EXPECT_EQ(quests->infoText->text, text);
    }
    EXPECT_TRUE(twin->IsActive());
    EXPECT_FALSE(shop->IsActive());
    handler.Notify(SHOP, true, "", 0, NOTIFICATION_NEW);
    handler.Notify(INVENTORY_GEAR, true, "", 0, NOTIFICATION_UPGRADE);
    EXPECT_TRUE(gear->notificationUpgrade->ActiveSelf());
    EXPECT_FALSE(gear->notificationAlert->ActiveSelf());
    ExpectNoScreenFaults("badges");
}

// Without a kind the badge's own condition decides, so the first call shows nothing.
// StaticBadge::Send is remembered, and a badge placed later is lit at once.
TEST_F(BadgesTest, TheDefaultKindAsksTheCarrier) {
    auto inventory = Place(INVENTORY);
    handler.Notify(INVENTORY, true);
    EXPECT_FALSE(inventory->IsActive());
    StaticBadge::Send(INVENTORY, true);
    EXPECT_TRUE(inventory->IsActive());
    EXPECT_TRUE(Place(INVENTORY)->IsActive());
}

// The condition notifies the very id that is being checked. This must come to an end and not call
// itself for ever.
TEST_F(BadgesTest, AConditionMayRaiseItsOwnId) {
    struct Echo : NewNotification {
        bool NotificationConditionsMet() override {
            NewNotificationHandler::Instance()->Notify(id, true);
            return true;
        }
    };
    EXPECT_TRUE(Place<Echo>(HOME)->IsActive());
}

TEST_F(BadgesTest, APulseRepeatsUntilTheBadgeGoes) {
    int pulses = 0;
    Subscription counting = Place(SHOP)->OnAnimTriggered.Add([&] { ++pulses; });
    handler.Notify(SHOP, true, "", 0, NOTIFICATION_ALERT, true);
    // Two pulses fall into these 3.5 seconds. The 7 seconds after the badge has gone would bring
    // more if the repetition were not stopped.
    app.Run(3.5);
    handler.Notify(SHOP, false);
    app.Run(7);
    EXPECT_EQ(pulses, 2);
}

// A stored match that the server no longer lists as waiting has ended.
TEST_F(BadgesTest, MatchesThatEndedWhileThePlayerWasAwayAreCountedOnceAndThenByPushes) {
    FeatureBadges& counter = *FeatureBadges::Instance();
    ReaderWriter::SaveData(Constant::PENDING_MATCHES, Pending("abcd"));
    // A failed answer must not look like an empty one, or all four matches would count as ended.
    Serve("", 500);
    counter.Initialize();
    EXPECT_EQ(Count(), 0);
    // Of a, b, c and d the server still has c and d, so a and b are counted.
    Serve("cd");
    counter.Initialize();
    EXPECT_EQ(Count(), 2);
    Serve("d");
    // The push for a adds nothing, since a was counted with the list. The one for d does, as d was
    // still waiting.
    counter.OnGameResultUpdateReceived(R"({"gameSessionId": "a"})");
    EXPECT_EQ(Count(), 2);
    counter.OnGameResultUpdateReceived(R"({"gameSessionId": "d"})");
    EXPECT_EQ(Count(), 3);
    counter.HideProfileNotification();
    EXPECT_EQ(Count(), 0);
}

TEST_F(BadgesTest, TheMenusBadgeTakesThePlaceOfItsFreeBanner) {
    // Stored before the menu item is made, so the badge has its number from the start.
    ReaderWriter::SetInt(Constant::GAME_RESULT_COUNT, 3);
    Serve("");
    SceneObject& row = Row(page.body);
    Tappable(row, "Profile");
    // The fields are filled in this callback, which belongs to the making of the component.
    row.Add<MenuNotification>([&](MenuNotification& made) {
        made.menuItem = UiPage::Profile;
        made.infoText = Pill(row, "", Tone::Bad());
        made.notification = made.infoText->Owner().Parent();
        made.freeBannerItem = Pill(row, "FREE", Tone::Good())->Owner().Parent();
    });
    ExpectNoScreenFaults("badges-menu");
    EXPECT_TRUE(LabelReading("3"));
    EXPECT_FALSE(LabelReading("FREE"));
    MenuNotificationHandler::Instance()->HideProfileHud();
    EXPECT_TRUE(LabelReading("FREE"));

    ReaderWriter::SetFloat(Constant::SPINNER_TIMER, 30);
    // Both claim times lie an hour ahead and the spinner still has time to run, so nothing is
    // free. The banner follows after some seconds, not at once.
    for (auto key : {Constant::Next_Claim_Reward_TIME, Constant::Reset_Claim_Reward_TIME})
        ReaderWriter::SetInt(key, static_cast<int32_t>(TimeUtility::GetServerTime() + 3600));
    app.Run(5.1);
    EXPECT_FALSE(LabelReading("FREE"));
}

}
