/*
 * Fills one analytics event with the texts that go with a loot box whose contents failed to come,
 * and sends it.
 */
#pragma once

#include "game/bi/BiEvent.h"
#include "game/ui/panel/UiManager.h"

namespace rewards {

/// Reports a loot box whose contents didn't come.
class LootBoxBi : public BiEvent {
public:
    LootBoxBi() : BiEvent("miscellaneous_popups") {}

    void SendLootBoxReceiveFailedBi(const std::string& ctaShown, const std::string& title,
                                    const std::string& description) {
        // The one text in `ctaShown` fills both Str4 and Str5.
        strParams = {{Str0, "state_change"}, {Str1, "lootbox_loading"}, {Str3, *UiManager::TriggerSource},
                     {Str4, ctaShown},       {Str5, ctaShown},          {Str6, title},
                     {Str7, description}};
        Send();
    }
};

}
