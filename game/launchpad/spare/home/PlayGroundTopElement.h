#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"
#include "game/gameContent/EventList.h"

namespace launchpad::platform {

enum class PGTopType : uint8_t { FeaturedCash, FeaturedVirtual, Ad, Invite, AddMoney };

/// A card of the carousel on the platform's home page.
class PlayGroundTopElement : public Component {
public:
    /// For ad, money, invitation, a cash event, another event.
    std::vector<std::shared_ptr<Sprite>> bgSprites;
    Ref<Image> backgroundImage, bottomImage;
    Ref<Label> title, bottomText1, bottomText2;

    /// With its index.
    Event<int> OnClicked;

    /// In the middle of its parent.
    static Ref<PlayGroundTopElement> Make(SceneObject& parent);

    void Initialize(int eventIndex, PGTopType type, std::shared_ptr<gameContent::BattleEvent> eventData = nullptr);
    void PopulateData();
    PGTopType Type() const { return type_; }
    const std::shared_ptr<gameContent::BattleEvent>& EventData() const { return eventData_; }
    void OnClick() { OnClicked(eventIndex_); }

private:
    PGTopType type_{};
    int eventIndex_ = 0;
    std::shared_ptr<gameContent::BattleEvent> eventData_;
};

}
