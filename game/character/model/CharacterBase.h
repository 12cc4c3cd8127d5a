#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/character/ItemList.h"
#include "game/character/model/Footsteps.h"
#include "game/character/model/GearItems.h"
#include "game/character/model/GearSlotItem.h"
#include "game/character/model/VFX_CharacterPart.h"

namespace gear {
struct GearModelInfoData;
}

namespace character {

/// The body of a 3D champ: loads what it wears and puts it onto the skeleton "Root".
class CharacterBase : public Component {
public:
    std::shared_ptr<GearItems> availableItems;
    /// Holds the pieces; its parent is the champ object with the skeleton.
    Ref<SceneObject> meshes;
    Ref<Footsteps> footstepsSpawner;
    Ref<VFX_CharacterPart> bodyVFX, feetVFX, headVFX;
    /// The address of a template.
    std::string champUpgradeVFX;
    float upgradeVfxDestroyDelayTime = 2;

    /// As the head shows it.
    Color skinColor = CharacterPiece::NoColor;
    std::map<gear::GearLocation, Ref<GearSlotItem>> gearSlotItems;
    std::map<gear::GearLocation, std::string> loadedGearItems;
    /// From now on only variants change.
    bool firstLoaded = false;
    bool isGamePlayCharacter = false;
    Item charModelData;

    /// Dresses the champ. The ids are those of its own look, which equipped gear replaces. `onLoaded` is called once,
    /// when all has come that can be loaded.
    void SetupBaseCharacter(const Item& champ, const std::string& headId, const std::string& headAccId,
                            const std::string& handsAndFeetId, const std::string& bodyId, const std::string& materialId,
                            bool isGamePlay, bool isRenderCharacter, std::function<void()> onLoaded);
    void AttachItem(gear::GearLocation location, std::string itemId, std::string materialId, bool isGamePlay,
                    bool isRenderCharacter);
    void RemoveItem(gear::GearLocation location);

    /// On every piece, until they take their own materials again.
    void SetMaterialOverride(const std::shared_ptr<Material>& materialOverride);
    void SwitchToStandardMaterial();

    void PlayVFX();
    void StopVFX();
    void PlayUpgradeParticleFX();

    void OnCreated() override;

private:
    using Gear = std::shared_ptr<gear::GearModelInfoData>;
    struct Effect {
        Ref<VFX_CharacterPart> part;
        VFXCategory category{};
    };

    Gear FindEquipped(gear::GearLocation location) const;
    bool Wears(gear::GearLocation location, const std::string& gearId, const std::string& materialId) const;
    Routine AttachItemCo(Gear gear, gear::GearLocation location, std::string gearId, std::string materialId,
                         bool isGamePlay, bool isRenderCharacter);
    void Install(Ref<GearSlotItem> item, gear::GearLocation location, const std::string& gearId,
                 const std::string& materialId, bool isGamePlay);
    Effect EffectAt(gear::GearLocation location) const;
    void SwitchEffect(gear::GearLocation location, const std::string& effectId);
    void EndLoad();
    void AllGearLoaded();
    void SpawnOrUpdate(gear::GearLocation location, Color skin);
    GearSlotItem::Items SlotItems() const;

    /// Counts the wishes for each place: what arrives for an earlier one isn't put on.
    std::map<gear::GearLocation, int> wishes_;
    /// Items that are still to come.
    int loading_ = 0;
    std::vector<std::function<void()>> onLoaded_;
};

}
