#pragma once

#include "game/backend/Backend.h"
#include "game/core/data/RewardsList.h"
#include "game/gameContent/data/LootBoxType.h"

namespace backend {

/// One thing that a chest may hold, and its chance in percent.
struct LootBoxDrop {
    gameContent::Reward reward;
    float probability = 0;
};
RECORD(LootBoxDrop, reward, probability)

struct LootBox {
    rewards::LootBoxType kind{};
    /// What is in each one.
    std::vector<gameContent::Reward> certain;
    /// One of them is in it, too. There may be none.
    std::vector<LootBoxDrop> drops;
};
RECORD(LootBox, (kind, ByName), certain, drops)

/// The chests of "backend/LootBoxes.json", by name, and what is drawn from them.
class LootBoxes : public Service {
public:
    /// Chooses a drop's number; by their chances unless it is replaced.
    std::function<int(const std::vector<LootBoxDrop>&)> pick;

    explicit LootBoxes(Backend& backend);

    const OrderedMap<std::string, LootBox>& All() const { return boxes_; }

    // Each throws for a name that isn't listed.
    const LootBox& Get(std::string_view name) const;
    std::vector<gameContent::Reward> Draw(std::string_view name) const;

private:
    OrderedMap<std::string, LootBox> boxes_;
};

}
