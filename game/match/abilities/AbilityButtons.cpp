#include "game/match/abilities/AbilityButtons.h"

#include "engine/render/Material.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Widgets.h"
#include "game/match/abilities/GearAbilityUIManager.h"
#include "game/match/abilities/PowerAbilityUnlockAnimation.h"
#include "game/match/abilities/PowerAbilityUnlockHandler.h"
#include "game/match/scene/GameManager.h"

namespace match {

namespace {

using gear::GearLocation;
using gear::GearSubType;

/// Taps here don't move the player.
constexpr int nonTappableUiLayer = 9;
constexpr Vec2 buttonSize{136, 136};
constexpr float spacing = 32, activeHeight = 110, passiveHeight = 260;
constexpr std::pair<GearLocation, GearSubType> slots[] = {{GearLocation::Racket, GearSubType::Racket},
                                                          {GearLocation::HeadAccessories, GearSubType::Headwear},
                                                          {GearLocation::Body, GearSubType::Outfit},
                                                          {GearLocation::Feet, GearSubType::Feet}};

std::shared_ptr<Sprite> Picture(const char* name) { return std::make_shared<Sprite>(name, buttonSize); }

void Inset(const Ref<Image>& image, float size, Vec2 place = {0, 0}) {
    image->GetRect().sizeDelta = Vec2(size);
    image->GetRect().anchoredPosition = place;
}

void FillFields(GearAbilityUIButton& button) {
    SceneObject& object = button.Owner();
    auto image = [&](const char* name) {
        auto made = MakeWidget<Image>(name, object, buttonSize);
        made->catchesTouches = false;
        return made;
    };
    button.backgroundImg = object.GetOrAdd<Image>();
    button.chargeUpImg = image("ChargeUp");
    button.chargeUpImg->Owner().SetActive(false);
    button.icon = image("Icon");
    button.cooldownImg = image("Cooldown");
    button.cooldownIcon = image("CooldownIcon");
    button.durationImg = image("Duration");
    button.durationIcon = image("DurationIcon");
    for (const auto& picture : {button.icon, button.cooldownIcon, button.durationIcon}) {
        picture->sprite = Picture(std::string(EnumName(button.gearSlot)).c_str());
        Inset(picture, 84);
    }
    button.cooldownImg->color = {0, 0, 0, 0.6f};
    button.durationImg->color = {1, 0.9f, 0.3f, 0.6f};
    for (const auto& fill : {button.cooldownImg, button.cooldownIcon, button.durationImg, button.durationIcon})
        fill->type = Image::Type::Filled;
    button.queuCircle_BASE = image("QueueCircle");
    button.queuCircle_MOVE = image("TurningQueueCircle");
    button.ammocountCountBGImg = image("Ammo");
    Inset(button.ammocountCountBGImg, 48, {46, 46});
    button.remainingShotsTxt = MakeLabel("RemainingShots", object, "");
    button.remainingShotsTxt->GetRect().sizeDelta = {48, 48};
    button.remainingShotsTxt->GetRect().anchoredPosition = {46, 46};
    button.remainingShotsTxt->alignment = Align::Center;
    button.remainingShotsTxt->fontSize = 32;
    button.remainingShotsTxt->bold = true;
    button.remainingShotsTxt->catchesTouches = false;
    button.grayScaleImages = {button.ammocountCountBGImg};

    button.abilityBg_CON = Picture("abilityBg_CON");
    button.abilityBg_ACT = Picture("abilityBg_ACT");
    button.curseBg_CON = Picture("curseBg_CON");
    button.curseBg_ACT = Picture("curseBg_ACT");
    button.abilityQueu_1 = Picture("abilityQueu_1");
    button.abilityQueu_2 = Picture("abilityQueu_2");
    button.curseQueu_1 = Picture("curseQueu_1");
    button.curseQueu_2 = Picture("curseQueu_2");
    button.ammoCounter = Picture("ammoCounter");
    button.ammoCounterCurse = Picture("ammoCounterCurse");
    button.greyscaleMat = std::make_shared<Material>("Greyscale");
}

Ref<GearAbilityUIButton> MakeAbility(const char* kind, GearLocation slot, SceneObject& row) {
    auto object = SceneObject::Make(fmt::format("{} {}", kind, EnumName(slot)), &row);
    object->Add<Rect>([](Rect& rect) { rect.sizeDelta = buttonSize; });
    return object->Add<GearAbilityUIButton>([&](GearAbilityUIButton& button) {
        button.gearSlot = slot;
        FillFields(button);
    });
}

std::shared_ptr<const character::GearAbilityIconMap> NameStats() {
    auto names = std::make_shared<character::GearAbilityIconMap>();
    for (auto stat : EnumValues<gear::StatModifiers>())
        names->abilityMap.push_back({.statMod = stat, .sprite = nullptr, .displayName = std::string(EnumName(stat))});
    return names;
}

/// At this height above its lower edge.
template <class T>
Ref<T> MakeStrip(const char* name, SceneObject& canvas, float height) {
    auto strip = MakeWidget<T>(name, canvas, {730, buttonSize.y});
    auto rect = strip->Owner().template Get<Rect>();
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
    auto sunburst = MakeWidget<Image>("Sunburst", handler->Owner(), {600, 600});
    sunburst->sprite = Picture("star");
    sunburst->color.a = 0.5f;
    auto text = MakeLabel("UnlockText", handler->Owner(), "");
    text->GetRect().sizeDelta = {700, 80};
    text->GetRect().anchoredPosition = {0, 330};
    text->alignment = Align::Center;
    text->fontSize = 48;
    sunburst->catchesTouches = text->catchesTouches = false;
    sunburst->Owner().SetActive(false);
    text->Owner().SetActive(false);

    auto places = MakeStrip<Rect>("AbilityPlaces", canvas, activeHeight);
    std::vector<AbilityDestinationTarget> targets;
    for (auto [location, subType] : slots) {
        auto place = MakeWidget<Rect>(std::string(EnumName(subType)), places->Owner(), buttonSize);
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
    auto active = MakeRow("ActiveAbilities", canvas, activeHeight);
    auto passive = MakeRow("PassiveAbilities", canvas, passiveHeight);
    auto unlocks = MakeUnlocks(canvas);
    scene.abilityUnlocks = Ref<IAbilityUnlocks>(unlocks);
    scene.gearAbilityUi = Ref<IGearAbilityUi>(canvas.Add<GearAbilityUIManager>([&](GearAbilityUIManager& abilities) {
        abilities.activeBtnHolder = active;
        abilities.gearAbilityIconMap = NameStats();
        for (auto [location, subType] : slots) {
            auto button = MakeAbility("Ability", location, active->Owner());
            button->myButton = button->Owner().Add<Button>();
            button->Owner().Add<PowerAbilityUnlockAnimation>();
            abilities.abilityButtons.push_back(button);
            abilities.passiveIcons.push_back(MakeAbility("Passive", location, passive->Owner()));
        }
    }));
    canvas.SetLayerBelow(nonTappableUiLayer);
}

}
