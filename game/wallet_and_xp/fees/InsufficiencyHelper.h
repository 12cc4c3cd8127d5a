#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/data/Enum.h"
#include "engine/event/Event.h"
#include "game/Namespaces.h"
#include "game/common/lifetime/Singleton.h"

namespace wallet_and_xp {

ENUM(InsufficiencySource, NONE, GEAR_UPGRADE, CHAMP_UPGRADE, RESULT_CHARACTER_UPGRADE, EVENTS, SPINNER,
     SEASON_MILESTONE, GEAR_SLOT_UNLOCK, PLAYGROUND_MERCHANDISE, SHOP)

/// What the player couldn't pay, and where.
struct InsufficientData {
    InsufficiencySource source{};
    std::string trigger = {}, currencyType = {};
    float amount = 0;
};

/// The popup that leads a player who can't pay to the shop's offers.
class InsufficiencyHelper : public Singleton<InsufficiencyHelper> {
public:
    using Callback = std::function<void()>;

    Event<> OnInsufficientPopupClose, OnInsufficientPopupConfirm;

    /// It comes when the screen is free.
    void CheckAndStartFlow(const std::optional<InsufficientData>& insufficientData, Callback onConfirm = nullptr,
                           Callback onClose = nullptr);

private:
    void ShowNavigateToShopPopup(const std::string& triggerSource, Callback onConfirm, Callback onClose);
    static std::string GetTriggerSource(InsufficiencySource source);
};

}
