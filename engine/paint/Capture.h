#pragma once

#include <string>

#include "engine/picture/Bitmap.h"

namespace engine {

// Pictures of the current app, without a window.

/// The screen at this moment, with hard edges.
Bitmap Capture(int width, int height);

/// The screen in half its size and with smooth edges, as a PNG. Makes the folder; throws when it can't be written.
void SaveScreen(const std::string& path);

/// From now on `RenderTexture::Read` answers what the texture's cameras see, not only their background.
void PaintRenderTexturesWhenRead();

}
