/*
 * Checks what a copy shares with its original and what it gets for itself, then the same for
 * objects built from named templates. Clone takes an object with its children, or a component with
 * its whole object, while CloneOnto takes a single component. Both Clone and Instantiate accept a
 * parent and a function that changes the new object before its hooks run.
 */
#include "tests/support/Test.h"

using namespace engine;

namespace {

class Item : public Component {
public:
    int price = 0;
    Ref<SceneObject> icon;
    std::vector<Ref<Item>> friends;
    Ref<SceneObject> outside;
    Event<> onBought;
    Running countdown;
    int bought = 0;

    void OnBought() { ++bought; }
    Routine Count() {
        // Never ends by itself, so the original's handle is still running when the copies are
        // compared.
        co_await Until([] { return false; });
    }
};

}

TEST(Clone, ReferencesInsidePointIntoTheCopy) {
    TestApp app;
    auto outside = SceneObject::Make("outside");
    auto root = SceneObject::Make("item");
    auto icon = SceneObject::Make("icon", root);
    auto friendly = SceneObject::Make("friend", root)->Add<Item>();
    auto item = root->Add<Item>([&](Item& item) {
        item.price = 5;
        item.icon = icon;
        // One friend sits on a child and the other is the item itself. Both have to be replaced by
        // their counterparts.
        item.friends = {friendly, &item};
        item.outside = outside;
    });
    // A bound method belongs to the data and moves over to the copy's own component. A listener
    // added as a function stays behind.
    item->onBought.Bind(item, &Item::OnBought);
    auto listener = item->onBought.Add([] { FAIL() << "added while running, so not part of the copy"; });
    item->StartRoutine(item->countdown, item->Count());

    auto copy = Clone(item, outside);
    // It had to be there while the copy was made, and must not be heard from the original later.
    listener.End();
    EXPECT_NE(copy, item);
    EXPECT_EQ(copy->price, 5);
    EXPECT_EQ(copy->icon->Parent(), Ref(&copy->Owner()));
    EXPECT_EQ(copy->friends[0]->Owner().Parent(), Ref(&copy->Owner()));
    EXPECT_EQ(copy->friends[1], copy);
    // outside isn't below the copied root, so the reference is kept as it is, though it is also
    // the copy's parent.
    EXPECT_EQ(copy->outside, outside);
    EXPECT_EQ(copy->Owner().Parent(), outside);
    // A running routine belongs to the original; its handle comes out empty.
    EXPECT_FALSE(copy->countdown);
    EXPECT_TRUE(item->countdown);

    copy->onBought();
    EXPECT_EQ(copy->bought, 1);
    EXPECT_EQ(item->bought, 0);
}

TEST(Clone, IsPlacedBeforeItsHooksRun) {
    struct Placed : Component {
        float x = 0;
        void OnCreated() override { x = Place().Position().x; }
    };
    TestApp app;
    auto original = SceneObject::Make()->Add<Placed>();
    // Were this run after OnCreated, x would still be 0.
    auto copy = Clone(original, {}, [](Placed& placed) { placed.Place().SetPosition({7, 0, 0}); });
    EXPECT_EQ(copy->x, 7);
}

TEST(Clone, OneComponentGoesOntoAnotherObject) {
    TestApp app;
    auto bone = SceneObject::Make("bone"), target = SceneObject::Make("target");
    Ref<Component> item = bone->Add<Item>([&](Item& item) {
        item.price = 5;
        item.icon = bone;
    });
    // The reference is to the base class, yet a full Item has to come out.
    auto copy = CloneOnto(item, target).As<Item>();
    EXPECT_EQ(copy, target->Get<Item>());
    EXPECT_EQ(copy->price, 5);
    // bone itself isn't copied here, so there is no counterpart to point to.
    EXPECT_EQ(copy->icon, bone);
}

TEST(Clone, WhatCantBeCopiedSaysSoAndLeavesNothingBehind) {
    struct Unique : Component {
        // Can't be copied, and neither can a component that has it.
        std::unique_ptr<int> value;
    };
    TestApp app;
    auto object = SceneObject::Make();
    object->Add<Item>();
    object->Add<Unique>();
    size_t before = Object::LiveCount();
    EXPECT_THROW(Clone(object), std::logic_error);
    // The Item beside it can be copied, so a half-made copy has to be taken down again.
    EXPECT_EQ(Object::LiveCount(), before);
}

TEST(Templates, AreBuiltUnderTheirParentAndWakeInsideTheCall) {
    struct Label : Component {
        std::string text;
        std::string shown;
        void OnEnabled() override { shown = text; }
    };
    TestApp app;
    Templates::Register("Popup", [] {
        auto popup = SceneObject::Make("Popup");
        SceneObject::Make("Title", popup)->Add<Label>([](Label& label) { label.text = "Oops..."; });
        return popup;
    });
    auto parent = SceneObject::Make();
    // The text is completed before OnEnabled reads it; otherwise shown would lack the " 500". The
    // template's own Label is already there to be found.
    auto popup = Instantiate("Popup", parent, [](SceneObject& popup) { popup.GetInChildren<Label>()->text += " 500"; });
    EXPECT_EQ(popup->Parent(), parent);
    EXPECT_EQ(popup->GetInChildren<Label>()->shown, "Oops... 500");

    app.Expect("no template Missing");
    // An unknown name gives an empty reference and a line in the log, not an exception.
    EXPECT_FALSE(Instantiate("Missing"));
}
