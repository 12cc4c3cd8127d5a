#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace character {

/// Places a prop so that it sits right on each champ model.
class PropAttachmentAdjuster : public Component {
public:
    struct PropAdjustmentSetting {
        /// The model's type key, in any case.
        std::string character;
        Vec3 position{0, 0, 0};
        Quat rotation{1, 0, 0, 0};
        Vec3 scale{1, 1, 1};
    };
    std::vector<PropAdjustmentSetting> adjustments;

    /// A model without a setting leaves the prop as its template placed it.
    void Adjust(std::string_view characterType);
};

}
