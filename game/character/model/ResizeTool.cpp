/*
 * Replaces the texture's pixels with a scaled copy; the filter is only stored on the texture, not
 * passed to the scaling.
 */
#include "game/character/model/ResizeTool.h"

namespace character {

void ResizeTool::Resize(Texture& texture2D, int targetX, int targetY, Texture::Filter filter) {
    if (texture2D.Destroyed()) return CustomLogger::LogError("Read/Write is not enabled on texture " + texture2D.name);
    texture2D.pixels = texture2D.Read().Scaled(targetX, targetY);
    texture2D.filter = filter;
}

}
