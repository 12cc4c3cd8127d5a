#pragma once
// What a screen shows. None of it catches touches.

#include <string>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/ui/build/Style.h"

namespace ui {

/// It wraps where it must, and is bold from `Large` on. "<sprite=coin>" puts a picture into it.
Ref<Label> Write(SceneObject& parent, std::string text, float size = Normal, Color color = Tone::Text());
/// One line, which gets smaller where room is short: for names and amounts.
Ref<Label> WriteLine(SceneObject& parent, std::string text, float size = Normal, Color color = Tone::Text());
/// A short text on a ground of its own, such as a balance or "NEW".
Ref<Label> Pill(SceneObject& parent, std::string text, Color ground = Tone::Card(), float size = Normal);
/// A square picture, by its name in content/pictures.json. It is never squeezed.
Ref<Image> Icon(SceneObject& parent, const std::string& picture, float size = 44);
/// A thin line across a column.
SceneObject& Divider(SceneObject& parent);
/// From 0 to 1. As wide as its column; in a row say `Grow`.
Ref<Slider> ProgressBar(SceneObject& parent, Color color = Tone::Good(), float height = 28);
/// Three dots that pulse while they are active.
SceneObject& LoadingDots(SceneObject& parent, float size = 20);

/// What reads well on that ground.
Color TextColorOn(Color ground);

}
