/*
 * Builds, fills and plays a short message over a part of a screen. `ShowOnce` clones a
 * switched-off template and hands it the text; the routine `Show` then fades the copy in, waits,
 * fades it out and destroys it. The waiting time is taken from `timeBeforeFadeOut` on creation,
 * and `SetDuration` replaces it for one toast alone.
 */
#include "game/inventory/champ/cards/Toast.h"

#include "engine/tween/Tween.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace character {

Ref<Toast> Toast::MakeTemplate(SceneObject& parent) {
    SceneObject& box =
        Pin(Row(parent, {.inset = 20, .color = Tone::Back(), .align = Align::Center}), {0.5f, 0.5f}, {420, Touchable});
    box.name = "Toast";
    box.Get<Image>()->catchesTouches = false;
    box.SetActive(false);
    box.Add<CanvasGroup>();
    return box.Add<Toast>([&](Toast& toast) {
        toast.messageText = Grow(WriteLine(box, ""));
        toast.messageText->alignment = Align::Center;
    });
}

void Toast::ShowOnce(Ref<Toast>& shown, const Ref<Toast>& original, const Ref<SceneObject>& parent,
                     const std::string& message) {
    if (shown || !original) return;
    shown = Clone(original, parent);
    shown->Owner().SetActive(true);
    shown->Initialize(message);
}

void Toast::OnCreated() {
    canvasGroup_ = Get<CanvasGroup>();
    durationToDisplay_ = timeBeforeFadeOut;
}

void Toast::Initialize(const std::string& message, float timeToShow, std::function<void()> onToastDurationComplete) {
    SetMessage(message);
    SetDuration(timeToShow);
    onComplete_ = std::move(onToastDurationComplete);
}

void Toast::SetMessage(const std::string& message) {
    toastMessage = message;
    SetText(messageText, message);
}

void Toast::Delete() {
    showRoutine_.Stop();
    Destroy(&Owner());
}

Routine Toast::Show() {
    canvasGroup_->alpha = 0;
    co_await EndOfFrame();
    // The fade-in isn't awaited, so it runs within the waiting time: with the default values the
    // text is full after 0.25 s, begins to fade at 3 s and is gone at about 3.5 s.
    Tween::Fade(canvasGroup_, 1, timeToFadeIn);
    co_await Seconds(durationToDisplay_);
    co_await Tween::Fade(canvasGroup_, 0, timeToFadeOut);
    if (auto callback = onComplete_) callback();
    Delete();
}

}
