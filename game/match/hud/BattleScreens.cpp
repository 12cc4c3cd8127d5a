#include "game/match/hud/BattleScreens.h"

#include "engine/ui/Dock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widgets.h"
#include "game/match/hud/BattleMode.h"
#include "game/match/hud/FlyingDamageText.h"
#include "game/match/hud/MatchHud.h"
#include "game/match/hud/ShownDuring.h"
#include "game/match/scene/GameManager.h"

namespace match {

namespace {

constexpr const char* flyingDamage = "match/FlyingDamage";

using Controller = std::shared_ptr<const AnimatorController>;

/// The shortest way through the screen; a point takes four seconds.
const Controller screenAnimation = std::make_shared<const AnimatorController>(
    AnimatorController{.clips = {{.name = "Intro", .length = 1, .events = {{0.9f, "IntroComplete"}}},
                                 {.name = "Continue", .length = 0.5f, .events = {{0.4f, "OutroComplete"}}}}});

const Controller resultAnimation = std::make_shared<const AnimatorController>(AnimatorController{
    .clips = {{.name = "Idle"},
              {.name = "AnimateDamage",
               .length = 1.6f,
               .events = {{0.3f, "FlyDamage"}, {0.7f, "DamageProcessStarted"}, {1.5f, "PlayerAnimationComplete"}}},
              {.name = "NoPointsLost",
               .length = 1.2f,
               .events = {{0.2f, "DamageProcessStarted"}, {1.1f, "PlayerAnimationComplete"}}},
              {.name = "PlayerWinsMatch",
               .length = 1,
               .events = {{0.2f, "SetIcon"}, {0.4f, "ShowWinnerText"}, {0.5f, "ShowWinnerVFX"}}},
              {.name = "PlayerLosesMatch", .length = 1, .events = {{0.2f, "SetIcon"}, {0.4f, "ShowWinnerText"}}}}});

Ref<SceneObject> MakeFlyingDamage() {
    auto object = SceneObject::Make("FlyingDamage");
    auto label = object->Add<Label>();
    label->catchesTouches = false;
    object->Add<FlyingDamageText>([&](FlyingDamageText& text) { text.damageText = label; });
    return object;
}

Ref<UI_BattleMode_Controller_StaminaBar> MakeHealthBar(SceneObject& parent) {
    SceneObject& object = MakeWidget<Image>("Health", parent, {300, 30})->Owner();
    auto fill = [&](const char* name) {
        Rect& rect = MakeWidget<Image>(name, object)->GetRect();
        rect.FillParent();
        return Ref(&rect);
    };
    auto marker = [&](const char* name, SceneObject& on, float width) {
        return MakeWidget<Image>(name, on, {20, 40})->Owner().Add<UI_Container_Positioner_Horizontal>([&](auto& made) {
            made.posX_range = {-width / 2, width / 2};
        });
    };
    return object.Add<UI_BattleMode_Controller_StaminaBar>([&](UI_BattleMode_Controller_StaminaBar& bar) {
        bar.DamageTakenFill = fill("DamageTaken");
        bar.StaminaFill = fill("Stamina"); // on top, so that what is at stake shows between both edges
        bar.positionerContainer = marker("Marker", object, 300);
        bar.positionerContainerArrow = marker("Arrow", bar.positionerContainer->Owner(), 60);
    });
}

Ref<BattlePlayerHUD> MakeSide(const char* name, SceneObject& canvas, bool isPlayer) {
    auto side = MakeWidget<Rect>(name, canvas);
    Dock(*side, isPlayer ? Align::UpperLeft : Align::UpperRight, {355, 118}, {12, 12});
    SceneObject& object = side->Owner();
    return object.Add<BattlePlayerHUD>([&](BattlePlayerHUD& hud) {
        hud.isPlayer1 = isPlayer;
        FillHud(hud);
        hud.damageText = MakeLabel("Damage", object, "");
        hud.totalHealthText = MakeLabel("TotalHealth", object, "");
        hud.staminaBar = MakeHealthBar(object);
        hud.animator = object.Add<Animator>();
        hud.flyingDamageTextTemplate = flyingDamage;
    });
}

Ref<BattleResultsPlayer> MakeResult(const char* name, SceneObject& screen, bool isPlayer) {
    SceneObject& object = MakeWidget<Rect>(name, screen, {500, 400})->Owner();
    auto picture = [&](const char* part) {
        Ref<SceneObject> made = &MakeWidget<Image>(part, object)->Owner();
        made->SetActive(false);
        return made;
    };
    auto result = object.Add<BattleResultsPlayer>([&](BattleResultsPlayer& made) {
        made.player1 = isPlayer;
        made.playerHealth = MakeLabel("Health", object, "");
        made.damageContainer = &MakeWidget<Rect>("Damage", object)->Owner();
        made.scoreHolder = MakeWidget<Rect>("ScoreHolder", *made.damageContainer);
        made.scoreHolder->anchoredPosition = {0, 100};
        made.roundDamage = MakeLabel("RoundDamage", made.scoreHolder->Owner(), "");
        made.winner = picture("Winner");
        made.winningStateIcon = picture("WinnerIcon");
        made.losingStateIcon = picture("LoserIcon");
        made.winningConfetti = picture("Confetti");
        made.rays = MakeWidget<Image>("Rays", object, {500, 500});
        made.staminaBar = MakeHealthBar(object);
        made.animator = object.Add<Animator>([](Animator& animator) { animator.controller = resultAnimation; });
    });
    Animator& animator = *result->animator;
    animator.On("FlyDamage", result, &BattleResultsPlayer::FlyDamage);
    animator.On("DamageProcessStarted", result, &BattleResultsPlayer::DamageProcessStarted);
    animator.On("PlayerAnimationComplete", result, &BattleResultsPlayer::PlayerAnimationComplete);
    animator.On("SetIcon", result, &BattleResultsPlayer::SetIcon);
    animator.On("ShowWinnerText", result, &BattleResultsPlayer::ShowWinnerText);
    animator.On("ShowWinnerVFX", result, &BattleResultsPlayer::ShowWinnerVFX);
    return result;
}

Ref<BattlePointScreen> MakePointScreen(SceneObject& canvas) {
    SceneObject& object = MakeWidget<Rect>("BattlePointScreen", canvas, {1000, 600})->Owner();
    object.SetActive(false);
    auto screen = object.Add<BattlePointScreen>([&](BattlePointScreen& made) {
        made.playerName = MakeLabel("PlayerName", object, "");
        made.opponentName = MakeLabel("OpponentName", object, "");
        made.playerProfile = MakeWidget<Image>("PlayerPicture", object);
        made.opponentProfile = MakeWidget<Image>("OpponentPicture", object);
        made.bannerRibbonText = MakeLabel("Ribbon", object, "");
        made.battleResultPlayer = MakeResult("Player", object, true);
        made.battleResultOpponent = MakeResult("Opponent", object, false);
        made.anim = object.Add<Animator>([](Animator& animator) { animator.controller = screenAnimation; });
    });
    screen->anim->On("IntroComplete", screen, &BattlePointScreen::IntroComplete);
    screen->anim->On("OutroComplete", screen, &BattlePointScreen::OutroComplete);
    return screen;
}

}

void MakeBattleScreens(GameManager& scene) {
    Templates::Register(flyingDamage, &MakeFlyingDamage);
    SceneObject& canvas = MakeCanvas("Battle")->Owner();
    canvas.Add<ShownDuring>(
        [&](ShownDuring& shown) { shown.animator = scene.hudAnimator, shown.states = {"Show_Battle"}; });
    scene.battleMode = Ref<IBattleMode>(canvas.Add<BattleMode>([&](BattleMode& battle) {
        battle.PlayerHud = MakeSide("Player", canvas, true);
        battle.OpponentHud = MakeSide("Opponent", canvas, false);
        battle.PointScreen = MakePointScreen(canvas);
        battle.RoundScreen = MakeWidget<Rect>("RoundScreen", canvas, {600, 200})
                                 ->Owner()
                                 .Add<BattleRoundScreen>([&](BattleRoundScreen& round) {
                                     round.roundIndicator = MakeLabel("Round", round.Owner(), "");
                                     round.damageIndicator = MakeLabel("RoundDamage", round.Owner(), "");
                                 });
    }));
    LetTouchesThrough(canvas);
}

}
