/*
 * Picks the variant of a worn item that goes with the champ's other gear, and puts clones of its
 * pieces on the champ. Setup comes before Spawn, which uses the parent and material id stored
 * there. Spawn records the chosen variant's id, and the rules of other items read it, so a choice
 * can change once another item has spawned; VariantUpdate then swaps the pieces.
 */
#include "game/character/model/GearSlotItem.h"

#include "game/core/presentation/Layer.h"

namespace character {

bool GearSlotItem::GearSlotVariantRule::Match(const GearSlotItem& item) const {
    return ruleLocation == item.gearLocation && std::ranges::count(requireTypes, item.spawnedVariant) > 0;
}

bool GearSlotItem::GearSlotVariant::Matches(const GearSlotItem& item) const {
    return std::ranges::any_of(rules, [&](const GearSlotVariantRule& rule) { return rule.Match(item); });
}

void GearSlotItem::Setup(Ref<SceneObject> newParent, std::string newMaterialId, bool isGamePlay) {
    parent = newParent;
    materialId = std::move(newMaterialId);
    isGamePlayCharacter = isGamePlay;
}

const GearSlotItem::GearSlotVariant* GearSlotItem::GetVariant(const Items& champItems) const {
    // The order of the champ's items counts before the order of the variants: if the second
    // variant matches the first item and the first variant only the second item, the second
    // variant wins.
    for (const Ref<GearSlotItem>& item : champItems)
        for (const GearSlotVariant& variant : variants)
            if (variant.Matches(*item)) return &variant;
    return variants.empty() ? nullptr : &variants.front();
}

void GearSlotItem::Spawn(const Items& champItems, Color skinColor, bool initialSpawn) {
    if (const GearSlotVariant* variant = GetVariant(champItems)) {
        spawnedVariant = variant->Id;
        for (const Ref<CharacterPiece>& piece : variant->pieces) {
            if (!piece) continue;
            // Appends without clearing, so the pieces of an earlier variant have to go through
            // Remove first.
            auto& instance = instances.emplace_back(Clone(piece, parent));
            instance->Initialize(materialId, skinColor, initialSpawn);
            if (!isGamePlayCharacter) instance->Owner().layer = Layer::UICharacter;
        }
    }
    Owner().SetActive(false); // it only holds the originals
}

void GearSlotItem::VariantUpdate(const Items& champItems, Color skinColor) {
    const GearSlotVariant* variant = GetVariant(champItems);
    if (!variant || variant->Id == spawnedVariant) return;
    // False keeps this item alive, since Spawn clones the next variant from the originals it
    // holds.
    Remove(false);
    Spawn(champItems, skinColor, false);
}

void GearSlotItem::Remove(bool destroy) {
    for (const Ref<CharacterPiece>& piece : std::exchange(instances, {}))
        if (piece) piece->Remove();
    if (destroy) Destroy(&Owner());
}

Color GearSlotItem::GetSkinColor() const {
    for (const Ref<CharacterPiece>& piece : instances)
        if (Color color = piece->GetSkinColor(materialId); color != CharacterPiece::NoColor) return color;
    return CharacterPiece::NoColor;
}

void GearSlotItem::SetMaterialOverride(const std::shared_ptr<Material>& material) {
    for (const Ref<CharacterPiece>& piece : instances) piece->AssignMaterial(material, CharacterPiece::NoColor);
}

void GearSlotItem::SwitchToStandardMaterial() {
    for (const Ref<CharacterPiece>& piece : instances) piece->ResetMaterials();
}

void GearSlotItem::Reset() { variants = {{.Id = "a", .pieces = Owner().GetAllInChildren<CharacterPiece>(true)}}; }

}
