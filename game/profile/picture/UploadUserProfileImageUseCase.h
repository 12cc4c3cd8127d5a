#pragma once

#include "engine/render/Texture.h"
#include "game/Namespaces.h"

namespace profile {

/// Makes a picture the player's own: on this phone at once, and for the others once the server has it.
class UploadUserProfileImageUseCase {
public:
    /// An upload that fails ends without a word.
    static void UploadImage(const Texture& texture2D);
    /// If the server has none of him: the profile looks complete on this phone, but its reward is paid only then.
    static void SendFirstPictureAgain();
    /// The next player on this phone must not wear it.
    static void ForgetLocalPicture();
};

}
