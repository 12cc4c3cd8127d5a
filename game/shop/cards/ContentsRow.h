#pragma once

#include <vector>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/data/RewardsList.h"

namespace shop {

/// What a bundle holds, as icons with their amounts. It hides for a single reward, which the item's title tells.
class ContentsRow : public Component {
public:
    static constexpr size_t Places = 4;

    struct Place {
        Ref<Image> icon;
        Ref<Label> amount;
    };
    std::vector<Place> places;

    static Ref<ContentsRow> Make(SceneObject& parent);

    /// What has no place is left out.
    void Show(const std::vector<gameContent::Reward>& rewards);
};

}
