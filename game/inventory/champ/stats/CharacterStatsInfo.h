#pragma once

#include <vector>

#include "engine/ui/CanvasGroup.h"
#include "game/character/ItemList.h"
#include "game/inventory/champ/stats/CharacterStatRow.h"

namespace inventory {
class CharacterGearCollection;
}

namespace character {

/// A champ's five strengths, and whether he wears a full set. The numbers count up once for each champ.
class CharacterStatsInfo : public Component {
public:
    std::vector<Ref<CharacterStatRow>> stats;
    Ref<SceneObject> setBonusParent;
    Ref<inventory::CharacterGearCollection> collection;
    Ref<CanvasGroup> setBonusCanvasGroup;
    float bonusDisabledAlpha = 0.4f;

    static Ref<CharacterStatsInfo> Make(SceneObject& parent);

    /// The ability engine then has this champ on the player's side.
    void Initialize(const Item& record, bool animate);
    void UpdateSetBonus();
    /// The next champ's numbers count up.
    void Reset() { animateStats_ = true; }

private:
    void OnDisplayedCharacterChanged(const Item&) { Reset(); }

    Item currentCharacterModelData_;
    bool animateStats_ = true, setBonusActive_ = false;
};

}
