#pragma once

#include "engine/animation/Animator.h"
#include "engine/data/Enum.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"
#include "game/character/ItemList.h"

namespace character {

ENUM(CharacterCosmeticStatType, Character, Mood, Racket, Feels, Bling, Moves, Style)

/// One trait of a champ's looks. The row is hidden for a champ who lacks it.
class CharacterCosmeticStat : public Component {
public:
    Ref<Label> label;
    CharacterCosmeticStatType statType{};
    /// May be absent.
    Ref<Animator> iconAnimator;

    void Initialize(const Item& champ, bool animateStat);
    /// In capitals; "NONE" without the trait.
    std::string GetCosmeticName() const;

private:
    Item characterModelData_;
};

}
