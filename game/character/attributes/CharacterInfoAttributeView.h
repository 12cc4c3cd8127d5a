#pragma once

#include <memory>
#include <string>

#include "engine/data/Enum.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace gear {
struct GearModelInfoData;
}

namespace character {

struct CharacterDisplayConfig;
struct CharacterModelInfoData;

ENUM(CharacterAttributeTypes, Tier, Rarity, PlayStyle, Generation, NftId, Name, RecruitSlots, PassId, SeasonId)

/// One line about a champ, gear item or pass. A card gives its item to all its rows, and each takes what it shows.
/// Records and display blocks may be null.
class CharacterInfoAttributeView : public Component {
public:
    using Record = std::shared_ptr<CharacterModelInfoData>;
    using Config = std::shared_ptr<CharacterDisplayConfig>;

    CharacterAttributeTypes thisAttributeType{};
    // Each of these may be absent.
    Ref<Image> attributeBG;
    Ref<Image> attributeIcon;
    Ref<Label> attributeValue;
    /// The background takes it with every text.
    Color bgColor{0, 0, 0, 1};

    /// Hands the record's display block on.
    virtual void SetAttributeData(const Record& record);
    virtual void SetAttributeData(const Config&) {}
    virtual void SetGearAttributeData(const gear::GearModelInfoData&) {}
    void SetAttributeText(std::string text);

protected:
    static constexpr const char* NotAvailable = "N/A";

    explicit CharacterInfoAttributeView(CharacterAttributeTypes type) : thisAttributeType(type) {}
};

namespace attributes {
SceneObject& MakeBox(SceneObject& parent, float size);
void AddParts(CharacterInfoAttributeView& view, SceneObject& box, float size);
}

/// A row of that class on a round ground, with letters of that size. It shrinks where room is short.
template <std::derived_from<CharacterInfoAttributeView> T>
Ref<T> MakeAttributeRow(SceneObject& parent, float size = 24) {
    SceneObject& box = attributes::MakeBox(parent, size);
    return box.Add<T>([&](T& view) { attributes::AddParts(view, box, size); });
}

}
