#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "game/Namespaces.h"

namespace spinner {

/// What the spinner asks of rewarded videos. While nobody answers, no button offers one.
struct SpinnerAds {
    /// A free spin costs a video; a video doubles coins that were won.
    static constexpr const char *Entry = "spinner_ad_entry", *DoubleReward = "spinner_2x_reward";

    struct Placement {
        std::string PlacementId, Description, CtaText;
    };
    struct Video {
        std::string placementId, placementHolder;
        std::map<std::string, std::string> extraParameters;
        /// Once, with whether it was watched to its end.
        std::function<void(bool finished)> onEnd;
    };

    /// By the name of a location.
    static inline Global<Query<std::optional<Placement>, const std::string&>> PlacementAt;
    static inline Global<Event<const Video&>> OnVideoWanted;

    static std::optional<Placement> Find(const std::string& location) {
        return (*PlacementAt)(location).value_or(std::nullopt);
    }
};

}
