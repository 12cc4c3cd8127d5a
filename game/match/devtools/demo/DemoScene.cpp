/*
 * Builds a stage on which a champ can be dressed, animated and given rackets through dropdowns.
 * FillChampDemo makes the floor, the camera and a see-through page, then hangs the champ on a
 * stand that can be turned. A SplitCharacterDemo on the page ties it together: it receives the
 * champ's attachment points, lists of gear ids, the rackets in the hand and the dropdowns. The
 * helpers above only fill its fields, so the champ has to exist before they run.
 */
#include "game/match/devtools/demo/DemoScene.h"

#include "engine/ui/Widgets.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/model/CharacterAnimationOptions.h"
#include "game/character/model/CharacterModel.h"
#include "game/character/model/PlainWardrobe.h"
#include "game/match/devtools/Picker.h"
#include "game/match/devtools/Scenery.h"
#include "game/match/devtools/ToolLook.h"
#include "game/match/devtools/demo/AnimationTest.h"
#include "game/match/devtools/demo/Clock.h"
#include "game/match/devtools/demo/DragRotator.h"
#include "game/match/devtools/demo/RacketRandomizer.h"
#include "game/match/devtools/demo/SplitCharacterDemo.h"
#include "game/match/scene/SceneKit.h"

namespace match {

using character::CharacterModel;

namespace {

// The champ.

Ref<CharacterModel> MakeChamp(const char* address, Ref<SceneObject> parent) {
    auto model = Instantiate(address, parent)->Get<CharacterModel>();
    const auto& moves = **character::CharacterDataHandler::CharacterAnimationOptions;
    // The menu's controller and avatar take the place of whatever the instantiated champ came
    // with.
    model->animator->controller = moves.menuAnimatorController;
    model->animator->avatar = moves.menuAvatar;
    return model;
}

/// The frame has the first material, the rest the second.
void AddDrawnRacket(SceneObject& hand) {
    auto racket = MakeHidden("by chance", &hand);
    auto mesh = character::PlainWardrobe::MeshOf("plain_racket");
    for (Solid& solid : mesh->solids)
        if (solid.kind != Solid::Kind::Ring) solid.slot = 1;
    racket->Add<MeshRenderer>([&](MeshRenderer& renderer) {
        renderer.mesh = mesh;
        // Two separate materials, so that frame and strings can differ in colour.
        renderer.materials = {Paint({}), Paint({})};
    });
    racket->Add<RacketRandomizer>();
}

void AddRackets(SplitCharacterDemo& demo) {
    for (const char* name : {"plain_racket", "sun_racket", "owl_racket", "dragon_racket"}) {
        auto racket = Instantiate(Fill("Prop/{0}", name), demo.handPropAttach);
        // All rackets hang in the same hand, so none may be visible until one is chosen.
        racket->SetActive(false);
    }
    AddDrawnRacket(*demo.handPropAttach);
    // Reads the children of the hand, so it has to follow both ways of adding rackets. Their order
    // there becomes the order of the list, with the drawn one after the four loaded here.
    for (const auto& racket : demo.handPropAttach->Children()) demo.rackets.push_back(racket);
}

/// They only name what the body loads.
SplitCharacterDemo::Pieces Name(SceneObject& shelf, const std::vector<const char*>& ids) {
    SplitCharacterDemo::Pieces pieces;
    // The id travels as the name of an otherwise plain object, which is why the shelf can stay
    // hidden.
    for (const char* id : ids) pieces.push_back(SceneObject::Make(id, &shelf)->Add<character::GearSlotItem>());
    return pieces;
}

void AddGear(SplitCharacterDemo& demo) {
    SceneObject& shelf = *MakeHidden("Shelf");
    demo.headAcc = Name(shelf, {"base_hair", "bun_hair", "sun_visor", "owl_hood", "fox_ears", "ice_beanie"});
    // The lists ending in Append hold bare ids and need no object on the shelf.
    demo.headAccAppend = {"tiger_hood", "dragon_horns"};
    demo.heads = Name(shelf, {"base_head", "braided_head"});
    demo.bodies = Name(shelf, {"base_body", "sun_shirt", "owl_coat", "fox_jacket", "ice_parka"});
    demo.bodiesAppend = {"tiger_vest", "dragon_armor"};
    demo.feet = Name(shelf, {"base_hands_feet", "sun_shoes", "owl_boots", "fox_sneakers", "ice_boots"});
    demo.feetAppend = {"tiger_paws", "dragon_claws"};
    demo.animOptions = {"Spin", "NFT_Victory", "NFT_Champ_Upgrade", "NFT_Recruit_Run"};
    demo.materialOptions = {"0001", "0002", "0003", "0004", "0005", "0006", "0007"};
}

// The page.

Ref<Dropdown> AddPicker(SceneObject& row, const char* name) {
    SceneObject& column = Share(Column(row, {.gap = 4}));
    Write(column, name, Small, Tone::Dim());
    return Picker::Make(column);
}

void AddPickers(SplitCharacterDemo& demo, SceneObject& body) {
    SceneObject& card = Column(body, {.gap = 16, .inset = 20, .color = Tone::Card()});
    // Each pair names a caption and the field of the demo that takes the dropdown, so {"Head",
    // &Demo::headSelect} fills demo.headSelect. One call makes one row.
    auto add = [&](const std::vector<std::pair<const char*, Ref<Dropdown> SplitCharacterDemo::*>>& pickers) {
        SceneObject& row = Row(card, {.gap = 20});
        for (const auto& [name, picker] : pickers) demo.*picker = AddPicker(row, name);
    };
    using Demo = SplitCharacterDemo;
    add({{"Head", &Demo::headSelect}, {"Headwear", &Demo::headAccSelect}});
    add({{"Body", &Demo::bodySelect}, {"Hands and feet", &Demo::handsAndFeetSelect}});
    add({{"Animation", &Demo::animSelect}, {"Racket", &Demo::racketSelect}});
    add({{"Material of what comes next", &Demo::materialSelect}});
}

Ref<SceneObject> AddHand(SceneObject& face, Vec2 size) {
    auto hand = MakeWidget<Image>("Hand", face, size);
    // With the pivot at its lower end the hand swings about its foot instead of spinning about its
    // middle.
    hand->GetRect().pivot = {0.5f, 0};
    hand->catchesTouches = false;
    return &hand->Owner();
}

void AddClock(SceneObject& header) {
    SceneObject& face = FixSize(MakeWidget<Rect>("Face", header)->Owner(), Vec2(80));
    face.Add<Image>([](Image& disc) {
        disc.sprite = LargeDisc();
        disc.color = Tone::Quiet();
        disc.catchesTouches = false;
    });
    SceneObject& hands = MakeWidget<Rect>("Hands", face)->Owner();
    // Mirroring the common parent lets Clock use plain positive angles: at quarter past, the
    // minute hand's 90 degrees point right instead of left.
    hands.transform.SetLocalScale({-1, 1, 1}); // they turn to the left, as angles do
    header.Add<Clock>([&](Clock& clock) {
        // Clock uses the label and both hands without a check, so all three have to be set here.
        clock.clockText = Write(header, "");
        clock.hourHand = AddHand(hands, {6, 20});
        clock.minuteHand = AddHand(hands, {4, 32});
    });
}

}

void FillChampDemo() {
    AreaHue hue(ToolHue);
    MakeFloor({0, 0, 2}, 14);
    MakeCamera({}, {0, 1.9f, -8.5f}, {0, 0.47f, 0}, 34);
    // No ground, or the page would cover the champ.
    Page page = MakeToolPage("Champ demo", false);
    AddClock(page.header);
    // Pushes the card with the dropdowns, added last, to the bottom of the page.
    Spacer(page.body);

    auto stand = MakeAt("Stand", {}, Vec3(0), {0, 180, 0});
    // The rotator sits on the stand and not on the champ, which turns along as its child.
    stand->Add<DragRotator>([](DragRotator& turn) { turn.horizontalSpeed = 0.4f; });
    auto champ = MakeChamp("Champ/dadiz", stand);
    // AnimationTest looks for the Animator on its own object, so it goes on the animator's owner
    // and not on the champ's root.
    champ->animator->Owner().Add<AnimationTest>([](AnimationTest& greeting) {
        greeting.animation = "NFT_Victory";
        greeting.waitTime = 1;
    });
    page.root.Add<SplitCharacterDemo>([&](SplitCharacterDemo& demo) {
        demo.characterBase = champ->characterBase;
        // Must be set before AddRackets, which hangs the rackets on it and reads them back from
        // there.
        demo.handPropAttach = champ->rightHandPropAttach;
        AddGear(demo);
        AddRackets(demo);
        AddPickers(demo, page.body);
    });
}

}
