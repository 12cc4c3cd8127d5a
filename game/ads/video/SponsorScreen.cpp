/*
 * Builds a sponsor page on a layer of its own and updates it while a reward is counted down. Make
 * fills countdown, progress and group, which ShowTimeLeft and FadeOut then use, so both need a
 * screen that came from Make.
 */
#include "game/ads/video/SponsorScreen.h"

#include <cmath>

#include "engine/scene/World.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Widgets.h"
#include "game/ui/build/Build.h"

namespace ads {

Ref<SponsorScreen> SponsorScreen::Make() {
    constexpr int AboveTheApp = 1000;
    constexpr Color Dawn{0.98f, 0.45f, 0.25f, 1}, Dusk{0.36f, 0.08f, 0.42f, 1};
    SceneObject& layer = MakeLayer("SponsorScreen", AboveTheApp);
    KeepAcrossScenes(&layer);
    Fading(layer, Dawn, Dusk);
    SceneObject& page = SafeColumn(layer);
    return layer.Add<SponsorScreen>([&](SponsorScreen& screen) {
        screen.group = layer.GetOrAdd<CanvasGroup>();
        SceneObject& top = Row(page);
        Pill(top, "Ad", Dusk, Small);
        Spacer(top);
        screen.countdown = LabelOf(Pill(top, "", Dusk, Small));
        Spacer(page);
        SceneObject& stage = Centered(page);
        Ref<Image> disc = MakeWidget<Image>("Disc", FixSize(MakeWidget<Rect>("Picture", stage), Vec2(460))->Owner());
        disc->sprite = LargeDisc();
        disc->color = Dusk.WithAlpha(0.35f);
        Stretch(disc->Owner());
        // Anchor and pivot at one half centre the 250-wide icon on the 460-wide disc, leaving 105
        // on each side.
        Pin(Icon(disc->Owner(), "Racket")->Owner(), Vec2(0.5f), Vec2(250)).Get<Rect>()->pivot = Vec2(0.5f);
        Write(page, "ACE OF STRINGS", Title)->alignment = Align::Center;
        Write(page, "Rackets that forgive everything but a double fault", Large)->alignment = Align::Center;
        Spacer(page);
        screen.progress = ProgressBar(page, Tone::Text(), 14);
    });
}

// Rounds up, so 0 appears only when no time is left: 4.2 of 5 seconds shows 5 and sets the bar to
// 0.16. ofSeconds must not be 0, as it divides.
void SponsorScreen::ShowTimeLeft(double seconds, double ofSeconds) {
    countdown->text = Fill("Your reward comes in {0} s", static_cast<int>(std::ceil(seconds)));
    progress->Set(static_cast<float>(1 - seconds / ofSeconds));
}

Routine SponsorScreen::FadeOut() { co_await Tween::Fade(group, 0, 0.3).Unscaled(); }

}
