#pragma once
// What the displays of a match are put together from. They lie over the court at fixed places, since the match moves,
// shakes and scales them.

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/ui/Dock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Shadow.h"
#include "engine/ui/Widgets.h"
#include "game/ui/build/Build.h"

namespace match {

struct HudColor {
    static constexpr Color plate{0.07f, 0.09f, 0.2f, 0.88f}, groove{0, 0, 0, 0.5f}, dim{0.72f, 0.77f, 0.9f};
    static constexpr Color player{0.13f, 0.5f, 0.95f}, opponent{0.9f, 0.27f, 0.32f};
    static constexpr Color gold{1, 0.84f, 0.2f}, health{0.3f, 0.87f, 0.45f};
    static constexpr Color buff{0.35f, 0.95f, 0.75f}, curse{0.85f, 0.5f, 1};

    static constexpr Color OfSide(bool isPlayer) { return isPlayer ? player : opponent; }
};

struct HudSize {
    /// To the edges of the screen.
    static constexpr float margin = 12;
    /// Of one side's display in an upper corner.
    static constexpr Vec2 side{357, 112};
    /// From the top to what stands below the sides.
    static constexpr float belowSides = side.y + 2 * margin;
};

/// Where a widget stands in its parent: see `Dock`.
struct Spot {
    Align align = Align::Center;
    Vec2 size{100, 100};
    Vec2 inset{0, 0};

    /// As given for the player, mirrored for the opponent.
    Spot OfSide(bool isPlayer) const;
};

/// The part of a canvas that is clear of notches.
SceneObject& AddSafeArea(SceneObject& canvas);

// None of these catches touches: swipes go through.

SceneObject& Group(const char* name, SceneObject& parent, const Spot& spot);
/// With round corners.
Ref<Image> Plate(const char* name, SceneObject& parent, const Spot& spot, Color color = HudColor::plate);
/// A plate as large as its parent, for bars.
Ref<Rect> Filling(const char* name, SceneObject& parent, Color color);
Ref<Image> Picture(const char* name, SceneObject& parent, const Spot& spot, std::shared_ptr<Sprite> sprite);
/// Until the picture of this side's user is loaded, and if he has none.
std::shared_ptr<Sprite> StandInFace(bool isPlayer);
/// One bold line on a plate. It shrinks to fit, and what is still too long ends in dots.
Ref<Label> Caption(const char* name, SceneObject& parent, const Spot& spot, float size, Color color = {},
                   Align align = Align::Center);
/// With a dark edge, to be read on any ground.
Ref<Label> Headline(const char* name, SceneObject& parent, std::string text, float size, Color color = {});

/// Also for sliced images, as round corners in a colour.
std::shared_ptr<Sprite> DiscSprite(Color inside, Color rim);
/// These two are white.
std::shared_ptr<Sprite> RingSprite();
std::shared_ptr<Sprite> RaysSprite();

/// Fades the object in while the animator is in one of these states, and out otherwise.
void ShowDuring(SceneObject& object, const Ref<Animator>& animator, std::vector<std::string> states);
/// The same with a jump, and for at most so many seconds.
void PopDuring(SceneObject& object, const Ref<Animator>& animator, std::string state, float atMost = 1e9f);

}
