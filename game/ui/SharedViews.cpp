/*
 * Builds in code the one object that carries the app-wide services and the widgets they show.
 * `MakeSharedViews` hands back the object that already exists, or makes a root and adds the
 * services to it one after another. The popups and layers hang below that root, each with its own
 * sorting order. Services with widgets get them in the callback given to `Add`, where the helpers
 * build the parts and store references to them in the component. Most parts start inactive and
 * wait for their component to show them.
 */
#include "game/ui/SharedViews.h"

#include "engine/ui/VerticalLayout.h"
#include "engine/ui/Widgets.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/core/presentation/HourGlass.h"
#include "game/ui/build/Build.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/CurrencyPopup.h"
#include "game/ui/popup/GeneralPopup.h"
#include "game/ui/popup/PopUp.h"
#include "game/ui/popup/ToastNotification.h"
#include "game/ui/theme/ThemeManager.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/ui/widgets/ScreenTransition.h"
#include "game/ui/widgets/Turning.h"

namespace ui {

namespace {

// The layer becomes a child of the shared object, so it lives and goes with the services that
// refer to it.
SceneObject& LayerOf(SceneObject& views, const char* name, int order) {
    SceneObject& layer = MakeLayer(name, order);
    layer.SetParent(&views);
    return layer;
}

// ---- popups

PopupCard MakeServiceCard(SceneObject& views, const char* name) {
    PopupCard card = MakeCard(name, {.close = true, .order = SortingOrder::PopUp});
    card.root.SetParent(&views);
    return card;
}

// A long caption wraps onto further lines instead of running out of the button, and the padding
// keeps those lines off its edges.
ButtonTextPair AddButton(const PopupCard& card, const char* name, Color color) {
    auto button = Share(Tappable(card.buttons, name, color));
    auto label = LabelOf(button);
    label->wrapping = true;
    button->Get<LayoutGroup>()->padding = {12, 12, 22, 22};
    return {button, label};
}

// Fills the fields that both popups have in common. Widgets are appended in call order, so
// whatever a caller adds to the card beforehand comes first: the general popup's Cancel stands
// before No and Yes, and the currency picture stands above the message.
void FillView(PopUpView& view, const PopupCard& card) {
    view.noButton = AddButton(card, "No", Tone::Quiet());
    view.yesButton = AddButton(card, "Yes", Tone::Good());
    view.closeButton = card.close;
    view.titleCollection = &card.header;
    view.titleText = card.title;
    SceneObject& message = Column(card.body, {.inset = 8, .align = Align::Center});
    // Made before the text so that it lies beneath it. It starts inactive, so a message has no
    // ground of its own until the view turns it on.
    view.messageBg = RoundGround(Stretch(MakeWidget<Rect>("Ground", message)->Owner()), Tone::Back());
    view.messageBg->Owner().SetActive(false);
    view.messageText = Write(message, "");
    // Equal bounds leave no range to shrink or grow in, so the message keeps one size whatever its
    // length.
    view.messageText->fontSizeMin = view.messageText->fontSizeMax = Normal + 2;
    view.verticalLayoutGroup = card.body.Get<VerticalLayout>();
    view.noTittleTopPadding = 16;
    view.popUpSizeEntity = {{.totalWidth = 600}, {.totalWidth = 680}};
    view.popupRectTransform = card.card.Get<Rect>();
}

void MakeGeneralPopup(SceneObject& views) {
    PopupCard card = MakeServiceCard(views, "GeneralPopup");
    card.root.Add<GeneralPopup>([&](GeneralPopup& view) {
        view.cancelButton = AddButton(card, "Cancel", Tone::Quiet());
        FillView(view, card);
        view.titleIcon = Icon(card.header, "", 64);
        // The icon is made after the header's other content, so it has to be moved to stand in
        // front of the title.
        view.titleIcon->Owner().SetAsFirstSibling();
        view.animator = Animate(card);
        view.popupContent = &card.content;
        card.content.SetActive(false);
    });
}

void MakeCurrencyPopup(SceneObject& views) {
    PopupCard card = MakeServiceCard(views, "CurrencyPopup");
    Animate(card);
    card.root.Add<CurrencyPopup>([&](CurrencyPopup& view) {
        view.mode = PopUpMode::CURRENCY;
        // Has to come before `FillView`, which appends the message to the same body.
        view.currencyImage = Icon(card.body, "coin", 128);
        view.vcSprite = NamedPicture("coin");
        view.rcSprite = NamedPicture("cash");
        FillView(view, card);
    });
}

// ---- loading

SceneObject& Hidden(SceneObject& object) {
    // Returns the object it was given, so that it can wrap a building expression and the part is
    // inactive from the start.
    object.SetActive(false);
    return object;
}

SceneObject& Part(SceneObject& parent, const char* name) { return Stretch(MakeWidget<Rect>(name, parent)->Owner()); }

SceneObject& Ground(SceneObject& parent, const char* name) { return PageGround(Part(parent, name))->Owner(); }

/// A column in the middle of the screen.
SceneObject& Middle(SceneObject& parent) {
    // The height of 0 is only a start: `FitHeight` takes it from the content, while the width
    // stays 600.
    return FitHeight(Pin(Column(parent, {.gap = 32, .align = Align::Center}), Vec2(0.5f), {600, 0}));
}

// Only the icon turns. The row that is returned stays still, so a caller can put more on it, as
// the hourglass overlay does.
SceneObject& TurningIcon(SceneObject& column, const char* picture, float size) {
    SceneObject& row = Centered(column);
    Icon(row, picture, size)->Owner().Add<Turning>();
    return row;
}

/// Where a page has its own.
Ref<SceneObject> AddExit(SceneObject& loader) {
    // Inactive until a screen allows leaving, so the button cannot be pressed before that.
    SceneObject& exit = Hidden(Part(loader, "Exit"));
    SceneObject& safe = SafeColumn(exit);
    SignButton(Row(safe), "‹", Tone::Quiet())->onClick.Add(&DeviceBackManager::PressBack);
    // Takes the rest of the height and so keeps the button's row at the top.
    Spacer(safe);
    return &exit;
}

// The overlay has two contents in the same place, a turning icon with text and a progress bar. The
// first is left active and the second hidden, so activating the overlay alone gives the plain
// look; the bar needs its own switch, and the other content has to be turned off for it.
void FillOverlay(LoadingScreen& screen, SceneObject& overlay) {
    screen.loadingGO = &overlay;
    screen.matchMakingBG = &Hidden(Ground(overlay, "Ground"));
    screen.loadingLogo = &Hidden(Pin(Icon(overlay, "Racket")->Owner(), {0.5f, 0.7f}, Vec2(200)));
    SceneObject& generic = Middle(overlay);
    screen.genericLoadingGO = &generic;
    screen.loadingGIF = &TurningIcon(generic, "Racket", 140);
    screen.genericLoadingText = Write(generic, "", Large);
    LoadingDots(generic);
    SceneObject& bar = Hidden(Middle(overlay));
    screen.barLoadingGO = &bar;
    screen.barLoadingTest = Write(bar, "", Large);
    screen.barSlider = ProgressBar(bar, Tone::Gold(), 36);
    screen.genericExit = AddExit(overlay);
}

void FillLoadingScreen(LoadingScreen& screen, SceneObject& layer) {
    // At an alpha of 0.55 the page behind keeps 45% of its strength, whereas the overlay's 0.94
    // leaves it only 6%.
    constexpr Color Veil{0.01f, 0.02f, 0.06f, 0.55f};
    // Every direct child of the layer is hidden separately, so the layer shows nothing at rest and
    // each state is switched on by its own reference. Later children lie above earlier ones, which
    // puts the spinner and the hourglass over the overlay.
    screen.blockerScreen = &Hidden(Cover(layer, Tone::None, "Blocker")->Owner());

    SceneObject& match = Hidden(Ground(layer, "ToMatch"));
    screen.mmTransitionLoading = &match;
    // Lies between the ground and the racket, so the tint colours the ground alone when it is
    // switched on.
    screen.battleBG = &Hidden(Cover(match, Tone::Bad().WithAlpha(0.4f), "Battle")->Owner());
    TurningIcon(Middle(match), "Racket", 180);

    FillOverlay(screen, Hidden(Cover(layer, Tone::Back().WithAlpha(0.94f), "Overlay")->Owner()));

    screen.spinnerGO = &Hidden(Cover(layer, Veil, "Spinner")->Owner());
    TurningIcon(Middle(*screen.spinnerGO), "Racket", 110);

    screen.unicornLoading = &Hidden(Cover(layer, Veil, "HourGlass")->Owner());
    screen.hourGlass = TurningIcon(Middle(*screen.unicornLoading), "hourglass", 110).Add<HourGlass>();
    screen.unicornExit = AddExit(*screen.unicornLoading);
}

// ---- toast

void FillToast(ToastNotification& toast, SceneObject& layer) {
    // The open spacer takes the free height and pushes the pill down, and the fixed one at the end
    // holds it 220 above the lower edge of the safe area.
    SceneObject& safe = SafeColumn(layer);
    Spacer(safe);
    toast.text = Pill(Centered(safe), "", Tone::Text());
    toast.text->wrapping = true;
    toast.text->alignment = Align::Center;
    // The label's parent is the pill itself. It is what gets hidden, since hiding the label alone
    // would leave an empty pill on the screen.
    toast.holder = toast.text->Owner().Parent();
    toast.holder->Get<LayoutGroup>()->padding = {24, 24, 20, 20};
    toast.holder->SetActive(false);
    // Above a page's buttons.
    Spacer(safe, 220);
}

}

Ref<SceneObject> MakeSharedViews() {
    // `PopUp` stands for the whole set: it is added to the same object as the rest, so its owner
    // is the root that an earlier call made.
    if (*PopUp::Instance) return &PopUp::Instance->Owner();
    SceneObject& views = *SceneObject::Make("SharedViews");
    views.Add<ThemeManager>();
    views.Add<PopUp>();
    views.Add<CommonPopUps>();
    views.Add<ScreenTransition>([&](ScreenTransition& transition) {
        // Stays active but fully transparent, unlike the loading covers, which are deactivated.
        transition.transitionImage =
            Cover(LayerOf(views, "Transition", SortingOrder::Transition), Tone::Back().WithAlpha(0));
    });
    views.Add<LoadingScreen>(
        [&](LoadingScreen& screen) { FillLoadingScreen(screen, LayerOf(views, "Loading", SortingOrder::Loading)); });
    MakeGeneralPopup(views);
    MakeCurrencyPopup(views);
    views.Add<ToastNotification>(
        [&](ToastNotification& toast) { FillToast(toast, LayerOf(views, "Toast", SortingOrder::Toast)); });
    return &views;
}

}
