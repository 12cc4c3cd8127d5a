/*
 * Holds the champ of one list entry, reports it when chosen and scales the entry. isSelected has
 * to be set before SelectedUpdated, which reads it at once.
 */
#include "game/character/model/CharacterItem.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Layout.h"

namespace character {

void CharacterItem::Initialize(const Champ& config, bool selected) {
    if (auto parent = Owner().Parent()) layoutGroup = parent->Get<Rect>();
    CharacterModelData = config;
    isSelected = selected;
    Owner().SetActive(true);
    if (selected) Place().SetLocalScale(selectedScale);
}

void CharacterItem::Selected() {
    if (CharacterSelected) CharacterSelected(CharacterModelData);
}

void CharacterItem::SelectedUpdated() {
    Tween::Scale(this, isSelected ? selectedScale : unselectedScale, 0.3).OnUpdate(WhileAlive(this, [this] {
        // The list has to follow each step of the changing size.
        ForceRebuild(layoutGroup);
    }));
}

}
