#pragma once

#include <map>
#include <string>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace ads {

/// The stand-in's report of a video that was watched to its end.
struct WatchedVideo {
    /// It may report one twice.
    std::string videoId;
    std::string placement;
    /// What the video pays.
    std::map<std::string, std::string> parameters;
};
RECORD(WatchedVideo, videoId, placement, parameters)

}
