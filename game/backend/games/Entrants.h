#pragma once

#include "game/backend/Stored.h"
#include "game/backend/games/Players.h"
#include "game/backend/games/TournamentGroup.h"

namespace backend {

/// Who takes part in each tournament. Ranks and numbers of players follow from all of them, and there may be thousands:
/// so it keeps their scores in memory, and reads from the books only those who are shown.
class Entrants {
public:
    explicit Entrants(Backend& backend);

    /// Null when he has no place.
    const Entrant* Find(const std::string& groupId, const std::string& userId) const;
    std::vector<const Entrant*> PeopleIn(const std::string& groupId) const;
    bool HasPeople(const std::string& groupId) const { return !stored_.Latest("tournament", groupId, 0, 1).empty(); }
    /// Their ids, the best first.
    std::vector<std::string> Ranked(const TournamentGroup& group, const BattleEvent& event);
    /// In place of what was known of him.
    void Put(const Entrant& entrant);
    void Erase(const Entrant& entrant);

    // With the simulated rivals, as they stand at this second.
    int64_t CountPlayers(const TournamentGroup& group, const BattleEvent& event);
    std::vector<tournament::AsyncTournamentResult> LinesOf(const std::vector<Entrant>& entrants,
                                                           const TournamentGroup& group, const BattleEvent& event);
    /// The best people, this one and the rivals, by their ranks: the lines of thousands would be too much for a phone.
    std::vector<tournament::AsyncTournamentResult> Standings(const std::string& userId, const TournamentGroup& group,
                                                             const BattleEvent& event);

private:
    struct Place {
        std::string userId;
        std::optional<int32_t> score;
    };
    /// A group's people, as they came.
    struct Board {
        Text logic;
        int64_t askedAt = 0;
        std::vector<Place> places;
    };

    static std::string KeyOf(const std::string& groupId, const std::string& userId) { return groupId + " " + userId; }
    Board& BoardOf(const TournamentGroup& group, const BattleEvent& event);
    /// What is undone is read from the books again.
    void ChangeBoard(const std::string& groupId, const std::function<void(Board& board)>& change);
    std::vector<Entrant> RivalsIn(const TournamentGroup& group, const BattleEvent& event);

    Events& events_;
    Players& players_;
    /// By group and user.
    Stored<Entrant> stored_;
    std::map<std::string, Board> boards_;
};

}
