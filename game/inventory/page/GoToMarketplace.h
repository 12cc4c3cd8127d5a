#pragma once

#include <string>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "engine/ui/Button.h"
#include "game/Namespaces.h"

namespace inventory {

/// A button that leads to the market, on the cards that tell the player where to find more.
class GoToMarketplace : public Component {
public:
    static inline Global<Event<>> OnGoToMarketplaceButtonClicked;
    /// The trigger source on a champ's own screen, which closes.
    static constexpr const char* Gear = "Gear";

    Ref<Button> goToMarketplaceButton;
    std::string triggerSource;

    void OnCreated() override;

private:
    void SwitchToMarketplaceTab();
};

}
