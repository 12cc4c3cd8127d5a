#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "engine/scene/SceneObject.h"
#include "game/rewards/levelup/AccountLevelUpBi.h"
#include "game/rewards/levelup/ILevelUpInteractor.h"
#include "game/wallet_and_xp/data/UserXPResponse.h"

namespace profile {

/// Knows whether a new level has prizes to show, and opens the popup for them.
class LevelUpViewModel : public std::enable_shared_from_this<LevelUpViewModel> {
public:
    /// None stands for the stored one.
    using XpRecord = std::optional<wallet_and_xp::UserXPResponse>;

    LevelUpViewModel(std::string buttonString, wallet_and_xp::UserXPResponse userXPResponse,
                     Ref<ILevelUpInteractor> levelUpInteractor, std::string triggerSource);

    const std::string ButtonString;
    const wallet_and_xp::UserXPResponse UserXPResponse;
    Ref<ILevelUpInteractor> levelUpInteractor;
    profile::AccountLevelUpBi AccountLevelUpBi;
    /// Of the match that brought the level.
    Text RequestId, InstanceId, EventId;

    /// The level has risen, and brings something.
    static bool IsLevelUpRequired(const XpRecord& data);
    static void LoadLevelupIfRequired(const XpRecord& data);
    /// When none is due, nobody is called.
    static void CheckAndShowLevelUpPopup(Ref<ILevelUpInteractor> levelUpInteractor, const XpRecord& data,
                                         Text requestId, Text instanceId, Text eventID,
                                         std::function<void()> onComplete);

    /// The callback comes when the player has collected, or when the popup can't be made.
    void ShowPopup(std::function<void()> onComplete);
    /// "200 Coins,3 Tickets"
    std::string GetRewardsForBi() const;
    std::string GetRewardsJSON() const;
};

}
