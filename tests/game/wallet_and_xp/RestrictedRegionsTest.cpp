/*
 * Checks which locations count as restricted under a configured list of countries, states and
 * postal ranges. One test sets the list directly and walks through a table of locations, and the
 * other loads it through the remote config to see what an unreadable list does. Where the location
 * or the list can't be judged, the answer leans towards restricted.
 */
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/wallet_and_xp/location/GameRestrictedRegions.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace common;
using namespace core;
using splash::GameRestrictedRegions;

TEST(GameRestrictedRegions, FollowTheList) {
    TestApp app;
    RemoteConfig::OSConfig->GameRestrictedRegions = {
        {.cc = "US", .ac = {"WA", "AZ"}, .sp = "98001", .ep = "99403"}, {.cc = "CN", .ac = {"ALL"}}, {.cc = "DE"}};
    struct Case {
        UserLocation location;
        bool restricted;
    };
    // ZZ is restricted without being listed. A known state decides alone, so 98001 in CA is
    // allowed although the postal code is in range. Without a state the range decides: 98001 is
    // inside, while 99404 is just past 99403 and K1A 0B1 is no number. With neither, a listed
    // country is restricted. ALL covers any state, and an entry with no states or range, like DE,
    // blocks just players whose state is unknown.
    for (const Case& one : {Case{{.userCountry = "ZZ"}, true},
                            {{.userCountry = "FR", .userState = "WA"}, false},
                            {{.userCountry = "US", .userState = "WA"}, true},
                            {{.postalCode = "98001", .userCountry = "US", .userState = "CA"}, false},
                            {{.postalCode = "98001", .userCountry = "US"}, true},
                            {{.postalCode = "99404", .userCountry = "US"}, false},
                            {{.postalCode = "K1A 0B1", .userCountry = "US"}, false},
                            {{.userCountry = "US"}, true},
                            {{.userCountry = "CN", .userState = "SH"}, true},
                            {{.userCountry = "DE", .userState = "BE"}, false},
                            {{.postalCode = "10115", .userCountry = "DE"}, true}})
        EXPECT_EQ(GameRestrictedRegions::IsRestrictedRegion(one.location), one.restricted) << WriteJson(one.location);
}

TEST(GameRestrictedRegions, AreEverywhereWhileTheListIsUnreadable) {
    TestApp app;
    app.Expect("game_restricted_regions");
    auto cloud = FakeCloudPlatform::Use();
    FirebaseManager::Instance()->Initialize();
    app.Step(0);
    GameServices::Init();
    // The broken list comes first, so the second round also shows that a readable list lifts the
    // general restriction. FR is in neither list.
    for (auto [list, restricted] : {std::pair{"[{oops", true}, std::pair{R"([{"cc": "US"}])", false}}) {
        cloud->settings.fetched["game_restricted_regions"] = list;
        GameServices::RemoteConfig().LoadRemoteConfig("", "");
        app.Step(0);
        EXPECT_EQ(GameRestrictedRegions::IsRestrictedRegion({.userCountry = "FR"}), restricted) << list;
    }
}
