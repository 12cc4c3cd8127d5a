/*
 * Runs the arena's season: counts matches, moves players through the levels of its quests, pays
 * what they claim and tells their phones. NoteMatch updates the battle of an event and, after a
 * win, the quest through CountWin; Redeem pays for a level and notes it as redeemed. Whatever
 * touches progress gets the career through Of, which fits it to the current season and gives each
 * quest a line. The lookups that are dereferenced without a test rely on that.
 */
#include "game/backend/games/Arena.h"

#include "game/backend/realtime/RealTime.h"
#include "game/backend/seasons/QuestCounting.h"
#include "game/messaging/SubscriptionFactory.h"

namespace backend {

using namespace challenges;
using gameContent::ChallengeList;

namespace {

// Each level counts its wins from 0; the last one stays full.
void CountWin(UserChallengeDetailsDto& progress, const ChallengeList& challenge) {
    const auto& levels = challenge.challengeLevelsList;
    if (progress.lastCompletedLevel >= std::ssize(levels)) return;
    // With levels of 3 and 5 wins, the third win completes the first level and the count returns
    // to 0. Five more complete the quest, and the count stays at 5. The number of completed levels
    // is also the index of the one in progress.
    if (++progress.parameterProgressValue < float(levels[progress.lastCompletedLevel].parameter)) return;
    progress.challengeComplete = ++progress.lastCompletedLevel == std::ssize(levels);
    if (!progress.challengeComplete) progress.parameterProgressValue = 0;
}

}

Arena::Arena(Backend& backend)
    : realTime_(backend.Get<RealTime>()), treasury_(backend.Get<Treasury>()), appId_(backend.AppId()) {
    realTime_.WhenSubscribed([this](const std::string& userId, const std::string& item) {
        // Other subscriptions of the same user are ignored. Progress goes out when he starts to
        // listen on his global one.
        if (item == messaging::SubscriptionFactory::GetGlobalSubscription(appId_, userId).itemName)
            PushProgress(userId);
    });
    careers_.TakeOver("arena.json");
    Replace(Backend::ReadContent("backend/Arena.json"));
    // Needs the season that Replace has just loaded.
    CheckQuests(backend, "backend/Arena.json", season_.seasonChallengeList);
    backend.Routes().Add("GET", "games/app/{app}/user/{user}/userBattleDetail", [this](const Call& call) {
        std::vector<launchpad::ArenaBattleResponse> battles;
        for (const auto& [eventId, battle] : Of(call.session.userId).battles) battles.push_back(battle);
        return Reply(battles);
    });
}

void Arena::Replace(const Json& season) {
    // Parsed before anything else changes, so a document that can't be read leaves the old season
    // in place. Listeners are called last and find the new one. Careers follow when Of next gets
    // them.
    season_ = FromJson<gameContent::ChallengeDataEvent>(season);
    document_ = season;
    OnReplaced();
}

ArenaCareer& Arena::Of(const std::string& userId) {
    ArenaCareer& career = careers_[userId];
    UserChallengesResponseData& progress = career.progress;
    // A season is known by its name. Another name starts progress anew, while the battles stay, as
    // they are kept by event.
    if (progress.seasonChallengeName != season_.seasonChallengeName)
        progress = {.appId = appId_, .seasonChallengeName = season_.seasonChallengeName, .userId = userId};
    // Adds lines for quests that joined a running season. Lines of quests that have left it
    // remain.
    for (const ChallengeList& challenge : season_.seasonChallengeList)
        if (!progress.FindSeasonChallenge(challenge.eventName))
            progress.seasonChallengeList.push_back({.eventName = challenge.eventName});
    return career;
}

int32_t Arena::WinsIn(const std::string& userId, const std::string& eventId) const {
    return careers_.Get(userId).battles.Get(eventId).noOfWins;
}

QuestProgressList Arena::ProgressOf(const std::string& userId) {
    QuestProgressList lines;
    for (const ChallengeList& challenge : season_.seasonChallengeList) {
        // This is a copy, so the count set below changes only the answer and not the career.
        auto& line = lines.emplace_back(*Of(userId).progress.FindSeasonChallenge(challenge.eventName));
        // A claimable line shows the full count of the level whose reward comes next. With levels
        // of 3 and 5 wins, the first not yet redeemed and 2 wins towards the second, it shows 3
        // instead of 2.
        if (IsClaimable(line) && line.lastRedeemedLevel < std::ssize(challenge.challengeLevelsList))
            line.parameterProgressValue = float(challenge.challengeLevelsList[line.lastRedeemedLevel].parameter);
    }
    return lines;
}

void Arena::NoteMatch(const std::string& userId, int32_t eventId, MatchOutcome outcome) {
    std::string id = std::to_string(eventId);
    // The event's number is compared as text, and quests without a key are passed over. A match in
    // an event that belongs to no quest isn't counted at all.
    auto challenge = std::ranges::find_if(season_.seasonChallengeList, [&](const ChallengeList& one) {
        return one.challengeKey && one.challengeKey->tournamentNameId.Str() == id;
    });
    if (challenge == season_.seasonChallengeList.end()) return;

    ArenaCareer& career = Of(userId);
    if (!career.battles.Find(id)) career.battles[id] = {.userId = userId, .eventId = id, .appId = appId_};
    launchpad::ArenaBattleResponse& battle = career.battles[id];
    ++battle.totalNoOfMatches;
    // An outcome that is neither won nor lost raises just the total.
    battle.noOfWins += outcome == MatchOutcome::Won;
    battle.noOfLoss += outcome == MatchOutcome::Lost;
    if (outcome == MatchOutcome::Won) CountWin(*career.progress.FindSeasonChallenge(challenge->eventName), *challenge);
    realTime_.PushCommand(userId, messaging::LSMessageConstants::USER_BATTLE_DETAIL_UPDATE, ToJson(battle));
    PushProgress(userId);
}

RewardsResultDto Arena::Redeem(const std::string& userId, const RewardRedeemDto& claim) {
    const ChallengeList* challenge = FindQuest(season_.seasonChallengeList, claim.challengeEvent);
    // A claim for a season that has been replaced since is refused, even if a quest of the same
    // name exists now.
    if (!challenge || season_.seasonChallengeName != claim.seasonChallengeName) throw UnknownChallenge();

    int32_t level = claim.challengeLevelId;
    UserChallengeDetailsDto& progress = *Of(userId).progress.FindSeasonChallenge(challenge->eventName);
    const auto& rewards = CheckClaim(*challenge, progress, level);
    // The reason holds season, quest and level, and Treasury pays once for each reason. So a claim
    // that is repeated before the level was noted as redeemed brings nothing twice.
    treasury_.Pay(userId, fmt::format("arena {} {} {}", claim.seasonChallengeName, claim.challengeEvent, level),
                  rewards, "Arena reward");
    progress.lastRedeemedLevel = level;
    PushProgress(userId);
    return {.redeemedChallengeEvent = claim.challengeEvent,
            .redeemedChallengeLevel = level,
            .rewardDtoList = rewards,
            .seasonChallengeName = claim.seasonChallengeName};
}

// Sends the progress of all quests with the counts as stored, without the adjustment that
// ProgressOf makes.
void Arena::PushProgress(const std::string& userId) {
    realTime_.PushCommand(userId, messaging::LSMessageConstants::ARENA_CHALLENGE_EVENT_UPDATE,
                          ToJson(Of(userId).progress));
}

}
