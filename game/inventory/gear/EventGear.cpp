/*
 * Finds the filter of the current battle event and tells whether a held piece passes it. The piece
 * is judged by running the filter over the held gear of its kind and looking for it in the result.
 */
#include "game/inventory/gear/EventGear.h"

#include "game/character/CharacterModelInfo.h"
#include "game/character/filter/FilterExtensions.h"
#include "game/character/model/References.h"

namespace inventory {

using character::Item;

std::shared_ptr<FilterSet> EventGear::Filter() {
    // Both the references and the filter set in them may be missing; either way the caller gets
    // null.
    Ref<character::References> references = *character::References::Instance;
    return references ? references->BattleEventFilterSet : nullptr;
}

// With all gear of its kind: whether a filter restricts anything depends on what there is.
bool EventGear::IsAllowed(const FilterSet& event, const character::CharacterModelInfoData& gear) {
    character::Items held;
    for (const Item& one : character::CharacterModelInfo::Instance()->GearModelInfoDatas)
        if (one->gearSubType == gear.gearSubType) held.push_back(one);
    // Pieces are matched by characterId. One that isn't among the held gear can't be in the
    // result, so it counts as not allowed.
    return std::ranges::any_of(FilterExtensions::FilteredNft(event, held),
                               [&](const Item& one) { return one->characterId == gear.characterId; });
}

}
