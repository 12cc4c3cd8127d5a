/*
 * Runs the smaller interface widgets on a live canvas and checks what a player would see or
 * trigger: page changes, grid order, banners, toggles, names, text effects and links. Most tests
 * start from Screen, which has a canvas and one empty label. They attach the widget under test,
 * let the app step so that layout and running routines take effect, and then compare positions,
 * colours, glyphs or recorded events with values taken before the change.
 */
#include "engine/text/Fill.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/Widgets.h"
#include "game/authentication/UserService.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/UrlOpener.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/widgets/ImageExtensions.h"
#include "game/ui/widgets/NewBannerInfo.h"
#include "game/ui/widgets/OpenTextHyperlink.h"
#include "game/ui/widgets/PellmarWarpText.h"
#include "game/ui/widgets/ReversibleGridLayoutGroup.h"
#include "game/ui/widgets/TaggedTextView.h"
#include "game/ui/widgets/TextExtensions.h"
#include "game/ui/widgets/TextFadeIn.h"
#include "game/ui/widgets/ToggleUpdater.h"
#include "game/ui/widgets/UsernameUpdater.h"
#include "tests/support/Test.h"
#include "tests/support/Touch.h"

using namespace ui;
using namespace authentication;

namespace {

// Adds nothing to its base, so the banner test sees NewBannerInfo's own behaviour.
class ItemBanner : public NewBannerInfo {};

struct Screen : TestApp {
    // The canvas has to be declared before the label, because members are built in this order and
    // the label is placed under the canvas.
    Ref<Canvas> canvas = MakeCanvas("Screen");
    Ref<Label> label = MakeLabel("label", canvas->Owner(), "");
};

}

TEST(UiManager, TellsOfEveryNewPage) {
    TestApp app;
    std::vector<std::pair<UiPage, UiPage>> changes;
    auto hearing = UiManager::OnCurrentPageChangedEvent->Add(
        [&](UiPage current, UiPage previous) { changes.push_back({current, previous}); });
    // Playground is set twice in a row, and the second call must not raise the event: four calls
    // give three changes. The first pair also requires that the page was None beforehand.
    for (UiPage page : {UiPage::Playground, UiPage::Playground, UiPage::AgeAndLocation, UiPage::None})
        UiManager::SetUiPage(page);
    EXPECT_EQ(changes, (std::vector<std::pair<UiPage, UiPage>>{{UiPage::Playground, UiPage::None},
                                                               {UiPage::AgeAndLocation, UiPage::Playground},
                                                               {UiPage::None, UiPage::AgeAndLocation}}));
    app.Step(0);
    EXPECT_TRUE(app.Logged("[UiManager] Current UI view: AgeAndLocation/profile_view"));
}

TEST(ReversibleGridLayoutGroup, GivesTheLastChildTheFirstCell) {
    Screen app;
    auto grid = MakeWidget<ReversibleGridLayoutGroup>("grid", app.canvas->Owner(), {300, 200});
    grid->constraint = GridLayout::Constraint::FixedColumns;
    // Five items in three columns fill a row of three and a row of two. Reversed, item 4 moves to
    // the first cell and item 0 to the fifth; the empty sixth cell stays at the end.
    grid->constraintCount = 3;
    std::vector<Ref<Image>> items;
    for (int i = 0; i < 5; ++i) items.push_back(MakeWidget<Image>("item", grid->Owner()));
    app.Step(0);
    // These positions are read after a step, since the layout has to run before the cells have
    // their places, and before the reversal that they are compared with.
    Vec3 first = items[0]->Place().Position(), last = items[4]->Place().Position();
    grid->SetReverseArrangement(true);
    app.Step(0);
    EXPECT_EQ(items[4]->Place().Position(), first);
    EXPECT_EQ(items[0]->Place().Position(), last);
}

TEST(NewBannerInfo, TheCardFollowsItsText) {
    Screen app;
    auto card = MakeWidget<ReversibleGridLayoutGroup>("card", app.canvas->Owner());
    auto banner = card->Owner().Add<ItemBanner>([&](ItemBanner& made) {
        made.newBanner = SceneObject::Make("new", &card->Owner());
        made.bannerText = app.label;
    });
    banner->Initialize(true);
    // Setting up may already have rebuilt the card, so the test counts from here. One new text
    // must cost exactly one rebuild.
    int before = card->GetRect().Rebuilds();
    banner->SetBannerText("NEW");
    app.Step(0);
    EXPECT_EQ(card->GetRect().Rebuilds(), before + 1);
    banner->MarkSeen();
    // Both the banner and the object of its text have to be off; either one still showing fails
    // the check.
    EXPECT_FALSE(banner->IsActive() || app.label->Owner().ActiveSelf());
}

TEST(ToggleUpdater, FollowsItsToggle) {
    Screen app;
    auto toggle = MakeWidget<Toggle>("toggle", app.canvas->Owner());
    Color red(1, 0, 0), blue(0, 0, 1);
    toggle->Owner().Add<ToggleUpdater>([&](ToggleUpdater& updater) {
        // The second entry is an empty reference, which the updater must pass over while it
        // colours the label.
        updater.graphics = {app.label, {}};
        updater.selectedColor = red;
        updater.unselectedColor = blue;
        updater.selectObject = app.label;
    });
    // The updater takes on the state of the toggle as it is added, without waiting for a first
    // change. The label serves both as coloured graphic and as the object shown for the selected
    // state.
    EXPECT_EQ(app.label->color, blue);
    EXPECT_FALSE(app.label->Enabled());
    toggle->Set(true);
    EXPECT_EQ(app.label->color, red);
    EXPECT_TRUE(app.label->Enabled());
}

TEST(UsernameUpdater, ShowsWhoIsSignedIn) {
    Screen app;
    auto updater = app.label->Owner().Add<UsernameUpdater>([&](UsernameUpdater& made) {
        made.userNameText = app.label;
        made.prestring = "@";
    });
    // With no configuration and no user yet, the updater has to leave the text empty rather than
    // fail.
    EXPECT_EQ(app.label->text, "");
    SceneObject::Make()->Add<GameConfigManager>();
    GameServices::Init();
    auto ann = std::make_shared<AppUser>();
    ann->user->userName = "ann";
    UserService::SaveUser(ann);
    // The updater is already running when the user is saved, so it is switched off and on to make
    // it read the name again and put the prefix before it.
    updater->SetEnabled(false);
    updater->SetEnabled(true);
    EXPECT_EQ(app.label->text, "@ann");
}

TEST(TextExtensions, MeasureAndFade) {
    Screen app;
    app.label->text = "Champ";
    float width = app.label->PreferredWidth();
    // The result is the larger of the text's width plus padding and the given minimum. For a text
    // 60 wide, a minimum of 110 beats 70 and gives 110, while a minimum of 0 gives 70.
    EXPECT_EQ(TextExtensions::GetPreferredWidth(app.label, 10, width + 50), width + 50);
    EXPECT_EQ(TextExtensions::GetPreferredWidth(app.label, 10, 0), width + 10);
    bool done = false;
    TextExtensions::FadeOutAnimation(app.label, [&] { done = true; });
    app.Run(0.35);
    EXPECT_TRUE(done);
    EXPECT_EQ(app.label->color.a, 0);
}

TEST(TextFadeIn, AppearsCharacterByCharacter) {
    struct {
        const char* text;
        /// 8 for a character; the next one joins a tick later, a blank holds the end up by one.
        int ticks;
    } cases[] = {{"a", 8}, {"abc", 10}, {"a b", 11}, {"ab  ", 9}};
    for (auto& one : cases) {
        Screen app;
        app.label->text = one.text;
        int completed = 0;
        auto hearing = TextFadeIn::OnComplete->Add([&] { ++completed; });
        auto fading = app.label->Owner().Add<TextFadeIn>();
        Running running = fading->StartRoutine(fading->FadeInText(0));
        // This tiny step counts as the first tick. The loop adds the others, so a single letter
        // gets seven more and completes on the eighth.
        app.Step(0.001);
        for (int tick = 1; tick < one.ticks; ++tick) {
            EXPECT_EQ(completed, 0) << one.text << " at tick " << tick;
            app.Step(0.0501);
        }
        EXPECT_EQ(completed, 1) << one.text;
        EXPECT_EQ(app.label->Glyphs()[0].colors[0].a, 255);
        // The routine gets time to end by itself, and the event must not be raised a second time
        // meanwhile.
        app.Run(1.1);
        EXPECT_FALSE(running);
        EXPECT_EQ(completed, 1);
    }
}

TEST(PellmarWarpText, LiftsTheTextOntoItsCurve) {
    Screen app;
    // Its second character is centred at a quarter of the width, the fourth at three quarters.
    app.label->text = "abcdefgh";
    app.label->Glyphs();
    auto middleOf = [&](size_t i) {
        // Corners 0 and 2 lie opposite each other, so their average is the middle of the glyph.
        auto& corners = app.label->Glyphs()[i].corners;
        return (corners[0].y + corners[2].y) / 2;
    };
    std::vector<float> flat;
    for (size_t i = 0; i < 8; ++i) flat.push_back(middleOf(i));
    auto warp = app.label->Owner().Add<PellmarWarpText>();
    warp->VertexCurve = Curve::Line(0, 0, 1, 16);
    // The text changes after the curve is set, so the lift has to be applied to newly built glyphs
    // too.
    app.label->text = "abcdefg!";
    app.Run(0.1);
    // Letter i is centred near (i + 0.5) / 8 of the width, and the line climbs to 16, so it rises
    // by 16 * (i + 0.5) / 8 = 2i + 1: about 1 for the first letter and 15 for the last.
    for (size_t i = 0; i < 8; ++i) EXPECT_NEAR(middleOf(i) - flat[i], 2 * static_cast<float>(i) + 1, 1) << i;
    // The scale multiplies the curve, so zero brings the text back to its flat height.
    warp->CurveScale = 0;
    app.Run(0.1);
    EXPECT_NEAR(middleOf(7), flat[7], 0.01);
}

TEST(OpenTextHyperlink, OpensTheTappedLink) {
    Screen app;
    std::vector<std::string> opened;
    auto device = UrlOpener::OnOpen->Add([&](const std::string& url) { opened.push_back(url); });
    auto link = app.label->Owner().Add<OpenTextHyperlink>();
    app.label->GetRect().sizeDelta = {800, 50};
    link->SetText(Fill(OpenTextHyperlink::LINK_FORMAT, "Read the ", "https://rules.example", "rules"));
    EXPECT_EQ(app.label->PlainText(), "Read the rules");
    auto place = [&](size_t character) {
        auto& corners = app.label->Glyphs()[character].corners;
        return Vec2(app.label->Place().ToWorld((corners[0] + corners[2]) * 0.5f));
    };
    // Character 1 is in "Read", outside the link. "Read the " takes up indices 0 to 8, so
    // character 10 is the second letter of "rules".
    Tap(place(1));
    EXPECT_TRUE(opened.empty());
    Tap(place(10));
    EXPECT_EQ(opened, (std::vector<std::string>{"https://rules.example"}));
}
