#pragma once

#include "engine/ui/list/ListView.h"
#include "game/character/ItemList.h"
#include "game/settings/token/QELStates.h"

namespace settings {

/// The token wallet's tab of the player's champs: those to be revealed, the soonest first, then the others by number.
class QELCollectibles : public QELStates {
public:
    Ref<SceneObject> noCollectibles;
    /// Its items are `inventory::CharacterItem`s.
    Ref<ListView> list;
    character::Items characterModelInfos;

    /// Inactive, over its whole parent.
    static Ref<QELCollectibles> Make(SceneObject& parent);

    void EnterState(const Text& triggerSource) override;
    void ExitState() override { Owner().SetActive(false); }
    void Init();

    void OnCreated() override;

private:
    void SetTheCharactersOrder();
    Ref<ListItem> CardAt(int index);
    void LoadNewRevealedItem();
    void FetchCharacters();
};

}
