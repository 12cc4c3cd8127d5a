#pragma once

#include <string>
#include <vector>

#include "engine/math/Math.h"
#include "engine/object/Ref.h"

namespace engine {

class Button;
class Component;
class Control;
class Label;
class SceneObject;

// What a player sees, for scripts and tests.

/// Of all labels that are active and not faded out, without tags and blanks at their ends; the topmost first.
std::vector<std::string> ShownTexts();
/// The topmost of these labels that reads exactly so, or none.
Ref<Label> LabelReading(std::string_view text);
/// The topmost button or other control with such a label, or none.
Ref<Button> ButtonReading(std::string_view text);
Ref<Control> ControlReading(std::string_view text);

/// The middle of a widget on the screen.
Vec2 MiddleOf(Ref<SceneObject> widget);
Vec2 MiddleOf(Ref<Component> widget);
/// It responds, and nothing lies over its middle.
bool CanBeReached(const Ref<Control>& control);

}
