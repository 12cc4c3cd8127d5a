#pragma once

#include "engine/stream/WebSocketStreamingClient.h"
#include "game/backend/games/Events.h"
#include "game/battle/flow/UserPvpSessionSummary.h"
#include "game/battle/matchmaking/MatchmakingResponse.h"
#include "game/wallet_and_xp/data/WalletSummaryResponse.h"
#include "tests/engine/stream/Diary.h"
#include "tests/game/backend/BackendCalls.h"
#include "tests/support/ApiTest.h"

/// Phones that speak to the back end's items over the real channel, without any of the app's own rules in between.
class MatchCalls : public BackendCalls {
protected:
    using Json = engine::Json;
    using Words = std::vector<std::string>;

    /// The events that ship.
    enum Event { Free = 101, ForCoins, ForTickets, ForCash, Battle, Bullseye, Async, Cup, ByLevel, ByGear, Hourly };

    struct Phone {
        Player player;
        std::string id;
        std::shared_ptr<engine::StreamingClient> client;
        /// Of its two items, and of its global one.
        std::shared_ptr<engine::Diary> items = std::make_shared<engine::Diary>();
        std::shared_ptr<engine::Diary> global = std::make_shared<engine::Diary>();
        /// The `data` of the last message of each command that it has read.
        std::map<std::string, Json> last;
        std::string searchItem, matchItem;
        Json request;
        battle::MatchFoundResponse match;
    };

    MatchCalls() { StartServices(); }

    static std::string PvpGameId(int event);

    Phone Join(const std::string& number);
    /// Subscribes the event's item and sends a new request, with these further members.
    bool Search(Phone& phone, int event, const Json& more = {});
    /// Reads the search's answer, and goes from its item to that of the match.
    void TakeSeat(Phone& phone, const std::string& answer = "MATCH_FOUND");
    /// From the search to so many seconds after GAME_START: with none, nobody can have played a match yet.
    void StartAlone(Phone& phone, int event, const std::string& answer = "MATCH_FOUND", int seconds = 30);
    void StartPair(Phone& one, Phone& other, int event, int seconds = 30);

    /// False when the message is denied.
    bool SayJson(Phone& phone, const Json& message) { return SayText(phone, message.ToString()); }
    bool SayText(Phone& phone, const std::string& text);
    /// To its match, about itself unless another one is named.
    bool Say(Phone& phone, const std::string& command, int score = 0, const std::string& about = "");
    /// The commands that have come since the last call: on its two items, and on its global one.
    Words Heard(Phone& phone) { return ReadDiary(phone, *phone.items); }
    Words Pushed(Phone& phone) { return ReadDiary(phone, *phone.global); }
    /// Of the last GAME_RESULT that it has read.
    static battle::UserPvpSessionSummary LineOf(Phone& phone);

    void Subscribe(Phone& phone, const std::string& item);
    void Unsubscribe(Phone& phone, const std::string& item);
    /// Returns when the back end has noticed.
    void Vanish(Phone& phone);
    /// Frames of the back end, a second each.
    void Wait(int seconds);

    int Coins(const Phone& phone);
    wallet_and_xp::WalletSummaryResponse Wallet(const Phone& phone);
    Json PlayCounts(const Phone& phone);
    /// Serves the shipped events with these members in one of them.
    void Change(int event, const std::string& members);

private:
    Words ReadDiary(Phone& phone, engine::Diary& diary);
    void Until(const std::function<bool()>& condition);

    int requests_ = 0;
};
