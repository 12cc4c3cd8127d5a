/*
 * Passes the champ screen's calls on to the CharacterSellInfo in sellInfo, which Make sets and
 * both overrides use without a check.
 */
#pragma once

#include "game/inventory/champ/panel/ChampTab.h"

namespace marketplace {

class CharacterSellInfo;

/// "Sell" on the champ's screen.
class SellTab : public character::ChampTab {
public:
    Ref<CharacterSellInfo> sellInfo;

    static Ref<ChampTab> Make(SceneObject& place);

    void Initialize(Ref<character::CharacterSpawner> spawner, const character::Item& champ,
                    const std::string& triggerSource) override;
    void Reset() override;
};

}
