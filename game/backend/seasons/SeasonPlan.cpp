/*
 * Works out the endless row of seasons from one document by arithmetic alone. EndOf and NumberAt
 * must agree on the moment when one season gives way to the next, and Season stamps a copy of the
 * template with the number, name and times.
 */
#include "game/backend/seasons/SeasonPlan.h"

namespace backend {

namespace {

constexpr int32_t FirstSeasonId = 1000;

std::string NumberInWords(int32_t number) { return fmt::format("Season {}: ", number); }

}

SeasonPlan::SeasonPlan(Json document) : document_(std::move(document)), rules_(FromJson<Rules>(document_)) {
    if (rules_.names.empty() || rules_.period < 1)
        throw std::invalid_argument("The seasons need \"names\", and a \"period\" from one start to the next");
}

int64_t SeasonPlan::EndOf(int32_t number) const {
    const Json& season = document_["season"];
    int64_t firstEnd = rules_.firstStart + season["duration"].AsInt() + season["rewardsCollectionBuffer"].AsInt();
    return firstEnd + (number - 1) * rules_.period;
}

int32_t SeasonPlan::NumberAt(int64_t now) const {
    // With a period of 100, 250 after the first end gives 2 + 2 = 4, and the first end itself
    // already gives 2.
    int64_t sinceFirst = now - EndOf(1);
    return sinceFirst < 0 ? 1 : int32_t(2 + sinceFirst / rules_.period);
}

// The colon and blank in the prefix keep season 1 from matching "Season 12: ".
bool SeasonPlan::IsNameOf(int32_t number, std::string_view name) { return name.starts_with(NumberInWords(number)); }

Json SeasonPlan::Season(int32_t number) const {
    int64_t start = rules_.firstStart + (number - 1) * rules_.period;
    Json season = document_["season"];
    Json quests = season["seasonChallengeList"];
    // A delay relative to the season's start becomes an absolute time, and the relative member is
    // removed.
    for (Json& quest : quests.EditItems())
        if (const Json* delay = quest.Find("startsAfter"))
            quest.Set("startAt", start + delay->AsInt()).EditMembers().Erase("startsAfter");
    return season.Set("id", FirstSeasonId + number)
        .Set("seasonChallengeName", NumberInWords(number) + rules_.names.at((number - 1) % rules_.names.size()))
        .Set("startAt", start)
        .Set("nextStartAt", start)
        .Set("seasonChallengeList", quests);
}

}
