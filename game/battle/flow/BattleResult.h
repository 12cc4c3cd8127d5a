#pragma once

#include <memory>

#include "game/battle/flow/IGameResultClosure.h"

namespace tournament {
struct BattleSessionResult;
}

namespace battle {

class BattleSession;

/// A match that is over, for the screen that tells the player of it.
struct BattleResult {
    std::shared_ptr<BattleSession> session;
    Ref<IGameResultClosure> closure;
    /// Only of an asynchronous tournament.
    std::shared_ptr<tournament::BattleSessionResult> standings;

    /// Whoever listens shows it, and leaves through its closure.
    static inline Global<Event<const BattleResult&>> OnReady;

    /// The battle is closed when nobody listens.
    void Show() const {
        if (OnReady->HasListeners()) return (*OnReady)(*this);
        if (closure) closure->OnBattleClose();
    }
};

}
