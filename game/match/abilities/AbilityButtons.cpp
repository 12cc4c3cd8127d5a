/*
 * Builds the ability area of the match screen: a row with a button for every gear slot, a row of
 * half-size icons above it for abilities that are always on, and the widgets of the unlock
 * animation. The slots table drives all three, so their order agrees. MakeAbility builds the same
 * object for both rows; what makes it a button is added afterwards. The finished parts go to
 * GearAbilityUIManager, which later fills them with the player's gear, and to the scene.
 */
#include "game/match/abilities/AbilityButtons.h"

#include "engine/render/Material.h"
#include "game/character/GearAbilityIconMap.h"
#include "game/match/abilities/AbilityButtonLook.h"
#include "game/match/abilities/GearAbilityUIManager.h"
#include "game/match/abilities/PowerAbilityUnlockAnimation.h"
#include "game/match/abilities/PowerAbilityUnlockHandler.h"
#include "game/match/hud/HudKit.h"
#include "game/match/scene/GameManager.h"

namespace match {

namespace {

using gear::GearLocation;
using gear::GearSubType;

/// Taps here don't move the player.
constexpr int nonTappableUiLayer = 9;
constexpr Vec2 buttonSize{124, 124};
constexpr float spacing = 36, passiveScale = 0.5f;
/// From the lower edge to the middle of each row.
constexpr float activeHeight = 90, passiveHeight = 200;
// Order on the screen from left to right. MakeUnlocks walks the same table, so a new entry also
// needs the 1.5 in its formula and the strip's width of 730 checked.
constexpr std::pair<GearLocation, GearSubType> slots[] = {{GearLocation::Racket, GearSubType::Racket},
                                                          {GearLocation::HeadAccessories, GearSubType::Headwear},
                                                          {GearLocation::Body, GearSubType::Outfit},
                                                          {GearLocation::Feet, GearSubType::Feet}};

/// Active abilities are bright and have a white rim, those that always work are dark.
void AddSprites(GearAbilityUIButton& button) {
    constexpr Color buff{0.1f, 0.68f, 0.62f}, curse{0.58f, 0.3f, 0.85f}, white;
    // Static, so the discs are made at the first call and shared by the buttons of both rows.
    static const auto activeBuff = DiscSprite(buff, white), activeCurse = DiscSprite(curse, white),
                      constantBuff = DiscSprite(HudColor::plate, buff),
                      constantCurse = DiscSprite(HudColor::plate, curse);
    button.abilityBg_ACT = activeBuff;
    button.curseBg_ACT = activeCurse;
    button.abilityBg_CON = button.ammoCounter = constantBuff;
    button.curseBg_CON = button.ammoCounterCurse = constantCurse;
    button.abilityQueu_1 = button.abilityQueu_2 = button.curseQueu_1 = button.curseQueu_2 = RingSprite();
    button.greyscaleMat = std::make_shared<Material>("Greyscale");
}

void FillFields(GearAbilityUIButton& button) {
    SceneObject& object = button.Owner();
    auto layer = [&](const char* name, std::shared_ptr<Sprite> sprite, float share = 1) {
        return Picture(name, object, {.size = buttonSize * share}, std::move(sprite));
    };
    auto icon = [&](const char* name) {
        return layer(name, NamedPicture(std::string(EnumName(button.gearSlot))), 0.6f);
    };
    // Has to come first: the background and the badge below take their sprites from these fields.
    AddSprites(button);
    // Sits on the button's own object, while the other layers are children. Initialize replaces
    // the sprite once it knows the ability.
    button.backgroundImg = object.Add<Image>([&](Image& back) { back.sprite = button.abilityBg_CON; });
    button.chargeUpImg = layer("ChargeUp", nullptr);
    button.icon = icon("Icon");
    button.cooldownImg = layer("Cooldown", nullptr);
    button.cooldownIcon = icon("CooldownIcon");
    button.durationImg = layer("Duration", nullptr);
    button.durationIcon = icon("DurationIcon");
    button.queuCircle_BASE = layer("QueueCircle", RingSprite());
    button.queuCircle_MOVE = layer("TurningQueueCircle", RingSprite());
    // Only a filled image heeds fillAmount, by which the button shows how much of an activation
    // has passed.
    for (const auto& fill : {button.cooldownImg, button.cooldownIcon, button.durationImg, button.durationIcon})
        fill->type = Image::Type::Filled;
    button.cooldownImg->color = button.durationImg->color = {0.3f, 0.3f, 0.4f};
    // Hidden at the start; the button shows the circles and the duration pair when an activation
    // calls for them.
    for (const auto& later : {button.chargeUpImg, button.cooldownImg, button.cooldownIcon, button.durationImg,
                              button.durationIcon, button.queuCircle_BASE, button.queuCircle_MOVE})
        later->Owner().SetActive(false);

    Spot badge{Align::UpperRight, Vec2(48), Vec2(-6)};
    button.ammocountCountBGImg = Picture("Ammo", object, badge, button.ammoCounter);
    button.remainingShotsTxt = Caption("RemainingShots", object, badge, Normal);
    // The background and the icon are left out because SetGreyScale adds them itself.
    button.grayScaleImages = {button.ammocountCountBGImg};
}

Ref<GearAbilityUIButton> MakeAbility(const char* kind, GearLocation slot, SceneObject& row) {
    auto object = SceneObject::Make(fmt::format("{} {}", kind, EnumName(slot)), &row);
    object->Add<Rect>([](Rect& rect) { rect.sizeDelta = buttonSize; });
    auto button = object->Add<GearAbilityUIButton>([&](GearAbilityUIButton& made) {
        // Set before FillFields, which picks the icon's first picture by the slot.
        made.gearSlot = slot;
        FillFields(made);
    });
    object->Add<AbilityButtonLook>();
    return button;
}

/// At this height above its lower edge.
template <class T>
Ref<T> MakeStrip(const char* name, SceneObject& canvas, float height) {
    auto strip = MakeWidget<T>(name, canvas, {730, buttonSize.y});
    auto rect = strip->Owner().template Get<Rect>();
    // Both anchors at the middle of the lower edge make the position a height above that edge,
    // whatever the size of the canvas.
    rect->anchorMin = rect->anchorMax = {0.5f, 0};
    rect->anchoredPosition = {0, height};
    return strip;
}

Ref<HorizontalLayout> MakeRow(const char* name, SceneObject& canvas, float height) {
    auto row = MakeStrip<HorizontalLayout>(name, canvas, height);
    row->spacing = spacing;
    row->childAlignment = Align::Center;
    return row;
}

Ref<PowerAbilityUnlockHandler> MakeUnlocks(SceneObject& canvas) {
    auto handler = MakeWidget<Rect>("AbilityUnlocks", canvas);
    auto sunburst = Picture("Sunburst", handler->Owner(), {.size = Vec2(500)}, RaysSprite());
    sunburst->color = HudColor::gold;
    auto text = Headline("UnlockText", handler->Owner(), "", 32); // it grows by a half
    text->GetRect().sizeDelta.x = 460;
    text->GetRect().anchoredPosition.y = 260;
    text->wrapping = true;
    sunburst->Owner().SetActive(false);
    text->Owner().SetActive(false);

    auto places = MakeStrip<Rect>("AbilityPlaces", canvas, activeHeight);
    std::vector<AbilityDestinationTarget> targets;
    for (auto [location, subType] : slots) {
        auto place = MakeWidget<Rect>(std::string(EnumName(subType)), places->Owner(), buttonSize);
        // The count so far is the index, and a step is 124 + 36 = 160, which gives -240, -80, 80
        // and 240. These are the places of the four buttons in the centred active row, so each
        // place lies over its button.
        place->anchoredPosition.x = (float(targets.size()) - 1.5f) * (buttonSize.x + spacing);
        targets.push_back({subType, place});
    }
    return handler->Owner().Add<PowerAbilityUnlockHandler>([&](PowerAbilityUnlockHandler& made) {
        made.sunBurstImage = sunburst;
        made.unlockText = text;
        made.destinationTarget = targets;
    });
}

}

void MakeAbilityButtons(GameManager& scene) {
    SceneObject& canvas = MakeCanvas("Abilities")->Owner();
    SceneObject& area = AddSafeArea(canvas);
    ShowDuring(area, scene.hudAnimator, {"Prepare", "Show", "Show_Battle", "ShowActiveGearButtons"});
    auto active = MakeRow("ActiveAbilities", area, activeHeight);
    auto passive = MakeRow("PassiveAbilities", area, passiveHeight);
    // The row is laid out at full size and then halved, so its buttons are 62 wide with gaps of
    // 18.
    passive->Owner().transform.SetLocalScale(passiveScale);
    auto unlocks = MakeUnlocks(area);
    scene.abilityUnlocks = Ref<IAbilityUnlocks>(unlocks);
    scene.gearAbilityUi = Ref<IGearAbilityUi>(canvas.Add<GearAbilityUIManager>([&](GearAbilityUIManager& abilities) {
        abilities.activeBtnHolder = active;
        abilities.gearAbilityIconMap = character::GearAbilityIconMap::Shared();
        for (auto [location, subType] : slots) {
            auto button = MakeAbility("Ability", location, active->Owner());
            // Icons in the passive row get no Button. Their myButton stays null, and the methods
            // that enable or disable it return at once.
            button->myButton = button->Owner().Add<Button>();
            button->Owner().Add<PowerAbilityUnlockAnimation>();
            abilities.abilityButtons.push_back(button);
            abilities.passiveIcons.push_back(MakeAbility("Passive", location, passive->Owner()));
            // Stays off until SetUpButton finds gear for the slot.
            abilities.passiveIcons.back()->Owner().SetActive(false);
        }
    }));
    canvas.SetLayerBelow(nonTappableUiLayer);
}

}
