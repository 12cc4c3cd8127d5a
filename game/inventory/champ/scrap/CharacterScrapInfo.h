#pragma once

#include "game/inventory/champ/panel/ChampTab.h"

namespace character {

/// "Scrap" on the champ's screen: opens the popup that asks.
class CharacterScrapInfo : public ChampTab {
public:
    static Ref<ChampTab> Make(SceneObject& place);

    void Initialize(Ref<CharacterSpawner> spawner, const Item& champ, const std::string& triggerSource) override;
    void Reset() override {}
};

}
