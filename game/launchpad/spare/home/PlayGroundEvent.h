#pragma once

#include <memory>
#include <vector>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"
#include "game/gameContent/EventList.h"

namespace launchpad::platform {

/// An event's button in the lower list of the platform's home page.
class PlayGroundEvent : public Component {
public:
    /// Green, purple, bronze, silver, gold.
    std::vector<std::shared_ptr<Sprite>> bgSprites;
    Ref<Image> backgroundImage, rewardImage, entryFeeImage;
    Ref<Label> title, rewardText, entryFeeText;

    /// With its index.
    Event<int> OnClicked;

    static Ref<PlayGroundEvent> Make(SceneObject& list);

    void Initialize(int eventIndex, std::shared_ptr<gameContent::BattleEvent> eventData);
    void PopulateData();
    void OnClick() { OnClicked(eventIndex_); }

private:
    int eventIndex_ = 0;
    std::shared_ptr<gameContent::BattleEvent> eventData_;
};

}
