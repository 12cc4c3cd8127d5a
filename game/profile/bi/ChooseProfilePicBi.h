#pragma once

#include <optional>

#include "engine/data/Enum.h"
#include "game/bi/BiEvent.h"

namespace profile {

ENUM(ProfilePicViewType, profile_photo, upload_view, camera_view)

/// A player chooses and crops his picture.
class ChooseProfilePicBi : public BiEvent {
public:
    using ViewType = ProfilePicViewType;

    ChooseProfilePicBi() : BiEvent("profile_photo") {}

    /// Without `hasProfilePic` the stored user says it.
    void SendEvent(bool isViewEvent, ViewType viewType, const Text& action, std::optional<bool> hasProfilePic = {});
};

}
