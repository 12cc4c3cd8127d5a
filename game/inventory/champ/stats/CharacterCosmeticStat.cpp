/*
 * Looks up one trait of a champ by its kind and writes it into a row, or hides the row. Initialize
 * stores the champ first, because GetCosmeticName reads it from there.
 */
#include "game/inventory/champ/stats/CharacterCosmeticStat.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/gear/GearModelInfo.h"
#include "game/ui/OptionalParts.h"

namespace character {

namespace {

constexpr const char* None = "NONE";

}

void CharacterCosmeticStat::Initialize(const Item& champ, bool animateStat) {
    characterModelData_ = champ;
    SetPartEnabled(iconAnimator, animateStat);
    if (animateStat && iconAnimator) iconAnimator->Play("Animate");
    std::string name = GetCosmeticName();
    // A trait whose value is itself "none" comes back in capitals and hides the row too.
    Owner().SetActive(!name.empty() && name != None);
    SetText(label, name);
}

std::string CharacterCosmeticStat::GetCosmeticName() const {
    auto config = characterModelData_ ? characterModelData_->CharacterConfig() : nullptr;
    if (!config) return None;
    // The trait's name need only contain the kind's name, in any case, and the first match wins.
    auto found = std::ranges::find_if(
        config->traits, [&](const Attribute& trait) { return ContainsIgnoreCase(trait.name, EnumName(statType)); });
    if (found == config->traits.end() || found->value.IsEmpty()) return None;
    // A racket is told by the name of its template.
    auto gear = gear::GearModelInfo::Instance()->FindGearAnyCase(found->value.Str());
    return gear ? gear->GetDisplayName(true) : ToUpper(found->value);
}

}
