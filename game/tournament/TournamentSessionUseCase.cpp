/*
 * Builds the paths of the tournament queries and sends them all through one helper, which hands
 * the parsed answer to the caller's callback. The query for player counts differs: it writes its
 * answer into the events first and only then tells the caller, without passing the counts on. No
 * answer is kept here, so asking again sends a new call.
 */
#include "game/tournament/TournamentSessionUseCase.h"

#include "game/api/AppModule.h"
#include "game/api/CallServer.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"

namespace tournament {

using api::AppModule;
using authentication::UserService;

namespace {

// `T` is what the answer is parsed into. It follows from the callback's type when that is already
// a `std::function`; a bare lambda needs it spelled out.
template <class T>
void Fetch(const std::string& path, std::function<void(const T&)> callback, std::function<void()> onFailure = nullptr) {
    auto call = api::UserCall::At(AppModule::GetBaseAPIUrl(path), Constant::API_SOURCE_MATCH_STATS);
    // Captures by copy, because the answer can come after this function has returned and its
    // parameters are gone.
    api::CallServer<T>(call, [=](int64_t, const std::optional<T>& answer) {
        // Either callback may be empty, and calling an empty `std::function` would throw.
        if (answer && callback) callback(*answer);
        if (!answer && onFailure) onFailure();
    });
}

std::string AppPath() { return "games/apps/" + AppModule::GetAppId(); }

}

void TournamentSessionUseCase::FetchResultSessionData(const std::string& sessionId, OnStandings callback,
                                                      std::function<void()> onFailure) {
    Fetch(Fill("{0}/sessionGroup/{1}/sessionResultData", AppPath(), sessionId), std::move(callback),
          std::move(onFailure));
}

void TournamentSessionUseCase::FetchNewSessionData(int64_t eventId, OnStandings callback,
                                                   std::function<void()> onFailure) {
    Fetch(Fill("{0}/liveEvents/{1}/sessionResultData", AppPath(), eventId), std::move(callback), std::move(onFailure));
}

void TournamentSessionUseCase::GetTournamentPlayerCount(std::function<void()> callback) {
    using Counts = std::vector<TournamentPlayerCount>;
    Fetch<Counts>(AppPath() + "/country/US/liveTournamentsPlayerCount", [callback](const Counts& counts) {
        // Counts for events that the player doesn't have are skipped. The callback waits for the
        // whole loop, so it sees all the events updated.
        for (const TournamentPlayerCount& count : counts)
            if (auto event = gameContent::StaticDataUseCase::Instance()->FindValidGameEvent(count.EventId))
                event->PlayerCount = count;
        if (callback) callback();
    });
}

void TournamentSessionUseCase::GetTournamentEntryResult(const std::string& sessionId, OnEntries callback) {
    // Unlike the other paths here, this one starts at the user and doesn't name the app.
    Fetch(Fill("games/users/{0}/sessionGroup/{1}/entryResultData", UserService::GetUserId(), sessionId),
          std::move(callback));
}

void TournamentSessionUseCase::GetEventEntryResult(int64_t eventId, OnEntries callback) {
    Fetch(Fill("{0}/users/{1}/liveEvents/{2}/entryResultData", AppPath(), UserService::GetUserId(), eventId),
          std::move(callback));
}

}
