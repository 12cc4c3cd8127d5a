/*
 * Builds one row for each kind of trait, in the order of the enum, and passes a champ on to all of
 * them. A flag lets the icons move once, until a change of the displayed champ sets it again.
 */
#include "game/inventory/champ/stats/CharacterCosmeticsInfo.h"

#include "game/character/ChampEvents.h"
#include "game/ui/build/Build.h"

namespace character {

Ref<CharacterCosmeticsInfo> CharacterCosmeticsInfo::Make(SceneObject& parent) {
    SceneObject& rows = Column(parent, {.gap = 6});
    rows.name = "Cosmetics";
    return rows.Add<CharacterCosmeticsInfo>([&](CharacterCosmeticsInfo& info) {
        for (CharacterCosmeticStatType type : EnumValues<CharacterCosmeticStatType>()) {
            SceneObject& row = Row(rows, {.gap = 16, .inset = 10, .color = Tone::Card()});
            Share(WriteLine(row, EnumName(type), Normal, Tone::Dim()));
            // The component sits on the row itself, so hiding its owner hides the name of the kind
            // as well.
            info.stats.push_back(row.Add<CharacterCosmeticStat>([&](CharacterCosmeticStat& stat) {
                stat.statType = type;
                stat.label = Share(WriteLine(row, "", Normal));
            }));
        }
    });
}

void CharacterCosmeticsInfo::Initialize(const Item& champ, bool animate) {
    // Removing first keeps it at one subscription, however often this is called.
    ChampEvents::OnDisplayedCharacterChanged->Remove(this, &CharacterCosmeticsInfo::OnDisplayedCharacterChanged);
    ChampEvents::OnDisplayedCharacterChanged->Add(this, &CharacterCosmeticsInfo::OnDisplayedCharacterChanged);
    for (const auto& stat : stats) stat->Initialize(champ, animate && animateStats_);
    animateStats_ = false;
}

std::string CharacterCosmeticsInfo::GetCosmeticsMessage() const {
    std::string message;
    // Reads the labels, so Initialize must have run. Hidden rows count too, as "NONE,".
    for (const auto& stat : stats) message += stat->label->text + ",";
    return message;
}

}
