#include "game/match/hud/AbilityEffects.h"

#include "engine/animation/ParticleSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widgets.h"
#include "game/character/model/GearVFX.h"
#include "game/match/hud/DebugActivatedAbilitiesUI.h"
#include "game/match/hud/GearAbilityFxHandler.h"
#include "game/match/hud/GearVFXManager.h"
#include "game/match/hud/MatchHud.h"
#include "game/match/scene/GameManager.h"

namespace match {

namespace {

constexpr const char *curseDots = "match/CurseDots", *powerUp = "match/PowerUp", *curse = "match/Curse";

Ref<SceneObject> MakeCurseDots() {
    auto object = SceneObject::Make("CurseDots");
    object->Add<ParticleSystem>([](ParticleSystem& dots) {
        dots.loop = true;
        dots.lifetime = 1;
        dots.startColor = {0.5f, 0, 0.5f, 1};
    });
    return object;
}

/// Starts at the cursing champ's head.
std::shared_ptr<const character::GearVFX> Effects() {
    auto effects = std::make_shared<character::GearVFX>();
    effects->GearVFXAssets.push_back({.effectID = "Curse_Dots",
                                      .VfxTarget = character::VFXTarget::Player,
                                      .VFXAsset = curseDots,
                                      .TargetReversed = true});
    return effects;
}

Ref<SceneObject> MakePlace(const char* name, float z) {
    auto place = SceneObject::Make(name);
    place->transform.SetPosition({0, 0, z});
    return place;
}

Ref<SceneObject> MakeEntry(Color color) {
    auto object = SceneObject::Make("PowerUp");
    object->Add<Rect>([](Rect& rect) { rect.sizeDelta = {600, 50}; });
    object->Add<CanvasGroup>([](CanvasGroup& group) { group.blocksTouches = false; });
    object->Add<PowerUpFeed_Entry>([&](PowerUpFeed_Entry& entry) {
        auto background = MakeWidget<Image>("Background", *object);
        background->color = color;
        entry.BG = &background->GetRect();
        entry.BG->FillParent();
        entry.entryText = MakeLabel("Name", *object, "");
        entry.pointsText = MakeLabel("Points", *object, "");
    });
    return object;
}

Ref<PowerUpFeed> MakeFeed(const char* name, SceneObject& canvas, bool fromRight) {
    auto list = MakeWidget<Rect>(name, canvas, {600, 300});
    list->anchorMin = list->anchorMax = list->pivot = Vec2(fromRight ? 1 : 0, 0.7f);
    return list->Owner().Add<PowerUpFeed>([&](PowerUpFeed& feed) {
        feed.powerUpParent = &list->Owner();
        feed.powerUpFeedEntryTemplate = powerUp;
        feed.powerUpFeedCurseEntryTemplate = curse;
        feed.animateFromRight = fromRight;
    });
}

DebugActivatedAbilitiesUI::Row MakeRow(const char* name, SceneObject& panel) {
    SceneObject& row = MakeWidget<Rect>(name, panel, {600, 100})->Owner();
    auto slider = [&](const char* kind) {
        auto made = MakeWidget<Image>(kind, row, {200, 30})->Owner().Add<Slider>();
        made->maxValue = 60;
        return made;
    };
    return {.label = MakeLabel("Ability", row, ""),
            .durationText = MakeLabel("DurationText", row, DebugActivatedAbilitiesUI::SetDurationText(0)),
            .cooldownText = MakeLabel("CooldownText", row, DebugActivatedAbilitiesUI::SetCooldownText(0)),
            .toggle = MakeWidget<Image>("Toggle", row)->Owner().Add<Toggle>(),
            .duration = slider("Duration"),
            .cooldown = slider("Cooldown")};
}

void MakeDebugPanel(SceneObject& canvas) {
    SceneObject& panel = MakeWidget<Image>("DebugAbilities", canvas, {700, 300})->Owner();
    panel.Add<DebugActivatedAbilitiesUI>([&](DebugActivatedAbilitiesUI& abilities) {
        abilities.abilityOne = MakeRow("One", panel);
        abilities.abilityTwo = MakeRow("Two", panel);
        abilities.myCanvasGrp = panel.Add<CanvasGroup>();
        abilities.openBtn = MakeButton("OpenDebugAbilities", canvas);
        abilities.closeBtn = MakeButton("Close", panel);
        abilities.openBtn->onClick.Bind(&abilities, &DebugActivatedAbilitiesUI::OpenMenu);
        abilities.closeBtn->onClick.Bind(&abilities, &DebugActivatedAbilitiesUI::CloseMenu);
    });
}

}

void MakeAbilityEffects(GameManager& scene) {
    Templates::Register(curseDots, &MakeCurseDots);
    Templates::Register(powerUp, [] { return MakeEntry({0, 0.6f, 0.2f, 1}); });
    Templates::Register(curse, [] { return MakeEntry({0.6f, 0, 0.4f, 1}); });
    SceneObject::Make("AbilityEffects")->Add<GearVFXManager>([](GearVFXManager& manager) {
        manager.gearVFXAssets = Effects();
        manager.playerCenterCourt = MakePlace("PlayerCourt", 6);
        manager.opponentCenterCourt = MakePlace("OpponentCourt", -6);
        manager.courtCenter = MakePlace("CourtCenter", 0);
    });

    SceneObject& canvas = MakeCanvas("PowerUps")->Owner();
    scene.powerUpFeeds = Ref<IPowerUpFeeds>(canvas.Add<GearAbilityFxHandler>([&](GearAbilityFxHandler& feeds) {
        feeds.playerPowerUpFeed = MakeFeed("Player", canvas, false);
        feeds.opponentPowerUpFeed = MakeFeed("Opponent", canvas, true);
    }));
    LetTouchesThrough(canvas);
    MakeDebugPanel(canvas);
}

}
