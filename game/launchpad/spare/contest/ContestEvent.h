#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/gameContent/data/BattleEvent.h"

namespace launchpad::platform {

/// An event's name, prize and fee, on the ground of its tier.
class ContestEvent : public Component {
public:
    /// With the card's index.
    Event<int> OnClicked;
    /// Green, purple, bronze, silver, gold.
    std::array<std::shared_ptr<Sprite>, 5> bgSprites;
    Ref<Rect> titleRT;
    Ref<Image> backgroundImage, rewardImage, entryFeeImage;
    Ref<Label> title, rewardText, entryFeeText;

    /// An empty one in a column.
    static Ref<ContestEvent> Make(SceneObject& parent);

    void Initialize(int index, const gameContent::BattleEvent& event);
    void OnClick() { OnClicked(eventIndex_); }

private:
    void ShowTier(gameContent::TierEnum tier);

    int eventIndex_ = 0;
};

}
