#pragma once

#include <string>
#include <vector>

#include "game/inventory/champ/stats/CharacterCosmeticStat.h"

namespace character {

/// The traits of a champ's looks. Their icons move once for each champ.
class CharacterCosmeticsInfo : public Component {
public:
    std::vector<Ref<CharacterCosmeticStat>> stats;

    /// A row for each kind.
    static Ref<CharacterCosmeticsInfo> Make(SceneObject& parent);

    void Initialize(const Item& champ, bool animate);
    void Reset() { animateStats_ = true; }
    /// "OWL,SUNNY,"
    std::string GetCosmeticsMessage() const;

private:
    void OnDisplayedCharacterChanged(const Item&) { Reset(); }

    bool animateStats_ = true;
};

}
