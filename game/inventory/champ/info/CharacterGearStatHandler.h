#pragma once

#include <memory>
#include <vector>

#include "engine/tween/TweenHandle.h"
#include "engine/ui/Button.h"
#include "game/character/ItemList.h"
#include "game/gear/GearSubType.h"
#include "game/inventory/champ/info/CharacterGearStats.h"

namespace gear {
struct GearModelInfoData;
}

namespace character {

class CharacterInfoAttributeView;

/// Beside the list of gear: what the champ wears of the list's category, or the piece that was tapped, and what it
/// does.
class CharacterGearStatHandler : public Component {
public:
    static constexpr double TWEEN_TIMER = 0.3;

    Ref<Label> gearName;
    std::vector<Ref<CharacterGearStats>> gearStatsList;
    Ref<Rect> uiHolderRT;
    /// Lit while the piece has the champ's play style.
    Ref<SceneObject> playStyleBonusParent, playStyleActiveBG, playStyleInActiveBG;
    Ref<CharacterInfoAttributeView> playStyleAttributeView;
    /// Leads to all that the piece does; the champ's own look has no more to tell.
    Ref<Button> infoButton;
    /// Where it stands while it is hidden and while it is shown.
    float uiTweenTarget = 320, uiTweenNormal = 13;

    /// At the right edge of the parent.
    static Ref<CharacterGearStatHandler> Make(SceneObject& parent);

    void Initialize(const Item& champ, gear::GearCategory category);
    void OnGearCardSelected(const Item& gear, bool isCardSelected, bool isDefaultGear);
    void OnTabSelected(const Text& filterName);
    void ShowPopup(bool show);
    void ShowGearAbilitiesPopup();

    void OnCreated() override;
    void OnFrame() override;

private:
    Item GearInSlot() const;
    void ShowGear(const Item& gear);
    void ShowDefaultGear();
    void ShowAbilities(const std::vector<std::pair<std::string, int>>& levels);
    void SetPlayStyleActive(bool active);

    Item gearModelData_, champData_;
    gear::GearCategory tabName_{};
    TweenHandle slide_;
};

}
