/*
 * Fills a list entry with a champ's name and animates its size when the selection changes.
 */
#include "game/launchpad/home/selector/CharacterItem.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Layout.h"
#include "game/character/CharacterModelInfoData.h"

namespace launchpad {

void CharacterItem::Initialize(const character::Item& champ, bool selected) {
    name->text = champ->GetCharacterDisplayName(false);
    CharacterConfig = champ;
    isSelected = selected;
    Owner().SetActive(true);
    if (selected) Place().SetLocalScale(Vec3(selectedScale));
}

void CharacterItem::SelectedUpdated() {
    Tween::Kill(this);
    // The list is laid out anew at each step of the tween, so the spacing follows the size.
    Tween::Scale(this, isSelected ? selectedScale : unselectedScale, 0.3).OnUpdate([list = Owner().Parent()] {
        ForceRebuild(list);
    });
}

}
