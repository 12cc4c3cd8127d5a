/*
 * Builds the plate of one side and hands its parts to a PlayerHUD. Everything is laid out for the
 * player on the left, and OfSide mirrors it for the opponent. The HUD must already sit on its
 * plate when FillSide runs, and AddGroove comes after that, because it reads the side that
 * FillSide stores.
 */
#include "game/match/hud/SideHud.h"

#include "engine/ui/CanvasGroup.h"
#include "game/match/hud/HudKit.h"
#include "game/match/hud/PlayerHUD.h"
#include "game/match/scene/ClipFollower.h"

namespace match {

namespace {

/// Name and bar stand between the picture and the score.
constexpr float middleBegins = 100, middleWidth = 158;

/// Blinks below the plate, also while that is hidden, as it is in battles.
Ref<Image> MakePingWarning(SceneObject& plate, bool isPlayer) {
    static const auto disc = DiscSprite(HudColor::plate, HudColor::opponent);
    auto warning = Picture("BadPing", plate, Spot{Align::LowerLeft, Vec2(66), {8, -70}}.OfSide(isPlayer), disc);
    SceneObject& object = warning->Owner();
    object.SetActive(false);
    Picture("Signal", object, {.size = Vec2(38)}, NamedPicture("BadPing"));
    // Without this the warning would fade together with the plate.
    auto group = object.Add<CanvasGroup>([](CanvasGroup& made) { made.ignoreParentGroups = true; });
    // "Hide" lasts 0.2 seconds before "Blink" returns. PlayerHUD switches the object off after
    // 0.12 seconds, so the blinking doesn't start again in between.
    auto animator =
        AddAnimator(object, {.clips = {{.name = "Blink"}, {.name = "Hide", .length = 0.2f, .next = "Blink"}}});
    ClipFollower::Add(animator, [warning, group](std::string_view state, float seconds) {
        warning->SetAlpha(1); // the HUD leaves it to the animation to show it
        // The blink swings once a second between 1 and 0.6, which it reaches at half a second.
        // "Hide" drops to 0 at once.
        group->alpha = state == "Blink" ? 0.8f + 0.2f * std::cos(2 * Pi * seconds) : 0;
    });
    return warning;
}

/// One below the other; players see none of them.
void AddDebugParts(PlayerHUD& hud) {
    constexpr float below = 180;
    SceneObject& column = Column(hud.Owner());
    Dock(*column.Get<Rect>(), Align::UpperCenter, {HudSize::side.x, 500}, {0, below});
    // Goes through the addresses of the HUD's members, so each new label is stored where PlayerHUD
    // looks for it. The order here is the order in the column.
    for (auto* text :
         {&hud.pingText, &hud.debugQuestInfo, &hud.debugStatsText, &hud.debugGravityText, &hud.debugBotText}) {
        *text = Write(column, "", Small);
        (*text)->SetEnabled(false);
    }
    auto button = [&](const char* text, void (PlayerHUD::*action)()) {
        auto made = Tappable(column, text);
        made->onClick.Bind(&hud, action);
        // The object itself is switched off, while the labels above are only disabled, which is
        // how PlayerHUD toggles them.
        made->Owner().SetActive(false);
        return made;
    };
    hud.debugButton = button("Debug", &PlayerHUD::OnDebugButtonClicked);
    hud.statsButton = &button("Stats", &PlayerHUD::ToggleShowDebugStats)->Owner();
    hud.botDebugButton = &button("Bot", &PlayerHUD::ToggleShowBotStats)->Owner();
}

}

SceneObject& MakeSidePlate(SceneObject& parent, bool isPlayer) {
    Spot corner{Align::UpperLeft, HudSize::side, Vec2(HudSize::margin)};
    return Plate(isPlayer ? "Player" : "Opponent", parent, corner.OfSide(isPlayer))->Owner();
}

void FillSide(PlayerHUD& hud, bool isPlayer) {
    SceneObject& plate = hud.Owner();
    auto at = [&](Align align, Vec2 size, Vec2 inset) { return Spot{align, size, inset}.OfSide(isPlayer); };
    hud.isPlayer1 = isPlayer;
    // The picture ends at 12 + 78 = 90, which leaves a gap of 10 before the name at middleBegins.
    hud.profileImage = Picture("Picture", plate, at(Align::MiddleLeft, Vec2(78), {12, 0}), StandInFace(isPlayer));
    hud.name = Caption("Name", plate, at(Align::UpperLeft, {middleWidth, 40}, {middleBegins, 16}), 28, {},
                       isPlayer ? Align::MiddleLeft : Align::MiddleRight);
    auto scorePlate = Plate("ScorePlate", plate, at(Align::MiddleRight, {80, 92}, {10, 0}), HudColor::OfSide(isPlayer));
    hud.score = Caption("Score", scorePlate->Owner(), {.size = {72, 80}}, 64);
    hud.badPingIndicator = MakePingWarning(plate, isPlayer);
    AddDebugParts(hud);
}

SceneObject& AddGroove(const PlayerHUD& hud) {
    // Same start and width as the name, so that both line up.
    Spot spot{Align::LowerLeft, {middleWidth, 20}, {middleBegins, 26}};
    return Plate("Bar", hud.Owner(), spot.OfSide(hud.isPlayer1), HudColor::groove)->Owner();
}

}
