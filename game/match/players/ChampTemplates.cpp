/*
 * Builds the scene objects of the two sides in code, part by part. FillChamp gives both the same
 * sounds, texts, signs and particles, and runs as the setup callback while the character component
 * is being added. MakePlayer then adds what belongs to touch control, and MakeOpponent the trigger
 * box and the bot's components. Several signs start hidden or idle and wait for the character's
 * code to show them.
 */
#include "game/match/players/ChampTemplates.h"

#include "engine/physics/BoxCollider.h"
#include "engine/scene/World.h"
#include "engine/sound/AudioSource.h"
#include "game/character/model/PlainGearEffects.h"
#include "game/match/bot/AdaptiveBot.h"
#include "game/match/bot/BotAbilityHelper.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/hud/EncouragingText.h"
#include "game/match/hud/HudKit.h"
#include "game/match/hud/SwipeMeter.h"
#include "game/match/hud/TipPlate.h"
#include "game/match/players/OpponentCharacter.h"
#include "game/match/players/PlayerCharacter.h"
#include "game/match/players/ServeSign.h"
#include "game/match/scene/ClipFollower.h"
#include "game/match/scene/Player.h"
#include "game/match/scene/SceneKit.h"

namespace match {

namespace {

// Color's own default value, from which the translucent tints below are derived with WithAlpha.
constexpr Color white;

PlayerSFX::Clips Voices(std::string_view kind, int count) {
    PlayerSFX::Clips clips;
    // Clip names count from 1: "male_hit" with 4 asks for male_hit_1 to male_hit_4. The count has
    // to agree with the sounds that exist.
    for (int i = 1; i <= count; ++i) clips.push_back(Sound(fmt::format("{}_{}", kind, i), 0.4f));
    return clips;
}

Ref<PlayerSFX> MakeSounds(SceneObject& champ) {
    auto sounds = SceneObject::Make("Sounds", &champ);
    return sounds->Add<PlayerSFX>([&](PlayerSFX& sfx) {
        // Goes through the addresses of the four fields, so that each gets a source of its own on
        // the shared child object. A new kind of source has to be added to this list, or its field
        // stays unset.
        for (auto* source : {&sfx.hitSource, &sfx.footSource, &sfx.gruntSource, &sfx.chargeSource})
            *source = sounds->Add<AudioSource>([](AudioSource& added) { added.placed = true; });
        sfx.hitNet = {Sound("hit_net", 0.3f)};
        sfx.hitSoft = {Sound("hit_soft", 0.2f)};
        sfx.hitMedium = {Sound("hit_medium", 0.2f)};
        sfx.volley = {Sound("hit_volley", 0.2f)};
        sfx.miss = {Sound("swing_miss", 0.3f)};
        sfx.crit = {Sound("hit_crit", 0.4f)};
        sfx.slam = {Sound("hit_slam", 0.3f)};
        sfx.lob = {Sound("hit_lob", 0.3f)};
        sfx.footstepLoop = {Sound("footsteps", 1.2f)};
        sfx.shoeSqueek = {Sound("shoe_squeak", 0.1f)};
        sfx.maleGrunts = Voices("male_hit", 4);
        sfx.maleMissGrunts = Voices("male_miss", 2);
        sfx.maleScoreGrunts = Voices("male_score", 2);
        sfx.femaleGrunts = Voices("female_hit", 4);
        sfx.femaleMissGrunts = Voices("female_miss", 2);
        sfx.femaleScoreGrunts = Voices("female_score", 2);
    });
}

/// Texts that pop up at this height above a champ.
Ref<IEncouragingText> MakeTexts(const char* name, CourtCharacter& champ, float height) {
    // Sizes and offsets inside the object are in its own units: an offset of 60 comes to 0.45
    // metres above the object, 70 to 0.525.
    constexpr float metresPerUnit = 0.0075f;
    SceneObject& object = *MakeAt(name, &champ.Owner(), {0, height, 0});
    object.transform.SetLocalScale(metresPerUnit);
    // Makes a label with its own switch, so that ability, curse and crit can pop up independently.
    // The switch goes out through the reference, straight into the field of the texts.
    auto pop = [&](const char* kind, Ref<Animator>& animator, Color color, float above = 0) {
        auto label = Headline(kind, object, "", 80, color);
        label->GetRect().anchoredPosition.y = above;
        animator = AddSwitch(label->Owner());
        PopDuring(label->Owner(), animator, "Show");
        return label;
    };
    return Ref<IEncouragingText>(object.Add<EncouragingText>([&](EncouragingText& texts) {
        SceneObject& plate = Group("Tip", object, {});
        texts.Label = Headline("Text", plate, "", 80, white);
        texts.Label->wrapping = true;
        texts.Label->GetRect().FillParent();
        texts.Anim = AddSwitch(plate);
        PopDuring(plate, texts.Anim, "Show");
        // Comes after the headline has been made, because the plate takes over the same label.
        plate.Add<TipPlate>([&](TipPlate& made) {
            made.label = texts.Label;
            made.isPlayer = champ.IsPlayer();
            made.pill = AddShape(plate, {}, HudColor::plate.WithAlpha(1));
        });
        texts.AbilityLabel = pop("Ability", texts.AbilAnim, HudColor::buff);
        texts.CurseLabel = pop("Curse", texts.CurseAnim, HudColor::curse, 60);
        auto crit = pop("Crit", texts.CritAnim, HudColor::gold, 70);
        // The crit text is fixed here; the other labels start empty.
        crit->text = "CRIT!";
        // Set last, since these three labels don't exist yet when the plate is made.
        plate.Get<TipPlate>()->others = {texts.AbilityLabel, texts.CurseLabel, crit};
    }));
}

Ref<SceneObject> MakeServeIndicator(SceneObject& champ) {
    auto sign = MakeHidden("ServeIndicator", &champ);
    // Half a turn about x stands the cone on its head, so that it points down at the champ.
    AddShape(*sign, {{.kind = Solid::Kind::Cone, .size = {0.3f, 0.4f, 0.3f}, .turn = {180, 0, 0}}}, white);
    sign->Add<ServeSign>();
    return sign;
}

// A translucent disc with a rim of the same size, and a stream of particles in the same colour. It
// is made once and hidden; ShowAbility makes it visible for each use.
Ref<SceneObject> MakeAbilityCircle(const char* name, SceneObject& champ, Color color) {
    auto circle = MakeHidden(name, &champ);
    AddShape(*circle, {Disc(2, GroundLevel::marks, color.WithAlpha(0.3f)), Circle(2, 0.1f, GroundLevel::marks)}, color);
    AddStream(*circle, color, {.count = 20, .size = 0.16f, .radius = 0.9f, .rise = 3}, 0.6f);
    return circle;
}

// Whatever a CourtCharacter shows besides its model is hung under its object here. The names given
// to the children matter where they are looked up again, as MakePlayer does with "AbilityTexts".
void FillChamp(CourtCharacter& champ) {
    SceneObject& object = champ.Owner();
    champ.gearVFXAssets = character::PlainGearEffects::All();
    AddShape(*SceneObject::Make("Shadow", &object), {Disc(1, GroundLevel::shadows)}, {0, 0, 0, 0.25f});
    champ.playerSfx = MakeSounds(object);
    // The two sets of texts stand 0.7 metres apart, so that an ability's name can appear above an
    // encouragement without covering it.
    champ.encouragingText = MakeTexts("Texts", champ, 2.6f);
    champ.abilityText = MakeTexts("AbilityTexts", champ, 3.3f);
    champ.serveIndicator = MakeServeIndicator(object);
    champ.buffCircleVfx = MakeAbilityCircle("Buff", object, HudColor::buff);
    champ.curseCircleVfx = MakeAbilityCircle("Curse", object, HudColor::curse);
    champ.moveParticles = AddStream(*SceneObject::Make("Dust", &object), white.WithAlpha(0.4f),
                                    {.count = 6, .size = 0.22f, .radius = 0.3f, .speed = 0.4f, .rise = 0.6f}, 0.4f);
}

/// Lights up while the ball can be hit.
Ref<Animator> MakeRangeCircle(SceneObject& champ) {
    constexpr float width = 2.4f;
    SceneObject& object = *SceneObject::Make("Range", &champ);
    auto circle = AddShape(
        object, {Disc(width, GroundLevel::marks, white.WithAlpha(0.12f)), Circle(width, 0.06f, GroundLevel::marks)},
        white.WithAlpha(0.7f));
    auto animator = AddSwitch(object);
    // The follower draws the switch's state itself: the circle is enabled in "Show" alone, and its
    // scale follows the seconds spent there. The circle is captured by value, as the callback
    // outlives this function.
    ClipFollower::Add(animator, [circle](std::string_view state, float seconds) {
        circle->SetEnabled(state == "Show");
        circle->Place().SetLocalScale(PopScale(seconds));
    });
    return animator;
}

Ref<SceneObject> MakeTapMarker(SceneObject& champ) {
    auto marker = MakeHidden("TapMarker", &champ);
    AddShape(*marker, {Disc(0.25f, GroundLevel::marks), Circle(0.8f, 0.07f, GroundLevel::marks)}, HudColor::buff);
    return marker;
}

}

Ref<SceneObject> MakePlayer() {
    auto object = SceneObject::Make("Player");
    object->Add<PlayerCharacter>(&FillChamp);
    // FillChamp has already run, so the child can be found; this replaces the height of 3.3 that
    // it was given there.
    object->Find("AbilityTexts")->transform.SetLocalPosition({0, 3.7f, 0}); // seen from nearby, they need more room
    object->Add<Player>([&](Player& player) {
        player.rangeCircle = MakeRangeCircle(*object);
        player.positionTapMarker = MakeTapMarker(*object);
        // A mask has one bit for each layer: layer 10 gives 1024, so taps meet this layer alone.
        player.tapLayerMask = 1u << tapLayer;
        // The meter has to be in the scene before the player is made. Without one the three fields
        // keep their defaults.
        if (auto meter = engine::Find<SwipeMeter>()) {
            player.indicator = meter->indicator;
            player.powerIndicatorFill = meter->timeLeft;
            player.accuracyFill = meter->inaccuracy;
        }
    });
    return object;
}

/// The ball that comes into its reach is the one that the bot returns.
Ref<SceneObject> MakeOpponent() {
    auto object = SceneObject::Make("Opponent");
    object->Add<OpponentCharacter>(&FillChamp);
    // Reaches 2 metres to either side, 1 metre forward and back, and from the ground up to 3
    // metres. As a trigger it notices the ball without stopping it.
    object->Add<BoxCollider>([](BoxCollider& reach) {
        reach.isTrigger = true;
        reach.center = {0, 1.5f, 0};
        reach.size = {4, 3, 2};
    });
    object->Add<AdaptiveBot>();
    object->Add<BotAbilityHelper>();
    object->Add<BotPlay>();
    return object;
}

}
