/*
 * Builds the rows of strengths with the set bonus below, and fills them for a champ. Initialize
 * first brings the bonus up to date, then loads the champ into the ability engine, and only then
 * lets the rows read their numbers from it. The numbers count up once, until a change of the
 * displayed champ or Reset allows it again.
 */
#include "game/inventory/champ/stats/CharacterStatsInfo.h"

#include "game/character/ChampEvents.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/gear/FullSet.h"
#include "game/gear/GearAbilityManager.h"
#include "game/inventory/gear/CharacterGearCollection.h"
#include "game/ui/build/Build.h"

namespace character {

namespace {

constexpr float BarHeight = 34;

/// The bars lie in one place behind name and number: the longest lowest, so that each of the others covers its part.
Ref<CharacterStatRow> MakeRow(SceneObject& parent, CharacterStatType type) {
    // The longest bar is the row itself, and the other two are its children, stretched over it.
    Ref<Slider> longest = ProgressBar(parent, Tone::Gold(), BarHeight);
    SceneObject& box = longest->Owner();
    box.name = EnumName(type);
    return box.Add<CharacterStatRow>([&](CharacterStatRow& row) {
        row.statType = type;
        row.setBonusProgressbar = longest;
        auto above = [&](Color color) {
            Ref<Slider> bar = ProgressBar(box, color, BarHeight);
            // Their ground is made clear; otherwise it would hide the longer bars beneath.
            Stretch(bar->Owner()).Get<Image>()->color = Tone::None;
            return bar;
        };
        // Made before the bar of the champ's own value, which is the shortest and has to lie on
        // top.
        row.withGearValueProgressbar = above(Tone::Good());
        row.statProgressbar = above(Tone::Accent());
        SceneObject& texts = Stretch(Row(box, {.gap = 8}));
        // Keeps name and number 12 away from the ends of the bar.
        texts.Get<Rect>()->SetOffsets({12, 0}, {-12, 0});
        row.statLabel = Share(WriteLine(texts, "", Small));
        row.statTotalText = WriteLine(texts, "", Small);
        row.statTotalText->bold = true;
    });
}

}

Ref<CharacterStatsInfo> CharacterStatsInfo::Make(SceneObject& parent) {
    SceneObject& rows = Column(parent, {.gap = 10});
    rows.name = "Stats";
    return rows.Add<CharacterStatsInfo>([&](CharacterStatsInfo& info) {
        for (CharacterStatType type : EnumValues<CharacterStatType>()) info.stats.push_back(MakeRow(rows, type));
        SceneObject& bonus = Row(rows, {.gap = 10});
        info.setBonusParent = &bonus;
        info.setBonusCanvasGroup = bonus.Add<CanvasGroup>();
        info.collection = inventory::CharacterGearCollection::Make(bonus, 40);
        // The picture for a champ without a full set.
        info.collection->noCollectionIcon = NamedPicture("lock");
        WriteLine(bonus, "Set bonus", Small, Tone::Gold());
    });
}

void CharacterStatsInfo::Initialize(const Item& record, bool animate) {
    currentCharacterModelData_ = record;
    setBonusActive_ = false;
    if (setBonusParent) UpdateSetBonus();
    // Has to come before the rows: they ask the engine for numbers without naming a champ, and
    // would otherwise show those of the one loaded earlier.
    if (auto engine = *gear::GearAbilityManager::Instance)
        engine->InitializeGearAbilities(record, true, true, false, false);
    // Removed before it is added, so that repeated calls leave a single subscription.
    ChampEvents::OnDisplayedCharacterChanged->Remove(this, &CharacterStatsInfo::OnDisplayedCharacterChanged);
    ChampEvents::OnDisplayedCharacterChanged->Add(this, &CharacterStatsInfo::OnDisplayedCharacterChanged);
    for (const auto& row : stats) row->Initialize(animate && animateStats_);
    // Used up by any call, even one that asked for no movement.
    animateStats_ = false;
}

void CharacterStatsInfo::UpdateSetBonus() {
    // Cleared first, so that the set of the champ before doesn't stay when this one has none.
    if (collection) collection->SetGearCollectionImage(nullptr, false);
    // Needs a stored champ, so Initialize has to come before any direct call. The piece handed
    // back only serves to pick the collection's picture.
    std::optional<Item> lastPiece = gear::FullSet(*currentCharacterModelData_);
    setBonusActive_ = lastPiece.has_value();
    if (setBonusCanvasGroup) setBonusCanvasGroup->alpha = setBonusActive_ ? 1 : bonusDisabledAlpha;
    if (collection && lastPiece) collection->SetGearCollectionImage(*lastPiece, true);
}

}
