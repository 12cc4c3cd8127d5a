/*
 * Builds the contest page: the arena's button, a list that will hold placeholders, and for each
 * band a header and a column for cards, both hung on the scroll view's content and not in that
 * list. No event is read here. ContestTab receives the refs and card templates and fills the bands
 * when it starts or is first shown.
 */
#include "game/launchpad/contest/ContestPage.h"

#include <ranges>

#include "engine/ui/VerticalLayout.h"
#include "game/launchpad/arena/ArenaScreen.h"
#include "game/launchpad/contest/ContestCards.h"
#include "game/launchpad/contest/ContestTab.h"
#include "game/ui/build/Build.h"

namespace launchpad {

using gameContent::PlacementLocation;

namespace {

struct BandStyle {
    const char *title, *picture;
    PlacementLocation placement;
    bool isDaily = false;
};

/// From the top down.
constexpr BandStyle Bands[] = {
    {"Daily Contest", "gift", PlacementLocation::ContestSpecialEvents, true},
    {"One on One", "Racket", PlacementLocation::ContestPvp},
    {"Battles", "fire", PlacementLocation::ContestPvpBattle},
    {"Tournaments", "trophy", PlacementLocation::Tournament},
    {"Practice", "target", PlacementLocation::Practice},
};

/// As wide as the list and as high as its content, but placed by no layout.
SceneObject& Floating(SceneObject& box, std::string name) {
    box.name = std::move(name);
    Rect& rect = *FitHeight(Pin(box, {0.5f, 1}, {0, 0})).Get<Rect>();
    rect.anchorMin.x = 0;
    rect.anchorMax.x = 1;
    // Hidden at first; ContestTab::InitBand shows it if the band's placement has events.
    box.SetActive(false);
    return box;
}

ContestTabEvents MakeBand(SceneObject& content, const BandStyle& style) {
    ContestTabEvents band{.EventName = style.title,
                          .placementLocation = style.placement,
                          .EventTemplate = style.isDaily ? &MakeDailyContestCard : &MakeContestCard,
                          .tournamentTemplate = &MakeTournamentCard,
                          .showButton = !style.isDaily,
                          .DailyContest = style.isDaily};
    band.EventParent = &Floating(Column(content), band.EventName);
    SceneObject& header = Floating(Row(content), band.EventName + " header");
    band.EventHeader = &header;
    FixSize(Icon(header, style.picture), {44, Touchable})->preserveAspect = true;
    band.headerName = Grow(Write(header, style.title, Large));
    band.button = IconButton(header, "arrow_down");
    // The arrow is taken as the button's first child. Its angle is what later tells an open band
    // from a closed one.
    band.buttonImage = band.button->Owner().Child(0)->Get<Image>();
    return band;
}

}

void FillContestPage(LobbyPage& page) {
    MakeArena(page);
    page.root.Add<ContestTab>([&](ContestTab& tab) {
        tab.arenaButton = Tappable(page.body, "<sprite=Racket> Arena", Tone::Gold());
        SceneObject& places = List(page.body, {.gap = 12});
        // The placeholders copy their heights from the bands, so this layout must stack them
        // without sizing them.
        places.Get<VerticalLayout>()->controlHeight = false;
        tab.placeHolderParent = &places;
        tab.scrollRect = places.GetInParents<ScrollView>();
        tab.singlePlayEventTemplate = &MakeSinglePlayCard;
        // Backwards, because ContestTab puts each new placeholder first among its siblings:
        // Practice is built first and pushed down by the rest, and Daily Contest, built last, ends
        // on top.
        for (const BandStyle& style : Bands | std::views::reverse) {
            tab.contestTabEvents.push_back(MakeBand(tab.scrollRect->content->Owner(), style));
            tab.placementLocations.push_back(style.placement);
            // A copy of the band, whose refs lead to the same objects as those of the one in the
            // vector.
            if (style.isDaily) tab.dailyContestEventTab = tab.contestTabEvents.back();
        }
    });
}

}
