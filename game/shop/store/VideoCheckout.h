#pragma once

#include <functional>
#include <string>

#include "game/Namespaces.h"

namespace gameContent {
struct ShopItemDto;
}

namespace shop {

/// Pays for an item of the shop with a video. The server books what was bought, and pushes the item's new count.
struct VideoCheckout {
    /// `onEnd` comes once. While the settings name no place for these videos, there is none to watch.
    static void Watch(const gameContent::ShopItemDto& item, const std::string& requestId,
                      std::function<void(bool isWatched)> onEnd);
};

}
