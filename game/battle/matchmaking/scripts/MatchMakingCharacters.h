#pragma once

#include "engine/content/ContentInstance.h"
#include "game/character/ItemList.h"
#include "game/character/model/CharacterModel.h"

namespace battle::scripts {

/// The two champs of a match, standing side by side: the player's on the left, the opponent's on the right.
class MatchMakingCharacters : public Component {
public:
    static constexpr int OwnSide = -1;

    /// The champs' parent.
    Ref<SceneObject> scroller;
    /// Is copied below each champ.
    Ref<SceneObject> shadowTemplate;
    Ref<SceneObject> m_searchEffect;
    /// Places on the narrowest screen and on the widest one.
    Vec3 leftPlayerPosMin{0.33f, -0.35f, -0.15f}, leftPlayerPosMax{0.33f, -0.12f, 0.04f};
    Vec3 rightPlayerPosMin{-0.33f, -0.35f, -0.15f}, rightPlayerPosMax{-0.33f, -0.12f, 0.04f};
    Vec3 leftPlayerRotation{0, -22, 0}, rightPlayerRotation{0, 26, 0};

    /// Any index but `OwnSide` is the opponent's. A champ that has no model is left out.
    void LoadModels(const character::Item& champ, int index);
    void SetSearchEffect(bool enable);
    void Clear();
    void DestroyOpponent();

private:
    struct Spawn {
        std::shared_ptr<ContentInstance> instance;
        bool isOpponent;
    };

    Routine SpawnCharacter(std::shared_ptr<ContentInstance> instance, Vec3 position, Vec3 rotation,
                           character::Item champ);
    Routine PostInitialize(Ref<character::CharacterModel> model);
    static void Remove(const Spawn& spawn);

    /// Those that are on their way too.
    std::vector<Spawn> characters_;
};

}
