/*
 * Keeps one end time and two flags in device storage, which together decide whether a round's end
 * still has to be shown. The Note methods record what is owed, and the Take methods check that and
 * mark it as handled in the same call, so a second call for the same end answers false.
 */
#include "game/leaderboard/screen/RoundMarker.h"

#include "engine/text/Parse.h"
#include "game/core/storage/ReaderWriter.h"

namespace leaderboard {

namespace {

// A missing flag counts as shown, so nothing is owed by default.
bool IsShown(const char* key) { return ReaderWriter::GetBool(key, true); }

}

void RoundMarker::Begin() {
    for (const char* key : {PREVIOUS_ROUND_POPUP_SHOWN, CURRENT_ROUND_POPUP_SHOWN})
        if (!ReaderWriter::HasData(key)) ReaderWriter::SetBool(key, true);
}

std::optional<int64_t> RoundMarker::Read() {
    return Parse<int64_t>(ReaderWriter::GetData(LAST_LEADERBOARD_KEY).Or(DEFAULT_END_TIME));
}

bool RoundMarker::IsUnhandled(const Round& round) {
    std::optional<int64_t> marker = Read();
    // With a marker of 1000, a round that ends at 1000 is handled and one that ends at 1001 isn't.
    return marker && round.endTime > *marker;
}

void RoundMarker::Store(int64_t marker, bool isCurrentHandled) {
    ReaderWriter::SetBool(PREVIOUS_ROUND_POPUP_SHOWN, true);
    ReaderWriter::SetBool(CURRENT_ROUND_POPUP_SHOWN, isCurrentHandled);
    ReaderWriter::SaveData(LAST_LEADERBOARD_KEY, ToText(marker));
}

void RoundMarker::NoteRunningRound() { ReaderWriter::SetBool(CURRENT_ROUND_POPUP_SHOWN, false); }

void RoundMarker::NoteLastRound(const Round& last) {
    if (IsUnhandled(last) && !IsShown(CURRENT_ROUND_POPUP_SHOWN))
        ReaderWriter::SetBool(PREVIOUS_ROUND_POPUP_SHOWN, false);
}

bool RoundMarker::IsOwed(const Round& ended) { return IsUnhandled(ended) && !IsShown(CURRENT_ROUND_POPUP_SHOWN); }

bool RoundMarker::TakeEnd(const Round& ended) {
    if (!IsOwed(ended)) return false;
    Store(ended.endTime, true);
    return true;
}

bool RoundMarker::TakePrevious(const Round& current, const Round& last, int64_t serverTime) {
    if (IsShown(PREVIOUS_ROUND_POPUP_SHOWN) || last.totalEntries <= 0 || !IsUnhandled(last)) return false;
    bool isRunning = current.startTime > 0;
    // Reading the marker without a check is fine here: IsUnhandled above holds only if it can be
    // read.
    if (isRunning && current.startTime < *Read()) return false;
    // While a round runs, the marker moves to the server's time and the current flag stays down,
    // so that round's own end remains owed. Without one, the last round's end closes the matter.
    Store(isRunning ? serverTime : last.endTime, !isRunning);
    return true;
}

void RoundMarker::SkipEnd(const Round& ended) {
    if (IsUnhandled(ended)) ReaderWriter::SaveData(LAST_LEADERBOARD_KEY, ToText(ended.endTime));
}

}
