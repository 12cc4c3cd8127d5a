/*
 * Puts together two screens of the match harness: the menu with its champs, servers and ways to
 * play, and the card for the end of a match. Each root is switched off first, then gets its
 * component, whose references are filled in the `Add` callback, and is moved to the tool layer at
 * the end. The buttons are bound to methods of `CharacterSelector`, `GameOverScreen`,
 * `HarnessControls` and `Preloader`, where the behaviour lies.
 */
#include "game/match/devtools/menu/HarnessMenu.h"

#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/HorizontalLayout.h"
#include "engine/ui/Widgets.h"
#include "game/core/audio/ButtonAudio.h"
#include "game/match/devtools/Picker.h"
#include "game/match/devtools/ToolLook.h"
#include "game/match/devtools/Tools.h"
#include "game/match/devtools/menu/CharacterSelector.h"
#include "game/match/devtools/menu/GameOverScreen.h"
#include "game/match/devtools/menu/HarnessControls.h"
#include "game/match/devtools/menu/Launcher.h"
#include "game/match/devtools/menu/Preloader.h"
#include "game/match/scene/SceneKit.h"

namespace match {

namespace {

constexpr Vec2 cardSize{220, 230};

Ref<AudioSource> AddSound(SceneObject& object) {
    return object.Add<AudioSource>([](AudioSource& source) { source.clip = Sound("Generic_Button", 0.1f); });
}

/// Whoever listens to it plays a sound.
Ref<Button> Silent(const Ref<Button>& button) {
    button->Get<ButtonAudio>()->audioClipName.clear();
    return button;
}

Ref<character::CharacterItem> MakeChampCard(SceneObject& parent) {
    SceneObject& card = Column(parent, {.inset = 16, .color = Tone::Card(), .align = Align::Center});
    card.name = "Champ";
    card.Get<Rect>()->sizeDelta = cardSize;
    // This card is only the pattern that `AddChamp` clones; left active, it would stand in the row
    // as an empty card.
    card.SetActive(false);
    auto item = card.Add<character::CharacterItem>([&](character::CharacterItem& made) {
        made.picture = Icon(Centered(card), "player", 130);
        made.name = WriteLine(card, "", Small);
        made.name->alignment = Align::Center;
        made.selectedScale = 1.1f;
    });
    // Silent, because `SelectCharacter` plays its own sound for a tap.
    Silent(MakeTappable(card))->onClick.Bind(item, &character::CharacterItem::Selected);
    return item;
}

/// Room at both ends lets the first and the last champ come to the middle.
void AddChampList(CharacterSelector& menu, SceneObject& body) {
    constexpr float end = 240;
    menu.charactersScroller = MakeScrollView("Champs", body, cardSize);
    menu.charactersScroller->vertical = false;
    menu.charactersScroller->Get<Image>()->color = Tone::None;
    // The extra 30 make room for the selected card: 230 * 1.1 = 253, which fits into 260.
    FixSize(menu.charactersScroller->Owner(), {-1, cardSize.y + 30});
    Rect& content = *menu.charactersScroller->content;
    // Anchored at the middle of the view's width, so that `anchoredPosition.x` counts from there,
    // and stretched over its full height, to which a `sizeDelta.y` of 0 adds nothing.
    content.anchorMin = {0.5f, 0};
    content.anchorMax = {0.5f, 1};
    content.sizeDelta.y = 0;
    content.Owner().Add<HorizontalLayout>([](HorizontalLayout& row) {
        row.spacing = 30;
        row.padding = {.left = end, .right = end};
        row.childAlignment = Align::Center;
    });
    // The content grows with its cards: three of them take 3 * 220 + 2 * 30 + 2 * 240 = 1200.
    content.Owner().Add<ContentSizeFitter>(
        [](ContentSizeFitter& fitter) { fitter.horizontal = ContentSizeFitter::Fit::Preferred; });
    menu.characterItem = MakeChampCard(content.Owner());
}

struct WayToPlay {
    const char* name;
    void (CharacterSelector::*start)();
};
// Each inner array is one line of buttons. It has a fixed size of two, so a line with a single
// entry would leave a null name and a null method for the loop in `AddWaysToPlay`.
constexpr WayToPlay waysToPlay[][2] = {
    {{"Against a bot", &CharacterSelector::PlayBot}, {"Online", &CharacterSelector::Play}},
    {{"Practice", &CharacterSelector::Practice}, {"Lesson", &CharacterSelector::FTUE}},
    {{"Target practice", &CharacterSelector::Bullseye}, {"Trajectories", &CharacterSelector::TrajectoryPlayground}}};

void AddWaysToPlay(CharacterSelector& menu, SceneObject& body) {
    SceneObject& ways = Column(body, {.gap = 20});
    menu.playButtons = &ways;
    for (const auto& line : waysToPlay) {
        SceneObject& row = Row(ways, {.gap = 20});
        for (const WayToPlay& way : line)
            Silent(Share(Tappable(row, way.name, Tone::Good())))->onClick.Bind(&menu, way.start);
    }
}

void AddOtherScenes(SceneObject& body, const Ref<Preloader>& preloader) {
    Write(body, "Other scenes", Small, Tone::Dim());
    SceneObject& scenes = Row(body, {.gap = 20});
    // The first entry spells out `std::pair`, because the list's type is deduced from it; the
    // others can then be plain braces.
    for (auto [name, scene] : {std::pair("Shop", &OpenScene<Tools::shop>),
                               {"Bracket", &OpenScene<Tools::bracket>},
                               {"Champs", &OpenScene<Tools::champs>}})
        Share(Tappable(scenes, name, Tone::Quiet()))->onClick.Add(scene);
    Tappable(body, "Be a match server", Tone::Quiet())->onClick.Bind(preloader, &Preloader::BecomeServer);
}

}

Ref<CharacterSelector> MakeHarnessMenu(const Ref<Launcher>& launcher, const Ref<Preloader>& preloader) {
    AreaHue hue(ToolHue);
    // One less than the order of `HarnessControls`, 11 against 12, so that its bar lies over this
    // page.
    Page page = MakePage("HarnessMenu", {.title = "Match harness", .order = HarnessControls::order - 1});
    page.root.SetActive(false);
    // The header takes the first 100 and the spacer the next 100, which is where `HarnessControls`
    // puts its bar: 100 below the edge and 100 high.
    FixSize(page.header, {-1, HarnessControls::above});
    Spacer(page.body, HarnessControls::height);
    auto menu = page.root.Add<CharacterSelector>([&](CharacterSelector& made) {
        // Only the sheet is hidden, not the root, so the `CharacterSelector` on the root stays
        // active and can still run its routines.
        made.uiHolder = &page.sheet;
        made.selectCharacterSfx = AddSound(page.root);
        made.pressButtonSfx = AddSound(page.root);
        made.networkLauncher = launcher;
        made.trajectoryScene = Tools::playground;
        AddChampList(made, page.body);
        Write(page.body, "Match server", Small, Tone::Dim());
        // The position of a name is the index into `serverAddresses`, so both lists need the same
        // length and order.
        made.serverSelectorDropdown =
            Picker::Make(page.body, {"This machine (1)", "This machine (2)", "This machine (loopback)"});
        AddWaysToPlay(made, page.body);
        Spacer(page.body);
        AddOtherScenes(page.body, preloader);
    });
    page.root.SetLayerBelow(ToolLayer);
    return menu;
}

Ref<GameOverScreen> MakeGameOver(const Ref<Launcher>& launcher, const Ref<HarnessControls>& controls) {
    AreaHue hue(ToolHue);
    PopupCard card = MakeCard("GameOver", {.title = " "});
    card.root.SetActive(false);
    auto screen = card.root.Add<GameOverScreen>([&](GameOverScreen& made) {
        made.winText = card.title;
        made.scoreField = Write(card.body, "", Title);
        made.animator = Animate(card);
        // "Hide" raises its event at 0.25 seconds, after the 0.1 that `Leave` waits, so the card
        // isn't switched off while that routine is still waiting.
        made.animator->controller = std::make_shared<AnimatorController>(AnimatorController{
            .clips = {{"Show"}, {.name = "Hide", .length = 0.3f, .events = {{0.25f, "HideComplete"}}}}});
        made.pressButtonSfx = AddSound(card.root);
        made.networkLauncher = launcher;
    });
    // The event is found by name, so this string has to match the one in the clip above.
    screen->animator->On("HideComplete", screen, &GameOverScreen::HideComplete);
    auto home = Share(Tappable(card.buttons, "Menu", Tone::Quiet()));
    home->onClick.Bind(screen, &GameOverScreen::GoHome);
    // One tap does both: `GoHome` hides the card and calls the scene's `ShowMenu`, while
    // `ReturnToMenu` ends the match and opens the menu 0.4 seconds later.
    home->onClick.Bind(controls, &HarnessControls::ReturnToMenu);
    // Silent, because `AnotherGame` plays `pressButtonSfx` itself; `GoHome` plays nothing, so the
    // "Menu" button keeps its own sound.
    Silent(Share(Tappable(card.buttons, "Another game", Tone::Good())))
        ->onClick.Bind(screen, &GameOverScreen::AnotherGame);
    card.root.SetLayerBelow(ToolLayer);
    return screen;
}

}
