#pragma once

#include <memory>
#include <string>

#include "engine/data/Record.h"
#include "engine/render/Sprite.h"
#include "game/Namespaces.h"

namespace core {

/// One currency's names and icon. While the beta token is in use, the beta names are shown.
struct CurrencyData {
    std::string Id;
    std::string ShortName;
    std::string BetaShortName;
    std::string FullName;
    std::string BetaFullName;
    std::string IconName;
    std::shared_ptr<Sprite> Icon() const { return std::make_shared<Sprite>(IconName); }
};
RECORD(CurrencyData, Id, ShortName, BetaShortName, FullName, BetaFullName, (IconName, "Icon"))

}
