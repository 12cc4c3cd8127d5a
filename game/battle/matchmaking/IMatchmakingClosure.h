#pragma once

#include <memory>

namespace battle {

class EmbeddedGameHandler;

/// Hears how a search for a match ended.
class IMatchmakingClosure {
public:
    virtual ~IMatchmakingClosure() = default;
    /// The match is settled and its game is loaded.
    virtual void OnMatchmakingNextStep(std::shared_ptr<EmbeddedGameHandler> embeddedHandler) = 0;
    virtual void OnMatchmakingClosed() = 0;
};

}
