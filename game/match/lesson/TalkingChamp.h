#pragma once

#include "game/character/carousel/ChampWindow.h"

namespace fue {

/// The player's champ beside what he says.
class TalkingChamp : public Component {
public:
    /// He is as high as it, and stands on its lower edge.
    static Ref<TalkingChamp> Make(SceneObject& place);

    void Talk();

    void OnEnabled() override;

private:
    Ref<story::ChampWindow> window_;
    Ref<character::CharacterSpawner> spawner_;
    Ref<character::CharacterModel> champ_;
};

}
