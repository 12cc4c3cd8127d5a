/*
 * Builds the celebration laid over a quest card and plays it. Make creates the parts in their
 * starting pose on an inactive object, and Show activates it and starts the movements together.
 * The stars and sparkles spread out and the title grows while a routine waits, then reveals the
 * second line character by character. The gift fades in only when that line is complete. The stars
 * are put back after their flight; the other parts keep their final look.
 */
#include "game/challenges/screens/cards/ChallengeCardCompletedView.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Widgets.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace challenges {

// Gift, sparkles and second line start transparent and the title starts at scale zero, so at first
// only the two stars can be seen.
Ref<ChallengeCardCompletedView> ChallengeCardCompletedView::Make(SceneObject& parent) {
    SceneObject& root = Stretch(MakeWidget<Rect>("Completed", parent)->Owner());
    root.SetActive(false);
    RoundGround(root, Tone::Back());
    root.Add<Mask>();
    auto picture = [&](const char* name, Vec2 place, float alpha) {
        Ref<Image> image = Icon(root, name);
        Pin(image->Owner(), {0.5f, 0.5f}, Vec2(72), place);
        image->SetAlpha(alpha);
        return image;
    };
    auto line = [&](const char* text, float size, Color color, float y) {
        Ref<Label> label = WriteLine(root, text, size, color);
        label->alignment = Align::Center;
        Pin(label->Owner(), {0.5f, 0.5f}, {460, size * 1.3f}, {0, y});
        return label;
    };
    return root.Add<ChallengeCardCompletedView>([&](ChallengeCardCompletedView& view) {
        view.leftGlow = picture("star", {150, 0}, 0.5f);
        view.rightGlow = picture("star", {-150, 0}, 0.5f);
        view.leftGlitter = picture("sparkles", {0, 0}, 0);
        view.rightGlitter = picture("sparkles", {0, 0}, 0);
        view.giftIcon = picture("gift", {0, -75}, 0);
        view.congratulationsText = line("Congratulations!", Large, Tone::Gold(), 60);
        view.congratulationsText->Place().SetLocalScale(Vec3(0, 0, 1));
        view.fadingText = line("You have finished this quest", Normal, Tone::Text().WithAlpha(0), 0);
    });
}

void ChallengeCardCompletedView::Show() {
    Owner().SetActive(true);
    PlayAnimationSequence();
}

// Only true has an effect; false leaves the gift where it is. Call it before the gift fades in, or
// the gift will visibly jump.
void ChallengeCardCompletedView::SetIsSingleTierChallenge(bool isSingleTier) {
    if (isSingleTier) giftIcon->Place().SetLocalPosition(singleTierGiftPosition);
}

void ChallengeCardCompletedView::PlayAnimationSequence() {
    SpreadOut(leftGlow, leftGlitter, -1);
    SpreadOut(rightGlow, rightGlitter, 1);
    Tween::Scale(congratulationsText, Vec3(1), ANIMATIONDURATION);
    StartRoutine(fading_, FadeInCharacters());
}

// The side is -1 for left and 1 for right. With -1 the star crosses from 150 to -520, then is put
// back at 150 and hidden, while the sparkles go from 0 to -277.
void ChallengeCardCompletedView::SpreadOut(const Ref<Image>& glow, const Ref<Image>& glitter, float side) {
    SetVisible(glow, true);
    Tween::MoveLocalX(glow, side * 520, 1.5).OnComplete(WhileAlive(glow, [glow, side] {
        glow->Place().SetLocalPosition({side * -150, glow->Place().LocalPosition().y, 0});
        SetVisible(glow, false);
    }));
    Tween::Fade(glitter, 1, ANIMATIONDURATION);
    Tween::MoveLocalX(glitter, side * GLITTER_X_POS, ANIMATIONDURATION);
}

/// Each character begins one step after the one before it.
Routine ChallengeCardCompletedView::FadeInCharacters() {
    // Whole-number division makes Gain 36, so a character reaches 252 after seven steps and is
    // capped at 255 on the eighth.
    constexpr int Opaque = 255, Gain = Opaque / RolloverCharacterSpread;
    co_await Seconds(1.2);
    fadingText->SetAlpha(0);
    fadingText->Rebuild();
    int alphaOfLast = 0;
    // Ends when the last character is opaque: 20 glyphs take 27 steps of 0.05 seconds. Resetting
    // alphaOfLast on each pass lets a text without glyphs end after one step.
    for (int step = 1; alphaOfLast < Opaque; ++step) {
        alphaOfLast = Opaque;
        int steps = step;
        for (Label::Glyph& glyph : fadingText->Glyphs()) {
            // At step 3 the first four characters have alpha 108, 72, 36 and 0.
            alphaOfLast = std::clamp(steps-- * Gain, 0, Opaque);
            for (Pixel& corner : glyph.colors) corner.a = static_cast<uint8_t>(alphaOfLast);
        }
        co_await Seconds(1 / FadeSpeed);
    }
    fadingText->SetAlpha(1);
    Tween::Fade(giftIcon, 1, 0.5);
}

}
