/*
 * Builds the level-up popup's object tree and stores its parts in the popup's fields, which the
 * popup's own code then works with. Registration passes on a fill function that lays out the
 * badge, progress bar, cards and button from top to bottom, then adds the confetti and the flying
 * rewards over the sheet. Parts that fade on their own get their own canvas group. The confetti
 * stage is the one piece built outside the sheet.
 */
#include "engine/animation/ParticleSystem.h"
#include "engine/render/Camera.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Widgets.h"
#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/core/presentation/Layer.h"
#include "game/rewards/Glitter.h"
#include "game/rewards/levelup/LevelUpPopup.h"
#include "game/ui/build/Build.h"

namespace profile {

namespace {

// The level text starts empty and is stretched over the whole badge. The tweener moves that same
// text's rectangle, so both must refer to one label. The bar gets its own canvas group so that it
// can fade apart from the badge.
void AddLevelBadge(LevelUpPopup& popup, SceneObject& parent) {
    SceneObject& badge = FixSize(Row(Centered(parent), {.color = Tone::Gold()}), {300, 130});
    popup.levelBadge = badge.Get<Rect>();
    popup.levelText = WriteLine(badge, "", Title, Tone::Ink());
    popup.levelText->alignment = Align::Center;
    Stretch(popup.levelText->Owner());
    popup.levelTextTweener = badge.Add<TextSlideAndFadeTweener>([&](TextSlideAndFadeTweener& tweener) {
        tweener.textTransform = popup.levelText->Get<Rect>();
        tweener.animationDuration = tweener.fadeInDuration = tweener.fadeOutDuration = 0.3f;
        tweener.maskTextTransitions = false;
        tweener.fadeOutVector = {0, 40};
        tweener.fadeInVector = {0, -40};
    });
    popup.xpFill = FixSize(ProgressBar(Centered(parent), Tone::Gold()), {480, 28});
    popup.xpFillGroup = popup.xpFill->Owner().Add<CanvasGroup>();
}

// Builds the container and a single card that serves as the pattern for the others. RewardsView
// clones it once for each prize.
void AddCards(RewardsView& view, SceneObject& parent) {
    SceneObject& cards = Column(parent);
    view.container = cards.Get<Rect>();
    view.canvasGroup = cards.Add<CanvasGroup>();
    if (auto gift = NamedPicture("gift")) view.placeHolder = gift->texture;

    SceneObject& card = Row(cards, {.gap = 24, .inset = 12, .color = Tone::Card()});
    // The pattern itself must stay hidden. RewardsView switches on each clone, since a clone
    // starts out inactive too.
    card.SetActive(false);
    view.cardTemplate = card.Add<LevelUpRewardEntity>([&](LevelUpRewardEntity& entity) {
        // Each card needs its own group, because the view fades the cards one by one inside the
        // container's group.
        entity.CanvasGroup = card.Add<CanvasGroup>();
        entity.icon = Icon(FixSize(Row(card, {.align = Align::Center}), {110, 96}), "");
        SceneObject& texts = Grow(Column(card, {.gap = 2}));
        entity.title = WriteLine(texts, "", Large, Tone::Gold());
        entity.subTitle = WriteLine(texts, "", Small, Tone::Dim());
    });
}

/// Particles aren't painted inside a canvas, so they and their camera stand apart, far below any court.
void AddConfetti(LevelUpPopup& popup, SceneObject& sheet) {
    auto stage = popup.confettiStage = SceneObject::Make("Confetti");
    // The stage isn't a child of the popup, so it has to be kept and destroyed separately through
    // confettiStage.
    PersistentObjectManager::DontDestroyOnLoad(stage, false);
    stage->layer = Layer::Confetti;
    stage->transform.SetPosition({0, -5000, 0});
    auto image = MakeWidget<RawImage>("Confetti", sheet);
    // The image is stretched over the whole sheet and would otherwise take the touches meant for
    // the collect button.
    image->catchesTouches = false;
    Stretch(image->Owner()).SetActive(false);
    popup.confetti = image->Owner().Add<RenderParticlesEffect>([&](RenderParticlesEffect& effect) {
        effect.targetImage = image;
        effect.imageResolution /= 3;
        effect.particlesCamera = SceneObject::Make("Camera", stage)->Add<Camera>([](Camera& camera) {
            camera.background = {1, 1, 1, 0}; // over black, fading pieces would look muddy
            // The mask has only the confetti layer's bit set, so this camera paints nothing else.
            // The stage must stay on that same layer to be seen.
            camera.cullingMask = 1u << Layer::Confetti;
            // This is relative to the stage, so the camera stands at (0, -5001.5, -8) in the
            // world.
            camera.Place().SetLocalPosition({0, -1.5f, -8});
        });
        effect.particleSystems = {stage->Add<ParticleSystem>([](ParticleSystem& particles) {
            // The burst must wait for an explicit start. It then emits for 0.3 seconds, and with a
            // lifetime of 2 the last pieces are gone after about 2.3.
            particles.playOnEnabled = false;
            particles.duration = 0.3f;
            particles.lifetime = 2;
            particles.spray = {.count = 70, .size = 0.07f, .speed = 3, .rise = 3, .gravity = 5, .motley = true};
        })};
    });
    popup.confetti->Init(); // a camera without its texture would paint on the screen
}

// Gives each word its flying template, so "coin" leads to "rewards/flying/coin". All of them head
// for one pinned point of no size. The mappings hold plain pointers to that point and to the
// sheet, so they mustn't be used after the sheet is gone.
void AddFlights(LevelUpPopup& popup, SceneObject& sheet) {
    SceneObject& counters = Pin(MakeWidget<Rect>("Counters", sheet)->Owner(), {0.5f, 1}, Vec2(0));
    for (std::string word : {"coin", "ticket", "gem"})
        popup.rewardEffectMappings.push_back(
            {word,
             {.rewardTemplate = "rewards/flying/" + word, .destinationSceneObject = &counters, .parent = &sheet}});
}

void FillPopup(LevelUpPopup& popup, Page& page) {
    popup.isPersistent = true;
    popup.isBackAllowed = false;
    // Going from 0 to 1, the curve reaches 1.1 at 70% of the time and then settles back to 1.
    popup.scaleCurve = Curve({{0, 0, 0, 3}, {0.7f, 1.1f}, {1, 1}});
    popup.popupGroup = page.sheet.Add<CanvasGroup>();

    rewards::Celebration(page.sheet, 0.66f);
    Spacer(page.body);
    Write(Centered(page.body), "LEVEL UP!", 80, Tone::Gold());
    AddLevelBadge(popup, page.body);
    Spacer(page.body, 4);
    AddCards(popup.rewardsView, page.body);
    Spacer(page.body);

    // The footer has a group of its own, so the button can stay hidden while the rest of the sheet
    // is already visible.
    popup.buttonsGroup = page.footer.Add<CanvasGroup>();
    popup.collectButton = FixSize(Tappable(Grow(Centered(page.footer)), "", Tone::Good()), {480, 104});
    popup.collectButton->onClick.Add(&popup, &LevelUpPopup::OnClick);
    popup.buttonText = LabelOf(popup.collectButton);
    AddConfetti(popup, page.sheet);
    AddFlights(popup, page.sheet);
}

}

void LevelUpPopup::Register() {
    RegisterPanel<LevelUpPopup>(PanelType::LevelUpPopup, "panels/level_up",
                                {.order = SortingOrder::FeaturePopup, .hue = 50}, FillPopup);
}

}
