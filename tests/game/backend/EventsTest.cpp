#include "game/backend/games/Events.h"

#include "game/character/CharacterDataHandler.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/match/scene/RalvantoGameSpecificData.h"
#include "tests/support/TestPhone.h"

namespace backend {
namespace {

using namespace testing;
using gameContent::EventDisplayStatus;

TEST(ShippedEvents, ReachANewPlayerAsTheKindsThatTheyAre) {
    TestPhone phone;
    phone.LaunchSignedIn();
    std::vector<std::string> seen;
    for (const auto& event : gameContent::StaticDataUseCase::Instance()->GetValidGameEvents(true)) {
        Json settings = Json(event->gameIdToGameDataMap.At("ralvanto").gameSpecificParams).AsJson();
        auto match =
            settings.IsNull() ? match::RalvantoGameSpecificData() : FromJson<match::RalvantoGameSpecificData>(settings);
        EXPECT_EQ(event->GetEventStatus(), EventDisplayStatus::live) << event->id;
        seen.push_back(fmt::format("{} {} {}{}{}{}", event->GetBattleType(), event->GetFeeValue(),
                                   event->IsFreeBattle() ? "free" : event->GetBiEntryCurrency().Str(),
                                   match.battleMatchData ? " health" : "", match.bullsEyeMatchData ? " target" : "",
                                   event->IsEventLocked() ? " locked" : ""));
    }
    EXPECT_THAT(seen, ElementsAre("battle 0 free", "battle 100 coins", "battle 2 TICKETS", "battle 2.50 QEL",
                                  "battle 50 coins health", "single_player 0 free target", "async 1 TICKETS",
                                  "multi_entry 50 coins target", "battle 1000 coins locked", "battle 200 coins locked",
                                  "battle 0 free", "battle 0 free", "battle 20 coins", "battle 100 coins",
                                  "battle 400 coins locked"));

    auto dressCode = gameContent::StaticDataUseCase::Instance()->FindValidGameEvent(110);
    character::CharacterDataHandler::SelectedCharacter = character::CharacterDataHandler::GetLastCharacterData();
    EXPECT_FALSE(dressCode->IsEventLocked());
}

TEST(Occurrences, AreOpenFromTheirStartToJustBeforeTheirEnd) {
    auto event = FromJson<BattleEvent>(Json::Parse(R"({"repetitions": [{"repetitionKeyValueMap":
        {"start": "1000", "end": "1350", "startTimeGapInSec": "100", "duration": "30"}}]})"));
    const std::pair<int64_t, int> cases[] = {{999, -1}, {1000, 0}, {1029, 0}, {1030, -1}, {1200, 2}, {1300, -1}};
    for (auto [now, number] : cases) EXPECT_EQ(OccurrenceAt(event, now).value_or(Occurrence{-1}).number, number) << now;
}

}
}
