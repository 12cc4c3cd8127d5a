/*
 * Builds the prize card of a tournament lobby and fills it from one event. Make lays out the
 * heading, the prize table, the fades at both ends of its scroll view and the popup. Initialize
 * then clears what an earlier event left, stores the new event, adds its rows and fits the view to
 * their number. The info button reads the stored event when clicked, which is why its handler is
 * added only once an event is there.
 */
#include "game/tournament/prizes/TournamentLobbyPrizePoolInfo.h"

#include "engine/ui/Layout.h"
#include "engine/ui/Widgets.h"
#include "game/api/AppModule.h"
#include "game/character/EnumExtensions.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/theme/UIGradient.h"

namespace tournament {

namespace {

// Up to this many rows the view neither scrolls nor shows its fades.
constexpr size_t RowsInSight = 3;
/// With a part of the next, which shows that there are more.
constexpr float MostRows = 3.4f;

/// Lets the rows fade into the card at the view's lower (0) or upper (1) edge.
Ref<Image> MakeFade(SceneObject& view, float edge) {
    auto fade = MakeWidget<Image>("Fade", view);
    // A drag that begins on the fade must still reach the rows below it.
    fade->catchesTouches = false;
    Rect& rect = *Pin(fade->Owner(), {0, edge}, {0, edge > 0 ? 8 : 20}).Get<Rect>();
    rect.anchorMax.x = 1;
    fade->Owner().Add<UIGradient>([&](UIGradient& gradient) {
        // The two alphas are mirrored: edge 1 gives 1 and 0, edge 0 gives 0 and 1, so one function
        // serves both ends.
        gradient.m_color1 = Tone::Card().WithAlpha(edge);
        gradient.m_color2 = Tone::Card().WithAlpha(1 - edge);
    });
    return fade;
}

}

Ref<TournamentLobbyPrizePoolInfo> TournamentLobbyPrizePoolInfo::Make(SceneObject& column, SceneObject& screen) {
    SceneObject& card = Column(column, {.gap = 8, .inset = 14, .color = Tone::Card()});
    card.name = "PrizePool";
    return card.Add<TournamentLobbyPrizePoolInfo>([&](TournamentLobbyPrizePoolInfo& pool) {
        SceneObject& heading = Row(card);
        Icon(heading, "trophy");
        Grow(WriteLine(heading, "Prize Pool", 34))->bold = true;
        pool.infoButton = SignButton(heading, "i", Tone::Quiet());
        pool.MakePrizeTable(card);
        // Found through the row holder, so the table has to be made first.
        pool.rewardScrollView = pool.rewardItemHolder->GetInParents<ScrollView>();
        SceneObject& view = pool.rewardScrollView->Owner();
        pool.upperScrollOverlay = &MakeFade(view, 1)->Owner();
        pool.lowerScrollOverlay = MakeFade(view, 0);
        pool.prizePoolInfoPopup = TournamentLobbyPrizePoolInfoPopup::Make(screen);
    });
}

void TournamentLobbyPrizePoolInfo::Initialize(std::shared_ptr<const gameContent::BattleEvent> event) {
    // Comes first so that a second event neither adds the click handler twice nor puts its rows
    // below the old ones.
    Reset();
    battleEvent = std::move(event);
    SetVisible(infoButton, battleEvent->IsMultiEntryTournament());
    infoButton->onClick.Add(this, &TournamentLobbyPrizePoolInfo::OnInfoClicked);
    ShowRows(*battleEvent);
    // Has to follow ShowRows, as it counts the rows just added.
    InitializeScrollView();
}

void TournamentLobbyPrizePoolInfo::Reset() {
    infoButton->onClick.Remove(this, &TournamentLobbyPrizePoolInfo::OnInfoClicked);
    ClearRows();
}

void TournamentLobbyPrizePoolInfo::InitializeScrollView() {
    bool scrolls = addedEntries.size() > RowsInSight;
    rewardScrollView->SetEnabled(scrolls);
    SetVisible(upperScrollOverlay, scrolls);
    SetVisible(lowerScrollOverlay, scrolls);
    // With 88 + 6 per row, three rows make 282 and fit whole; four or more stop at 3.4 rows,
    // 319.6, and scroll. No rows give a height of 0.
    float rows = std::min(static_cast<float>(addedEntries.size()), MostRows);
    FixSize(rewardScrollView->Owner(), {-1, rows * (TournamentLobbyPrizeReward::Height + 6)});
    ForceRebuild(rewardScrollView);
    // Set after the rebuild, so that the position applies to the new height and not to that of the
    // previous event.
    rewardScrollView->SetVerticalPosition(1);
    if (scrolls) SetColor(lowerScrollOverlay, LowerOverlayColor());
}

// Only the event's first placement counts. The first entry whose mode maps to the same location
// gives the colour; without placements or a match it is white.
Color TournamentLobbyPrizePoolInfo::LowerOverlayColor() const {
    const auto& placements = battleEvent->placementDataList;
    for (const auto& [mode, color] : lowerScrollOverlayColors)
        if (!placements.empty() && EnumExtensions::GetPlacementLocation(mode) == placements.front().placementLocation)
            return color;
    return {1, 1, 1, 1};
}

void TournamentLobbyPrizePoolInfo::OnInfoClicked() {
    const auto* game = battleEvent->gameIdToGameDataMap.Find(api::AppModule::GetGameId());
    // An event without an entry for this game, or an entry without rules, still opens the popup,
    // with empty rules.
    bool hasRules = game && game->bannerRulesText;
    prizePoolInfoPopup->ShowPopup(hasRules ? *game->bannerRulesText : gameContent::BannerRulesText(), nullptr);
}

}
