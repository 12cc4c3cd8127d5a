#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/character/model/CharacterPiece.h"
#include "game/gear/GearSubType.h"

namespace character {

/// What a champ wears in one place. It keeps the pieces of several variants and shows the one that goes with the rest
/// of the champ's gear.
class GearSlotItem : public Component {
public:
    using Items = std::vector<Ref<GearSlotItem>>;

    /// Wants another place to show one of these variants.
    struct GearSlotVariantRule {
        gear::GearLocation ruleLocation{};
        std::vector<std::string> requireTypes;
        bool Match(const GearSlotItem& item) const;
    };
    /// One rule that matches is enough.
    struct GearSlotVariant {
        std::string Id;
        std::vector<Ref<CharacterPiece>> pieces;
        std::vector<GearSlotVariantRule> rules;
        bool Matches(const GearSlotItem& item) const;
    };

    gear::GearLocation gearLocation{};
    /// The first one is shown when no rule matches.
    std::vector<GearSlotVariant> variants;

    /// Empty before the first one.
    std::string spawnedVariant;
    std::vector<Ref<CharacterPiece>> instances;
    Ref<SceneObject> parent;
    std::string materialId;
    bool isGamePlayCharacter = false;

    void Setup(Ref<SceneObject> newParent, std::string newMaterialId, bool isGamePlay);
    void Spawn(const Items& champItems, Color skinColor, bool initialSpawn);
    /// Spawns again only when another variant goes with the champ's gear now.
    void VariantUpdate(const Items& champItems, Color skinColor);
    /// Null without variants.
    const GearSlotVariant* GetVariant(const Items& champItems) const;
    /// Takes the pieces off the champ; `destroy` ends this item too.
    void Remove(bool destroy);

    /// `CharacterPiece::NoColor` when no piece shows any.
    Color GetSkinColor() const;
    void SetMaterialOverride(const std::shared_ptr<Material>& material);
    void SwitchToStandardMaterial();

    /// For whoever prepares a template: one variant "a" of all pieces below.
    void Reset();
};

}
