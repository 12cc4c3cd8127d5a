#pragma once

#include <string>

#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace battle {

/// The ways on from the result of a match.
class IGameResultClosure {
public:
    virtual ~IGameResultClosure() = default;
    virtual void OnRematch() = 0;
    /// Of the same event, against anybody but this player.
    virtual void OnNewGame(const Text& lastUserId, bool isStoryMode) = 0;
    virtual void OnBattleClose() = 0;
    virtual void OnAddFundClicked(const std::string& trigger) = 0;
    virtual void OnVisitShopClicked() = 0;
};

}
