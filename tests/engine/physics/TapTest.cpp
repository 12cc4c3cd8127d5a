/*
 * Clicks on box colliders through a camera and looks up touch areas by point. Screen places are
 * worked out with WorldToScreen, so a press is aimed at a known object, and the counter on that
 * object tells whether the tap arrived. Press and release each get a frame of their own, as they
 * would from a real finger.
 */
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/ITapped.h"
#include "engine/physics/TouchArea.h"
#include "engine/render/Camera.h"
#include "tests/support/Test.h"

using namespace engine;

namespace {

class Champ : public Component, public ITapped {
public:
    int taps = 0;
    void OnTapped() override { ++taps; }
};

Ref<Champ> MakeChamp(Vec3 place) {
    auto object = SceneObject::Make();
    object->transform.SetPosition(place);
    object->Add<BoxCollider>();
    return object->Add<Champ>();
}

}

TEST(ColliderTaps, CountWhenPressedAndReleasedOverTheSameCollider) {
    TestApp app;
    auto camera = SceneObject::Make()->Add<Camera>();
    auto front = MakeChamp({0, 0, 10}), behind = MakeChamp({0, 0, 20}), aside = MakeChamp({3, 0, 10});
    auto place = [&](Ref<Champ> champ) { return Vec2(camera->WorldToScreen(champ->Place().Position())); };
    auto drag = [&](Vec2 from, Vec2 to) {
        Input::Current->Press(from);
        app.Step(0.02);
        Input::Current->Release(to);
        app.Step(0.02);
    };
    drag(place(front), place(front));
    // Neither of these may count: one is pressed over aside and the other over no collider, though
    // both are released over front.
    drag(place(aside), place(front));
    drag({0, 0}, place(front));
    EXPECT_EQ(front->taps, 1);
    // behind lies on the same line of sight as front, which covers it.
    EXPECT_EQ(behind->taps, 0);
    EXPECT_EQ(aside->taps, 0);
}

TEST(TouchArea, AllAtAPointAreFound) {
    TestApp app;
    auto make = [](Vec2 place, Vec2 size, Vec2 offset) {
        auto object = SceneObject::Make();
        object->transform.SetPosition({place, 3});
        object->transform.SetLocalScale(2);
        return object->Add<TouchArea>([&](TouchArea& area) {
            area.size = size;
            area.offset = offset;
        });
    };
    // Scale 2 doubles size and offset alike: gallery reaches from 50 to 150 on both axes, card
    // from 110 to 130 in x and from 90 to 110 in y.
    auto gallery = make({100, 100}, {50, 50}, {0, 0}), card = make({100, 100}, {10, 10}, {10, 0});
    // x = 110 is exactly card's border, which still counts as inside; 109 is just out.
    EXPECT_EQ(TouchArea::At({110, 100}), (std::vector{gallery, card}));
    EXPECT_EQ(TouchArea::At({109, 100}), std::vector{gallery});
    gallery->SetEnabled(false);
    // This is a corner of card. gallery covers the point too, but a disabled area isn't found.
    EXPECT_EQ(TouchArea::At({130, 110}), std::vector{card});
}
