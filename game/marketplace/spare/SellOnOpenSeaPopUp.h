#pragma once

#include <functional>

#include "game/ui/popup/PopupBase.h"

namespace ui {
class OpenTextHyperlink;
}

namespace marketplace {

/// Leads to the marketplace outside the game, where champs of the first generation are sold.
class SellOnOpenSeaPopUp : public PopupBase {
public:
    static constexpr const char *LINK_TEXT = "Sell it on ", *LINK_DESC = "OpenSea";

    std::function<void()> OnHide;
    Ref<OpenTextHyperlink> openSeaLink;

    static Ref<SellOnOpenSeaPopUp> Make();

    void OnStart() override;
    void OnHideCompleted() override;
};

}
