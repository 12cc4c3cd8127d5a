/*
 * Puts together the parts of a result screen: two progress views and the buttons. Each view is a
 * component of the room itself, with its contents pinned around the middle and grouped under a
 * CanvasGroup that fades the block as one. MakeNewMatchView adds a bar to what MakeButtonView
 * answers.
 */
#include "game/challenges/spare/results/ClassicParts.h"

#include "engine/ui/Widgets.h"
#include "game/ui/build/Build.h"

namespace battle {

namespace {

const Vec2 Middle{0.5f, 0.5f};

SceneObject& Place(SceneObject& parent, Vec2 size, Vec2 at = {0, 0}) {
    return Pin(MakeWidget<Rect>("Place", parent)->Owner(), Middle, size, at);
}

// Answers the slider of the fill and sets `holder` to the ground around it, so that callers can
// hide the whole bar. The fill starts 0 wide at the left edge and grows to the full 400.
Ref<SizeSlider> MakeBar(SceneObject& parent, Ref<SceneObject>& holder) {
    holder = &FixSize(MakeWidget<Rect>("Bar", Centered(parent))->Owner(), {400, 28});
    RoundGround(*holder, Tone::Shade);
    SceneObject& fill = Pin(MakeWidget<Rect>("Fill", *holder)->Owner(), {0, 0.5f}, {0, 28});
    RoundGround(fill, Tone::Good());
    return fill.Add<SizeSlider>([](SizeSlider& bar) { bar.maxVector = {400, 28}; });
}

}

Ref<ResultProgressView> MakeProgressView(SceneObject& room) {
    return room.Add<ResultProgressView>([&](ResultProgressView& view) {
        view.resultLabelHolder = &Place(room, {0, 0}, {0, -60});
        view.resultLabel = Write(*view.resultLabelHolder, "", Title);
        view.resultLabel->alignment = Align::Center;
        // The offset counts from the holder, a point without size 60 below the middle.
        Pin(view.resultLabel->Owner(), Middle, {700, 170}, view.resultTextAnchoredPosition);
        view.noInternetIconSceneObject = &Pin(Icon(room, "BadPing")->Owner(), Middle, Vec2(90), {0, 100});
        view.noInternetIconSceneObject->SetActive(false);
        SceneObject& block = Pin(Row(room, {.align = Align::Center}), Middle, {680, 60}, {0, -58});
        view.xpCanvasGroup = block.Add<CanvasGroup>();
        // Made before the bar and the upper level after it, which puts them on either side of it
        // in the row.
        view.lowerLevelLabel = Write(block, "");
        view.sizeSlider = MakeBar(block, view.sizeSliderHolder);
        view.upperLevelLabel = Write(block, "");
    });
}

Ref<results::ChallengeProgressView> MakeChallengeView(SceneObject& room) {
    return room.Add<results::ChallengeProgressView>([&](results::ChallengeProgressView& view) {
        SceneObject& block = Pin(Column(room, {.align = Align::Center}), Middle, {680, 140});
        view.levelCanvasGroup = block.Add<CanvasGroup>();
        view.challengeLabel = WriteLine(block, "", Large);
        view.sizeSlider = MakeBar(block, view.sizeSliderHolder);
        view.progressValueLabel = Write(block, "");
    });
}

ButtonView MakeButtonView(SceneObject& parent, const char* text, Color color) {
    auto button = Tappable(parent, text, color);
    // No fill slider here, which ButtonView allows for.
    return {&button->Owner(), LabelOf(button), button, {}};
}

ButtonView MakeNewMatchView(SceneObject& column) {
    ButtonView view = MakeButtonView(column, "NEW MATCH", Tone::Good());
    view.buttonFillSlider = ProgressBar(*view.sceneObject, Tone::Text(), 10);
    // Hides the bar's own ground, so only the fill shows along the button's lower edge.
    Pin(view.buttonFillSlider->Owner(), {0.5f, 0}, {600, 10}, {0, 6}).Get<Image>()->color = Tone::None;
    return view;
}

}
