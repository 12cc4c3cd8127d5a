#pragma once

#include <vector>

#include "engine/app/Global.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/character/ItemList.h"
#include "game/inventory/gear/popups/ItemPopup.h"

namespace character {
class CharacterInfoAttributeView;
}

namespace inventory {

class CharacterGearCollection;
class GearAbilityUI;

/// What a piece of gear does for a champ: its abilities, and the bonuses for his play style and for a full set, which
/// are faint while he doesn't get them.
class GearAbilitiesPopup : public ItemPopup {
public:
    static constexpr const char* Template = "popups/gear_abilities";

    Ref<SceneObject> equippedObject, equippedByNonActiveObject;
    std::vector<Ref<GearAbilityUI>> gearAbility;
    Ref<CharacterGearCollection> collection;
    Ref<Label> gradeText, rarityText;
    Ref<CanvasGroup> playStyleBonusCanvasGroup, setBonusCanvasGroup;
    Ref<character::CharacterInfoAttributeView> playStyleAttributeView;
    float bonusDisabledAlpha = 0.4f;

    static void Open(const character::Item& gear, const character::Item& champ, const std::string& triggerSource);

    /// The champ may be null.
    void Initialize(const character::Item& gear, const character::Item& champ);
    void OnHideCompleted() override { Close(); }

private:
    void SetGearEquippedStatus();
    void SetGearAbilityStats();
    void UpdateStatsAffected();

    character::Item gearInfoData_, currentCharacterModelData_;

    static inline Global<Ref<GearAbilitiesPopup>> open_;
};

}
