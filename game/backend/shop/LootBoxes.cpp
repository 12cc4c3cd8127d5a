/*
 * Looks up chests by name and draws their contents: all that is certain, plus one of the drops if
 * there are any. The route shows a chest's drops with their chances, the same list that Draw picks
 * from.
 */
#include "game/backend/shop/LootBoxes.h"

#include "game/backend/WeightedDraw.h"

namespace backend {

namespace {

int PickByChance(const std::vector<LootBoxDrop>& drops) {
    // Keeps the order of the drops, so that the drawn number can be used as an index into them.
    std::vector<float> chances;
    for (const LootBoxDrop& drop : drops) chances.push_back(drop.probability);
    return DrawByWeight(chances);
}

}

LootBoxes::LootBoxes(Backend& backend)
    : pick(PickByChance),
      boxes_(FromJson<OrderedMap<std::string, LootBox>>(Backend::ReadContent("backend/LootBoxes.json"))) {
    backend.Routes().Add("GET", "unclassified/apps/{app}/users/{user}/lootboxesMetadata", [this](const Call& call) {
        const LootBox* box = boxes_.Find(call.Query("lootBoxName"));
        if (!box) throw Refusal{404, "unknown_loot_box", "There is no such chest."};
        return Reply(box->drops);
    });
}

const LootBox& LootBoxes::Get(std::string_view name) const {
    if (const LootBox* box = boxes_.Find(std::string(name))) return *box;
    throw std::invalid_argument(fmt::format("There is no chest \"{}\"", name));
}

std::vector<gameContent::Reward> LootBoxes::Draw(std::string_view name) const {
    const LootBox& box = Get(name);
    std::vector<gameContent::Reward> contents = box.certain;
    // A chest without drops never reaches the draw. A replaced pick must return a valid index, or
    // at() throws.
    if (!box.drops.empty()) contents.push_back(box.drops.at(pick(box.drops)).reward);
    return contents;
}

}
