/*
 * Builds the object trees of the result cards and of the reward item, and hands each part to the
 * component that fills it later. The three card makers share MakeCard, which lays out the frame,
 * the champ's window, the name plate, the score and the ribbons, and then calls `more` for what
 * one kind of card has besides. MakeRewardItem stands apart and builds a template. Texts that
 * depend on the result start empty or as a question mark.
 */
#include "game/battle/results/screen/ResultCards.h"

#include "engine/ui/LayoutElement.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Widgets.h"
#include "game/battle/results/screen/Entrance.h"
#include "game/ui/build/Build.h"

namespace battle {

namespace {

// The rim of 6 and the inner inset of 4, on both sides, leave 320 - 12 - 8 = 300, which is the
// width of Window. Change one of them and the others have to follow.
constexpr float CardWidth = 320, Rim = 6;
/// A champ's picture, and the part of it that a card shows.
const Vec2 Picture{300, 488}, Window{300, 290};

/// Across the card's upper edge.
Ref<Label> Ribbon(SceneObject& card, const std::string& picture, const std::string& text, Color color) {
    SceneObject& ribbon = Row(card, {.gap = 8, .inset = 8, .color = color, .align = Align::Center});
    // The scale of 2.2 lets the ribbon shrink into place, and as Entrance starts when its object
    // is enabled, a ribbon switched on later still makes its entrance then.
    Entrance::Give(Pin(ribbon, {0.5f, 1}, {270, 62}, {0, 14}), 2.2f);
    Icon(ribbon, picture, 44);
    auto label = WriteLine(ribbon, text, 34, TextColorOn(color));
    label->bold = true;
    return label;
}

// From the text up to the ribbon that holds it. This works as long as Ribbon puts the label
// directly into its row; switching off the label alone would leave the coloured strip and its
// icon.
Ref<SceneObject> Around(const Ref<Label>& label) { return label->Owner().Parent(); }

// The picture is 488 high and the window 290, so the mask has to cut 198 of it. The offset of 44
// moves the picture up, so that part of the cut falls at its top.
Ref<Image> MakeWindow(SceneObject& inside) {
    SceneObject& window = FixSize(MakeWidget<Rect>("Window", inside)->Owner(), Window);
    window.Add<Image>([](Image& ground) { ground.color = Tone::Card(); });
    window.Add<Mask>();
    Pin(Icon(window, "Racket")->Owner(), Vec2(0.5f), Vec2(120));
    auto champ = MakeWidget<Image>("Champ", window);
    Pin(champ->Owner(), {0.5f, 1}, Picture, {0, 44});
    return champ;
}

void FillNamePlate(PlayerCard& card, SceneObject& inside) {
    // Only the height is fixed here; -1 leaves the width to the layout, as in the other calls with
    // -1.
    SceneObject& plate = FixSize(Row(inside, {.gap = 10, .inset = 6, .align = Align::Center}), {-1, 64});
    SceneObject& face = FixSize(MakeWidget<RawImage>("Face", plate)->Owner(), Vec2(48));
    card.nftProfilePicUpdater = face.Add<profile::OthersProfilePicUpdater>();
    card.userName = WriteLine(plate, "");
    card.userName->bold = true;
    card.userNameBG = &plate;
}

/// `more` adds to the card and to the column inside it.
template <class Card>
Ref<Card> MakeCard(SceneObject& row, bool isOwn, const std::function<void(Card&, SceneObject&, SceneObject&)>& more) {
    SceneObject& frame = Column(row, {.inset = Rim, .color = isOwn ? Tone::Accent() : Tone::Bad()});
    frame.name = isOwn ? "OwnCard" : "OpponentCard";
    // The opponent's card starts 0.12 after the player's own, so the two do not land together.
    Entrance::Give(FixSize(frame, {CardWidth, -1}), 0.6f, isOwn ? 0 : 0.12);
    return frame.Add<Card>([&](Card& card) {
        SceneObject& inside = Column(frame, {.gap = 0, .inset = 4, .color = Tone::Back(), .align = Align::Center});
        card.characterBG = MakeWindow(inside);
        FillNamePlate(card, inside);
        card.scoreText = FixSize(WriteLine(inside, "?", 80), {-1, 96});
        // The ribbons of a card are pinned to the same spot, also the one for a high score, so two
        // shown at once would cover each other. This one has no text yet; the next two have theirs
        // for good.
        card.winnerText = Ribbon(frame, "crown", "", Tone::Gold());
        card.winnerLabel = Around(card.winnerText);
        card.battlePlayerWinIndicator = Around(Ribbon(frame, "crown", "VICTORY", Tone::Gold()));
        card.battlePlayerLoseIndicator = Around(Ribbon(frame, "knockedOut", "K.O.", Tone::Bad()));
        // The plain card passes nullptr, which makes an empty function, and calling that would
        // throw. It runs last, so what it adds to the column comes below the score.
        if (more) more(card, frame, inside);
    });
}

Ref<Label> Remark(SceneObject& inside) { return FixSize(WriteLine(inside, "", Small, Tone::Gold()), {-1, 36}); }

Ref<TournamentRank> MakeRank(SceneObject& frame) {
    SceneObject& badge = Row(frame, {.gap = 4, .inset = 8, .color = Tone::Shade, .align = Align::Center});
    // Measured from the frame's upper left corner: -290 + 56 = -234, which keeps the badge at the
    // lower part of the window even if Window gets another height.
    Pin(badge, {0, 1}, {170, 60}, {16, -Window.y + 56});
    return badge.Add<TournamentRank>([&](TournamentRank& rank) {
        rank.holder = badge.Get<Rect>();
        rank.rankImage = Icon(badge, "medal", 40);
        rank.rankValue = WriteLine(badge, "", Large, Tone::Gold());
        rank.rankSprites = {NamedPicture("rocket"), NamedPicture("medal")};
    });
}

}

Ref<PvpResultPlayerCard> MakePvpCard(SceneObject& row, bool isOwn) {
    return MakeCard<PvpResultPlayerCard>(row, isOwn, nullptr);
}

Ref<SinglePlayPvpResultPlayerCard> MakeSinglePlayCard(SceneObject& row) {
    // Built as the player's own card, with the accent rim and no delay.
    return MakeCard<SinglePlayPvpResultPlayerCard>(row, true, [](auto& card, SceneObject& frame, SceneObject& inside) {
        card.highscoreBG = Around(Ribbon(frame, "trophy", "NEW HIGH SCORE", Tone::Gold()));
        card.seasonHighscoreText = Remark(inside);
    });
}

Ref<TournamentResultPlayerCard> MakeTournamentCard(SceneObject& row, bool isOwn) {
    return MakeCard<TournamentResultPlayerCard>(row, isOwn, [&](auto& card, SceneObject& frame, SceneObject& inside) {
        card.highScoreText = Remark(inside);
        // An opponent's card leaves this maker without a rank, so tournamentRank has to be tested
        // before use.
        if (isOwn) card.tournamentRank = MakeRank(frame);
    });
}

Ref<RewardUI> MakeRewardItem(SceneObject& row, SceneObject& sky) {
    SceneObject& item = Column(row, {.gap = 2, .inset = 10, .color = Tone::Card(), .align = Align::Center});
    item.name = "Reward";
    // Switched off before Entrance is added, so that the spring waits for a copy that is switched
    // on.
    item.SetActive(false);
    item.Add<LayoutElement>([](LayoutElement& wish) { wish.preferredWidth = 176; });
    Entrance::Give(item, 0.3f, 0.25);
    auto reward = item.Add<RewardUI>([&](RewardUI& view) {
        view.rewardAmountFadeAlpha = 0.8f;
        view.rewardBG = item.Get<Image>();
        view.rewardTypeIcon = Icon(Centered(item), "gift", 64);
        view.rewardAmount = FixSize(WriteLine(item, "", Large, Tone::Gold()), {-1, 48});
        view.rewardName = FixSize(WriteLine(item, "", 22, Tone::Dim()), {-1, 28});
        view.defaultSfx = std::make_shared<AudioClip>("Results_Coin", 0.2f);
        view.XpAudioClip = std::make_shared<AudioClip>("Results_XP", 0.2f);
        view.ChampAudioClip = std::make_shared<AudioClip>("Results_Champ", 0.2f);
    });
    item.Add<UI_Reward>([&](UI_Reward& flight) {
        flight.parent = &sky;
        flight.spawnRadius = 120;
        // The ranges add up to between 0.55 and 0.9 for one icon, and their spread keeps the icons
        // from moving as one block.
        flight.spawnRandomDurationMin = 0.2f, flight.spawnRandomDurationMax = 0.35f;
        flight.destinationDurationMin = 0.35f, flight.destinationDurationMax = 0.55f;
        flight.destinationScaleType = DestinationScalingType::ScaleTowards;
        flight.destinationScale = 0.5f;
    });
    return reward;
}

}
