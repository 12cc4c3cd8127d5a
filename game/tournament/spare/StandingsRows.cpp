/*
 * Builds the widgets for one place of the standings: a flat row for the list or for pinning, and a
 * step for the podium. Both makers create labels, picture and gradient, store them in the item's
 * fields and leave the object inactive until the item's Initialize fills it and turns it on. The
 * labels for separate virtual and ticket winnings stay unset here.
 */
#include "game/tournament/spare/StandingsRows.h"

#include "engine/ui/Widgets.h"
#include "game/authentication/pictures/OthersProfilePicUpdater.h"
#include "game/ui/build/Build.h"
#include "game/ui/theme/UIGradient.h"

namespace tournament::scripts {

namespace {

using Item = tournament::TournamentResultListItem;

Item::PlaceColors Glow(Color color) { return {color, Lerp(color, Tone::Back(), 0.45f)}; }
// The order is the place's index, so the first entry belongs to the winner.
std::vector<Item::PlaceColors> Medals() {
    return {Glow({0.66f, 0.46f, 0.04f, 1}), Glow({0.42f, 0.47f, 0.58f, 1}), Glow({0.58f, 0.29f, 0.12f, 1})};
}

void AddGround(SceneObject& box, const Item::PlaceColors& colors) {
    RoundGround(box, {1, 1, 1, 1});
    box.Add<UIGradient>([&](UIGradient& gradient) {
        gradient.m_color1 = colors.bgGradientTop;
        gradient.m_color2 = colors.bgGradientBottom;
    });
}

// Picture and hourglass are both made; Initialize shows the picture for a taken place and the
// hourglass for an open one.
void AddFace(Item& item, SceneObject& row, float size) {
    SceneObject& face = FixSize(MakeWidget<RawImage>("Picture", row), Vec2(size))->Owner();
    face.Get<RawImage>()->color = Tone::Quiet();
    item.profilePicture = face.Add<profile::OthersProfilePicUpdater>();
    item.unknownPlayerImage = &Icon(row, "hourglass", size)->Owner();
}

}

void TournamentResultsPodiumPlaceHolder::FinalInitialize(int place, bool hasBonusReward) {
    // The namespace is needed: both classes share a name, and without it the method would call
    // itself without end.
    tournament::TournamentResultsPodiumPlaceHolder::FinalInitialize(place, hasBonusReward);
    // StateText leaves the score empty for an ended player in the first three places, so it is
    // written here, without the caption. Other states keep their text.
    if (m_tournamentResult && m_tournamentResult->State == battle::PlayerState::ENDED) score->text = GetScore();
}

Ref<TournamentResultListItem> MakeStandingsRow(SceneObject& parent, bool isOwn) {
    SceneObject& row = FixSize(Row(parent, {.gap = 12, .inset = 8}), {-1, StandingsRowHeight});
    row.name = isOwn ? "Pinned" : "Entry";
    row.SetActive(false);
    Color ground = isOwn ? Lerp(Tone::Card(), Tone::Accent(), 0.6f) : Tone::Card();
    AddGround(row, {ground, ground});
    return row.Add<TournamentResultListItem>([&](Item& item) {
        item.placeText = FixSize(WriteLine(row, "", 34), {64, -1});
        item.placeText->alignment = Align::Center;
        item.placeText->bold = true;
        AddFace(item, row, 64);
        SceneObject& texts = Share(Column(row, {.gap = 2}));
        item.userName = WriteLine(texts, "");
        item.userName->bold = true;
        item.score = WriteLine(texts, "", Small);
        // 80 high: the row's 96 less its inset of 8 above and below.
        item.winnings = FixSize(WriteLine(row, "", 26, Tone::Gold()), {250, StandingsRowHeight - 16});
        item.winnings->alignment = Align::MiddleRight;
        Spacer(row, 0);
        // The own row gets no medal colours, so Paint leaves its lit ground alone.
        if (!isOwn) item.placeColors = Medals();
    });
}

Ref<TournamentResultsPodiumPlaceHolder> MakePodiumPlace(SceneObject& row, int placeIndex) {
    // This outer object stays active and holds the share of the row while the player inside is
    // still hidden.
    SceneObject& share = Share(MakeWidget<Rect>("Place", row)->Owner());
    SceneObject& place = Stretch(MakeWidget<Rect>("Player", share)->Owner());
    place.SetActive(false);
    return place.Add<TournamentResultsPodiumPlaceHolder>([&](TournamentResultsPodiumPlaceHolder& item) {
        // Every step gets the heights of all three places, because FinalInitialize picks by the
        // player's rank. A bonus lifts the first by 0.04 and the third by 0.14.
        item.placeSettings = {{0.6f, 0.64f}, {0.53f, 0.62f}, {0.46f, 0.6f}};
        SceneObject& bar = Stretch(Column(place, {.gap = 0, .inset = 8, .align = Align::Center}));
        AddGround(bar, Medals()[placeIndex]);
        item.placeBar = bar.Get<Rect>();
        item.placeBar->anchorMax.y = item.placeSettings[placeIndex].anchorMax;
        item.placeText = WriteLine(bar, "", Large);
        item.score = WriteLine(bar, "", Small);
        item.winnings = WriteLine(Grow(MakeWidget<Rect>("Winnings", bar)->Owner()), "", 26, Tone::Gold());
        item.winnings->alignment = Align::Center;
        Stretch(item.winnings->Owner());

        // Pinned to the top edge of the bar, so the player rises with the step when its height
        // changes.
        SceneObject& player = Pin(Column(bar, {.gap = 2, .align = Align::Center}), {0.5f, 1}, {220, 108}, {0, 112});
        SceneObject& face = Centered(player);
        AddFace(item, face, 72);
        item.userName = WriteLine(player, "", Small);
        item.userName->bold = true;
        item.firstPlaceTrophy = &Pin(Icon(face, "trophy")->Owner(), {0.5f, 0.5f}, Vec2(52), {66, 0});
        item.bonusWinnings = WriteLine(face, "Bonus", 22, Tone::Good());
        Pin(item.bonusWinnings->Owner(), {0.5f, 0.5f}, {66, 32}, {-74, 0}).SetActive(false);
    });
}

}
