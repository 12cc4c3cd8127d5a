/*
 * Raises champs in two ways: AddPoints takes them up the tiers that their points reach, and
 * BuyGrade sells the step into the next grade. Both call Reward for each level that is left, while
 * the champ still has that level, because prices and booking reasons are read from it. ChampLevels
 * decides what points are worth and when a grade can be bought; the money goes through Treasury.
 */
#include "game/backend/champs/Training.h"

#include "game/backend/realtime/RealTime.h"
#include "game/messaging/LSMessageConstants.h"

namespace backend {

using gameContent::RewardType;

namespace {

character::GradeLevelMappingData ServedGrades() {
    Json values = Backend::ReadContent("StaticData/KeyValuePairs.json");
    // The content holds the mapping as JSON inside a text value, hence the second parse. Without
    // it the constructor fails.
    for (const Json& pair : values["KeyValuePairs"].Items())
        if (pair["key"] == "CHAMP_GRADE_LEVEL_MAPPING")
            return {FromJson<OrderedMap<std::string, int>>(pair["value"].AsJson())};
    throw std::runtime_error("The content lacks the champs' grades");
}

}

Training::Training(Backend& backend)
    : collections_(backend.Get<Collections>()),
      prices_(backend.Get<Prices>()),
      treasury_(backend.Get<Treasury>()),
      realTime_(backend.Get<RealTime>()),
      levels_(ServedGrades()) {
    backend.Routes().Add("POST", "character/apps/{app}/users/{user}/characterLevelUpdate",
                         std::bind_front(&Training::BuyGrade, this));
}

void Training::AddPoints(const std::string& userId, Json& champ, int32_t points) {
    int from = champ["level"].AsInt();
    levels_.AddPoints(champ, points);
    int to = champ["level"].AsInt();
    // Points can bring several tiers at once, so the champ is set back and walked through them.
    // From 3 to 5, he is rewarded at level 3 and at level 4, and is then put at 5.
    for (int level = from; level < to; ++level) {
        levels_.SetLevel(champ, level);
        Reward(userId, champ);
    }
    levels_.SetLevel(champ, to);
    Json shown = collections_.Shown(champ);
    realTime_.PushCommand(userId, messaging::LSMessageConstants::CHARACTER_XP_UPDATE, shown);
    if (to > from) realTime_.PushCommand(userId, messaging::LSMessageConstants::CHARACTER_AUTO_UPDATE, shown);
}

void Training::Reward(const std::string& userId, Json& champ) {
    gameContent::Costs rewards = prices_.LevelRewards(champ);
    // Names the tier that he reaches: leaving level 3 is booked as tier 4.
    std::string reason = fmt::format("tier {} {}", champ["characterId"].AsText(), champ["level"].AsInt() + 1);
    treasury_.Pay(userId, reason, rewards, "Champ reward");
    // Treasury does nothing with lines for slots, so they are added to the champ here. One with
    // two slots gets the next as number 3.
    for (const gameContent::RewardsList& line : rewards)
        for (int slots = line.rewardType == RewardType::Slots ? int(line.amount) : 0; slots > 0; --slots) {
            auto& own = champ.EditMembers()["slots"].EditItems();
            own.push_back(Json().Set("slotId", own.size() + 1).Set("isUsed", false));
        }
}

// Who asks again because no answer came has paid already, and hears how far the champ is.
WebResponse Training::BuyGrade(const Call& call) {
    const std::string& userId = call.session.userId;
    Json& champ = collections_.Get(userId, call.Query("characterId"));
    int level = champ["level"].AsInt();
    bool hasJustRisen = level > 0 && level == champ["currentGradeStartLevel"].AsInt();
    // When no grade can be bought, a champ at level 10 whose grade starts at 10 is simply shown,
    // while one at level 12 is refused.
    if (!levels_.CanBuyGrade(champ)) {
        if (hasJustRisen) return Reply(collections_.Shown(champ));
        throw Refusal{400, "not_ready", "Your champ needs more points first."};
    }
    Collections::RefuseIfListed(champ);
    auto fee = prices_.Level(champ);
    std::string reason = fmt::format("grade {} {}", champ["characterId"].AsText(), level + 1);
    // A grade without an entry in the table can't be bought; it isn't free.
    if (!fee || !treasury_.TakeFee(userId, reason, *fee)) throw Treasury::TooLittle();
    Reward(userId, champ);
    levels_.SetLevel(champ, level + 1);
    champ.Set("previousXp", champ["xp"]);
    return Reply(collections_.Shown(champ));
}

}
