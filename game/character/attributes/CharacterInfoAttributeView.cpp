/*
 * Holds what attribute rows share: passing a record on as its display block, writing text on a
 * coloured ground, and building the parts. MakeBox makes the box, then AddParts fills it for a
 * view whose constructor has already set its type.
 */
#include "game/character/attributes/CharacterInfoAttributeView.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace character {

void CharacterInfoAttributeView::SetAttributeData(const Record& record) {
    SetAttributeData(record ? record->CharacterConfig() : nullptr);
}

void CharacterInfoAttributeView::SetAttributeText(std::string text) {
    // A changed bgColor shows only from the next text on, so set it first.
    SetColor(attributeBG, bgColor);
    SetText(attributeValue, std::move(text));
}

// A size of 24 gives an inset of 8.
SceneObject& attributes::MakeBox(SceneObject& parent, float size) {
    return Row(parent, {.gap = 6, .inset = size / 3, .align = Align::Center});
}

void attributes::AddParts(CharacterInfoAttributeView& view, SceneObject& box, float size) {
    box.name = EnumName(view.thisAttributeType);
    view.bgColor = Tone::Back();
    view.attributeBG = RoundGround(Cover(box, Tone::None, "Ground")->Owner(), view.bgColor);
    view.attributeBG->catchesTouches = false;
    // Rows of other types get no icon, and their attributeIcon stays unset.
    if (view.thisAttributeType == CharacterAttributeTypes::PlayStyle) view.attributeIcon = Icon(box, "Astrik", size);
    view.attributeValue = WriteLine(box, "", size);
}

}
