/*
 * Builds the widgets of a battle in code and fills in the references that the battle components
 * expect. MakeBattleScreens puts everything below one canvas: a health plate for each side, the
 * round screen and the point screen. Clips here have little more than names, lengths and timed
 * events; the events call the components' methods, and the names must match those that the
 * components trigger. The order inside the makers matters, because later steps use widgets that
 * earlier ones have stored.
 */
#include "game/match/hud/BattleScreens.h"

#include "game/match/hud/BattleMode.h"
#include "game/match/hud/FlyingDamageText.h"
#include "game/match/hud/HudKit.h"
#include "game/match/hud/SideHud.h"
#include "game/match/scene/ClipFollower.h"
#include "game/match/scene/GameManager.h"

namespace match {

namespace {

using HealthBar = UI_BattleMode_Controller_StaminaBar;

// Both the registration of the maker and the displays' template field use this address, so they
// cannot drift apart.
constexpr const char* flyingDamage = "match/FlyingDamage";
constexpr Color harm{1, 0.42f, 0.36f};

Ref<SceneObject> MakeFlyingDamage() {
    auto object = SceneObject::Make("FlyingDamage");
    object->Add<Rect>();
    object->Add<FlyingDamageText>(
        [&](FlyingDamageText& text) { text.damageText = Headline("Damage", *object, "", 34, harm); });
    return object;
}

/// What is at stake shows between the edges of the two fills. They shrink towards the right, so the player's are
/// mirrored.
Ref<HealthBar> AddHealthBar(SceneObject& groove, bool isPlayer) {
    auto fills = MakeWidget<Rect>("Fills", groove);
    fills->FillParent();
    fills->Place().SetLocalScale({isPlayer ? -1 : 1, 1, 1});
    return groove.Add<HealthBar>([&](HealthBar& bar) {
        bar.DamageTakenFill = Filling("AtStake", fills->Owner(), harm);
        bar.StaminaFill = Filling("Health", fills->Owner(), HudColor::health);
    });
}

// During a rally.

Ref<UI_Container_Positioner_Horizontal> AddSlide(SceneObject& object, float reach, bool isPlayer) {
    return object.Add<UI_Container_Positioner_Horizontal>([&](UI_Container_Positioner_Horizontal& slide) {
        // The range is reversed for the opponent because the fills are mirrored: a reach of 22
        // gives 22 to -22 for the player and -22 to 22 for the opponent.
        slide.posX_range = Vec2(reach, -reach) * (isPlayer ? 1.0f : -1.0f);
    });
}

/// A tag below the bar, which points at the health that is at stake.
void AddDamageTag(BattlePlayerHUD& hud) {
    // The tag hangs on the bar's groove, so the bar must have been added to the display before.
    SceneObject& groove = hud.staminaBar->Owner();
    SceneObject& tag = Group("Damage", groove, {.size = {96, 52}, .inset = {0, -54}});
    auto arrow = Picture("Arrow", tag, {.size = Vec2(22), .inset = {0, 26}}, nullptr);
    // A plain square turned by 45 degrees stands on its corner. Its centre is 26 above that of the
    // tag, which is half of the tag's height of 52, so the upper corner sticks out towards the
    // bar.
    arrow->Place().SetLocalEuler({0, 0, 45});
    arrow->color = harm;
    Filling("Plate", tag, harm);
    hud.damageText = Caption("Amount", tag, {.size = {88, 50}}, 36);
    hud.textAnimColor = HudColor::gold;
    // The tag can move a third of the groove's width to either side.
    hud.staminaBar->positionerContainer = AddSlide(tag, groove.Get<Rect>()->sizeDelta.x / 3, hud.isPlayer1);
    hud.staminaBar->positionerContainerArrow = AddSlide(arrow->Owner(), 22, hud.isPlayer1);
    // BattlePlayerHUD triggers these two names.
    hud.animator = AddAnimator(hud.Owner(), {.clips = {{.name = "HideDamage"}, {.name = "RevealDamage"}}});
    PopDuring(tag, hud.animator, "RevealDamage");
}

Ref<BattlePlayerHUD> MakeSide(SceneObject& parent, const Ref<Animator>& hudAnimator, bool isPlayer) {
    SceneObject& plate = MakeSidePlate(parent, isPlayer);
    ShowDuring(plate, hudAnimator, {"Show_Battle"});
    return plate.Add<BattlePlayerHUD>([&](BattlePlayerHUD& hud) {
        // This comes first, since the next lines place the score and hang the total health on its
        // parent.
        FillSide(hud, isPlayer);
        // The score moves up to make room for the total below it, which is written as "/100" for
        // 100 points.
        Dock(hud.score->GetRect(), Align::UpperCenter, {72, 58}, {0, 4});
        hud.totalHealthText =
            Caption("TotalHealth", *hud.score->Owner().Parent(), {Align::LowerCenter, {72, 28}, {0, 6}}, 22);
        hud.staminaBar = AddHealthBar(AddGroove(hud), isPlayer);
        AddDamageTag(hud);
        hud.flyingDamageTextTemplate = flyingDamage;
    });
}

Ref<BattleRoundScreen> MakeRoundScreen(SceneObject& parent, const Ref<Animator>& hudAnimator) {
    SceneObject& plate = Plate("RoundScreen", parent, {Align::Center, {480, 190}, {0, 170}})->Owner();
    // Tied to the same clip that shows the plates of both sides, so the round is announced as they
    // appear.
    PopDuring(plate, hudAnimator, "Show_Battle", 1.8f);
    return plate.Add<BattleRoundScreen>([&](BattleRoundScreen& round) {
        round.roundIndicator = Caption("Round", plate, {Align::UpperCenter, {440, 100}, {0, 14}}, 80, HudColor::gold);
        round.damageIndicator = Caption("Damage", plate, {Align::LowerCenter, {440, 56}, {0, 20}}, Large);
    });
}

// After a point. From the top, each side has a picture, a name, its health as a number and as a bar, and a verdict.

Spot FromTop(Vec2 size, float top) { return {Align::UpperCenter, size, {0, top}}; }

// Two columns fit into the point screen's width of 680: each starts 26 from its own edge and ends
// at 326, which leaves 28 between them.
constexpr float columnWidth = 300;

Ref<Animator> AddResultAnimator(const Ref<BattleResultsPlayer>& result) {
    // The times follow the tweens in BattleResultsPlayer. In AnimateDamage the flight starts at
    // 0.3 and takes 0.35, so it lands at 0.65, just before the health starts to count at 0.7. That
    // count takes 0.5 and is over at 1.2, before the end is reported at 1.5. Whoever changes a
    // tween's duration has to check these times too.
    auto animator = AddAnimator(
        result->Owner(),
        {.clips = {{.name = "Idle"},
                   {.name = "AnimateDamage",
                    .length = 1.6f,
                    .events = {{0.3f, "FlyDamage"}, {0.7f, "DamageProcessStarted"}, {1.5f, "PlayerAnimationComplete"}}},
                   {.name = "NoPointsLost",
                    .length = 1.2f,
                    .events = {{0.2f, "DamageProcessStarted"}, {1.1f, "PlayerAnimationComplete"}}},
                   {.name = "PlayerWinsMatch",
                    .events = {{0.2f, "SetIcon"}, {0.4f, "ShowWinnerText"}, {0.5f, "ShowWinnerVFX"}}},
                   {.name = "PlayerLosesMatch", .events = {{0.2f, "SetIcon"}, {0.4f, "ShowWinnerText"}}}}});
    // An event reaches the result only through the name bound here. Both verdicts share SetIcon
    // and ShowWinnerText, which show or hide their parts by whether the match was won.
    animator->On("FlyDamage", result, &BattleResultsPlayer::FlyDamage);
    animator->On("DamageProcessStarted", result, &BattleResultsPlayer::DamageProcessStarted);
    animator->On("PlayerAnimationComplete", result, &BattleResultsPlayer::PlayerAnimationComplete);
    animator->On("SetIcon", result, &BattleResultsPlayer::SetIcon);
    animator->On("ShowWinnerText", result, &BattleResultsPlayer::ShowWinnerText);
    animator->On("ShowWinnerVFX", result, &BattleResultsPlayer::ShowWinnerVFX);
    return animator;
}

/// The damage fades as it flies into the health, and the rays turn once the match is decided.
void AnimateResult(const BattleResultsPlayer& result) {
    ClipFollower::Add(
        result.animator, [damage = result.roundDamage, rays = result.rays](std::string_view state, float seconds) {
            constexpr float hits = 0.55f, fading = 0.15f, degreesPerSecond = 25;
            // True for PlayerWinsMatch and PlayerLosesMatch. A new clip whose name ends in "Match"
            // would count as a verdict too.
            bool isDecided = state.ends_with("Match");
            // In AnimateDamage the text is opaque until 0.4, half faded at 0.475 and gone at 0.55,
            // shortly before the flight ends at 0.65.
            damage->SetAlpha(isDecided ? 0 : state == "AnimateDamage" ? Clamp01((hits - seconds) / fading) : 1);
            rays->SetEnabled(isDecided);
            // A full turn takes 14.4 seconds.
            rays->Place().SetLocalEuler({0, 0, degreesPerSecond * seconds});
        });
}

void AddVerdicts(BattleResultsPlayer& result) {
    SceneObject& column = result.Owner();
    auto badge = [&](const char* picture, Vec2 place) {
        return Ref(&Picture(picture, column, {Align::UpperCenter, Vec2(64), place}, NamedPicture(picture))->Owner());
    };
    // Trophy and knockout share one place, because SetIcon shows just one of them.
    result.winningStateIcon = badge("trophy", {84, 60});
    result.losingStateIcon = badge("knockedOut", {84, 60});
    result.winningConfetti = badge("confetti", {-84, 60});
    // This is also the place of the damage, which is fully transparent once a verdict plays.
    auto winner = Caption("Winner", column, FromTop({columnWidth, 52}, 296), 44, HudColor::gold);
    winner->text = "WINNER";
    result.winner = &winner->Owner();
}

Ref<BattleResultsPlayer> MakeResult(SceneObject& screen, bool isPlayer) {
    // From the top, the column's height of 356 is used by the picture from 10 to 114, the name
    // from 124 to 164, the health from 166 to 258, the bar from 262 to 288, and the damage or the
    // verdict from 296 to 348.
    SceneObject& column = Group(isPlayer ? "Player" : "Opponent", screen,
                                Spot{Align::LowerLeft, {columnWidth, 356}, {26, 14}}.OfSide(isPlayer));
    auto result = column.Add<BattleResultsPlayer>([&](BattleResultsPlayer& made) {
        made.player1 = isPlayer;
        made.rays = Picture("Rays", column, {.size = Vec2(260), .inset = {0, 116}}, RaysSprite());
        made.playerHealth = Caption("Health", column, FromTop({columnWidth, 92}, 166), 76);
        made.staminaBar =
            AddHealthBar(Plate("Bar", column, FromTop({260, 26}, 262), HudColor::groove)->Owner(), isPlayer);
        made.damageContainer = &Group("Damage", column, FromTop({columnWidth, 52}, 296));
        // The holder is a child of the container, so it can fly to the health by itself and still
        // disappears when the container is hidden.
        made.scoreHolder = Group("Holder", *made.damageContainer, {}).Get<Rect>();
        made.roundDamage = Caption("Amount", made.scoreHolder->Owner(), {.size = {200, 60}}, 48);
        made.losePointDmgColor = harm;
        AddVerdicts(made);
    });
    // Added after the result is complete, because the events are bound to it and AnimateResult
    // needs the animator along with the damage label and the rays.
    result->animator = AddResultAnimator(result);
    AnimateResult(*result);
    return result;
}

void AddPerson(const BattleResultsPlayer& result, Ref<Image>& picture, Ref<Label>& name) {
    // The widgets stand in the result's column, but the references filled here are those of the
    // point screen.
    picture = Picture("Picture", result.Owner(), FromTop(Vec2(104), 10), StandInFace(result.player1));
    name = Caption("Name", result.Owner(), FromTop({columnWidth, 40}, 124), Normal);
}

/// Low on the screen, so that the winner is seen above it.
Ref<BattlePointScreen> MakePointScreen(SceneObject& parent) {
    SceneObject& plate = Plate("BattlePointScreen", parent, {Align::LowerCenter, {680, 420}, {0, 50}})->Owner();
    // The screen stays hidden until ShowScore activates it.
    plate.SetActive(false);
    auto screen = plate.Add<BattlePointScreen>([&](BattlePointScreen& made) {
        SceneObject& ribbon = Plate("Ribbon", plate, FromTop({380, 68}, -30), HudColor::gold)->Owner();
        made.bannerRibbonText = Caption("Text", ribbon, {.size = {350, 60}}, 44, HudColor::plate.WithAlpha(1));
        // Both results must exist before AddPerson, which puts the pictures and names into their
        // columns.
        made.battleResultPlayer = MakeResult(plate, true);
        made.battleResultOpponent = MakeResult(plate, false);
        AddPerson(*made.battleResultPlayer, made.playerProfile, made.playerName);
        AddPerson(*made.battleResultOpponent, made.opponentProfile, made.opponentName);
    });
    // Nothing here triggers Intro; it begins when the plate is activated. For a round in which
    // health is lost, the callback comes after about 3.8 seconds: 0.9 of intro, 1.5 of damage, a
    // wait of 1 and 0.4 of Continue.
    screen->anim =
        AddAnimator(plate, {.clips = {{.name = "Intro", .events = {{0.9f, "IntroComplete"}}},
                                      {.name = "Continue", .length = 0.5f, .events = {{0.4f, "OutroComplete"}}}}});
    screen->anim->On("IntroComplete", screen, &BattlePointScreen::IntroComplete);
    screen->anim->On("OutroComplete", screen, &BattlePointScreen::OutroComplete);
    ShowDuring(plate, screen->anim, {"Intro"});
    return screen;
}

}

void MakeBattleScreens(GameManager& scene) {
    Templates::Register(flyingDamage, &MakeFlyingDamage);
    SceneObject& canvas = MakeCanvas("Battle")->Owner();
    SceneObject& area = AddSafeArea(canvas);
    // The battle mode sits on the canvas above all its displays, where their search through the
    // parents finds it.
    scene.battleMode = Ref<IBattleMode>(canvas.Add<BattleMode>([&](BattleMode& battle) {
        battle.PlayerHud = MakeSide(area, scene.hudAnimator, true);
        battle.OpponentHud = MakeSide(area, scene.hudAnimator, false);
        battle.RoundScreen = MakeRoundScreen(area, scene.hudAnimator);
        battle.PointScreen = MakePointScreen(area);
    }));
}

}
