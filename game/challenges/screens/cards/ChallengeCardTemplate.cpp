// How a `ChallengeCardView` is put together.

#include "engine/ui/Widgets.h"
#include "game/challenges/screens/cards/ChallengeCardView.h"
#include "game/challenges/screens/cards/QuestBackground.h"
#include "game/challenges/screens/popups/ChallengeHeroPopup.h"
#include "game/challenges/screens/rewards/ChallengeRewardView.h"
#include "game/rewards/flight/RewardAnimDestinationSelector.h"
#include "game/ui/build/Build.h"
#include "game/ui/effects/ClipSwell.h"

namespace challenges {

namespace {

// Shared by the claim and go buttons. UpdateCardState shows one or the other, so the swap does not
// change the space taken.
const Vec2 ButtonSize(150, Touchable);

// A tinted layer over the parent, inactive until needed. It catches no touches, so buttons beneath
// it can still be tapped.
SceneObject& Veil(SceneObject& parent, const char* name, Color color) {
    SceneObject& veil = Stretch(MakeWidget<Rect>(name, parent)->Owner());
    RoundGround(veil, color)->catchesTouches = false;
    veil.SetActive(false);
    return veil;
}

/// It breathes while its flag "Normal" is set.
void LetBreathe(SceneObject& button) {
    button.Add<launchpad::ClipSwell>([](launchpad::ClipSwell& swell) { swell.strengths = {{"Normal", 0.05f}}; });
    button.Add<Animator>([](Animator& made) {
        // The flag names must match those that SetCollectable sets. It keeps the two opposed, so
        // the button moves between resting and breathing as it becomes claimable or not.
        made.controller = std::make_shared<AnimatorController>(
            AnimatorController{.clips = {{"Disabled"}, {.name = "Normal", .loop = true}},
                               .transitions = {{.parameter = "Normal", .to = "Normal", .from = "Disabled"},
                                               {.parameter = "Disabled", .to = "Disabled", .from = "Normal"}}});
    });
}

// The title must exist before the background, which is given the label. Pill returns the label
// inside it, so premiumTag takes that label's parent in order to hide the whole pill and not just
// its text.
void FillHeader(ChallengeCardView& card, SceneObject& row) {
    card.titleLabel = Share(WriteLine(row, "", Normal + 2));
    card.titleLabel->bold = true;
    card.premiumTag = Pill(row, "PREMIUM", Tone::Gold(), 20)->Owner().Parent();
    card.levelLabel = Pill(row, "", Tone::Back(), 22);
    card.questBackground = QuestBackground::Make(row, card.titleLabel);
}

// The invite and hero buttons are bound here, once, when the card is built. The claim and go
// buttons get their handlers in Initialize instead.
void FillDescription(ChallengeCardView& card, SceneObject& row) {
    SceneObject& texts = Share(Column(row, {.gap = 4}));
    card.descriptionLabel = Write(texts, "", Small + 2);
    card.questTimer = QuestTimer::Make(texts);
    card.inviteButton = Tappable(row, "INVITE");
    card.inviteButton->onClick.Bind(Ref(&card), &ChallengeCardView::ShareApp);
    card.heroButton = SignButton(row, "i", Tone::Quiet());
    card.heroButton->onClick.Bind(Ref(&card), &ChallengeCardView::OpenHeroPopup);
}

void FillProgress(ChallengeCardView& card, SceneObject& row) {
    card.progressSlider = Grow(ProgressBar(row, Tone::Good(), 40));
    SceneObject& bar = card.progressSlider->Owner();
    // Pinned to the right edge of the bar's fill, so the sparkles travel with its end as the value
    // grows.
    card.progressParticles =
        &Pin(Icon(card.progressSlider->fill->Owner(), "sparkles")->Owner(), {1, 0.5f}, Vec2(44), {18, 0});
    card.progressOverlay = &Veil(bar, "Done", Tone::Back().WithAlpha(0.5f));
    card.pointsLabel = WriteLine(bar, "", Small);
    card.pointsLabel->alignment = Align::Center;
    card.pointsLabel->bold = true;
    // Spans the whole bar rather than its fill, which keeps the text centred at any progress.
    Stretch(card.pointsLabel->Owner());
}

void FillActions(ChallengeCardView& card, SceneObject& row) {
    card.progressBlock = &Share(Row(row));
    FillProgress(card, *card.progressBlock);
    // The holder receives the views that UpdateChallengeData lists from the template. The template
    // itself sits beside it in the row, so it is not one of the views destroyed when the level
    // changes.
    card.rewardHolder = &Row(row, {.gap = 8});
    card.rewardTemplate = ChallengeRewardView::Make(row, 96);
    card.collectButton = FixSize(Tappable(row, "CLAIM", Tone::Good()), ButtonSize);
    card.collectLabel = LabelOf(card.collectButton);
    LetBreathe(card.collectButton->Owner());
    card.goButton = FixSize(Tappable(row, "GO"), ButtonSize);
}

}

// Builds the card inactive and without a quest; Initialize fills and activates it. The labels,
// buttons and overlays made here are what the card's update methods write to, so those need a card
// built this way.
Ref<ChallengeCardView> ChallengeCardView::Make(SceneObject& parent, SceneObject& sky,
                                               const Ref<ChallengeHeroPopup>& heroPopup) {
    SceneObject& root = Column(parent, {.gap = 0, .inset = 8, .color = Tone::Card()});
    root.name = "Quest";
    root.SetActive(false);
    // Puts the pivot at the top edge, so a change in height moves the bottom of the card and not
    // its top.
    root.Get<Rect>()->pivot.y = 1;
    return root.Add<ChallengeCardView>([&](ChallengeCardView& card) {
        card.heroPopup = heroPopup;
        card.isSelfTimerRunning = true;
        FillHeader(card, Row(root, {.inset = 10}));
        SceneObject& body = Column(root, {.gap = 8, .inset = 10});
        FillDescription(card, Row(body));
        FillActions(card, Row(body));
        card.disabledOverlay = &Veil(root, "Locked", Tone::Back().WithAlpha(0.32f));

        // A point without size. PlayShieldCoinAnimation moves it onto a reward's icon before each
        // flight.
        card.flyFrom = &Pin(MakeWidget<Rect>("FlyFrom", root)->Owner(), {0.5f, 0.5f}, Vec2(0));
        card.rewardAnimDestinationSelector =
            card.flyFrom->Add<RewardAnimDestinationSelector>([&](RewardAnimDestinationSelector& selector) {
                selector._ui_Reward = card.flyFrom->Add<UI_Reward>([&](UI_Reward& flight) { flight.parent = &sky; });
            });
    });
}

}
