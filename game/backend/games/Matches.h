#pragma once

#include "game/backend/games/Entries.h"
#include "game/backend/games/Payouts.h"
#include "game/backend/games/Referee.h"
#include "game/backend/games/Tournaments.h"
#include "game/backend/realtime/RealTime.h"
#include "game/battle/gameplay/data/GamePlayResponse.h"

namespace backend {

class History;

/// The matches under way, and their items on the real-time channel. One that is over is kept for some minutes, for
/// phones that have missed its result.
class Matches : public Service {
public:
    explicit Matches(Backend& backend);

    /// Takes the fees of its people, whom `Entries` must admit.
    Match& Open(const std::string& pvpGameId, std::shared_ptr<const BattleEvent> event,
                const std::vector<LeanUser>& players);
    /// Refuses a match that isn't his.
    Match& Of(const std::string& userId, const std::string& matchId);
    bool IsRunning(const std::string& matchId) const;
    size_t Count() const { return matches_.size(); }

    /// This phone of his listens to a match that isn't over for him.
    bool IsOnCourt(const Session& phone);

    void Start(Match& match);
    void End(Match& match, Seat& seat, int32_t score);
    /// He wants another match, so he is gone from any that he is in. Refused while he plays it on another phone.
    void Leave(const Session& from);
    /// He is gone, or late with his end: he has lost, unless the match server says that he has won.
    void Lose(Match& match, Seat& seat);
    /// A match of these two was called off within the last minute.
    bool HaveMissedEachOther(std::string_view one, std::string_view other);

private:
    using Command = battle::GPResponseCommandType;
    using Handler = void (Matches::*)(Match&, Seat&, const Json&);

    void Hear(Handler handler, const Session& from, const Json& message);
    /// Tells him the result of a match that isn't kept here any more.
    void Recall(const std::string& userId, const std::string& matchId);
    void OnReady(Match& match, Seat& seat, const Json& message);
    void OnScore(Match& match, Seat& seat, const Json& message);
    void OnExpectedScore(Match& match, Seat& seat, const Json& message);
    void OnEvent(Match& match, Seat& seat, const Json& message);
    void OnEnd(Match& match, Seat& seat, const Json& message);
    void OnAbandoned(Match& match, Seat& seat, const Json& message);

    void Watch();
    bool IsGone(Match& match, Seat& seat);
    void OnDeadline(Match& match);
    /// By the word of the match server, if people play each other.
    void Decide(Match& match);
    /// As its phones tell the match server, which may still show an older battle.
    Json Description(const Match& match);
    void TakeReport(Match& match, const match::RoomReport& report);
    void Abandon(Match& match, Seat& seat);
    void BelievePhones(Match& match);
    void Dispute(Match& match, const char* doubt);
    void Conclude(Match& match) { Close(match, &Matches::BookResult); }
    void CallOff(Match& match) { Close(match, &Matches::GiveBack); }
    void Close(Match& match, void (Matches::*book)(Match&));
    void BookResult(Match& match);
    void GiveBack(Match& match);

    void Tell(const Match& match, const std::string& userId, Command command, const Json& data);
    /// The other people hear how he stands.
    void TellAbout(Match& match, const Seat& seat, Command command, Text event = {});

    RealTime& realTime_;
    ShownContent& shown_;
    Events& events_;
    Entries& entries_;
    History& history_;
    Payouts& payouts_;
    Referee& referee_;
    Tournaments& tournaments_;
    std::map<std::string, Match> matches_;
    /// In milliseconds.
    int64_t watchedAt_ = 0;
};

}
