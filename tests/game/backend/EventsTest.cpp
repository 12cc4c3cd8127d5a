/*
 * Compares what the game on the phone makes of the shipped events with what the backend makes of
 * them. A signed-in TestPhone gives both sides in one process: the phone's own event list and,
 * through Server, the backend's. Kinds, locks, opening times and pictures are checked on the
 * shipped data, so a change to an event's content may need a change here. The last test feeds
 * OccurrenceAt a small event of its own, to pin down where an occurrence begins and ends.
 */
#include "game/backend/games/Events.h"

#include "game/api/AppModule.h"
#include "game/authentication/UserService.h"
#include "game/backend/games/EventLocks.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/MatchMakingCharacterConfig.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/images/CustomImages.h"
#include "game/match/scene/RalvantoGameSpecificData.h"
#include "tests/support/TestPhone.h"

namespace backend {
namespace {

using namespace testing;

class ShippedEvents : public Test {
protected:
    // The event list is read from the phone's own data, so the phone has to be launched and signed
    // in first.
    ShippedEvents() { phone.LaunchSignedIn(); }
    static gameContent::EventList All() { return gameContent::StaticDataUseCase::Instance()->GetValidGameEvents(true); }

    TestPhone phone;
};

TEST_F(ShippedEvents, ReachANewPlayerAsTheKindsThatTheyAre) {
    std::map<int, std::string> seen;
    for (const auto& event : All()) {
        // The game's settings are JSON kept as text inside the event. An event without them gets
        // default match data, which shows neither health nor target.
        Json settings = Json(event->gameIdToGameDataMap.At("ralvanto").gameSpecificParams).AsJson();
        auto match =
            settings.IsNull() ? match::RalvantoGameSpecificData() : FromJson<match::RalvantoGameSpecificData>(settings);
        // Puts an event into one line: status, battle type, fee, then currency or "free", then
        // what is special about it. Event 115 reads "live single_entry 100 coins target full".
        seen[event->id] = fmt::format(
            "{} {} {} {}{}{}{}", EnumName(event->GetEventStatus()), event->GetBattleType(), event->GetFeeValue(),
            event->IsFreeBattle() ? "free" : event->GetBiEntryCurrency().Str(), match.battleMatchData ? " health" : "",
            match.bullsEyeMatchData ? " target" : "", event->IsTournamentFull() ? " full" : "");
    }
    const std::pair<int, const char*> kinds[] = {{101, "live battle 0 free"},
                                                 {102, "live battle 100 coins"},
                                                 {103, "live battle 2 TICKETS"},
                                                 {104, "live battle 2.50 QEL"},
                                                 {105, "live battle 50 coins health"},
                                                 {106, "live single_player 0 free target"},
                                                 {107, "live async 1 TICKETS"},
                                                 {108, "live multi_entry 50 coins target"},
                                                 {111, "live battle 0 free"},
                                                 {113, "live multi_entry 20 coins target"},
                                                 {114, "live single_entry 1 TICKETS target"},
                                                 {115, "live single_entry 100 coins target full"},
                                                 {116, "beforeStart battle 50 coins"},
                                                 {118, "result single_entry 100 coins target"},
                                                 {131, "live battle 20 coins"},
                                                 {141, "live battle 0 free"}};
    // An event that the phone doesn't have gives an empty line here and so fails as well. Events
    // that aren't in the table aren't checked.
    for (const auto& [id, kind] : kinds) EXPECT_EQ(seen[id], kind) << id;
}

TEST_F(ShippedEvents, HaveLocksThatAPlayersOtherChampOpens) {
    auto locked = [] {
        std::vector<int> ids;
        for (const auto& event : All())
            if (!event->CheckIfEventIsUnlocked()) ids.push_back(event->id);
        return ids;
    };
    // Asks the backend the same question, with the selected champ written into the player's data
    // the way a search carries him.
    auto refused = [&] {
        LeanUser player(*authentication::UserService::RetrieveUser());
        std::string champ = WriteJson(**character::CharacterDataHandler::SelectedCharacter);
        player.CustomGameData = WriteJson(character::MatchMakingCharacterConfig{.character = champ});
        return phone.Server()([&](Backend& backend) {
            std::vector<int> ids;
            for (const auto& event : backend.Get<Events>().All())
                if (!backend.Get<EventLocks>().AreOpenTo(player, *event)) ids.push_back(event->id);
            return ids;
        });
    };
    EXPECT_THAT(locked(), ElementsAre(109, 110, 119, 120, 121, 122, 133));
    // Both sides must name the same events in the same order, or a phone would offer an event that
    // the backend refuses, or hide one that it would allow.
    EXPECT_EQ(refused(), locked());
    // Another champ opens 110, 119, 120 and 121; the three that stay locked need something else
    // than him.
    character::CharacterDataHandler::SelectedCharacter = character::CharacterDataHandler::GetLastCharacterData();
    EXPECT_THAT(locked(), ElementsAre(109, 122, 133));
    EXPECT_EQ(refused(), locked());
}

TEST_F(ShippedEvents, OpenAndCloseWhenTheirCountdownsSay) {
    auto events = gameContent::StaticDataUseCase::Instance()->BattleEvents;
    std::set<int> counted;
    // An hour in steps of five seconds, 720 in all, so that the short events open and close
    // several times on the way.
    for (int64_t start = core::TimeUtility::GetServerTime(), now = start; now < start + 3600; now += 5) {
        // Both clocks move together; the check below makes sure that the phone's server time has
        // followed.
        phone.App().clock.utc += std::chrono::seconds(5);
        phone.App().clock.realTime += 5;
        ASSERT_EQ(core::TimeUtility::GetServerTime(), now + 5);
        for (const auto& event : events) {
            std::optional<Occurrence> open = OccurrenceAt(*event, now + 5);
            // The phone must show an event as live at exactly the moments when the backend has it
            // open, and while it is open the phone's countdown must aim at the backend's end.
            ASSERT_EQ(event->GetEventStatus() == gameContent::EventDisplayStatus::live, open.has_value()) << event->id;
            if (!open) continue;
            ASSERT_EQ(event->GetMinimumTime(), open->end) << event->id;
            counted.insert(event->id);
        }
    }
    // Guards against a loop that compares nothing: these events must each have been open at least
    // once.
    EXPECT_THAT(counted, IsSupersetOf({111, 112, 113, 114, 116, 117}));
}

TEST_F(ShippedEvents, NamePicturesThatTheBackEndServes) {
    // The header picture is named in code and not by an event, so it is added by hand.
    std::set<std::string> pictures{launchpad::CustomImage("Events_Header")};
    for (const auto& event : gameContent::StaticDataUseCase::Instance()->GetGameEvents(""))
        pictures.insert(event->backgroundImageUrl.Str());
    for (const std::string& path : pictures)
        EXPECT_EQ(phone.PassOn({.url = api::AppModule::GetAssetUrl(path)}).status, 200) << path;
}

TEST(Occurrences, AreOpenFromTheirStartToJustBeforeTheirEnd) {
    // Starts come every 100 seconds from 1000 and last 30, so the first is open from 1000 to 1029
    // and closed at 1030, and 1200 is number 2, counted from 0. Nothing is expected at 1300, where
    // the next 100 seconds would run past the end at 1350.
    auto event = FromJson<BattleEvent>(Json::Parse(R"({"repetitions": [{"repetitionKeyValueMap":
        {"start": "1000", "end": "1350", "startTimeGapInSec": "100", "duration": "30"}}]})"));
    const std::pair<int64_t, int> cases[] = {{999, -1}, {1000, 0}, {1029, 0}, {1030, -1}, {1200, 2}, {1300, -1}};
    // A closed moment gives no occurrence and is read as number -1.
    for (auto [now, number] : cases) EXPECT_EQ(OccurrenceAt(event, now).value_or(Occurrence{-1}).number, number) << now;
}

}
}
