/*
 * Builds the first log-in screen: the title, a row of slides to swipe through, the ways to sign in
 * and the legal links. The slides aren't laid out here. The panel receives an inactive slide and
 * an inactive dot as templates, together with the texts and pictures to put into them. Taps on the
 * buttons and links go straight to methods of LoginSelectionPanel.
 */
#include "engine/ui/Widgets.h"
#include "game/onboarding/screens/Screens.h"
#include "game/onboarding/ui/LoginSelectionPanel.h"

namespace onboarding {

namespace {

struct Slide {
    const char *picture, *title, *text;
};
constexpr Slide Slides[] = {
    {"scenes/duel.png", "Swipe. Rally. Win.", "Quick one-on-one matches against players everywhere."},
    {"scenes/battle.png", "Build your team", "Collect champs, gear them up and train their skills."},
    {"scenes/series.png", "Play for the cup", "Climb the leaderboards and win prizes in tournaments."}};

SceneObject& MakeSlide(SceneObject& parent) {
    SceneObject& slide = Column(parent, {.gap = 16, .align = Align::Center});
    slide.name = "Slide";
    // A template stays inactive, so it neither shows nor takes up room.
    slide.SetActive(false);
    Spacer(slide);
    Ref<Image> picture = Emblem(slide, "", 440);
    // The emblem is made without a picture. The fixed name lets the panel find the image in a copy
    // of the slide, where a reference to this one would be of no use.
    picture->Owner().name = LoginSelectionPanel::SlidePicture;
    // Replaces the size from Emblem, which would be a square of 211.2 (0.48 of 440).
    picture->GetRect().SetSize({350, 420});
    // Places are offsets from the emblem's middle, so (-210, 150) is up on the left. The first
    // entry spells out std::pair because the list's type is deduced from it; the braces of the
    // others convert to that type.
    for (auto [place, size] : {std::pair(Vec2(-210, 150), 56.0f), {{215, 110}, 40}, {{185, -165}, 64}})
        Pin(Icon(*picture->Owner().Parent(), "star")->Owner(), Vec2(0.5f), Vec2(size), place);
    Write(slide, "", Title, Tone::Gold());
    Write(slide, "", 34)->margins = {.left = 40, .right = 40};
    Spacer(slide);
    return slide;
}

SceneObject& MakeDot(SceneObject& parent) {
    SceneObject& dot = FixSize(MakeWidget<Rect>("Dot", parent)->Owner(), Vec2(18));
    dot.SetActive(false);
    auto round = [](SceneObject& object, Color color) {
        auto image = object.Add<Image>();
        image->sprite = Rounded();
        image->color = color;
        image->catchesTouches = false;
        return image;
    };
    round(dot, Tone::Quiet());
    dot.Add<Toggle>([&](Toggle& toggle) {
        // The dot shows which slide is in view and can't be tapped. A toggle that isn't
        // interactable takes its disabled colour, so that is set to the normal one to keep the dot
        // from looking greyed out.
        toggle.interactable = false;
        toggle.colors.disabled = toggle.colors.normal;
        toggle.mark = round(Stretch(MakeWidget<Rect>("On", dot)->Owner()), Tone::Gold());
    });
    return dot;
}

void AddSlides(LoginSelectionPanel& panel, Page& page) {
    Ref<ScrollView> scroll = Grow(MakeScrollView("Slides", page.body, {100, 100}));
    scroll->vertical = false;
    // A flick carries one slide far.
    scroll->decelerationRate = 1e-6f;
    // Ties the content's lower edge to that of the viewport and adds no height of its own, as the
    // slides run sideways.
    scroll->content->anchorMin.y = scroll->content->sizeDelta.y = 0;
    scroll->Get<Image>()->color = Tone::None;
    // As high as one dot, so the row keeps its space before there are dots in it.
    SceneObject& dots = FixSize(Row(page.body, {.gap = 16, .align = Align::Center}), {-1, 18});
    auto pages = scroll->Owner().Add<PagedView>([&](PagedView& view) {
        view.pagination = &dots;
        view.snapSpeed = 600;
    });
    panel.updateScrollSnap = scroll->Owner().Add<UpdateScrollSnap>([&](UpdateScrollSnap& snap) {
        snap.scrollSnap = pages;
        // Both templates are made on the sheet, outside the slides' content and the row of dots,
        // so they don't count as a page or a dot.
        snap.toggleTemplate = &MakeDot(page.sheet);
    });
    panel.slideParent = &scroll->content->Owner();
    panel.slideTemplate = &MakeSlide(page.sheet);

    std::vector<std::shared_ptr<Sprite>> pictures;
    for (const Slide& slide : Slides) {
        pictures.push_back(PackagedPicture(slide.picture));
        // Title and text travel as one string, split by the first line break, so a title mustn't
        // contain one. The strings and pictures share their order: entry 0 of both is the duel.
        panel.slideStrings.push_back(fmt::format("{}\n{}", slide.title, slide.text));
    }
    // Both currencies show the same sprites, shared rather than loaded twice.
    panel.currencySlideMap = {{"QEL", pictures}, {"USD", pictures}};
}

void AddLegalLinks(LoginSelectionPanel& panel, SceneObject& parent) {
    SceneObject& legal = Column(parent, {.gap = 0, .align = Align::Center});
    Write(legal, "By continuing you agree to our", Small, Tone::Dim());
    SceneObject& links = Centered(legal);
    LinkButton(links, "Terms", Small)->onClick.Bind(&panel, &LoginSelectionPanel::OnTermsAndConditionClicked);
    LinkButton(links, "Privacy Policy", Small)->onClick.Bind(&panel, &LoginSelectionPanel::OnPrivacyClicked);
    LinkButton(links, "Contest Rules", Small)->onClick.Bind(&panel, &LoginSelectionPanel::OnContestRulesClicked);
}

void Fill(LoginSelectionPanel& panel, Page& page) {
    Write(Centered(page.body), "DARIZE", 104)->italic = true;
    AddSlides(panel, page);

    SceneObject& choices = Column(page.body, {.gap = 24, .inset = 16});
    FixSize(Tappable(choices, "Continue with phone number", Tone::Good()), {-1, 104})
        ->onClick.Bind(&panel, &LoginSelectionPanel::ContinueWithSMS);
    auto apple = Tappable(choices, "Sign in with Apple", Tone::Text());
    apple->onClick.Bind(&panel, &LoginSelectionPanel::SignInWithAppleButtonPressed);
    // The button's own group is for its look.
    SceneObject& holder = Column(choices);
    // The button moves out of the choices into a column of its own. The panel's
    // signInWithAppleButton is that column's group, so fading it leaves the group on the button
    // alone.
    apple->Owner().SetParent(&holder);
    panel.signInWithAppleButton = holder.Add<CanvasGroup>();
    AddLegalLinks(panel, page.body);
}

}

void RegisterWelcomeScreen() {
    RegisterPanel<LoginSelectionPanel>(PanelType::LoginSelectionPanel, "panels/login_selection", {}, Fill);
}

}
