/*
 * Works out what a card shows from a quest's data: its current level, readable description, and
 * start and end times. The description takes its target number from the current level. Times the
 * quest lacks come from the active season.
 */
#include "game/challenges/screens/cards/Quest.h"

#include "game/challenges/flow/ChallengeFlowCoordinator.h"

namespace challenges {

const gameContent::ChallengeLevelsList& Quest::CurrentLevel() const {
    // Static, so the returned reference stays valid for a quest without levels.
    static const gameContent::ChallengeLevelsList None{.giftbox = gameContent::GiftBoxType::none};
    if (data.challengeLevelsList.empty()) return None;
    // With all 3 levels claimed the index stays at 2, the last level.
    return data.challengeLevelsList[static_cast<size_t>(std::clamp(ClaimedLevels(), 0, LevelCount() - 1))];
}

// "Win [game, games]" becomes "Win game" for values below 2 and "Win games" from 2 on. Text
// without exactly two words in brackets comes back unchanged.
std::string Quest::FormatStringForSingularPluralWords(const std::string& inputString, int actualValue) {
    size_t open = inputString.find('['), close = inputString.find(']');
    if (close == std::string::npos || open > close) return inputString;
    std::vector<std::string> words = Split(inputString.substr(open + 1, close - open - 1), ",");
    if (words.size() != 2) return inputString;
    return inputString.substr(0, open) + Trim(words[actualValue < 2 ? 0 : 1]) + inputString.substr(close + 1);
}

/// What follows "<>" is the text of an invitation, for the friend to read.
std::string Quest::Description() const {
    const std::string& description = data.challengeDescription;
    int target = CurrentLevel().parameter;
    return Fill(FormatStringForSingularPluralWords(description.substr(0, description.find("<>")), target), target);
}

int64_t Quest::StartTime() const {
    auto season = ChallengeFlowCoordinator::Instance()->GetCurrentActiveChallengeData();
    return data.startAt.value_or(season ? season->nextStartAt : 0);
}

int64_t Quest::EndTime() const {
    auto season = ChallengeFlowCoordinator::Instance()->GetCurrentActiveChallengeData();
    // Start and duration fall back separately, so a quest's own start can be combined with the
    // season's duration.
    return StartTime() + data.duration.value_or(season ? season->duration : 0);
}

}
