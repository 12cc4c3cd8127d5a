/*
 * Runs the seasons: publishes the calendar, keeps the players' records, counts deeds and settles
 * claims. Current moves the shared season on through Publish when the plan's number changes, and
 * Of moves a player's record on when its season id differs, so a record is fetched through Of
 * before its lists are used. Deeds from NoteMatch and NotePresence pass through Note into Count,
 * and the progress is pushed to the phone. Claims through Redeem and Skip are checked against the
 * record, then paid by the treasury or charged to the wallet.
 */
#include "game/backend/seasons/Seasons.h"

#include "game/backend/content/ContentCheck.h"
#include "game/backend/content/ShownContent.h"
#include "game/backend/content/StaticData.h"
#include "game/backend/games/Arena.h"
#include "game/backend/realtime/RealTime.h"
#include "game/challenges/data/ChallengePointsResponseData.h"
#include "game/gameContent/data/ShopItemDto.h"
#include "game/messaging/LSMessageConstants.h"
#include "game/messaging/SubscriptionFactory.h"

namespace backend {

using namespace challenges;
using gameContent::ChallengeList;
using gameContent::ChallengeTask;
using gameContent::MilestoneData;
using gameContent::StaticDataTypes;

namespace {

constexpr int64_t Day = 86400;
constexpr const char* PlanFile = "backend/Seasons.json";

/// What has left the game since can't be given any more, and must not keep the player out.
void PayLate(const std::function<void()>& pay) {
    // Only std::invalid_argument is logged and passed over. Any other exception still reaches the
    // caller.
    try {
        TheBooks().Do(pay);
    } catch (const std::invalid_argument& missing) {
        LogWarning("A season that is over owes what can't be given: {}", missing.what());
    }
}

// Adds an empty line for each quest that has none and leaves existing progress alone. CountFor and
// IsKickOffCompleted dereference the line they look up, so this must have run on the same lists
// before them.
void AddLines(QuestProgressList& progress, const QuestList& quests) {
    for (const ChallengeList& quest : quests)
        if (!FindQuest(progress, quest.eventName)) progress.push_back({.eventName = quest.eventName});
}

// The end is exclusive: a quest that starts at 100 with a duration of 50 is open at 149 and closed
// at 150. Without a start or a duration it never closes.
bool IsOpen(const ChallengeList& quest, int64_t now) {
    return HasStarted(quest, now) && (!quest.startAt || !quest.duration || now < *quest.startAt + *quest.duration);
}

/// How many quests it has finished.
int CountFor(const Deed& deed, const QuestList& quests, QuestProgressList& progress) {
    int finished = 0;
    for (const ChallengeList& quest : quests)
        if (IsOpen(quest, NowInSeconds())) finished += Count(deed, quest, *FindQuest(progress, quest.eventName));
    return finished;
}

int32_t PointsIn(const std::vector<gameContent::RewardsList>& rewards) {
    int32_t points = 0;
    for (const auto& reward : rewards)
        if (reward.dailyRewardType == gameContent::RewardType::CPPoints) points += int32_t(reward.amount);
    return points;
}

/// Under which the wallet books a level of a quest.
std::string QuestReason(std::string_view list, std::string_view quest, int32_t level) {
    // Redeem and the late payment both build this text for a level of a season's quest, so they
    // must go on agreeing on it.
    return fmt::format("quest {} {} {}", list, quest, level);
}

Refusal PassRequired() { return {400, "battle_pass_required", "This reward needs the season's pass."}; }

}

Seasons::Seasons(Backend& backend)
    : staticData_(backend.Get<StaticData>()),
      shown_(backend.Get<ShownContent>()),
      realTime_(backend.Get<RealTime>()),
      wallets_(backend.Get<Wallets>()),
      treasury_(backend.Get<Treasury>()),
      levels_(backend.Get<Progress>()),
      arena_(backend.Get<Arena>()),
      appId_(backend.AppId()),
      gems_(Backend::ReadContent("settings/game.json")["SeasonalCurrencyKey"].AsText()),
      plan_(Backend::ReadContent(PlanFile)),
      arenaReplaced_(arena_.OnReplaced.Add([this] { Publish(); })),
      // The last season's unclaimed rewards are in it from the start of the app on, and its gems aren't.
      walletAsked_(wallets_.OnAsked.Add([this](const std::string& userId) { Of(userId); })),
      hourPassed_(shown_.OnHour.Add([this] { Publish(); })) {
    realTime_.WhenSubscribed(std::bind_front(&Seasons::OnSubscribed, this));
    staticData_.Publish(StaticDataTypes::CHALLENGES, "gamechallenge/countryCode/{country}/getChallenges", {});
    // Fills number_, season_ and kickOff_, so it has to come before the checks below, which read
    // them.
    Publish();
    CheckMembers<gameContent::ChallengeDataEvent>(PlanFile, ".season", plan_.Season(number_));
    CheckMembers<QuestList>(PlanFile, ".kickOff.quests", plan_.KickOff()["quests"]);
    CheckQuests(backend, PlanFile, kickOff_);
    CheckQuests(backend, PlanFile, season_.seasonChallengeList);
    for (const auto& quests : season_.dailyChallengeList) CheckQuests(backend, PlanFile, quests);
    for (const MilestoneData& entry : season_.rewardsDashboard) treasury_.Check(PlanFile, entry.rewardsList);
    careers_.TakeOver("seasons.json", [this](const Json& old) {
        for (const auto& [userId, record] : old.Members()) {
            careers_[userId] = FromJson<SeasonCareer>(record);
            // The key is the one that NoteMatch looks up, so a match from the old records isn't
            // counted a second time.
            for (const Json& matchId : record["latestMatches"].Items()) noted_[userId + " " + matchId.AsText()] = true;
        }
    });
    // Turns the season over on time even when no player asks for anything.
    backend.EachFrame([this] { Current(); });

    Router& routes = backend.Routes();
    auto path = [](const char* rest) { return std::string("gamechallenge/apps/{app}/users/{user}/") + rest; };
    routes.Add("POST", path("countryIso/{country}/updateChallengeEvent"), std::bind_front(&Seasons::CheckIn, this));
    // Reading the data goes through CheckIn as well, so it counts as the day's presence.
    routes.Add("GET", path("countryIso/{country}/getUserChallengeData"), std::bind_front(&Seasons::CheckIn, this));
    routes.Add("POST", path("country/{country}/redeemRewards"), std::bind_front(&Seasons::Redeem, this));
    routes.Add("POST", path("country/{country}/skipMilestoneLevel"), std::bind_front(&Seasons::Skip, this));
}

// ---- the calendar

void Seasons::Replace(const Json& plan) {
    // The constructor throws on a plan without names or period before anything is assigned, so the
    // old plan then stays in force.
    plan_ = SeasonPlan(plan);
    Publish();
}

// Phones know one event for the arena and the kick-off, so the kick-off's quests stand in the arena's season.
void Seasons::Publish() {
    number_ = plan_.NumberAt(NowInSeconds());
    Json current = plan_.Season(number_);
    // Kept under the season's id, as PayUnclaimed needs the plan of a season that is over when a
    // player returns later.
    served_[current["id"].AsText()] = current;
    season_ = FromJson<gameContent::ChallengeDataEvent>(shown_.ForSale("season", current, {"challengePointCost"}));
    Json quests = plan_.KickOff()["quests"];
    kickOff_ = FromJson<QuestList>(quests);

    Json arena = arena_.Document();
    for (const Json& challenge : arena["seasonChallengeList"].Items()) quests.Add(challenge);
    arena.Set("seasonChallengeList", quests).Set("uiMetaData", plan_.KickOff()["uiMetaData"]);
    // The next season goes out along with the current one, so phones know it before the turn.
    staticData_.Replace(StaticDataTypes::CHALLENGES,
                        Json().Set("seasonChallengeDTOList", Json::Array{arena, current, plan_.Season(number_ + 1)}));
    // The gems' reset time is EndOf, the same moment at which NumberAt moves on and Of begins to
    // drop what is left of them.
    staticData_.SetValue("CURRENCY_METADATA",
                         Json().Set(gems_, Json(plan_.Currency()).Set("resetEpochTime", plan_.EndOf(number_))));
}

// The reference is to season_, whose content the next Publish replaces.
const gameContent::ChallengeDataEvent& Seasons::Current() {
    if (plan_.NumberAt(NowInSeconds()) != number_) Publish();
    return season_;
}

// Covers the duration but not the time for collecting rewards. With a duration of 100 and a buffer
// of 20, deeds count up to second 99, while the season stays current for claims up to 119. Before
// the start the elapsed time is negative, which is not running either.
bool Seasons::IsRunning() {
    int64_t elapsed = NowInSeconds() - Current().nextStartAt;
    return elapsed >= 0 && elapsed < season_.duration;
}

// True only once the duration has passed. Before the start the difference is negative, so the item
// isn't too late.
bool Seasons::IsTooLateFor(const gameContent::ShopItemDto& item) {
    return NowInSeconds() - Current().nextStartAt >= season_.duration && item.HasCurrencyReward(gems_);
}

// Days count from the season's start, not from the calendar: 90000 seconds in is day 1. Before the
// start it is held at 0, because the result is used as an index.
int32_t Seasons::Today() { return int32_t(std::max<int64_t>(NowInSeconds() - Current().nextStartAt, 0) / Day); }

const QuestList& Seasons::DailyQuests(int32_t day) const {
    const auto& days = season_.dailyChallengeList;
    // The lists take turns: with 7 of them, day 9 gets the one at index 2.
    return OrEmpty(days.empty() ? nullptr : &days[day % days.size()]);
}

// ---- a player's record

SeasonCareer& Seasons::Of(const std::string& userId) {
    // Today goes through Current and may publish a new season, so it must run before the ids are
    // compared.
    int32_t today = Today();
    SeasonCareer& career = careers_[userId];
    Record& record = career.progress;
    if (record.seasonId != std::to_string(season_.id)) {
        DropGems(userId, record.seasonChallengeName);
        // Takes its record by value, so the points it adds on the way don't touch the stored one.
        // It has to run before the assignment below, which overwrites the old season's progress.
        PayUnclaimed(userId, record);
        // Only the kick-off's lines are carried over. The pass, the points, the win streak and the
        // day of the last check-in all start afresh.
        career = {.progress = {.appId = appId_,
                               .currency = season_.currency,
                               .kickOffQuestsList = record.kickOffQuestsList,
                               .seasonChallengeName = season_.seasonChallengeName,
                               .seasonId = std::to_string(season_.id),
                               .userId = userId,
                               .ClaimedMilestoneData = ClaimedMilestoneData()}};
    }
    record.seasonChallengeName = season_.seasonChallengeName; // a plan with more names gives it another one
    AddLines(record.kickOffQuestsList, kickOff_);
    AddLines(record.seasonChallengeList, season_.seasonChallengeList);
    // The list is indexed by day and only grows. Days on which the player stayed away remain as
    // empty lists.
    if (std::ssize(record.dailyChallengeList) <= today) record.dailyChallengeList.resize(today + 1);
    AddLines(record.dailyChallengeList[today], DailyQuests(today));
    return career;
}

void Seasons::DropGems(const std::string& userId, const Text& season) {
    // Books the negative of the whole balance, so 30 gems become -30 and leave none. An empty
    // balance books nothing.
    if (int32_t left = wallets_.Of(userId).Virtual(gems_).Amount)
        wallets_.Book(userId, "gems of " + season, {.virtuals = {{gems_, -left}}}, "Season over");
}

// Asks whether the rewards are collected, not just whether the quests are finished. A plan without
// kick-off quests counts as completed.
bool Seasons::IsKickOffCompleted(const Record& record) const {
    return std::ranges::all_of(kickOff_, [&](const ChallengeList& quest) {
        return FindQuest(record.kickOffQuestsList, quest.eventName)->lastRedeemedLevel >=
               std::ssize(quest.challengeLevelsList);
    });
}

Seasons::Record Seasons::RecordOf(const std::string& userId) {
    // A copy, so the unlock flags and the arena's lines added below go to the phone but never into
    // the stored record.
    Record record = Of(userId).progress;
    int32_t level = levels_.Of(userId).xp.level;
    record.seasonQuestUnlockLevel = plan_.GetRules().seasonQuestUnlockLevel;
    record.dailyQuestUnlockLevel = plan_.GetRules().dailyQuestUnlockLevel;
    record.seasonUnlocked = level >= record.seasonQuestUnlockLevel;
    record.dailyQuestsUnlocked = level >= record.dailyQuestUnlockLevel;
    record.kickOffCompleted = IsKickOffCompleted(record);
    // Once the kick-off's tab is gone, the arena's rewards must not wait on it.
    if (!record.kickOffCompleted)
        std::ranges::copy(arena_.ProgressOf(userId), std::back_inserter(record.kickOffQuestsList));
    return record;
}

void Seasons::PushProgress(const std::string& userId) {
    realTime_.PushCommand(userId, messaging::LSMessageConstants::CHALLENGE_EVENT_UPDATE, ToJson(RecordOf(userId)));
}

// Sets both values together so that they can't drift apart. With entries at 100, 200 and 300
// points, 250 points give 2.
void Seasons::SetPoints(Record& record, int32_t points) const {
    record.totalCp = points;
    record.lastCompletedMilestone = int32_t(std::ranges::count_if(
        season_.rewardsDashboard, [&](const MilestoneData& entry) { return entry.requiredCPPoints <= points; }));
}

// Premium quests are counted without the pass too, so levels finished earlier can be claimed from
// here on. The status ends with the season, when Of starts a new record.
void Seasons::GrantPass(const std::string& userId) {
    Of(userId).progress.BattlePassStatus = 1;
    PushProgress(userId);
}

// ---- what players do

void Seasons::Note(const std::string& userId, const Deed& deed) {
    Record& record = Of(userId).progress;
    // The kick-off counts at any player level and also between seasons. The season's quests and
    // the daily ones need a running season and their own unlock level.
    CountFor(deed, kickOff_, record.kickOffQuestsList);
    if (!IsRunning()) return;
    int32_t level = levels_.Of(userId).xp.level;
    if (level >= plan_.GetRules().seasonQuestUnlockLevel)
        CountFor(deed, season_.seasonChallengeList, record.seasonChallengeList);
    if (level < plan_.GetRules().dailyQuestUnlockLevel) return;
    // Finished daily quests are a deed themselves: two finished at once are noted as an amount of
    // 2. The recursion ends because Count refuses a quest that is complete.
    if (int finished = CountFor(deed, DailyQuests(Today()), record.dailyChallengeList[Today()]))
        Note(userId, {ChallengeTask::completeChallenge, finished});
}

void Seasons::NoteMatch(const std::string& userId, const std::string& matchId, int32_t eventId,
                        const PlayedMatch& match) {
    // The mark is set in the same step as the question, so a match reported twice counts once and
    // the repeat pushes nothing.
    if (std::exchange(noted_[userId + " " + matchId], true)) return;
    SeasonCareer& career = Of(userId);
    bool isWon = match.outcome == MatchOutcome::Won;
    // Updated before the deeds are noted, as the winstreak deed carries the new length. A draw
    // neither lengthens the streak nor ends it.
    if (match.outcome != MatchOutcome::Drawn) career.winStreak = isWon ? career.winStreak + 1 : 0;
    Note(userId, {ChallengeTask::play, 1, eventId});
    Note(userId, {ChallengeTask::primaryScore, match.score, eventId});
    // A match that wasn't won comes with an amount of 0, which adds nothing to the counter.
    Note(userId, {ChallengeTask::win, isWon, eventId});
    if (isWon) Note(userId, {ChallengeTask::winstreak, career.winStreak, eventId});
    NotePresence(userId);

    const SeasonPlan::Rules& rules = plan_.GetRules();
    Record& record = career.progress;
    int32_t before = record.totalCp;
    // A draw earns the same points as a loss. Outside the season or below the unlock level the
    // points stay as they were, and then no points message goes out, only the progress.
    if (IsRunning() && levels_.Of(userId).xp.level >= rules.seasonQuestUnlockLevel)
        SetPoints(record, before + (isWon ? rules.pointsForWin : rules.pointsForMatch));

    if (record.totalCp != before)
        realTime_.PushCommand(
            userId, messaging::LSMessageConstants::CHALLENGE_POINTS_UPDATE,
            ToJson(ChallengePointsResponseData{.UserId = userId,
                                               .AppId = appId_,
                                               .LastCompletedMilestone = record.lastCompletedMilestone,
                                               .LastRedeemedMilestone = record.lastRedeemedMilestone,
                                               .CpPoints = record.totalCp,
                                               .OldCpPoints = before}));
    PushProgress(userId);
}

// Ends the running streak only. Quests keep their best streak, since Count never lowers a counter.
void Seasons::NoteLeaving(const std::string& userId) { Of(userId).winStreak = 0; }

bool Seasons::NotePresence(const std::string& userId) {
    SeasonCareer& career = Of(userId);
    // While no season runs, the day isn't marked, so an early visit doesn't use up the check-in of
    // day 0. Otherwise only the first call of a day gets past this line.
    if (!IsRunning() || std::exchange(career.checkedInOn, Today()) == Today()) return false;
    Note(userId, {ChallengeTask::dailyCheckIn});
    return true;
}

WebResponse Seasons::CheckIn(const Call& call) {
    // Comes before the reply is built, so the answer already shows today's check-in.
    NotePresence(call.session.userId);
    return Reply(RecordOf(call.session.userId));
}

// An app that comes back from the background doesn't ask for the quests, but its channel connects again.
void Seasons::OnSubscribed(const std::string& userId, const std::string& item) {
    if (item != messaging::SubscriptionFactory::GetGlobalSubscription(appId_, userId).itemName) return;
    if (NotePresence(userId)) PushProgress(userId);
}

// ---- claims

WebResponse Seasons::Redeem(const Call& call) {
    const std::string& userId = call.session.userId;
    auto claim = call.Body<RewardRedeemDto>();
    // Claims for the arena and for the kick-off arrive with the same flag. The quest's name tells
    // them apart: what the kick-off doesn't list goes to the arena.
    if (claim.arenaChallenge && !FindQuest(kickOff_, claim.challengeEvent)) {
        RewardsResultDto result = arena_.Redeem(userId, claim);
        PushProgress(userId);
        return Reply(result);
    }
    // Asks the plan rather than number_, which may lag behind until Current has run. Claims for
    // the kick-off belong to no season and skip this check.
    if (!claim.arenaChallenge && !SeasonPlan::IsNameOf(plan_.NumberAt(NowInSeconds()), claim.seasonChallengeName))
        throw UnknownChallenge();

    bool isMilestone = claim.milestoneRedeem == 1 && !claim.arenaChallenge;
    RewardsResultDto result = isMilestone ? RedeemMilestone(userId, claim) : RedeemQuest(userId, claim);
    Record& record = Of(userId).progress;
    // Points among the rewards are credited here, for quests and milestones alike, and may
    // complete further milestones. RedeemQuest and RedeemMilestone must not add them as well.
    SetPoints(record, record.totalCp + PointsIn(result.rewardDtoList));
    result.currentChallengePoints = record.totalCp;
    result.seasonChallengeName = claim.seasonChallengeName;
    result.ClaimedMilestoneData = record.ClaimedMilestoneData;
    // The phone notes a claim by itself, but not that it has ended the kick-off.
    if (claim.arenaChallenge && IsKickOffCompleted(record)) PushProgress(userId);
    return Reply(result);
}

// What he claims just before midnight arrives after it.
int32_t Seasons::DayOfClaim(const Record& record, const std::string& dailyQuest) {
    constexpr int64_t LongestWay = 60;
    int32_t today = Today();
    // Only the first 60 seconds of a day can belong to the day before: 40 seconds into day 3 a
    // claim may still mean day 2, at 60 seconds it means day 3. Day 0 has no day before it.
    if (today == 0 || (NowInSeconds() - season_.nextStartAt) % Day >= LongestWay) return today;
    const auto* yesterdays = FindQuest(record.dailyChallengeList[today - 1], dailyQuest);
    // Yesterday wins if its line can still be claimed or if today doesn't offer the quest. If both
    // days have it and yesterday's has nothing to claim, today's is meant.
    bool isYesterdays = yesterdays && (IsClaimable(*yesterdays) || !FindQuest(DailyQuests(today), dailyQuest));
    return isYesterdays ? today - 1 : today;
}

RewardsResultDto Seasons::RedeemQuest(const std::string& userId, const RewardRedeemDto& claim) {
    Record& record = Of(userId).progress;
    // The name for the booking, the quests and the progress lines must always be switched
    // together, or a claim would be checked against another list's progress.
    std::string list = season_.seasonChallengeName;
    const QuestList* quests = &season_.seasonChallengeList;
    QuestProgressList* lines = &record.seasonChallengeList;
    if (claim.arenaChallenge) {
        // The fixed name keeps the kick-off's bookings the same across seasons, just as its lines
        // are.
        list = "kick-off", quests = &kickOff_, lines = &record.kickOffQuestsList;
    } else if (claim.dailyChallenge) {
        int32_t day = DayOfClaim(record, claim.challengeEvent);
        // With the day in the name, a daily quest that returns later in the season is booked under
        // a reason of its own.
        list += fmt::format(" day {}", day), quests = &DailyQuests(day), lines = &record.dailyChallengeList[day];
    }
    const ChallengeList* quest = FindQuest(*quests, claim.challengeEvent);
    if (!quest) throw UnknownChallenge();

    // The line exists: Of has added those of the current lists, and DayOfClaim picks yesterday
    // only after finding the line there.
    UserChallengeDetailsDto& progress = *FindQuest(*lines, quest->eventName);
    const auto& rewards = CheckClaim(*quest, progress, claim.challengeLevelId);
    if (IsPremiumQuest(*quest) && record.BattlePassStatus != 1) throw PassRequired();
    treasury_.Pay(userId, QuestReason(list, claim.challengeEvent, claim.challengeLevelId), rewards, "Quest reward");
    // Marked after the payment, so a level whose payment throws stays claimable.
    progress.lastRedeemedLevel = claim.challengeLevelId;
    return {.redeemedChallengeEvent = claim.challengeEvent,
            .redeemedChallengeLevel = claim.challengeLevelId,
            .rewardDtoList = rewards};
}

void Seasons::PayMilestone(const std::string& userId, const Record& record, const MilestoneData& entry) {
    treasury_.Pay(userId,
                  fmt::format("milestone {} {} {}", record.seasonChallengeName, entry.rewardsTier, entry.milestone),
                  entry.rewardsList, "Season reward");
}

void Seasons::PayUnclaimedQuests(const std::string& userId, Record& record, const QuestList& quests) {
    for (const UserChallengeDetailsDto& line : record.seasonChallengeList) {
        const ChallengeList* quest = FindQuest(quests, line.eventName);
        if (!quest || (IsPremiumQuest(*quest) && record.BattlePassStatus != 1)) continue;
        // The plan may have fewer levels than the player has finished, and the level is used as an
        // index below. With level 1 claimed and 3 finished, levels 2 and 3 are paid.
        int32_t finished = std::min(line.lastCompletedLevel, int32_t(quest->challengeLevelsList.size()));
        for (int32_t level = line.lastRedeemedLevel + 1; level <= finished; ++level) {
            const auto& rewards = quest->challengeLevelsList[level - 1].rewardsList;
            PayLate([&] {
                treasury_.Pay(userId, QuestReason(record.seasonChallengeName.Str(), line.eventName.Str(), level),
                              rewards, "Quest reward");
            });
            // These points can lift the total over another milestone.
            record.totalCp += PointsIn(rewards);
        }
    }
}

// By the plan of that season: the current one may have another.
void Seasons::PayUnclaimed(const std::string& userId, Record record) {
    // A new player's record has none yet, and there is nothing to pay him.
    if (!record.ClaimedMilestoneData) return;
    const Json* served = std::as_const(served_).Find(record.seasonId.Str());
    // If that season isn't among those kept, the current one stands in for it.
    auto season = served ? FromJson<gameContent::ChallengeDataEvent>(*served) : season_;
    // Must come before the milestones, which are judged by the total including the points from
    // these quests.
    PayUnclaimedQuests(userId, record, season.seasonChallengeList);
    for (const MilestoneData& entry : season.rewardsDashboard) {
        const auto& claimed = entry.IsPremium() ? record.ClaimedMilestoneData->PremiumMilestoneData
                                                : record.ClaimedMilestoneData->RegularMilestoneData;
        bool isHis = record.totalCp >= entry.requiredCPPoints && (!entry.IsPremium() || record.BattlePassStatus == 1);
        if (isHis && std::ranges::count(claimed, entry.milestone) == 0)
            PayLate([&] { PayMilestone(userId, record, entry); });
    }
}

RewardsResultDto Seasons::RedeemMilestone(const std::string& userId, const RewardRedeemDto& claim) {
    Record& record = Of(userId).progress;
    auto entry = std::ranges::find_if(season_.rewardsDashboard, [&](const MilestoneData& one) {
        return one.milestone == claim.milestoneId && EqualsIgnoreCase(one.rewardsTier, claim.rewardsTier);
    });
    if (entry == season_.rewardsDashboard.end()) throw UnknownChallenge();

    // Each tier has its own list, so claiming a regular milestone leaves the premium one with the
    // same number open. Of sets ClaimedMilestoneData for each new season, so it is there. Unlike
    // quest levels, milestones may be claimed in any order.
    auto& claimed = entry->IsPremium() ? record.ClaimedMilestoneData->PremiumMilestoneData
                                       : record.ClaimedMilestoneData->RegularMilestoneData;
    if (std::ranges::find(claimed, entry->milestone) != claimed.end()) throw AlreadyRedeemed();
    if (record.totalCp < entry->requiredCPPoints)
        throw Refusal{400, RedeemError::NotEnoughPoints, "You haven't reached this milestone yet."};
    if (entry->IsPremium() && record.BattlePassStatus != 1) throw PassRequired();
    PayMilestone(userId, record, *entry);
    // Noted only once the payment has gone through, so a failed one can be claimed again.
    claimed.push_back(record.lastRedeemedMilestone = entry->milestone);
    return {.redeemedMilestone = entry->milestone, .rewardDtoList = entry->rewardsList};
}

// A milestone that is reached costs nothing, so a request can be repeated.
WebResponse Seasons::Skip(const Call& call) {
    const std::string& userId = call.session.userId;
    auto request = call.Body<SkipMilestoneRequest>();
    // Of also brings season_ and number_ up to date, so it has to run before they are compared
    // with the request.
    Record& record = Of(userId).progress;
    auto target = std::ranges::find(season_.rewardsDashboard, request.TargetMilestoneId, &MilestoneData::milestone);
    const gameContent::Reward* price = season_.GetChallengePointCostData();
    if (!SeasonPlan::IsNameOf(number_, request.SeasonChallengeName) || target == season_.rewardsDashboard.end() ||
        !price)
        throw UnknownChallenge();

    if (int32_t missing = target->requiredCPPoints - record.totalCp; missing > 0) {
        std::string reason = fmt::format("skip {} {}", season_.seasonChallengeName, target->milestone);
        // Only the missing points are paid for: with 350 of 500 points and a price of 2 each, the
        // cost is 300.
        auto cost = int32_t(missing * price->Amount);
        // A skip that is booked already isn't refused for want of money, as the balance has been
        // charged for it before.
        if (!wallets_.HasBooked(userId, reason) && wallets_.Of(userId).Virtual(price->CurrencyType).Amount < cost)
            throw Refusal{400, "insufficient_balance", "You can't pay for this."};
        Booking booking;
        booking.virtuals[price->CurrencyType.Str()] = -cost;
        wallets_.Book(userId, reason, booking, "Milestone skipped");
        // Lifts the total exactly to the requirement, so a repeated request finds nothing missing
        // and goes straight to the reply.
        SetPoints(record, target->requiredCPPoints);
        PushProgress(userId);
    }
    return Reply(SkipMilestoneResponse{.UserId = userId,
                                       .AppId = appId_,
                                       .LastCompletedMilestone = record.lastCompletedMilestone,
                                       .LastRedeemedMilestone = record.lastRedeemedMilestone,
                                       .ClaimedMilestoneData = record.ClaimedMilestoneData,
                                       .CpPoints = record.totalCp});
}

}
