#pragma once

#include <string>

#include "game/Namespaces.h"
#include "game/character/ItemList.h"

namespace battle {
class BattleSession;
}

namespace character {

/// What analytics are told of raising a champ to his next grade, on his own screen and on a match's result.
class CharacterUpgradeBi {
public:
    using Session = battle::BattleSession;

    // On the champ's screen.

    struct BoxTap {
        std::string context, triggerSource, section, lootBoxType, message;
    };
    static void SendLootBoxBi(const Item& champ, const BoxTap& tap);
    static void SendInventoryUpgradeRewardBI(const std::string& triggerSource, const Item& champ,
                                             const std::string& popupText);

    // On the result.

    static void SendXPBarClickBI(const std::string& triggerSource, const Session& session, const Item& champ);
    static void SendChampUpgradeClickBI(const std::string& triggerSource, const Session& session, const Item& champ);
    static void SendUpgradeInsufficientFundsPopupBI(const std::string& triggerSource, const Session& session,
                                                    const Item& champ);
    static void SendUpgradeConfirmClickBI(const std::string& triggerSource, const Session& session, const Item& champ,
                                          const std::string& type, const std::string& context);

    struct RewardStep {
        std::string type, value, popupText, popupSubText, message;
        /// Empty unless a box was tapped.
        std::string lootBoxType = {};
    };
    static void SendResultsUpgradeRewardBI(const std::string& triggerSource, const Session& session, const Item& champ,
                                           const RewardStep& step);
};

}
