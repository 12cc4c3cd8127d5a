#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/math/Color.h"
#include "game/Namespaces.h"

namespace engine {
class Sprite;
}

namespace character {

ENUM(NFTCategory, None, Locked, Common, Rare, Epic, Legendary)

/// How the card of an item looks.
struct NFTSettings {
    /// Its background.
    std::shared_ptr<Sprite> sprite;
    NFTCategory nftCategory{};
    Color bgColor;
    Color idPanelColor;
    Color genPanelColor;
    Color skillTypeColor;
};

struct NFTPropertiesConfig {
    std::vector<NFTSettings> nftSettings;

    /// The category's own, else those of `None`; null without either.
    const NFTSettings* SettingsOf(NFTCategory category) const {
        auto found = std::ranges::find(nftSettings, category, &NFTSettings::nftCategory);
        if (found != nftSettings.end()) return &*found;
        return category == NFTCategory::None ? nullptr : SettingsOf(NFTCategory::None);
    }
};

}
