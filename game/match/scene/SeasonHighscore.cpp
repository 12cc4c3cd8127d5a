/*
 * Keeps the best score, the one before it and the time of the record in the device's storage.
 * Enter moves the current score to the old key before it compares, and ForgetLastSeason clears all
 * three entries when the record is older than the season.
 */
#include "game/match/scene/SeasonHighscore.h"

#include "engine/date/Now.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"

namespace match {

namespace {

constexpr auto currentKey = Constant::TEMP_CURRENT_SEASON_HIGHSCORE, oldKey = Constant::TEMP_OLD_SEASON_HIGHSCORE;
constexpr const char* timeKey = Constant::TEMP_NEW_SEASON_HIGHSCORE_ACHIEVED_TIME;

}

int SeasonHighscore::Current() { return ReaderWriter::GetInt(currentKey); }
int SeasonHighscore::Old() { return ReaderWriter::GetInt(oldKey); }

bool SeasonHighscore::Enter(int score) {
    int best = Current();
    // Written even when the score is no new best, so after a lower score Old equals Current.
    ReaderWriter::SetInt(oldKey, best);
    if (score <= best) return false;
    ReaderWriter::SetInt(currentKey, score);
    ReaderWriter::SaveData(timeKey, UtcNow().ToString());
    return true;
}

void SeasonHighscore::ForgetLastSeason() {
    std::string season = GameServices::RemoteConfig().GetString(Constant::TEMP_CURRENT_SEASON_START);
    CustomLogger::Log("Bullseye", "SeasonStartTime: " + season);
    std::string last = ReaderWriter::GetData(timeKey).Str();
    if (!last.empty()) CustomLogger::Log("Bullseye", "HighScore season time: " + last);
    auto start = DateTime::Parse(season), reached = DateTime::Parse(last);
    if (!start) start = DateTime::FromUnixSeconds((*SeasonStart)().value_or(0));
    // Without a readable time nothing is cleared, and a record set exactly at the start still
    // counts.
    if (!reached || *reached >= *start) return;
    ReaderWriter::SetInt(currentKey, 0);
    ReaderWriter::SetInt(oldKey, 0);
    ReaderWriter::DeleteData(timeKey);
}

}
