// How the small cards are put together.

#include "engine/ui/Widgets.h"
#include "game/challenges/spare/flip/ChallengeCardFlipController.h"
#include "game/challenges/spare/flip/ChallengeFlipCard.h"
#include "game/challenges/spare/flip/FlipChallengeCardView.h"
#include "game/ui/build/Build.h"

namespace challenges {

namespace {

// The height is that of a spot, the room that the cards of one place share; the reward size goes
// to each ChallengeRewardView template made below.
constexpr float Height = 150, RewardSize = 96;

/// A title row above a bar with its text, and rewards beside both.
struct SmallCard {
    SceneObject &root, &texts, &heading;
    Ref<Label> title;
    Ref<Slider> bar;
    Ref<Label> value;
    SceneObject& rewards;
};

// The order of creation is the order on screen: the title comes first in the heading, so pills and
// icons that callers add later follow it, and the rewards are made last, beside the texts.
SmallCard MakeSmallCard(SceneObject& parent) {
    SceneObject& root = Row(parent, {.inset = 18, .color = Tone::Card()});
    SceneObject& texts = Share(Column(root, {.gap = 8}));
    SceneObject& heading = Row(texts);
    Ref<Label> title = Share(WriteLine(heading, ""));
    title->bold = true;
    Ref<Slider> bar = ProgressBar(texts, Tone::Good(), 34);
    Ref<Label> value = WriteLine(bar->Owner(), "", Small);
    value->alignment = Align::Center;
    // The value is a child of the bar and stretched over it, so it stays centered on the bar
    // wherever a caller moves that.
    Stretch(value->Owner());
    return {root, texts, heading, title, bar, value, Row(root, {.gap = 8})};
}

SceneObject& MakeSpot(SceneObject& parent) { return FixSize(MakeWidget<Rect>("Spot", parent)->Owner(), {-1, Height}); }

template <class Card>
Ref<Card> MakeFadingCard(SceneObject& spot) {
    // Each call builds its own card in the same spot and stretches it, so the cards made for one
    // spot lie on top of each other and are told apart by their CanvasGroup.
    SmallCard look = MakeSmallCard(spot);
    return Stretch(look.root).Add<Card>([&](Card& card) {
        card.CanvasGroup = look.root.Add<CanvasGroup>();
        card.Title = look.title;
        card.progressLabel = look.value;
        card.progressSlider = look.bar;
        card.RewardsRoot = &look.rewards;
        card.TimerLabel = Pill(look.heading, "", Tone::Back(), 20);
        card.TimerLabelRoot = card.TimerLabel->Owner().Parent();
        // Decided while compiling, so a card type without this label can use the template as well.
        if constexpr (std::is_same_v<Card, SeasonProgressFlipCard>)
            card.seasonNextLevelLabel = Pill(look.heading, "", Tone::Gold(), 22);
    });
}

ChallengeFlipCard::Face MakeFace(const SmallCard& look) {
    const Vec2 BarSize(340, 34);
    Stretch(look.root);
    // The fill is as wide as its value says, not as its anchors do.
    Ref<Rect> fill = std::exchange(look.bar->fill, nullptr);
    // Pinned, the bar no longer follows the column, so a spacer of the same 34 units keeps its
    // place below the heading.
    Pin(look.bar->Owner(), {0, 0}, BarSize);
    Spacer(look.texts, BarSize.y);
    // The fill hangs on the middle of the bar's left edge and may shrink to a width of 0, so it
    // grows to the right.
    auto bar = Pin(fill->Owner(), {0, 0.5f}, BarSize).Add<SizeSlider>([](SizeSlider& made) { made.minVector.x = 0; });
    return {&look.root, &look.rewards, look.title, look.value, bar};
}

}

Ref<ChallengeCardFlipController> ChallengeCardFlipController::Make(SceneObject& parent, int dailyCards) {
    SceneObject& spot = MakeSpot(parent);
    return spot.Add<ChallengeCardFlipController>([&](ChallengeCardFlipController& controller) {
        controller.rewardViewTemplate = ChallengeRewardView::Make(spot, RewardSize);
        controller.seasonProgressCard = MakeFadingCard<SeasonProgressFlipCard>(spot);
        // The daily cards keep the order in which they are made; with a count of 0 there is just
        // the season's card.
        for (int i = 0; i < dailyCards; ++i)
            controller.dailyChallengeCards.push_back(MakeFadingCard<DailyChallengeFlipCard>(spot));
    });
}

Ref<ChallengeFlipCard> ChallengeFlipCard::Make(SceneObject& parent) {
    SceneObject& spot = MakeSpot(parent);
    return spot.Add<ChallengeFlipCard>([&](ChallengeFlipCard& card) {
        card.rewardViewTemplate = ChallengeRewardView::Make(spot, RewardSize);
        card.cardContainer = &Stretch(MakeWidget<Rect>("Card", spot)->Owner());
        // Both faces fill the one container, so turning the card means choosing which root is
        // seen.
        SmallCard season = MakeSmallCard(*card.cardContainer), quest = MakeSmallCard(*card.cardContainer);
        season.title->text = SeasonProgressFlipCard::SEASON_PROGRESS_CARD_TITLE;
        card.seasonCountLabel = Pill(season.heading, "", Tone::Gold(), 22);
        card.timerContainer = Pill(quest.heading, "<sprite=clock> Today", Tone::Back(), 20)->Owner().Parent();
        card.seasonFace = MakeFace(season);
        card.challengeFace = MakeFace(quest);
        // Comes last, when the container and both faces are set.
        card.hideFlipCard();
    });
}

Ref<FlipChallengeCardView> FlipChallengeCardView::Make(SceneObject& parent) {
    SmallCard look = MakeSmallCard(parent);
    return look.root.Add<FlipChallengeCardView>([&](FlipChallengeCardView& card) {
        card.titleLabel = look.title;
        card.pointsLabel = look.value;
        card.progressSlider = look.bar;
        card.rewardHolder = &look.rewards;
        card.rewardViewTemplate = ChallengeRewardView::Make(look.root, RewardSize);
        // Added to the texts after the bar, so the description stands below it.
        card.descriptionLabel = Write(look.texts, "", Small, Tone::Dim());
        card.heroIcon = &Icon(look.heading, "crown", 36)->Owner();
        card.timerContainer = &Icon(look.heading, "clock", 36)->Owner();
        card.levelLabel = Pill(look.heading, "", Tone::Back(), 22);
    });
}

}
