#pragma once

#include <memory>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"
#include "game/character/ItemList.h"

namespace gear {
struct GearModelInfoData;
}

namespace inventory {

/// A small badge with the first letters of a gear set.
class CharacterGearCollection : public Component {
public:
    static constexpr size_t ABBREVIATION_CHARACTERS = 3;

    Ref<Image> collectionImage;
    Ref<Label> collectionName;
    std::shared_ptr<Sprite> hasCollectionIcon, noCollectionIcon;

    static Ref<CharacterGearCollection> Make(SceneObject& parent, float size = 56);

    /// Of a gear item; null is one without a set.
    void SetGearCollectionImage(const character::Item& record, bool showCollection);
    void SetGearCollectionImage(const gear::GearModelInfoData& gear);

private:
    void Show(const std::string& setId, bool hasCollection);
};

}
