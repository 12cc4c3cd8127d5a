/*
 * Builds the contest page's cards in code and hands their labels, buttons and groups to
 * ContestTabEvent's fields. Make adds the card's own type to a new object, and FillCard lays out
 * what the types share; a null caption leaves out the prizes and the players. Parts that show only
 * at times are built at once and switched off. The daily card is a contest card with a reminder
 * animation and a result overlay added.
 */
#include "game/launchpad/contest/ContestCards.h"

#include "engine/ui/LayoutElement.h"
#include "engine/ui/Widgets.h"
#include "game/launchpad/contest/ContestEvent.h"
#include "game/launchpad/contest/EventMission.h"
#include "game/launchpad/contest/EventUnlockHandler.h"
#include "game/launchpad/contest/SinglePlayEvent.h"
#include "game/launchpad/contest/TournamentEvent.h"
#include "game/launchpad/effects/PlayTransparentEffect.h"
#include "game/ui/build/Build.h"
#include "game/ui/effects/ClipSwell.h"
#include "game/ui/widgets/InPlaceOf.h"

namespace launchpad {

namespace {

constexpr float CardHeight = 140, CountdownHeight = 32, PrizeHeight = 50, PrizeSize = 36;

template <class Part>
Ref<Part> Hidden(Ref<Part> part) {
    part->Owner().SetActive(false);
    return part;
}

Ref<Label> Remark(SceneObject& parent, std::string text, Color color = Tone::Dim()) {
    auto label = Write(parent, std::move(text), Small, color);
    label->wrapping = false;
    return label;
}

// The strengths are keyed by clip name, so a key has to match a name in clips to have a meaning.
Ref<Animator> Swelling(SceneObject& object, std::vector<AnimationClip> clips, std::map<std::string, float> strengths) {
    object.Add<ClipSwell>([&](ClipSwell& swell) { swell.strengths = std::move(strengths); });
    return object.Add<Animator>([&](Animator& animator) {
        animator.controller = std::make_shared<AnimatorController>(AnimatorController{.clips = std::move(clips)});
    });
}

// Returns the amount's label and gives back the whole group through the reference, so that picture
// and amount can be hidden together.
Ref<Label> Prize(SceneObject& row, const char* picture, Ref<SceneObject>& group) {
    group = &Row(row, {.gap = 6});
    // With the pivot at the left edge, a change of width or scale moves only the right side.
    group->Get<Rect>()->pivot.x = 0;
    Icon(*group, picture, 36);
    return FixSize(WriteLine(*group, "", PrizeSize, Tone::Gold()), {-1, PrizeHeight});
}

void AddPrizes(ContestTabEvent& card, SceneObject& row, const char* caption) {
    card.entryPoolRect = &row;
    card.winText = &Remark(row, caption)->Owner();
    card.prizePool = WriteLine(row, "", PrizeSize, Tone::Gold());
    card.QelPrizeText = Prize(row, "QEL", card.QelPrizePoolLayout);
    card.ticketPrizePool = Prize(row, "ticket", card.ticketPrizePoolLayout);
    card.virtualPrizePool = Prize(row, "coin", card.virtualPrizePoolLayout);
    card.secondaryPrizePlaceHolder =
        &FixSize(Hidden(MakeWidget<Rect>("Second prize", row))->Owner(), {170, PrizeHeight});
    card.bonusPrize = Hidden(Remark(row, "with bonus", Tone::Good()));
}

void AddFee(ContestTabEvent& card, SceneObject& face) {
    SceneObject& fee = FixSize(Column(face, {.gap = 2, .align = Align::Center}), {170, -1});
    card.entryFeeTitle = &Remark(fee, "Entry")->Owner();
    SceneObject& pill = FixSize(Row(fee, {.inset = 8, .color = Tone::Good(), .align = Align::Center}), {-1, 60});
    // The pill has an image of its own, which would otherwise take the taps meant for the face
    // behind it, the card's play button.
    pill.Get<Image>()->catchesTouches = false;
    // The width of 154 is the fee column's 170 less the pill's inset of 8 on both sides.
    card.cost = FixSize(WriteLine(pill, "", Normal, TextColorOn(Tone::Good())), {154, 52});
    card.cost->bold = card.cost->wrapping = true;
    card.cost->alignment = Align::Center;
    card.bonusCash = &Hidden(Write(fee, "100% bonus", 20, Tone::Gold()))->Owner();
}

/// Without a caption for them it has neither prizes nor players.
void FillCard(ContestTabEvent& card, const char* prizeCaption) {
    // It has to be a named local: a temporary would be gone at once, and this one lives until the
    // card is filled.
    AreaHue hue(AreaHue::Contests);
    SceneObject& root = card.Owner();
    root.Add<LayoutElement>()->preferredHeight = CardHeight;
    // Two groups are kept apart: this one on the root fades the whole card with its overlay, while
    // the one on "Face" affects the normal content alone.
    root.Add<PlayTransparentEffect>([&](PlayTransparentEffect& fade) { fade.canvasGroup = root.Add<CanvasGroup>(); });
    card.canvasGroup = Stretch(MakeWidget<Rect>("Face", root)->Owner()).Add<CanvasGroup>();

    SceneObject& face = Stretch(Row(card.canvasGroup->Owner(), {.inset = 18, .color = Tone::Card()}));
    card.playButton = MakeTappable(face);
    SceneObject& texts = Share(Column(face, {.gap = 0}));
    SceneObject& heading = Row(texts);
    card.title = WriteLine(heading, "", 36);
    card.title->bold = true;
    SceneObject& prizes = FixSize(Row(texts, {.gap = 10}), {-1, PrizeHeight});
    // Without a caption playerCount, prizePool and the other prize fields stay unset, so code
    // shared by all the cards must allow for that.
    if (prizeCaption) {
        SceneObject& players = Row(heading, {.gap = 4});
        Icon(players, "player", 26);
        card.playerCount = Remark(players, "");
        AddPrizes(card, prizes, prizeCaption);
    } else {
        card.title->text = "Bullseye Practice";
        Remark(prizes, "You and the ball machine");
    }
    card.timeDisplay = Hidden(FixSize(WriteLine(texts, "", Small, Tone::Dim()), {-1, CountdownHeight}));
    card.timeDisplayIconData.spriteIndexOrName = "clock";
    card.timeHolder = &card.timeDisplay->Owner();
    card.timeHolderWidgetHeight = CountdownHeight;
    card.unlockHandler = MakeLockRows(face);
    AddFee(card, face);
}

// The cover lies beside "Face" under the card's root, so hiding the face through its group leaves
// the cover in sight. It starts switched off.
Ref<EventMission> MakeMission(ContestTabEvent& card) {
    SceneObject& cover = Stretch(Row(card.Owner(), {.gap = 18, .inset = 18, .color = Tone::Quiet()}));
    cover.SetActive(false);
    cover.Add<InPlaceOf>()->covered = card.canvasGroup;
    return cover.Add<EventMission>([&](EventMission& mission) {
        SceneObject& texts = Share(Column(cover, {.gap = 0}));
        mission.headerName = WriteLine(texts, "", Small);
        mission.resultMessage = WriteLine(texts, "", Large, Tone::Gold());
        mission.notification = WriteLine(texts, "", Small);
        mission.winSparkle = &Hidden(Icon(cover, "confetti", 72))->Owner();
        mission.completeAnimation = Swelling(Hidden(Icon(cover, "medal", 72))->Owner(),
                                             {{"Rest"}, {.name = "Win", .length = 0.5f, .loop = true}, {"Loss", 2}},
                                             {{"Win", 0.4f}, {"Loss", -0.5f}});
    });
}

template <class Card>
Ref<ContestTabEvent> Make(SceneObject& parent, const char* prizeCaption) {
    return MakeWidget<Rect>("Card", parent)->Owner().Add<Card>([&](Card& card) { FillCard(card, prizeCaption); });
}

}

Ref<ContestTabEvent> MakeContestCard(SceneObject& parent) { return Make<ContestEvent>(parent, "Win"); }
Ref<ContestTabEvent> MakeTournamentCard(SceneObject& parent) { return Make<TournamentEvent>(parent, "Prize pool"); }
Ref<ContestTabEvent> MakeSinglePlayCard(SceneObject& parent) { return Make<SinglePlayEvent>(parent, nullptr); }

Ref<ContestTabEvent> MakeDailyContestCard(SceneObject& parent) {
    Ref<ContestTabEvent> card = MakeContestCard(parent);
    // The animator sits on the face and not on the root, so the result's overlay does not move
    // with the reminder.
    card->animator =
        Swelling(card->canvasGroup->Owner(), {{.name = "Remind", .length = 0.8f, .loop = true}}, {{"Remind", -0.04f}});
    // Remind loops and would not end by itself, so the animator starts disabled and has to be
    // enabled for a reminder.
    card->animator->SetEnabled(false);
    card->Mission = MakeMission(*card);
    return card;
}

}
