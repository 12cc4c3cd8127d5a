#pragma once

#include <memory>
#include <string>

#include "engine/event/Event.h"
#include "game/Namespaces.h"
#include "game/common/lifetime/ComponentSingleton.h"

namespace core {

class LogCapture;

/// Records the app's log from its creation on and sends it to the support: when the player asks for it, or when
/// something has failed. Remote settings turn this on and choose what is sent.
class Reporter : public ComponentSingleton<Reporter> {
public:
    static constexpr const char* GAME_READY_FAILED = "_GameReadyFailed";
    static constexpr const char* MATCH_INIT_FAILED = "_MatchInitFailed";
    static constexpr const char* WALLET_DEBIT_FAILED = "_WalletDebitFailed";
    static constexpr const char* FETCH_NFT_FAILED = "_FetchNFTFailed";
    static constexpr const char* FETCH_SERVER_ABTEST_FAILED = "_FetchServerABTestFailed";
    static constexpr const char* BUY_NFT_FAILED = "_BuyNFTFailed";
    static constexpr const char* REDEEM_REWARD_FAILED = "_RedeemRewardFailed";
    static constexpr const char* LIST_NFT_FAILED = "_ListNFTFailed";
    static constexpr const char* GAME_READY_EXPIRED = "_GameReadyExpired";
    static constexpr const char* MATCH_ABANDONED = "_MatchAbandoned";
    static constexpr const char* APP_PAUSED = "_AppPaused";
    static constexpr const char* APP_PAUSE_TIMEOUT = "_AppPauseTimeout";
    static constexpr const char* LS_CONNECTION_TIMEOUT = "_LSConnectionTimeout";

    /// Something has failed for this reason. Sends the log if the app has a reporter.
    static void SaveAutoLogs(const std::string& category) { (*OnAutoLogs)(category); }
    static inline Global<Event<const std::string&>> OnAutoLogs;

    /// Without a category the player has asked for it, and may be shown how it went.
    void SaveLogs(const std::string& category = "");

protected:
    void Init() override;

private:
    std::shared_ptr<LogCapture> log_;
    Subscription recording_;
};

}
