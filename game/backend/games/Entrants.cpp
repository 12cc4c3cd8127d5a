/*
 * Keeps the people of tournament groups in a store and answers with ranks, counts and result
 * lines. BoardOf builds a group's board of user ids and scores from the store when first asked;
 * Put and Erase then change board and store together, so that both name the same people. Ranked
 * sorts the board, CountPlayers and LinesOf add the simulated rivals, and Standings joins all this
 * into the list for one user. A change that the books undo drops the board, and the next question
 * builds it again.
 */
#include "game/backend/games/Entrants.h"

#include "game/backend/games/TournamentRivals.h"

namespace backend {

using tournament::AsyncTournamentResult;

namespace {

constexpr size_t MostListed = 200;
// Counted from the last question about a board, not from when it was built.
constexpr int64_t SecondsKept = 60;

}

// The "playing" index files whoever hasn't played under "yes", so the loop below finds just those.
Entrants::Entrants(Backend& backend)
    : events_(backend.Get<Events>()),
      players_(backend.Get<Players>()),
      stored_("tournament_places",
              {{"tournament", [](const Entrant& entrant) { return entrant.groupId; }},
               {"playing", [](const Entrant& entrant) { return entrant.HasPlayed() ? "" : "yes"; }}}) {
    for (const Entrant* entrant : stored_.AllBy("playing", "yes")) Erase(*entrant); // they got their fees back
}

const Entrant* Entrants::Find(const std::string& groupId, const std::string& userId) const {
    return stored_.Find(KeyOf(groupId, userId));
}

std::vector<const Entrant*> Entrants::PeopleIn(const std::string& groupId) const {
    return stored_.AllBy("tournament", groupId);
}

std::vector<std::string> Entrants::Ranked(const TournamentGroup& group, const BattleEvent& event) {
    std::vector<Place> places = BoardOf(group, event).places;
    // Sorts a copy, because the board itself stays in the order in which people came. Equal scores
    // keep that order, and a missing score ranks below any number: 5, none, 9, 5 becomes 9, the
    // first 5, the second 5, none.
    std::ranges::stable_sort(places, std::greater(), &Place::score);
    std::vector<std::string> ids;
    for (Place& place : places) ids.push_back(std::move(place.userId));
    return ids;
}

void Entrants::Put(const Entrant& entrant) {
    const std::string& userId = entrant.user.UserId;
    ChangeBoard(entrant.groupId, [&](Board& board) {
        // A newcomer goes to the end, and whoever is there already keeps his place, so a new score
        // doesn't change who came first among equals.
        auto place = std::ranges::find(board.places, userId, &Place::userId);
        if (place == board.places.end()) place = board.places.insert(place, {userId});
        // Scored by the logic that the board was built with, as there is no event at hand here.
        place->score = entrant.Score(board.logic.Str());
    });
    stored_[KeyOf(entrant.groupId, userId)] = entrant;
}

void Entrants::Erase(const Entrant& entrant) {
    const std::string& userId = entrant.user.UserId;
    ChangeBoard(entrant.groupId, [&](Board& board) {
        std::erase_if(board.places, [&](const Place& place) { return place.userId == userId; });
    });
    // The store comes last: the entrant may be its own record, as in the constructor, and userId
    // refers into it.
    stored_.Erase(KeyOf(entrant.groupId, userId));
}

Entrants::Board& Entrants::BoardOf(const TournamentGroup& group, const BattleEvent& event) {
    int64_t now = NowInSeconds();
    auto known = boards_.find(group.id);
    // Scores made by another logic can't be compared, so a changed winScoreLogic rebuilds the
    // board as if it were unknown.
    if (known == boards_.end() || known->second.logic != event.winScoreLogic) {
        // Idle boards go only when another one is built. One last asked for at second 100 survives
        // a build at 160 and goes with one at 161.
        std::erase_if(boards_, [&](const auto& entry) { return now - entry.second.askedAt > SecondsKept; });
        Board board{event.winScoreLogic};
        for (const Entrant* entrant : PeopleIn(group.id))
            board.places.push_back({entrant->user.UserId, entrant->Score(event.winScoreLogic.Str())});
        known = boards_.insert_or_assign(group.id, std::move(board)).first;
    }
    known->second.askedAt = now;
    return known->second;
}

void Entrants::ChangeBoard(const std::string& groupId, const std::function<void(Board& board)>& change) {
    // Without a board there is nothing to change, since BoardOf will read the store. The callback
    // holds its own copy of the group id because it may run after this call has returned.
    if (auto known = boards_.find(groupId); known != boards_.end()) change(known->second);
    TheBooks().WhenUndone([this, groupId] { boards_.erase(groupId); });
}

std::vector<Entrant> Entrants::RivalsIn(const TournamentGroup& group, const BattleEvent& event) {
    // The number of people goes in along with the time, so rivals are worked out anew at each call
    // and aren't stored.
    return TournamentRivals(group, BoardOf(group, event).places.size(), event, events_.RivalsOf(event), players_,
                            NowInSeconds());
}

int64_t Entrants::CountPlayers(const TournamentGroup& group, const BattleEvent& event) {
    return std::ssize(BoardOf(group, event).places) + std::ssize(RivalsIn(group, event));
}

std::vector<AsyncTournamentResult> Entrants::LinesOf(const std::vector<Entrant>& entrants, const TournamentGroup& group,
                                                     const BattleEvent& event) {
    // A rank depends on everybody's score, so these are the scores of the whole group even when
    // lines are wanted for a few entrants.
    TournamentGroup::Scores scores;
    for (const Place& place : BoardOf(group, event).places) scores.push_back(place.score);
    for (const Entrant& rival : RivalsIn(group, event)) scores.push_back(rival.Score(event.winScoreLogic.Str()));
    return group.LinesOf(entrants, std::move(scores), event);
}

std::vector<AsyncTournamentResult> Entrants::Standings(const std::string& userId, const TournamentGroup& group,
                                                       const BattleEvent& event) {
    // By their number a phone tells whether the tournament had enough players.
    size_t most = std::max<size_t>(MostListed, std::max(event.forcedAsyncMinPlayerCount.value_or(0), 0));
    std::vector<Entrant> listed;
    // The user gets his line however low he ranks: with 1000 people and a limit of 200, the one in
    // place 950 becomes the 201st listed. Find must not give null here, which holds as long as
    // board and store name the same people.
    for (const std::string& one : Ranked(group, event))
        if (listed.size() < most || one == userId) listed.push_back(*Find(group.id, one));
    // Rivals come on top of the limit.
    std::ranges::move(RivalsIn(group, event), std::back_inserter(listed));
    std::vector<AsyncTournamentResult> lines = LinesOf(listed, group, event);
    std::ranges::stable_sort(lines, {}, &AsyncTournamentResult::Rank);
    for (AsyncTournamentResult& line : lines) line.UserModel->CharacterModel = nullptr; // `UserCharacter` says the same
    return lines;
}

}
