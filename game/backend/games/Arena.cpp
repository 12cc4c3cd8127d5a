#include "game/backend/games/Arena.h"

#include "game/backend/content/StaticData.h"
#include "game/backend/realtime/RealTime.h"
#include "game/messaging/SubscriptionFactory.h"

namespace backend {

using namespace challenges;
using gameContent::ChallengeList;
using gameContent::RewardType;
using gameContent::StaticDataTypes;

namespace {

constexpr const char* Calls = "gamechallenge/apps/{app}/users/{user}/";

// Each level counts its wins from 0; the last one stays full.
void CountWin(UserChallengeDetailsDto& progress, const ChallengeList& challenge) {
    const auto& levels = challenge.challengeLevelsList;
    if (progress.lastCompletedLevel >= std::ssize(levels)) return;
    if (++progress.parameterProgressValue < float(levels[progress.lastCompletedLevel].parameter)) return;
    progress.challengeComplete = ++progress.lastCompletedLevel == std::ssize(levels);
    if (!progress.challengeComplete) progress.parameterProgressValue = 0;
}

void CheckClaim(const UserChallengeDetailsDto& progress, int32_t level) {
    if (level <= progress.lastRedeemedLevel)
        throw Refusal{400, RedeemError::AlreadyRedeemed, "You have collected this already."};
    if (level > progress.lastCompletedLevel)
        throw Refusal{400, RedeemError::LevelNotComplete, "This level isn't finished yet."};
    if (level > progress.lastRedeemedLevel + 1)
        throw Refusal{400, RedeemError::IncorrectOrder, "Collect the earlier level first."};
}

}

Arena::Arena(Backend& backend)
    : staticData_(backend.Get<StaticData>()),
      realTime_(backend.Get<RealTime>()),
      wallets_(backend.Get<Wallets>()),
      appId_(backend.AppId()),
      subscribed_(realTime_.OnSubscribed.Add([this](const std::string& userId, const std::string& item) {
          if (item == messaging::SubscriptionFactory::GetGlobalSubscription(appId_, userId).itemName)
              PushProgress(userId);
      })) {
    staticData_.Publish(StaticDataTypes::CHALLENGES, "gamechallenge/countryCode/{country}/getChallenges", {});
    Replace(Backend::ReadContent("backend/Arena.json"));

    Router& routes = backend.Routes();
    auto path = [](const char* rest) { return std::string(Calls) + rest; };
    auto noProgress = [this](const Call& call) {
        return Reply(UserChallengesResponseData{.appId = appId_, .userId = call.session.userId});
    };
    routes.Add("POST", path("countryIso/{country}/updateChallengeEvent"), noProgress);
    routes.Add("GET", path("countryIso/{country}/getUserChallengeData"), noProgress);
    routes.Add("POST", path("country/{country}/redeemRewards"), std::bind_front(&Arena::Redeem, this));
    routes.Add("GET", "games/app/{app}/user/{user}/userBattleDetail", [this](const Call& call) {
        std::vector<launchpad::ArenaBattleResponse> battles;
        for (const auto& [eventId, battle] : Of(call.session.userId).battles) battles.push_back(battle);
        return Reply(battles);
    });
}

void Arena::Replace(const Json& season) {
    season_ = FromJson<gameContent::ChallengeDataEvent>(season);
    staticData_.Replace(StaticDataTypes::CHALLENGES, Json().Set("seasonChallengeDTOList", Json::Array{season}));
}

ArenaCareer& Arena::Of(const std::string& userId) {
    ArenaCareer& career = (*careers_)[userId];
    UserChallengesResponseData& progress = career.progress;
    if (progress.seasonChallengeName != season_.seasonChallengeName)
        progress = {.appId = appId_, .seasonChallengeName = season_.seasonChallengeName, .userId = userId};
    for (const ChallengeList& challenge : season_.seasonChallengeList)
        if (!progress.FindSeasonChallenge(challenge.eventName))
            progress.seasonChallengeList.push_back({.eventName = challenge.eventName});
    return career;
}

void Arena::NoteMatch(const std::string& userId, int32_t eventId, MatchOutcome outcome) {
    std::string id = std::to_string(eventId);
    auto challenge = std::ranges::find_if(season_.seasonChallengeList, [&](const ChallengeList& one) {
        return one.challengeKey && one.challengeKey->tournamentNameId.Str() == id;
    });
    if (challenge == season_.seasonChallengeList.end()) return;

    ArenaCareer& career = Of(userId);
    if (!career.battles.Find(id)) career.battles[id] = {.userId = userId, .eventId = id, .appId = appId_};
    launchpad::ArenaBattleResponse& battle = career.battles[id];
    ++battle.totalNoOfMatches;
    battle.noOfWins += outcome == MatchOutcome::Won;
    battle.noOfLoss += outcome == MatchOutcome::Lost;
    if (outcome == MatchOutcome::Won) CountWin(*career.progress.FindSeasonChallenge(challenge->eventName), *challenge);
    careers_.Save();
    realTime_.PushCommand(userId, messaging::LSMessageConstants::USER_BATTLE_DETAIL_UPDATE, ToJson(battle));
    PushProgress(userId);
}

// The wallet books once for a reason, so a claim that was paid but not noted can be made again.
WebResponse Arena::Redeem(const Call& call) {
    auto claim = call.Body<RewardRedeemDto>();
    auto challenge =
        std::ranges::find(season_.seasonChallengeList, Text(claim.challengeEvent), &ChallengeList::eventName);
    if (!claim.arenaChallenge || claim.seasonChallengeName != season_.seasonChallengeName.Str() ||
        challenge == season_.seasonChallengeList.end() || claim.challengeLevelId < 1 ||
        claim.challengeLevelId > std::ssize(challenge->challengeLevelsList))
        throw Refusal{404, "unknown_challenge", "There is no such challenge."};

    const std::string& userId = call.session.userId;
    int32_t level = claim.challengeLevelId;
    UserChallengeDetailsDto& progress = *Of(userId).progress.FindSeasonChallenge(challenge->eventName);
    CheckClaim(progress, level);
    const auto& rewards = challenge->challengeLevelsList[level - 1].rewardsList;
    Pay(userId, fmt::format("arena {} {} {}", claim.seasonChallengeName, claim.challengeEvent, level), rewards);
    progress.lastRedeemedLevel = level;
    careers_.Save();
    PushProgress(userId);
    return Reply(RewardsResultDto{.redeemedChallengeEvent = claim.challengeEvent,
                                  .redeemedChallengeLevel = level,
                                  .rewardDtoList = rewards,
                                  .seasonChallengeName = claim.seasonChallengeName});
}

void Arena::Pay(const std::string& userId, const std::string& reason,
                const std::vector<gameContent::RewardsList>& rewards) {
    Wallet& wallet = wallets_.Of(userId);
    if (wallet.booked.Find(reason)) return;
    Booking booking;
    for (const gameContent::RewardsList& reward : rewards) {
        RewardType type = reward.dailyRewardType;
        if (type == RewardType::VirtualCurrency) booking.virtuals[reward.currencyType.Str()] += int32_t(reward.amount);
        if (type != RewardType::XPMultiplier && type != RewardType::VirtualCurrencyMultiplier) continue;
        Boost& boost = wallet.boosts[std::string(EnumName(type))];
        boost = {int32_t(reward.amount), std::max(boost.until, NowInSeconds()) + reward.duration};
    }
    wallets_.Book(userId, reason, booking, "Arena reward");
}

void Arena::PushProgress(const std::string& userId) {
    realTime_.PushCommand(userId, messaging::LSMessageConstants::ARENA_CHALLENGE_EVENT_UPDATE,
                          ToJson(Of(userId).progress));
}

}
