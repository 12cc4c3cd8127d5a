/*
 * Checks the popup base class on its timing, its callbacks and the shared flag that says a popup
 * is open, and then the text tags built for inline sprites. The popup tests move the clock by hand
 * and read the position of the root between the steps.
 */
#include "engine/ui/Widgets.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/PopupBase.h"
#include "game/ui/widgets/InlineTextSpriteData.h"
#include "tests/game/ui/Phone.h"
#include "tests/support/Test.h"

using namespace ui;

TEST(PopupBase, SlidesInAndTheBackKeySlidesItOut) {
    struct Probe : PopupBase {
        std::string told;
        void OnShowCompleted() override { told += "shown "; }
        void OnHideCompleted() override { told += "hidden"; }
    };
    Phone phone;
    SceneObject& object = MakeWidget<Rect>("Popup", MakeCanvas("Screen")->Owner())->Owner();
    auto root = MakeWidget<Image>("Root", object);
    auto popup = object.Add<Probe>([&](Probe& made) {
        made.popupRoot = &root->GetRect();
        made.showTweenType = ShowTweenTypes::FromRight;
        made.hideTweenType = HideTweenTypes::ToDown;
    });
    // The slide waits half a second. At 0.4 the root still stands one screen width to the right,
    // at x 1080, and by 0.8 it has reached 0.
    popup->Show(0.5f);
    phone.Run(0.4);
    EXPECT_EQ(root->Place().LocalPosition().x, 1080);
    phone.Run(0.4);
    EXPECT_EQ(root->Place().LocalPosition().x, 0);
    EXPECT_EQ(popup->told, "shown ");
    phone.PressBack();
    phone.Run(0.1);
    // This press comes while the popup is already sliding out. It must not start a second hide, so
    // "hidden" is told once.
    phone.PressBack();
    phone.Run(0.3);
    EXPECT_EQ(root->Place().LocalPosition().y, -2160);
    EXPECT_EQ(popup->told, "shown hidden");
    // Close destroys the popup, which turns the reference false.
    popup->Close();
    EXPECT_FALSE(popup);
}

TEST(PopupBase, ThatGoesWithItsScreenIsOpenNoLonger) {
    Phone phone;
    Ref<SceneObject> screen = &MakeCanvas("Screen")->Owner();
    MakeWidget<Rect>("Popup", *screen)->Owner().Add<PopupBase>()->Show(0);
    phone.Run(0.5);
    EXPECT_TRUE(*UiManager::IsPopupActive);
    // The screen goes without Close being called, so the popup has to clear the flag as it is
    // destroyed.
    Destroy(screen);
    phone.Run(0.1);
    EXPECT_FALSE(*UiManager::IsPopupActive) << "or the lobby's counters would wait for its end";
}

TEST(InlineTextSprite, IsATagThatKeepsTheTextAroundItInPlace) {
    InlineTextSpriteData sprite;
    EXPECT_EQ(sprite.GetFormat(), "");
    // "05" reads as a number, so the tag uses index 5 without the leading zero.
    EXPECT_EQ(sprite.GetFormat("05"), "<size=100%><voffset=0><space=0><sprite index=5><space=0><voffset=0><size=100%>");
    sprite.formatWithSize = false;
    sprite.formatWithColor = true;
    sprite.spriteColor = {1, 0, 0, 0.5f};
    sprite.positionOffset = {2, 3};
    // "5a" is no number and goes in as a name. The empty name repeats the last one.
    for (const char* name : {"5a", ""})
        EXPECT_EQ(sprite.GetFormat(name),
                  "<voffset=3><space=0><sprite name=\"5a\" color=#FF0000><space=-2><voffset=0>");
}
