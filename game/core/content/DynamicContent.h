#pragma once

#include <string>

#include "engine/app/Global.h"
#include "game/Namespaces.h"

namespace core {

/// Where the game's own content lies on the web. Both are empty until the game's configuration is known.
class DynamicContent {
public:
    /// The folder's address, without a slash at the end.
    static inline Global<std::string> ContentRemoteLoadUrl;
    /// The catalogue's file name.
    static inline Global<std::string> ContentRemoteCatalog;
};

}
