#pragma once

#include "game/backend/games/Entrants.h"
#include "game/backend/games/Payouts.h"

namespace backend {

class History;

/// The standings of tournaments: one group for each occurrence, in which people meet simulated rivals. Its prizes are
/// paid when it has ended and its last match is over.
class Tournaments : public Service {
public:
    explicit Tournaments(Backend& backend);

    /// The event must be open.
    bool HasPlaceFor(const std::string& userId, const BattleEvent& event);
    /// Gives the id of the group in which the match's person now has a place.
    std::string Enter(const std::string& pvpGameId, const Match& match);
    /// One of these two follows. The first gives his line of the standings: all of them can be too large for a push.
    tournament::Tournament Record(const Match& match, const battle::UserPvpSessionSummary& line);
    void Withdraw(const Match& match);

private:
    void TakeOver(const Json& old);
    /// The group of an occurrence; null when nobody has entered yet.
    const TournamentGroup* Find(int32_t eventId, const Occurrence& occurrence) const;
    /// With its results as soon as somebody hears his.
    TournamentGroup WithResults(TournamentGroup group) const {
        group.isSettled |= unpaid_.contains(group.id);
        return group;
    }
    /// The group that runs, or whose results show. Until a person has entered, it has no id and isn't stored.
    TournamentGroup Shown(const BattleEvent& event) const;

    void AddRoutes(Router& routes);
    TournamentGroup GroupOf(const Call& call) const;
    TournamentGroup LiveGroupOf(const Call& call) const;
    WebResponse TellStandings(const TournamentGroup& group, const std::string& userId);
    WebResponse TellEntries(const TournamentGroup& group, const std::string& userId) const;
    WebResponse TellPlayerCounts();
    Json PlayerCountOf(const BattleEvent& event);
    void StopPlaying(const std::string& groupId);

    void Watch();
    void TellNumbersOfPlayers();
    void FindEnded();
    void PayNext(const std::string& groupId);
    void Pay(const std::string& groupId, const std::vector<std::string>& people, const BattleEvent& event);
    void CallOff(const std::string& groupId);
    /// Of each entry, which his phone counts as pending until then.
    void TellOfResult(const Entrant& entrant);
    void ForgetOld();

    std::string appId_;
    RealTime& realTime_;
    Events& events_;
    History& history_;
    Payouts& payouts_;
    Players& players_;
    Wallets& wallets_;
    Stored<TournamentGroup> groups_;
    Entrants entrants_;
    /// Those who still wait for their results, by groups that have ended.
    std::map<std::string, std::vector<std::string>> unpaid_;
    /// A group's id for each of its matches under way.
    std::multiset<std::string> playing_;
    /// By event, how many of them phones have been told of.
    std::map<int32_t, int64_t> playersTold_;
    int64_t watchedAt_ = 0;
};

}
