/*
 * Builds the layer that lies over the log-in screens and serves them together: a Continue button,
 * a loading message, an error line that can be tapped, and a blocker that dims what is below. It
 * has no ground of its own, so the screen underneath stays visible. Fill stores the widgets in the
 * overlay and then puts it in its idle state.
 */
#include "engine/ui/Widgets.h"
#include "game/onboarding/screens/Screens.h"
#include "game/onboarding/ui/OnBoardingOverlay.h"
#include "game/ui/layout/KeyboardFollower.h"

namespace onboarding {

namespace {

constexpr float ButtonHeight = 96;

/// Across its parent, so far above its lower edge; with the keyboard open, above that.
Ref<Rect> AtBottom(SceneObject& object, float above, float height, float keyboardGap) {
    // Pinned to the middle of the lower edge, then anchored to both sides, which makes the width
    // relative: -32 means 32 less than the parent, or 688 in a parent of 720.
    Ref<Rect> rect = Pin(object, {0.5f, 0}, {-32, height}, {0, above}).Get<Rect>();
    rect->anchorMin.x = 0;
    rect->anchorMax.x = 1;
    object.Add<KeyboardFollower>([&](KeyboardFollower& follower) { follower.offset = keyboardGap; });
    return rect;
}

void Fill(OnBoardingOverlay& overlay, Page& page) {
    overlay.enableOnStart = overlay.isStaticPanel = true;
    overlay.blockerGO = &Cover(page.sheet, Tone::Shade.WithAlpha(0.35f), "Blocker")->Owner();
    // As first sibling the blocker lies behind the overlay's own widgets, so it shades the screens
    // but not the button or the messages.
    overlay.blockerGO->SetAsFirstSibling();

    overlay.continueButton = Tappable(page.body, "Continue", Tone::Good());
    overlay.continueButton->onClick.Bind(&overlay, &OnBoardingOverlay::OnContinue);
    AtBottom(overlay.continueButton->Owner(), 0, ButtonHeight, 8);

    overlay.loadingMessageText = Write(page.body, "", Large);
    overlay.loadingMessageText->alignment = Align::UpperCenter;
    // The dots belong to the message and go when it is hidden. They sit at its lower edge, the
    // text at its upper one, so a short message stays clear of them.
    Pin(LoadingDots(overlay.loadingMessageText->Owner()), {0.5f, 0}, {120, 24});

    overlay.errorMessage = Write(page.body, "", Normal, Tone::Gold());
    overlay.errorMessage->alignment = Align::LowerCenter;
    overlay.errorMessage->bold = true;
    // Stretched over the error line, so a tap anywhere on it counts.
    overlay.textButton = MakeTappable(Stretch(MakeWidget<Rect>("Text button", overlay.errorMessage->Owner())->Owner()));
    overlay.textButton->onClick.Bind(&overlay, &OnBoardingOverlay::TextButtonPressed);

    // Below the forms, and it moves as they do.
    Ref<Rect> message = Pin(overlay.errorMessage->Owner(), Vec2(0.5f), {-32, Touchable}).Get<Rect>();
    message->anchorMin.x = 0;
    message->anchorMax.x = 1;
    FollowKeyboardWithForm(message->Owner());

    // The message has the same place and height as the Continue button, and differs in its gap
    // above the keyboard: 30 instead of 8.
    overlay.bottomElements = {AtBottom(overlay.loadingMessageText->Owner(), 0, ButtonHeight, 30)};
    // Comes last, once the references it works with are set.
    overlay.HideBlockerAndNext();
}

}

void RegisterOverlay() {
    RegisterPanel<OnBoardingOverlay>(PanelType::OnBoardingOverlay, "panels/onboarding_overlay",
                                     {.ground = false, .order = SortingOrder::Overlay}, Fill);
}

}
