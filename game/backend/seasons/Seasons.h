#pragma once

#include "game/backend/seasons/QuestCounting.h"
#include "game/backend/seasons/SeasonPlan.h"
#include "game/challenges/data/ChallengeCalls.h"

namespace gameContent {
struct ShopItemDto;
}

namespace backend {

class Arena;
class ShownContent;
class StaticData;

struct SeasonCareer {
    /// Its kick-off quests stay when the season changes.
    challenges::UserChallengesResponseData progress;
    int32_t winStreak = 0;
    /// The season's day on which he last opened the game.
    int32_t checkedInOn = -1;
};
RECORD(SeasonCareer, progress, winStreak, checkedInOn)

/// The seasons by the back end's clock, and every user's quests, points, milestones and pass.
class Seasons : public Service {
public:
    explicit Seasons(Backend& backend);

    /// Once for a match. Counts it for the quests, gives its season points and pushes both.
    void NoteMatch(const std::string& userId, const std::string& matchId, int32_t eventId, const PlayedMatch& match);
    /// He has left a match, which ends his streak and counts for nothing.
    void NoteLeaving(const std::string& userId);
    /// The premium pass of the current season. It is pushed.
    void GrantPass(const std::string& userId);
    bool HasPass(const std::string& userId) { return Of(userId).progress.BattlePassStatus == 1; }
    /// The one that runs or whose rewards can be claimed; between two, the coming one.
    const gameContent::ChallengeDataEvent& Current();
    /// The season has ended, and takes along its gems when its rewards can't be claimed any more.
    bool IsTooLateFor(const gameContent::ShopItemDto& item);
    /// In the form of "backend/Seasons.json".
    void Replace(const Json& plan);

    /// In the current season, with a line for each of its quests up to today.
    SeasonCareer& Of(const std::string& userId);
    void PushProgress(const std::string& userId);

private:
    using Record = challenges::UserChallengesResponseData;

    void Publish();
    bool IsRunning();
    int32_t Today();
    const challenges::QuestList& DailyQuests(int32_t day) const;
    /// As the phone gets it.
    Record RecordOf(const std::string& userId);
    bool IsKickOffCompleted(const Record& record) const;
    void Note(const std::string& userId, const Deed& deed);
    /// True the first time on a day of the season.
    bool NotePresence(const std::string& userId);
    void OnSubscribed(const std::string& userId, const std::string& item);
    void SetPoints(Record& record, int32_t points) const;

    WebResponse CheckIn(const Call& call);
    WebResponse Redeem(const Call& call);
    int32_t DayOfClaim(const Record& record, const std::string& dailyQuest);
    challenges::RewardsResultDto RedeemQuest(const std::string& userId, const challenges::RewardRedeemDto& claim);
    challenges::RewardsResultDto RedeemMilestone(const std::string& userId, const challenges::RewardRedeemDto& claim);
    void PayMilestone(const std::string& userId, const Record& record, const gameContent::MilestoneData& entry);
    /// They last as long as their season.
    void DropGems(const std::string& userId, const Text& season);
    /// Of a season that is over.
    void PayUnclaimed(const std::string& userId, Record record);
    /// Their points go into the record.
    void PayUnclaimedQuests(const std::string& userId, Record& record, const challenges::QuestList& quests);
    WebResponse Skip(const Call& call);

    StaticData& staticData_;
    ShownContent& shown_;
    RealTime& realTime_;
    Wallets& wallets_;
    Treasury& treasury_;
    Progress& levels_;
    Arena& arena_;
    std::string appId_, gems_;
    SeasonPlan plan_;
    int32_t number_ = 0;
    gameContent::ChallengeDataEvent season_;
    challenges::QuestList kickOff_;
    Stored<SeasonCareer> careers_{"seasons"};
    /// Each season as phones got it last, by its id: what it owes is paid after its end.
    Stored<Json> served_{"served_seasons"};
    /// By user and match.
    Stored<bool> noted_{"season_matches"};
    Subscription arenaReplaced_, walletAsked_, hourPassed_;
};

}
