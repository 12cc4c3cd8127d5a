/*
 * Builds what shows gear abilities during a match: particle effects at the champs, a feed of
 * entries for each side and a panel for developers. Effects and feed entries are registered as
 * templates, and their users receive only the addresses, so both must use the same text.
 * `MakeAbilityEffects` joins the parts: the `GearVFXManager` gets the list of effects and points
 * on the court, while the `GearAbilityFxHandler` gets both feeds and is handed to the scene.
 */
#include "game/match/hud/AbilityEffects.h"

#include "game/character/model/GearVFX.h"
#include "game/match/hud/DebugActivatedAbilitiesUI.h"
#include "game/match/hud/GearAbilityFxHandler.h"
#include "game/match/hud/GearVFXManager.h"
#include "game/match/hud/HudKit.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/SceneKit.h"
#include "game/match/simulation/CourtBounds.h"

namespace match {

namespace {

constexpr const char *curseDots = "match/CurseDots", *powerUp = "match/PowerUp", *curse = "match/Curse";

/// What surrounds a champ as long as an ability works on it.
struct Aura {
    // Also forms the template's address, "quick_feet" becoming "match/Aura/quick_feet", so no two
    // auras may share it.
    const char* effectId;
    Color color;
    Spray spray;
};

constexpr Spray rising{.count = 12, .size = 0.14f, .radius = 0.55f, .rise = 2};
constexpr Spray atTheFeet{.count = 12, .size = 0.2f, .radius = 0.45f, .speed = 0.4f, .rise = 0.3f};

constexpr Aura auras[] = {{"thunder_swing", HudColor::gold, rising}, {"eagle_eye", {0.5f, 0.85f, 1}, rising},
                          {"second_wind", HudColor::health, rising}, {"quick_feet", HudColor::buff, atTheFeet},
                          {"brain_fog", HudColor::curse, rising},    {"heavy_legs", HudColor::curse, atTheFeet}};

void RegisterStream(const std::string& address, Color color, Spray spray) {
    // Copies the colour and spray, because the builder is kept and runs after this function has
    // returned.
    Templates::Register(address, [=] {
        auto object = SceneObject::Make("AbilityEffect");
        AddStream(*object, color, spray, 1);
        return object;
    });
}

// Registers each template as it lists it, so that no entry points to an address without a builder.
std::shared_ptr<const character::GearVFX> RegisterEffects() {
    using character::VFXTarget;
    auto effects = std::make_shared<character::GearVFX>();
    RegisterStream(curseDots, HudColor::curse, {.count = 24, .size = 0.35f, .speed = 0.8f});
    effects->GearVFXAssets.push_back( // starts at the cursing champ's head
        {.effectID = "Curse_Dots", .VfxTarget = VFXTarget::Player, .VFXAsset = curseDots, .TargetReversed = true});
    // A new row in `auras` is enough for a new aura: it gets its template and its entry here.
    for (const auto& [id, color, spray] : auras) {
        std::string address = fmt::format("match/Aura/{}", id);
        RegisterStream(address, color, spray);
        effects->GearVFXAssets.push_back({.effectID = id, .VfxTarget = VFXTarget::Foot, .VFXAsset = address});
    }
    return effects;
}

// The feeds.

constexpr Vec2 entrySize{350, 44};

/// As wide as its name needs.
Ref<SceneObject> MakeEntry(Color color) {
    // A letter is reckoned as half the text size, an estimate that spares measuring the name.
    constexpr float pointsWidth = 76, edge = 14, letter = Small / 2;
    constexpr Vec2 letters{4, 20};
    auto object = SceneObject::Make("PowerUp");
    object->Add<Rect>([](Rect& rect) { Dock(rect, Align::UpperLeft, entrySize); });
    object->Add<CanvasGroup>();
    object->Add<PowerUpFeed_Entry>([&](PowerUpFeed_Entry& entry) {
        entry.BG = Filling("Background", *object, HudColor::plate);
        entry.BG_textLengthFactorMinMax = letters;
        // The plate's width as a share of the full entry, for names of 4 and of 20 letters. Points
        // and edges take a fixed 76 + 2 * 14 = 104 of the 350; the letters are added to that.
        entry.BG_lengthScaleMinMax = (letters * letter + pointsWidth + 2 * edge) / entrySize.x;
        SceneObject& plate = entry.BG->Owner();
        // Wide enough for the longest name reckoned with, 20 letters.
        entry.entryText = Caption("Name", plate, {Align::MiddleLeft, {letters.y * letter, entrySize.y}, {edge, 0}},
                                  Small, {}, Align::MiddleLeft);
        entry.pointsText = Caption("Points", plate, {Align::MiddleRight, {pointsWidth, entrySize.y}, {edge, 0}}, Small,
                                   color, Align::MiddleRight);
    });
    return object;
}

/// Only a line at the edge of the screen, from which the entries slide in.
Ref<PowerUpFeed> MakeFeed(SceneObject& area, bool isPlayer) {
    Spot edge{Align::UpperLeft, Vec2(0), {HudSize::margin, HudSize::belowSides + 70}};
    SceneObject& list = Group(isPlayer ? "Player" : "Opponent", area, edge.OfSide(isPlayer));
    return list.Add<PowerUpFeed>([&](PowerUpFeed& feed) {
        feed.powerUpParent = &list;
        // Entries are made from these addresses, which `MakeAbilityEffects` registers.
        feed.powerUpFeedEntryTemplate = powerUp;
        feed.powerUpFeedCurseEntryTemplate = curse;
        feed.entryAnimationDuration = 0.25f;
        // The opponent's entries come from the right, the player's from the left.
        feed.animateFromRight = !isPlayer;
    });
}

// For developers.

DebugActivatedAbilitiesUI::Row MakeRow(SceneObject& panel) {
    // Makes a sized image and returns its object, to which the caller adds the `Toggle` or
    // `Slider`.
    auto control = [](const char* name, SceneObject& row, Vec2 size) -> SceneObject& {
        SceneObject& object = MakeWidget<Image>(name, row)->Owner();
        FixSize(object, size);
        return object;
    };
    // `text` refers to a field of the row being made, so one call fills in both the label and the
    // slider that belong together.
    auto slider = [&](const char* name, Ref<Label>& text, std::string words) {
        SceneObject& row = Row(panel);
        text = Grow(Write(row, std::move(words), Small));
        return control(name, row, {300, Touchable}).Add<Slider>([](Slider& made) { made.maxValue = 60; });
    };
    DebugActivatedAbilitiesUI::Row made;
    SceneObject& title = Row(panel);
    made.label = Grow(Write(title, ""));
    made.toggle = control("Toggle", title, Vec2(Touchable)).Add<Toggle>();
    made.duration = slider("Duration", made.durationText, DebugActivatedAbilitiesUI::SetDurationText(0));
    made.cooldown = slider("Cooldown", made.cooldownText, DebugActivatedAbilitiesUI::SetCooldownText(0));
    return made;
}

void MakeDebugPanel(SceneObject& canvas) {
    SceneObject& panel = Column(canvas, {.inset = 20, .color = Tone::Card()});
    Dock(*panel.Get<Rect>(), Align::Center, {700, 740});
    panel.Add<DebugActivatedAbilitiesUI>([&](DebugActivatedAbilitiesUI& abilities) {
        abilities.abilityOne = MakeRow(panel);
        abilities.abilityTwo = MakeRow(panel);
        // The group sits on the panel, whereas the button that opens it is placed on the canvas,
        // so fading the panel leaves that button alone.
        abilities.myCanvasGrp = panel.Add<CanvasGroup>();
        abilities.openBtn = MakeButton("OpenDebugAbilities", canvas, "Abilities");
        abilities.closeBtn = Tappable(panel, "Close");
        abilities.openBtn->onClick.Bind(&abilities, &DebugActivatedAbilitiesUI::OpenMenu);
        abilities.closeBtn->onClick.Bind(&abilities, &DebugActivatedAbilitiesUI::CloseMenu);
    });
}

}

void MakeAbilityEffects(GameManager& scene) {
    SceneObject::Make("AbilityEffects")->Add<GearVFXManager>([](GearVFXManager& manager) {
        // The court's middle is the origin and its length runs along z: the player's point lies at
        // positive z, the opponent's at negative.
        constexpr Vec3 halfCourt{0, 0, CourtBounds::courtLength / 2};
        // Also registers the templates, so it has to run before the manager is asked for an
        // effect.
        manager.gearVFXAssets = RegisterEffects();
        manager.playerCenterCourt = MakeAt("PlayerCourt", {}, halfCourt);
        manager.opponentCenterCourt = MakeAt("OpponentCourt", {}, -halfCourt);
        manager.courtCenter = MakeAt("CourtCenter", {}, Vec3(0));
    });

    // Both kinds of entry are built alike; only the colour of the points tells a power-up from a
    // curse.
    Templates::Register(powerUp, [] { return MakeEntry(HudColor::buff); });
    Templates::Register(curse, [] { return MakeEntry(HudColor::curse); });
    SceneObject& canvas = MakeCanvas("PowerUps")->Owner();
    SceneObject& area = AddSafeArea(canvas);
    // Both feeds hang below `area` and so follow these states of the HUD's animator; the debug
    // panel goes straight onto the canvas and does not.
    ShowDuring(area, scene.hudAnimator, {"Prepare", "Show", "Show_Battle", "ShowActiveGearButtons"});
    // The scene keeps the handler only as `IPowerUpFeeds`, so code that goes through it does not
    // depend on this class.
    scene.powerUpFeeds = Ref<IPowerUpFeeds>(canvas.Add<GearAbilityFxHandler>([&](GearAbilityFxHandler& feeds) {
        feeds.playerPowerUpFeed = MakeFeed(area, true);
        feeds.opponentPowerUpFeed = MakeFeed(area, false);
    }));
    MakeDebugPanel(canvas);
}

}
