#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "game/character/ItemList.h"

namespace character {

class CharacterSpawner;

/// What a tab of the champ's screen shows. The champ stands behind it, so it leaves the middle of the screen clear.
class ChampTab : public Component {
public:
    virtual void Initialize(Ref<CharacterSpawner> spawner, const Item& champ, const std::string& triggerSource) = 0;
    /// Another tab is opened, or the screen closes. It may come twice, and before the first `Initialize`.
    virtual void Reset() = 0;
};

}
