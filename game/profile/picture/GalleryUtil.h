#pragma once

#include "engine/render/Texture.h"
#include "game/Namespaces.h"

namespace profile {

enum class FailureReason { None, NotSelected, PermissionDenied, CameraBusy, TextureLoadingFailed };

/// Gets a picture from the phone's gallery or camera, no side of it longer than `maxSize`. A player who has refused the
/// permission is shown the way to the phone's settings, and then no answer may come.
class GalleryUtil {
public:
    /// A texture, or none and the reason.
    using Callback = std::function<void(std::shared_ptr<Texture>, FailureReason)>;

    static void ImageFromGallery(Callback OnComplete, int maxSize);
    static void ImageFromCamera(Callback OnComplete, int maxSize);
};

}
