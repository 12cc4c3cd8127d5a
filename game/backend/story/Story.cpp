/*
 * Leads a user through the stages in order. A start hands out a key that carries its own time, and
 * an end with this key is checked against the clock, the score and the stage before anything is
 * booked. The requests reach a user's journey through Of, which first fits his place to the
 * present story. A win pays the stage and then moves the place on; a loss books its points, a
 * doubted match books nothing, and both use up the key.
 */
#include "game/backend/story/Story.h"

#include "engine/crypto/SecureRandom.h"
#include "engine/text/Parse.h"
#include "game/backend/content/StaticData.h"
#include "game/character/MatchMakingCharacterConfig.h"
#include "game/story/data/StoryModeEndMissionRequest.h"
#include "game/story/data/StoryModeStartMissionResponse.h"

namespace backend {

using gameContent::StaticDataTypes;
using story::StoryModeUserProgression;
using story::StoryPlace;

namespace {

constexpr size_t MostOpenKeys = 20;

/// A key tells when its match has begun.
std::string NewKey() { return fmt::format("{}-{}", NowInMilliseconds(), NewGuid()); }
int64_t BeginOf(const std::string& key) { return Parse<int64_t>(key.substr(0, key.find('-'))).value_or(0); }

/// By "2-3-14": chapter, stage and the version of the story. An older phone may not say it.
bool IsNamed(const StoryPlace& place, const std::string& stage) {
    // The dash at the end matters: for chapter 2, stage 3, "2-3-14" fits and "2-30-1" doesn't.
    return stage.empty() || stage.starts_with(fmt::format("{}-{}-", place.chapter->Id, place.stage->Level));
}

Json ChaptersOf(const Json& document) { return Json().Set("chapters", document["chapters"]); }

gameContent::RewardsList LineOf(const story::Reward& reward) {
    // Fields that both forms name alike pass over through JSON. The two set here are filled by
    // hand, and CurrencyType fills in for a missing CurrencyCode.
    return FromJson<gameContent::RewardsList>(ToJson(reward)
                                                  .Set("nftType", reward.CharacterType)
                                                  .Set("currencyCode", reward.CurrencyCode.Or(reward.CurrencyType)));
}

/// Enough of him to find the champ that he has played with.
LeanUser PersonWith(const std::string& userId, const std::shared_ptr<character::CharacterMicroData>& champ) {
    LeanUser person;
    person.UserId = userId;
    if (champ)
        person.CustomGameData = WriteJson(character::MatchMakingCharacterConfig{
            .character = Json().Set("characterId", champ->characterId).ToString()});
    return person;
}

}

Story::Story(Backend& backend)
    : staticData_(backend.Get<StaticData>()), payouts_(backend.Get<Payouts>()), treasury_(backend.Get<Treasury>()) {
    journeys_.TakeOver("story.json");
    Read(Backend::ReadContent("backend/Story.json"));
    // The rewards are put to the treasury's check before the routes are added, not first when
    // somebody has won one. A null chapter counts as one without stages.
    for (const auto& chapter : story_.Data.Chapters)
        for (const story::Stage& stage : chapter ? chapter->Stages : std::vector<story::Stage>())
            for (const story::Reward& reward : stage.Rewards) treasury_.Check("backend/Story.json", {LineOf(reward)});
    staticData_.Publish(StaticDataTypes::STORY_MODE, "games/story-mode/chapters", ChaptersOf(document_));
    const std::string user = "games/story-mode/apps/{app}/users/{user}/";
    Router& routes = backend.Routes();
    routes.Add("GET", user + "userProgress",
               [this](const Call& call) { return Reply(Of(call.session.userId).progression); });
    routes.Add("POST", user + "startStage", std::bind_front(&Story::Start, this));
    routes.Add("POST", user + "endStage", std::bind_front(&Story::End, this));
}

void Story::Read(Json document) {
    // Parsed before the move, which gives the document away; should the parsing throw, the old
    // story stays.
    story_.Data = FromJson<story::ChapterData>(ChaptersOf(document));
    document_ = std::move(document);
}

void Story::Replace(Json document) {
    Read(std::move(document));
    staticData_.Replace(StaticDataTypes::STORY_MODE, ChaptersOf(document_));
}

// ---- the place

StoryPlace Story::PlaceOf(const StoryModeUserProgression& progression) const {
    return StoryPlace::Of(&story_, &progression);
}

StoryJourney& Story::Of(const std::string& userId) {
    StoryJourney& journey = journeys_[userId];
    // The single key of an older book joins the list once, as the exchange leaves openKey empty.
    if (!journey.openKey.empty()) journey.openKeys.push_back(std::exchange(journey.openKey, ""));
    StoryModeUserProgression& progression = journey.progression;
    StoryPlace place = PlaceOf(progression);
    progression.CurrentChapterId = place.chapterIndex + 1;
    progression.CurrentStageLevel = place.stageIndex + 1;
    // Whoever had finished goes on if the story has grown: after stage 10 of 10, a new stage 11
    // lets MoveOn succeed, which opens it and clears the mark.
    if (progression.LastChapterAndStageCompleted) progression.LastChapterAndStageCompleted = !MoveOn(progression);
    return journey;
}

bool Story::MoveOn(StoryModeUserProgression& progression) const {
    StoryPlace place = PlaceOf(progression);
    if (!place) return false;
    if (place.stageIndex + 1 < std::ssize(place.chapter->Stages)) {
        // Indices count from 0 and levels from 1, so the stage after index 2, which is level 3, is
        // level 4. The chapters below follow the same rule.
        progression.CurrentStageLevel = place.stageIndex + 2;
        return true;
    }
    if (place.chapterIndex + 1 == std::ssize(story_.Data.Chapters)) return false;
    progression.CurrentChapterId = place.chapterIndex + 2;
    progression.CurrentStageLevel = 1;
    return true;
}

// ---- a match

WebResponse Story::Start(const Call& call) {
    StoryJourney& journey = Of(call.session.userId);
    StoryPlace place = PlaceOf(journey.progression);
    if (!place || journey.progression.LastChapterAndStageCompleted)
        throw Refusal{400, "story_completed", "No stage is left to play."};
    // A copy, not a reference, because the erase below shifts the list: the 21st key pushes out
    // the oldest.
    std::string key = journey.openKeys.emplace_back(NewKey());
    if (journey.openKeys.size() > MostOpenKeys) journey.openKeys.erase(journey.openKeys.begin());
    ++journey.progression.AttemptNo;
    return Reply(story::StoryModeStartMissionResponse{.StageGameKey = key, .CurrentLevel = place.stage->Level});
}

WebResponse Story::End(const Call& call) {
    const std::string& userId = call.session.userId;
    auto request = call.Body<story::StoryModeEndMissionRequest>();
    const std::string& key = request.StageGameKey.Str();
    StoryJourney& journey = Of(userId);
    StoryModeUserProgression& progression = journey.progression;
    StoryPlace place = PlaceOf(progression);
    // An end that is sent again gets the present state and books nothing. usedKey is empty until a
    // match has counted, so an empty key must not match it.
    if (!key.empty() && key == journey.usedKey) return Reply(progression);
    auto open = std::ranges::find(journey.openKeys, key);
    if (open == journey.openKeys.end() || !place) throw Refusal{404, "unknown_stage_key", "There is no such match."};

    const story::GameSpecificParams& rules = place.stage->Params();
    int32_t score = rules.BattleMatchData ? 0 : std::max(request.PrimaryScore, 0); // health is no score
    int64_t begin = BeginOf(key), played = NowInMilliseconds() - begin;
    // doubt stays null for a believable match; otherwise it holds the reason for the log, and the
    // match is neither a win nor booked.
    const char* doubt =
        played < ShortestMatch ? "an end before there can be one" : DoubtAboutPoints(score, rules.PointsToWin, played);
    bool hasWon = request.WinStatus == 1 && !doubt;
    // His other phone has won it since this one has shown it.
    if (hasWon && !IsNamed(place, request.EventIdBiString))
        throw Refusal{409, "stage_not_due", "You have won this stage already."};
    // Paid before the key is used up: if this throws, the key is still open, and the phone can
    // send the end again under the same reason.
    if (hasWon) Pay(userId, "story " + key, place.stage->Rewards);
    if (doubt)
        LogWarning("A match of the story counts for nothing: {}'s phone tells {}, {}", userId, doubt, score);
    else
        payouts_.BookPoints(PersonWith(userId, request.CharacterModel), key,
                            hasWon ? GameResult::WIN : GameResult::LOSE, score, rules.CpMultiplier);

    // The key itself leaves the open ones below too, since its begin is 0 away from its own.
    journey.usedKey = key;
    // Whoever plays one match to its end has played no other meanwhile.
    std::erase_if(journey.openKeys,
                  [&](const std::string& other) { return std::abs(BeginOf(other) - begin) < ShortestMatch; });
    if (hasWon) {
        journey.openKeys.clear();
        progression.LastRewardClaimChapterId = place.chapter->Id;
        progression.LastRewardClaimStageLevel = place.stageIndex + 1;
        progression.LastStageRewardClaimed = true;
        progression.AttemptNo = 0;
        ++progression.WinCount;
        progression.LastChapterAndStageCompleted = !MoveOn(progression);
    }
    return Reply(progression);
}

// Coins of a match count for the leaderboard, and a boost multiplies them.
void Story::Pay(const std::string& userId, const std::string& reason, const std::vector<story::Reward>& rewards) {
    gameContent::RangedReward prize;
    gameContent::Costs others;
    // A stage that brings coins and a champ is split: the coins go to the payouts, the champ as a
    // line to the treasury, both under the same reason.
    for (const story::Reward& reward : rewards) {
        if (reward.IsVirtualCurrency())
            prize.virtualRewards.push_back({reward.Amount, reward.CurrencyType});
        else
            others.push_back(LineOf(reward));
    }
    if (!others.empty()) treasury_.Pay(userId, reason, others, "Prize");
    if (!prize.virtualRewards.empty()) payouts_.Pay(userId, reason, prize);
}

}
