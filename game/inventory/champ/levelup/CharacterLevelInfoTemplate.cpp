// What a champ's progress is made of.

#include "game/character/attributes/CharacterInfoPlayStyleAttributeView.h"
#include "game/character/attributes/CharacterInfoRarityAttributeView.h"
#include "game/character/grades/CharacterGradesInfo.h"
#include "game/inventory/champ/levelup/CharacterLevelInfoView.h"
#include "game/ui/build/Build.h"

namespace character {

namespace {

/// Of a grade.
constexpr int MostTiers = 5;
// The glow, the text and both icons in FillBar are laid over a bar of this height.
constexpr float BarHeight = 44;

// The offsets of 40 match the fixed height of the place, so a text moves by one full height while
// it fades. The label has to be written first, because the tweener takes its Rect.
void FillTitle(CharacterLevelInfoView& view, SceneObject& box, const LevelInfoParts& parts) {
    SceneObject& row = Row(box, {.gap = 12});
    SceneObject& place = FixSize(Grow(Column(row, {.gap = 0})), {-1, 40});
    view.currentLevelText = WriteLine(place, "", Normal);
    view.currentLevelText->bold = true;
    view.progressTextTweener = place.Add<TextSlideAndFadeTweener>([&](TextSlideAndFadeTweener& tweener) {
        tweener.textTransform = Stretch(view.currentLevelText->Owner()).Get<Rect>();
        tweener.animationDuration = tweener.fadeInDuration = tweener.fadeOutDuration = 0.25f;
        tweener.maskTextTransitions = false;
        tweener.fadeOutVector = {0, 40};
        tweener.fadeInVector = {0, -40};
    });
    if (parts.stars) view.gradesInfo = CharacterGradesInfo::Make(row, 32);
}

void FillBar(CharacterLevelInfoView& view, SceneObject& box) {
    SceneObject& row = Row(box, {.gap = 0});
    view.levelProgress = Grow(ProgressBar(row, Tone::Good(), BarHeight));
    SceneObject& bar = view.levelProgress->Owner();
    // The glow covers the whole bar, so it must not catch touches. It starts switched off with
    // alpha 0, and StartPulseAnimation switches it on.
    view.upgradeGlow = Cover(bar, Tone::Gold(), "Glow");
    view.upgradeGlow->catchesTouches = false;
    RoundGround(view.upgradeGlow->Owner(), Tone::Gold());
    view.upgradeGlow->SetAlpha(0);
    view.upgradeGlow->Owner().SetActive(false);
    view.levelProgressText = WriteLine(bar, "", Small);
    view.levelProgressText->alignment = Align::Center;
    view.levelProgressText->bold = true;
    Stretch(view.levelProgressText->Owner());
    view.cpIconHolder = &Pin(Icon(bar, "medal", 56)->Owner(), {0, 0.5f}, Vec2(56), {16, 0});
    // The spark hangs on the fill and not on the bar, so it sits at the end of the filled part.
    view.progressXPCompleteSpark =
        &Pin(Icon(view.levelProgress->fill->Owner(), "sparkles", 64)->Owner(), {1, 0.5f}, Vec2(64));
}

void FillTiers(CharacterLevelInfoView& view, SceneObject& box) {
    SceneObject& tiers = Row(box, {.gap = 8});
    view.tierSliderLayout = &tiers;
    // All bars are made in advance. InitializeProgress hides those that the champ's grade doesn't
    // need.
    for (int i = 0; i < MostTiers; ++i) view.tierSliders.push_back(TierSliderUI::Make(tiers));
}

void FillAttributes(CharacterLevelInfoView& view, SceneObject& column) {
    view.attributeLayout = &column;
    view.characterAttributeViews = {MakeAttributeRow<CharacterInfoPlayStyleAttributeView>(column),
                                    MakeAttributeRow<CharacterInfoRarityAttributeView>(column)};
    // ShowAttributes hides this button again for a default champ.
    view.traitButton = SignButton(Row(column), "i", Tone::Quiet());
    view.traitButton->onClick.Add(&view, &CharacterLevelInfoView::OpenTraitPanel);
    view.showTraitButton = true;
}

}

// The calls add to the box from top to bottom, so their order is the order on the screen. The
// attributes go into the caller's own column. Parts that weren't asked for leave their references
// unset.
Ref<CharacterLevelInfoView> CharacterLevelInfoView::Make(SceneObject& parent, const LevelInfoParts& parts) {
    SceneObject& box = Column(parent, {.gap = 10});
    box.name = "LevelInfo";
    return box.Add<CharacterLevelInfoView>([&](CharacterLevelInfoView& view) {
        FillTitle(view, box, parts);
        FillBar(view, box);
        if (parts.tiers) FillTiers(view, box);
        if (parts.reward) view.rewardText = WriteLine(box, "", Small, Tone::Dim());
        if (parts.attributes) FillAttributes(view, *parts.attributes);
        if (parts.tappable) {
            // The cover has no tone and takes touches over the whole box, while the button sits on
            // the box itself.
            Cover(box, Tone::None, "Touch");
            // No ready-made one: those look faint while they have nothing to do.
            view.levelProgressButton = box.Add<Button>();
        }
        // Initialize picks one of these two by the champ's grade.
        view.defaultStarColor = Tone::Gold();
        view.redColorStarColor = Tone::Bad();
    });
}

}
