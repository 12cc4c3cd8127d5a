#pragma once

#include <string>
#include <vector>

#include "engine/app/Global.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/character/ItemList.h"

namespace character {
class NFTProperties;
}
namespace profile {
class OthersProfilePicUpdater;
}

namespace inventory {

/// The card of one champ in the token wallet. Until the champ is revealed it counts down to that.
class CharacterItem : public Component {
public:
    /// A countdown is over.
    static inline Global<Event<>> OnTimerCompleteAction;

    bool isRevealed = false;
    Ref<Label> m_id, m_name, m_gen, m_skillType, m_timer;
    Ref<Label> m_stamina, m_agility, m_accuracy, m_rally, m_shotmaker;
    Ref<SceneObject> m_revealSceneObject, m_nonRevealSceneObject, m_Revealing, m_RevealingSoon;
    Ref<profile::OthersProfilePicUpdater> charImage;
    std::vector<Ref<character::NFTProperties>> m_nftProperties;

    /// An inactive one to copy.
    static Ref<CharacterItem> Make(SceneObject& column);

    void Initialize(const character::Item& champ);
    const std::string& GetId() const { return id_; }

private:
    void SetProperties(const character::Item& champ);
    Routine CountDown(int64_t remaining);

    std::string id_;
    Running timeRoutine_;
};

}
