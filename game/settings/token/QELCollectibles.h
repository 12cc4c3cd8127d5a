#pragma once

#include <vector>

#include "game/character/ItemList.h"
#include "game/settings/token/QELStates.h"

namespace inventory {
class CharacterItem;
}

namespace settings {

/// The token wallet's tab of the player's champs: those to be revealed, the soonest first, then the others by number.
class QELCollectibles : public QELStates {
public:
    Ref<SceneObject> noCollectibles;
    Ref<inventory::CharacterItem> m_characterTemplate;
    std::vector<Ref<inventory::CharacterItem>> characterItems;
    character::Items characterModelInfos;

    /// Inactive, over its whole parent.
    static Ref<QELCollectibles> Make(SceneObject& parent);

    void EnterState(const Text& triggerSource) override;
    void ExitState() override { Owner().SetActive(false); }
    /// Makes the cards.
    void Init();
    void Clear();

    void OnCreated() override;

private:
    void SetTheCharactersOrder();
    void PopulateData();
    void LoadNewRevealedItem();
    void FetchCharacters();
};

}
