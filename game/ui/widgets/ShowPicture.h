#pragma once

#include <functional>
#include <string>

#include "engine/ui/Image.h"
#include "game/Namespaces.h"

namespace ui {

/// Loads a picture of the web or of the phone into an image, in place of one that is still on its way there; an empty
/// address only ends that one. The image keeps what it shows until the picture comes.
///
/// `onEnd` runs exactly once, perhaps within the call: when the picture shows, when it can't, or after five seconds.
/// Bind it with `WhileAlive`.
void ShowPicture(const Ref<Image>& image, const std::string& address, std::function<void()> onEnd = nullptr);

}
