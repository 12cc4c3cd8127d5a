/*
 * Lays out the facts about a piece of gear and passes the gear on to the views that show them. The
 * layout is made once; `Show` can then be called again for another item.
 */
#include "game/shop/cards/GearFacts.h"

#include "game/character/attributes/CharacterInfoPlayStyleAttributeView.h"
#include "game/character/attributes/CharacterInfoRarityAttributeView.h"
#include "game/character/grades/CharacterGradesInfo.h"
#include "game/inventory/gear/CharacterGearCollection.h"
#include "game/inventory/gear/GearRewardsInfo.h"
#include "game/ui/build/Boxes.h"

namespace shop {

using namespace character;

Ref<GearFacts> GearFacts::Make(SceneObject& parent, float size, bool isNarrow) {
    SceneObject& column = Column(parent, {.gap = size / 2, .align = Align::Center});
    column.name = "GearFacts";
    return column.Add<GearFacts>([&](GearFacts& facts) {
        facts.gradesInfo = CharacterGradesInfo::Make(column, size * 1.4f);
        auto makeRow = [&]() -> SceneObject& { return Row(column, {.gap = size / 2, .align = Align::Center}); };
        SceneObject& row = makeRow();
        // In a wide column rarity, play style and set share one row. In a narrow one the play
        // style moves to a row below, and the set stays beside the rarity.
        SceneObject& playStyle = isNarrow ? makeRow() : row;
        facts.attributeViews = {MakeAttributeRow<CharacterInfoRarityAttributeView>(row, size),
                                MakeAttributeRow<CharacterInfoPlayStyleAttributeView>(playStyle, size)};
        // The sizes follow that of the letters: with 18, the set gets 36, the grades 25.2 and the
        // gaps 9.
        facts.collection = inventory::CharacterGearCollection::Make(row, size * 2);
        facts.gearRewardsInfo = inventory::GearRewardsInfo::Make(column);
    });
}

void GearFacts::Show(const GearInfo& info) {
    Owner().SetActive(info.gear != nullptr);
    // The views keep their former gear here, which doesn't show since the whole column is hidden.
    if (!info.gear) return;
    for (const auto& view : attributeViews) view->SetGearAttributeData(*info.gear);
    gradesInfo->Initialize(info.record, false, 0);
    gearRewardsInfo->Initialize(info.gear, info.record);
    collection->SetGearCollectionImage(info.record, true);
}

}
