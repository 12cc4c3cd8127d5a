#include "game/backend/games/TournamentRivals.h"

#include "engine/app/Random.h"

namespace backend {

namespace {

constexpr int JoiningSeconds = 150, MatchSeconds = 30, LongestPause = 45;
/// How much of the range of scores each further entry adds.
constexpr float Practice = 0.15f;

/// `form` is 0 for the worst score and 1 for the best.
PlayedEntry EntryOf(int index, float form, const RivalPlan& plan) {
    size_t count = plan.scores.size(), step = std::min(static_cast<size_t>(form * float(count)), count - 1);
    return {{.EntryFeeIndex = index, .Score = plan.scores[step]}, form >= 0.5f ? GameResult::WIN : GameResult::LOSE};
}

/// Those of his entries that are over. `done` is when the first one is.
std::vector<PlayedEntry> EntriesOf(Random& chance, int64_t done, int64_t now, int most, const RivalPlan& plan) {
    std::vector<PlayedEntry> entries;
    float talent = chance.Range(0.0f, 0.85f);
    for (int index = 0; index < most && done <= now; ++index) {
        entries.push_back(EntryOf(index, talent + Practice * (float(index) + chance.Value()), plan));
        done += MatchSeconds + chance.Range(0, LongestPause);
    }
    return entries;
}

}

std::vector<Entrant> TournamentRivals(const TournamentGroup& group, size_t people, const BattleEvent& event,
                                      const RivalPlan& plan, const Players& players, int64_t now) {
    if (plan.scores.empty()) return {};
    // Until a person has entered, their clock stands at 0.
    int64_t length = people == 0 ? 0 : std::max<int64_t>(group.end - group.firstEntry, 0);
    int64_t passed = std::clamp<int64_t>(now - group.firstEntry, 0, length);
    int count = std::min(plan.early + plan.late, event.forcedAsyncPlayerCount.value_or(0) - int(people));
    int most = std::max<int>(int(event.entryFeeList.size()), 1);

    std::vector<Entrant> rivals;
    for (int number = 0; number < count; ++number) {
        int64_t done = 0;
        if (number >= plan.early) {
            int64_t joins = (number - plan.early + 1) * JoiningSeconds / plan.late;
            done = joins + MatchSeconds;
            if (joins > passed || done > length) break;
        }
        SeededRandom chance((uint64_t(group.eventId) << 44) + (uint64_t(group.occurrence) << 12) + uint64_t(number));
        rivals.push_back({players.Rival(number), EntriesOf(chance, done, passed, most, plan)});
    }
    return rivals;
}

}
