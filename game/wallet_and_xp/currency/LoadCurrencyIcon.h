#pragma once

#include "engine/ui/Image.h"
#include "game/ui/popup/CurrencyType.h"

namespace launchpad {

/// Puts a currency's icon into an image.
class LoadCurrencyIcon : public Component {
public:
    Ref<Image> currencyIcon;

    /// Shards have none: the image stays as it is.
    void LoadIcon(CurrencyType type);
};

/// Always the coins'.
class LoadVirtualCurrencyIcon : public LoadCurrencyIcon {
public:
    void OnEnabled() override { LoadIcon(CurrencyType::VirtualCurrency); }
};

}
