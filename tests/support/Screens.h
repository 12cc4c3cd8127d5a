#pragma once

#include <source_location>
#include <string>

#include "engine/script/Sight.h"

namespace engine {

/// Lets 0.6 seconds pass and expects no screen faults on a tall phone with a notch, a short phone and a tablet. A
/// fault counts when it is still there half a second later. Afterwards the screen has its shape again. Saves a picture
/// of each shape if asked: NAME.png, NAME-short.png, NAME-tablet.png.
void ExpectNoScreenFaults(const std::string& name, std::source_location caller = std::source_location::current());

/// Writes NAME.png into the folder that the environment variable PICTURES names; without it, does nothing.
void SavePictureIfAsked(const std::string& name);

/// Taps the topmost button or other control that reads so. The test fails when there is none.
void TapButton(std::string_view text, std::source_location caller = std::source_location::current());

}
