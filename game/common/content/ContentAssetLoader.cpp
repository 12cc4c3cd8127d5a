/*
 * Keeps one load path for content files and answers requests for it.
 */
#include "game/common/content/ContentAssetLoader.h"

#include "engine/content/Content.h"
#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"

namespace common {

std::string ContentAssetLoader::LoadPath() {
    if ((*loadPath_).IsNone()) loadPath_ = Packaged().Path();
    CustomLogger::Log("LoadPath:: " + *loadPath_);
    return *loadPath_;
}

void ContentAssetLoader::SetLoadPath(std::string path) {
    loadPath_ = std::move(path);
    // Hands over the function, not the text, so each call reads the current path.
    Content::LoadPath = &LoadPath;
}

}
