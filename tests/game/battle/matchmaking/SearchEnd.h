/*
 * Records the outcome of a search, so that a test can compare the order and number of endings with
 * what it expects and look at the handler passed on last.
 */
#pragma once

#include "game/battle/gameplay/bridge/EmbeddedGameHandler.h"
#include "game/battle/matchmaking/IMatchmakingClosure.h"

namespace battle {

/// Notes how searches end: "next" or "closed".
struct SearchEnd : Object, IMatchmakingClosure {
    std::vector<std::string> heard;
    std::shared_ptr<EmbeddedGameHandler> handler;

    void OnMatchmakingNextStep(std::shared_ptr<EmbeddedGameHandler> embeddedHandler) override {
        handler = embeddedHandler;
        heard.push_back("next");
    }
    void OnMatchmakingClosed() override { heard.push_back("closed"); }
};

}
