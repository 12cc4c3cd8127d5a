#pragma once

#include <source_location>
#include <string>
#include <vector>

#include "engine/object/Ref.h"

namespace engine {

class Button;
class Label;

// What a player sees.

/// Lets 0.6 seconds pass and expects no screen faults on a tall phone with a notch, a short phone and a tablet. A
/// fault counts when it is still there half a second later. Afterwards the screen has its shape again. Saves a picture
/// of each shape if asked: NAME.png, NAME-short.png, NAME-tablet.png.
void ExpectNoScreenFaults(const std::string& name, std::source_location caller = std::source_location::current());

/// Writes NAME.png into the folder that the environment variable PICTURES names; without it, does nothing.
void SavePictureIfAsked(const std::string& name);

/// Of all labels that are active and not faded out, without tags and blanks at their ends; the topmost first.
std::vector<std::string> ShownTexts();
/// The topmost of these labels that reads exactly so, or none.
Ref<Label> LabelReading(std::string_view text);
/// The topmost button with such a label, or none.
Ref<Button> ButtonReading(std::string_view text);
/// Taps the topmost button or other control with such a label. The test fails when there is none.
void TapButton(std::string_view text, std::source_location caller = std::source_location::current());

}
