/*
 * Finds out how many matches have ended by holding the stored pending list against newer news. The
 * first successful fetch of a run adds the drop in the list's size to the stored count, and a push
 * adds one if its match was stored as pending. Each successful fetch then replaces the stored
 * list.
 */
#include "game/launchpad/badges/PendingMatchCounter.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/profile/history/MatchHistoryUseCase.h"

namespace launchpad {

using namespace profile;

namespace {

constexpr int PageSize = 10;

MatchHistory StoredPendingMatches() {
    MatchHistory stored;
    return TryReadJson(ReaderWriter::GetData(Constant::PENDING_MATCHES).Str(), stored) ? stored : MatchHistory();
}

}

// Both counters live as long as the app.
void PendingMatchCounter::UpdatePendingMatchData() {
    auto onResponse = [this](const api::NetworkResponse& response) {
        std::optional<MatchHistory> pending = MatchHistoryUseCase::Read(response);
        if (!pending) return;
        std::erase_if(*pending, std::not_fn(&UserMatchHistoryResponse::IsAsyncPendingMatch));
        if (!std::exchange(isInitialized, true)) {
            // With 5 stored and 3 still pending, 2 have ended. If more are pending than before,
            // the difference is negative and is passed over.
            auto ended = static_cast<int32_t>(std::ssize(StoredPendingMatches()) - std::ssize(*pending));
            if (ended > 0) SetResultCount(ReaderWriter::GetInt(Constant::GAME_RESULT_COUNT) + ended);
        }
        // Must follow the comparison, which needs the former list.
        ReaderWriter::SaveData(Constant::PENDING_MATCHES, *pending);
        OnPendingMatchesStored();
    };
    MatchHistoryUseCase::Get()->GetUserMatchHistory(onResponse, 0, PageSize);
}

void PendingMatchCounter::OnGameResultUpdateReceived(const std::string& message) {
    if (message.empty()) return;
    GameResultUpdate update;
    if (TryReadJson(message, update) &&
        std::ranges::count(StoredPendingMatches(), update.gameSessionId, &UserMatchHistoryResponse::GameSessionId))
        SetResultCount(resultCount + 1);
    // Comes after the lookup, since the fetched list may no longer hold this match.
    UpdatePendingMatchData();
}

void PendingMatchCounter::SetResultCount(int32_t count) {
    resultCount = count;
    ReaderWriter::SetInt(Constant::GAME_RESULT_COUNT, count);
}

}
