/*
 * Builds the shop's scene: a floor, a page with header and footer, a camera on a holder, and a
 * `PlayerShop` whose fields are filled here. The buttons are bound to the shop's methods, which do
 * the work from then on. `OnStart` uses the labels, buttons and holder, so they must be set before
 * it runs.
 */
#include "game/match/devtools/prototype/ShopScene.h"

#include "game/match/devtools/Scenery.h"
#include "game/match/devtools/ToolLook.h"
#include "game/match/devtools/prototype/PlayerShop.h"

namespace match {

namespace {

// The order follows the "Player_" outfits: entry 4, "Duke", names and prices mannequin 4. The four
// without a price are those that `lastFree` leaves open.
const std::vector<Character> offered{{"Ace"},      {"Belle"},         {"Chip"},           {"Dot"},
                                     {"Duke", 50}, {"Violetta", 100}, {"The Tiger", 250}, {"Captain Sunshine", 500}};

void AddButtons(PlayerShop& shop, SceneObject& footer) {
    SceneObject& card = Grow(Column(footer, {.gap = 16, .inset = 24, .color = Tone::Card()}));
    shop.nameLabel = WriteLine(card, "", Large);
    shop.nameLabel->alignment = Align::Center;
    SceneObject& row = Row(card, {.gap = 20});
    // Returns the object that carries the button, since the shop hides an arrow altogether at its
    // end of the row.
    auto arrow = [&](const char* sign, void (PlayerShop::*show)()) {
        auto button = SignButton(FixSize(Row(row), Vec2(Touchable)), sign, Tone::Quiet());
        button->onClick.Bind(&shop, show);
        return Ref(&button->Owner());
    };
    shop.leftButton = arrow("‹", &PlayerShop::ShowPrevious);
    auto select = Grow(Tappable(row, "Play with this one", Tone::Good()));
    select->onClick.Bind(&shop, &PlayerShop::Select);
    shop.selectButton = &select->Owner();
    // The price is itself the button for buying. It shares the row with the select button, and
    // `UpdateCamera` shows one of the two.
    SceneObject& price = Grow(Row(row, {.color = Tone::Gold(), .align = Align::Center}));
    Icon(price, "gem");
    shop.priceLabel = Write(price, "", Normal, Tone::Ink());
    MakeTappable(price)->onClick.Bind(&shop, &PlayerShop::Unlock);
    shop.unlockButton = &price;
    shop.rightButton = arrow("›", &PlayerShop::ShowNext);
}

}

void FillMannequinShop() {
    AreaHue hue(ToolHue);
    MakeFloor({8, 0, 0}, 60);
    Page page = MakeToolPage("Mannequin shop", false);
    page.root.Add<PlayerShop>([&](PlayerShop& shop) {
        shop.characters = offered;
        shop.idle = std::make_shared<AnimatorController>(
            AnimatorController{.clips = {{.name = "Idle", .length = 2, .loop = true}}});
        shop.cameraHolder = SceneObject::Make("CameraHolder");
        MakeCamera(shop.cameraHolder, {0, 1.7f, -6.5f}, {0, 0.8f, 0});
        Icon(page.header, "gem");
        shop.diamonds = Write(page.header, "");
        AddButtons(shop, page.footer);
    });
}

}
