/*
 * Lists an event's prizes as rows cloned from two templates, one for ranked places and one for
 * single-player runs. MakePrizeTable has to build the list and both templates before ShowRows can
 * clone them, and addedEntries keeps the clones so that ClearRows removes them but not the
 * templates.
 */
#include "game/tournament/prizes/PrizeTable.h"

#include "engine/scene/Clone.h"
#include "engine/ui/Widgets.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/ui/build/Build.h"

namespace tournament {

namespace {

template <class Kind>
Ref<Kind> MakeRow(SceneObject& list) {
    constexpr float TrophyWidth = 68;
    SceneObject& box = Row(list, {.gap = 8, .inset = 6, .color = Tone::Back()});
    box.name = "PrizeRow";
    // The template lives in the same list as its clones, so it is switched off to stay out of
    // sight.
    box.SetActive(false);
    return box.Add<Kind>([&](Kind& row) {
        Spacer(box, 4);
        // Takes the spare width, which pushes the prizes to the end of the row. The 12 is the
        // inset of 6 above and below: a Kind of height 88 leaves 76.
        SceneObject& place = Grow(FixSize(MakeWidget<Rect>("Place", box)->Owner(), {-1, Kind::Height - 12}));
        row.trophyImage = Icon(place, "medal_gold");
        Pin(row.trophyImage->Owner(), {0, 0.5f}, {TrophyWidth, 52});
        row.placeText = WriteLine(place, "");
        Stretch(row.placeText->Owner());
        // The text starts at 68 + 8 = 76, clear of the trophy.
        row.placeText->GetRect().SetOffsets({TrophyWidth + 8, 0}, {0, 0});
        row.placeTrophies = {NamedPicture("medal_gold"), NamedPicture("medal_silver"), NamedPicture("medal_bronze")};
        row.MakePrizeGrid(box);
    });
}

}

void PrizeTable::MakePrizeTable(SceneObject& column) {
    rewardItemHolder = &List(column, {.gap = 6});
    rewardItemTemplate = MakeRow<TournamentLobbyPrizeReward>(*rewardItemHolder);
    rewardItemSinglePlayerTemplate = MakeRow<TournamentLobbySinglePlayerReward>(*rewardItemHolder);
}

void PrizeTable::ShowRows(const gameContent::BattleEvent& event) {
    ClearRows();
    const auto& ranges = event.RewardList();
    if (!event.IsSinglePlayerBattleEvent()) {
        for (const gameContent::RangedReward& range : ranges)
            addedEntries.emplace_back(Clone(rewardItemTemplate, rewardItemHolder))->Initialize(range);
        return;
    }
    // Goes backwards, so the last range becomes the top row.
    for (auto level = ranges.rbegin(); level != ranges.rend(); ++level) {
        auto row = Clone(rewardItemSinglePlayerTemplate, rewardItemHolder);
        // The size is read before the row is added, so it is the row's position from the top: of
        // three ranges the third gets 0 and the first gets 2.
        row->Initialize(*level, level->minRank, static_cast<int>(addedEntries.size()));
        addedEntries.push_back(row);
    }
}

void PrizeTable::ClearRows() {
    // The member is emptied before anything is destroyed, so it never holds rows that are going
    // away. Rows that are already gone are skipped.
    for (const auto& row : std::exchange(addedEntries, {}))
        if (row) Destroy(&row->Owner());
}

}
