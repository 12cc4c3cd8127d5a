/*
 * Picks a mode's still pictures and puts together its moving icon. `MakeModeIcon` creates a
 * square, pins the pictures in it and stores them in the animator that suits the mode. It doesn't
 * call the animator's `Initialize`; that has to happen once the parts stand in place and before
 * the first `Animate`, because the movements start from the poses remembered there.
 */
#include "game/tournament/icons/ModeIcons.h"

#include "engine/ui/Widgets.h"
#include "game/tournament/icons/SelectMode1V1IconAnimator.h"
#include "game/tournament/icons/SelectModeBullseye1V1IconAnimator.h"
#include "game/tournament/icons/SelectModeBullseyeFfaIconAnimator.h"
#include "game/tournament/icons/SelectModeBullseyeSoloIconAnimator.h"
#include "game/tournament/icons/SelectModePracticeAnimator.h"
#include "game/ui/build/Build.h"

namespace launchpad {

using enum gameContent::EventSelectModeType;

// The bullseye modes have no case of their own and get the target, as does any mode that is added
// without one.
const char* ModePicture(gameContent::EventSelectModeType mode) {
    switch (mode) {
        case OneVsOne:
        case FuePractice:
            return "Racket";
        case Mission:
            return "medal";
        case Battle:
            return "bolt";
        case PvpMultiEntry:
        case BattleMultiEntry:
            return "trophy";
        default:
            return "target";
    }
}

// Grouped differently from `ModePicture`: practice and mission share a scene but not a picture,
// while the two series share the trophy but have a scene each.
std::shared_ptr<Sprite> ModeScene(gameContent::EventSelectModeType mode) {
    switch (mode) {
        case OneVsOne:
            return PackagedPicture("scenes/duel.png");
        case FuePractice:
        case Mission:
            return PackagedPicture("scenes/mission.png");
        case Battle:
            return PackagedPicture("scenes/battle.png");
        case PvpMultiEntry:
            return PackagedPicture("scenes/series.png");
        case BattleMultiEntry:
            return PackagedPicture("scenes/battle_series.png");
        default:
            return PackagedPicture("scenes/bullseye.png");
    }
}

SceneObject& MakeModeIcon(SceneObject& parent, gameContent::EventSelectModeType mode, float size) {
    SceneObject& icon = FixSize(MakeWidget<Rect>("Mode icon", parent, Vec2(size))->Owner(), Vec2(size));
    // Sizes and places are parts of the square's side.
    auto part = [&](const char* picture, float side, Vec2 place) {
        // With the default size of 96, a side of 0.62 gives a picture of 59.52, and a place of 0.2
        // puts it 19.2 from the middle.
        Ref<Image> image = Icon(icon, picture, side * size);
        Pin(image->Owner(), {0.5f, 0.5f}, Vec2(side * size), place * size);
        return image;
    };
    const char* own = ModePicture(mode);
    switch (mode) {
        case BullseyeSolo:
            icon.Add<SelectModeBullseyeSoloIconAnimator>()->targetArrow = part(own, 0.9f, {0, 0});
            break;
        // The braces are needed: without them the later labels would jump past the initialisation
        // of `moves`, which C++ forbids.
        case BullseyeOneVsOne: {
            auto moves = icon.Add<SelectModeBullseye1V1IconAnimator>();
            moves->targetArrow = part(own, 0.7f, {0, 0.15f});
            moves->swordIcon1 = part("Racket", 0.4f, {-0.28f, -0.3f});
            moves->swordIcon2 = part("Racket", 0.4f, {0.28f, -0.3f});
            break;
        }
        // For the two series without bullseye `own` is the trophy, so `targetArrow` holds a trophy
        // there and quivers like the target does.
        case BullseyeFFA:
        case BullseyeMultiEntry:
        case PvpMultiEntry:
        case BattleMultiEntry: {
            auto moves = icon.Add<SelectModeBullseyeFfaIconAnimator>();
            moves->targetArrow = part(own, 0.75f, {-0.1f, 0.1f});
            moves->players = part("friends", 0.45f, {0.26f, -0.26f});
            break;
        }
        // In a mission the medal takes the racket's part and swings at the star.
        case FuePractice:
        case Mission: {
            auto moves = icon.Add<SelectModePracticeAnimator>();
            moves->racketIcon = part(own, 0.8f, {-0.08f, -0.05f});
            moves->ballIcon = part("star", 0.3f, {0.32f, 0.3f});
            break;
        }
        // A duel gets two rackets and a battle two bolts. A mode unknown to both switches ends
        // here too, with two targets.
        default: {
            auto moves = icon.Add<SelectMode1V1IconAnimator>();
            moves->swordIcon1 = part(own, 0.62f, {-0.2f, 0});
            moves->swordIcon2 = part(own, 0.62f, {0.2f, 0});
        }
    }
    return icon;
}

}
