/*
 * Fetches the chapters, keeps the player's progression in step with the server, and reports the
 * start and the end of a story match. Chapters come through the category cache, the rest through
 * user calls whose answers replace a held record only if they can be read. A win is written to
 * storage before its end call goes out, so that GetUserProgression can tell it again.
 * StartMissionMatch comes before EndMissionMatch and counts begunMatches_, by which answers from
 * an earlier match are recognised.
 */
#include "game/story/StoryMissionService.h"

#include "engine/text/Parse.h"
#include "game/api/AppModule.h"
#include "game/api/UserCall.h"
#include "game/authentication/UserService.h"
#include "game/character/CharacterModelInfo.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/abtest/EconomyTest.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/CachedCategory.h"
#include "game/gear/GearModelInfo.h"
#include "game/match/scene/PellmarRalvanto.h"
#include "game/messaging/GlobalMessageReceiver.h"
#include "game/story/StoryMissionPreFetchUrlListCreator.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"
#include "game/wallet_and_xp/UserXpSummaryUseCase.h"

namespace story {

using api::AppModule;
using api::NetworkResponse;
using gameContent::CachedCategory;
using gameContent::StaticDataTypes;

namespace {

// The stored value is the whole end request, so it can be posted again unchanged.
constexpr StoredJson UnansweredWinKey{"UnansweredStoryWin"};

// Outside a test the parameter is left out altogether.
api::QueryUtil::Pairs VariantQuery() {
    std::optional<int> variant = EconomyTest::VariantNo();
    if (!variant) return {};
    return {{"abTestVariantNumber", std::to_string(*variant)}};
}

// Every path gets the app id for {0} and the user id for {1}, both read at the time of the call.
api::UserCall CallTo(const char* path) {
    std::string url =
        AppModule::GetBaseAPIUrl(Fill(path, AppModule::GetAppId(), authentication::UserService::GetUserId().Str()));
    return api::UserCall::At(url, Constant::API_SOURCE_GAME_CONTENT).With(VariantQuery());
}

/// Null for a failure, and for what is no such record.
template <class T>
std::unique_ptr<T> Read(const NetworkResponse& answer) {
    std::optional<T> record;
    if (!answer.isSuccess || !TryReadJson(answer.data, record) || !record) return nullptr;
    return std::make_unique<T>(std::move(*record));
}

// A successful call whose body gave no record is passed on as UnreadableAnswer, so a 200 with a
// broken body doesn't look like a success to the callback. A failed call keeps its own code.
void Report(const StoryMissionService::Callback& callback, const NetworkResponse& answer, bool wasRead) {
    if (callback) callback(answer.isSuccess && !wasRead ? CachedCategory::UnreadableAnswer : answer.responseCode);
}

/// The pictures of gear rewards are named by the gear's templates.
Routine PreFetchPictures(std::shared_ptr<const StoryMissionData> story) {
    // The routine holds the story by its own shared pointer, so the chapters outlive this wait
    // even if HoldChapters replaces them meanwhile.
    co_await Until([] { return *gear::GearModelInfo::AreAllTemplatesDataLoaded; });
    StoryMissionPreFetchUrlListCreator().CreatePreFetchImageUrlList(story->Data.Chapters);
}

/// At the app's start the win is booked before the channel brings what it pays.
void FetchPrizes() {
    wallet_and_xp::UserWalletUseCase::Instance()->FetchUserWalletSummary();
    wallet_and_xp::UserXpSummaryUseCase::Instance()->FetchUserXpSummary();
    character::CharacterModelInfo::Instance()->FetchWhatWasMissed();
    (*messaging::GlobalMessageReceiver::OnChallengeRefreshRequired)();
}

match::RalvantoGameSpecificData ForMatch(const GameSpecificParams& params) {
    return {
        .PointsToWin = params.PointsToWin, .battleMatchData = params.BattleMatchData, .courtIndex = params.CourtIndex};
}

}

// ---- the calls

void StoryMissionService::LoadStoryMissionData(Callback callback) {
    CachedCategory{.type = StaticDataTypes::STORY_MODE,
                   .path = STORY_MODE_DATA_API,
                   .source = Constant::API_SOURCE_GAME_CONTENT,
                   .extraQuery = VariantQuery(),
                   .list = "chapters",
                   .hold = [this](const Json::Array& chapters, auto) { HoldChapters(chapters); }}
        .Fetch(std::move(callback));
}

void StoryMissionService::HoldChapters(const Json::Array& chapters) {
    std::string version = (*gameContent::DataVersions::Current)->GetRemoteVersion(StaticDataTypes::STORY_MODE);
    // A remote version that isn't a number is kept as 0.
    storyMissionData_ = std::make_shared<StoryMissionData>(
        StoryMissionData{.Version = Parse<int32_t>(version).value_or(0),
                         .Data = {CachedCategory::Read<std::shared_ptr<Chapter>>(chapters)}});
    // An empty list is held too, but it has no pictures to fetch.
    if (HasChapters()) RoutineRunner::IStartRoutine(PreFetchPictures(storyMissionData_));
}

/// A win that the server hasn't answered is told again first. It books each match once, and answers with the
/// progression. If it can be reached only after that, it is told once more: else he would play the same stage again.
void StoryMissionService::GetUserProgression(Callback callback) {
    if (!UnansweredWin()) return FetchProgression(callback);
    TellWin([this, callback](const NetworkResponse& answer, bool isHeld) {
        // This answer already carried the progression, so no separate fetch is needed.
        if (isHeld) return Report(callback, answer, true);
        FetchProgression([this, callback](int64_t code) {
            auto report = [callback, code] {
                if (callback) callback(code);
            };
            // The callback gets the code of the fetch, however the second telling ends; it just
            // has to wait for it.
            if (code != 200 || !UnansweredWin()) return report();
            TellWin([report](const NetworkResponse&, bool) { report(); });
        });
    });
}

void StoryMissionService::FetchProgression(Callback callback) {
    CallTo(USER_PROGRESS_API).Get([this, callback](const NetworkResponse& answer) {
        // HoldProgression runs as an argument, before Report calls back, so the callback already
        // finds the new progression.
        Report(callback, answer, HoldProgression(answer));
    });
}

void StoryMissionService::TellWin(std::function<void(const NetworkResponse&, bool isHeld)> onAnswer) {
    auto take = [this, onAnswer](const NetworkResponse& answer) {
        bool isHeld = HoldProgression(answer);
        // A refused win is dropped as well, or it would be told again at every fetch and keep
        // NeedsProgression true. After any other failure it stays stored for the next try.
        if (isHeld || answer.IsRefused()) ForgetWin();
        if (isHeld) FetchPrizes();
        onAnswer(answer, isHeld);
    };
    // A win must be stored when this is called; GetUserProgression checks that before both of its
    // calls.
    CallTo(END_STAGE_API).Post(take, *UnansweredWin());
}

void StoryMissionService::RefreshProgression() {
    // The map fetches it. During a match the answer might come only after the win, and take it back.
    if (NeedsProgression() || storyMissionInProgress_) return;
    CallTo(USER_PROGRESS_API).Get([this, match = begunMatches_](const NetworkResponse& answer) {
        // Checked again because the call takes time: if a match was begun meanwhile the counts
        // differ, and this older answer is dropped even when that match is already over. A win
        // still waiting for its answer blocks it too.
        if (match == begunMatches_ && !NeedsProgression()) HoldProgression(answer);
    });
}

std::optional<StoryModeEndMissionRequest> StoryMissionService::UnansweredWin() {
    std::optional<StoryModeEndMissionRequest> win;
    TryReadJson(ReaderWriter::GetData(UnansweredWinKey).Str(), win);
    return win;
}

void StoryMissionService::ForgetWin() { ReaderWriter::DeleteData(UnansweredWinKey); }

// Replaces the record as a whole, so a pointer taken from StoryProgression() earlier must not be
// used after this returns true. An unreadable answer leaves the old record in place.
bool StoryMissionService::HoldProgression(const NetworkResponse& answer) {
    auto progression = Read<StoryModeUserProgression>(answer);
    if (!progression) return false;
    storyModeUserProgression_ = std::move(progression);
    return true;
}

void StoryMissionService::StartMissionMatch(const std::shared_ptr<character::CharacterMicroData>& characterMicroData,
                                            Callback callback) {
    // Set before the call goes out, so RefreshProgression sends nothing while the start is
    // pending.
    storyMissionInProgress_ = true;
    // Gives the match its number. Once this has gone from 2 to 3, an end answer that captured 2 no
    // longer touches the progression.
    ++begunMatches_;
    // The params are worked out when the scene asks, from the place the player has then.
    stageForMatch_ =
        match::PellmarRalvanto::CurrentStoryStage->Add([this] { return ForMatch(GetGameSpecificParams()); });
    auto onAnswer = [this, callback](const NetworkResponse& answer) {
        auto start = Read<StoryModeStartMissionResponse>(answer);
        // An answer without a key is reported like an unreadable one, and the previous start
        // response stays.
        bool hasKey = start && !start->StageGameKey.IsEmpty();
        if (hasKey) startMissionResponse_ = std::move(start);
        Report(callback, answer, hasKey);
    };
    CallTo(START_STAGE_API).Post(onAnswer, characterMicroData);
}

void StoryMissionService::EndMissionMatch(const StoryModeEndMissionRequest& endMissionRequest, Callback callback) {
    storyMissionInProgress_ = false;
    stageForMatch_ = {};
    bool hasWon = endMissionRequest.WinStatus == 1;
    // Saved and flushed before the post, so the win survives if the app is closed during the call.
    // A loss isn't kept, and so isn't told again if its call fails.
    if (hasWon) {
        ReaderWriter::SaveData(UnansweredWinKey, endMissionRequest);
        ReaderWriter::Flush();
    }
    auto onAnswer = [this, callback, hasWon, match = begunMatches_](const NetworkResponse& answer) {
        // One that comes during the next match, or after it, is about neither his place nor the win that is kept.
        bool isHeld = match == begunMatches_ && HoldProgression(answer);
        // Without a readable answer the win stays stored, and the next GetUserProgression tells
        // it.
        if (isHeld && hasWon) ForgetWin();
        Report(callback, answer, isHeld);
    };
    CallTo(END_STAGE_API).Post(onAnswer, endMissionRequest);
}

// ---- where the player is

std::shared_ptr<const Stage> StoryMissionService::GetCurrentStage() const {
    if (!HasChapters()) return nullptr;
    const StoryModeUserProgression* progression = StoryProgression();
    // With 5 chapters, a CurrentChapterId of 6 gives null here, while Place() would still give the
    // last stage. A missing id compares as smaller and passes.
    if (progression && progression->CurrentChapterId > std::ssize(StoryData()->Data.Chapters)) return nullptr;
    return Place().stage;
}

GameSpecificParams StoryMissionService::GetGameSpecificParams() const {
    StoryPlace place = Place();
    return place ? place.stage->Params() : GameSpecificParams();
}

std::optional<GameSpecificParams> StoryMissionService::TryGetStoryGameSpecificParams() const {
    return storyMissionInProgress_ ? std::optional(GetGameSpecificParams()) : std::nullopt;
}

bool StoryMissionService::IsCurrentMissionCompleted() const {
    if (!StoryProgression() || !HasChapters()) return false;
    const StoryModeUserProgression& progression = *StoryProgression();
    const auto& chapters = StoryData()->Data.Chapters;
    auto find = [&](std::optional<int32_t> id) {
        return std::ranges::find_if(chapters, [id](const auto& chapter) { return chapter->Id == id; });
    };
    // Both are positions in the chapter list, so the comparison below goes by the order of the
    // list and not by the ids.
    auto current = find(progression.CurrentChapterId), claimed = find(progression.LastRewardClaimChapterId);
    if (current == chapters.end() || claimed == chapters.end()) return false;
    // With the last claim in the second chapter and the player in the third, the second is
    // finished.
    if (current > claimed) return true;
    if (progression.CurrentStageLevel == progression.LastRewardClaimStageLevel) return false;
    const std::vector<Stage>& stages = (*claimed)->Stages;
    // Otherwise the last claim must be for the final stage of its chapter: with levels 1 to 5, a
    // claim at 5 passes and one at 4 doesn't.
    return !stages.empty() && progression.LastRewardClaimStageLevel == stages.back().Level;
}

// ---- analytics

void StoryMissionService::CreateStoryBiData(std::shared_ptr<const Stage> stage, int32_t chapterId) {
    // Makes a fresh record, so IsRematch isn't carried over; StoryViewModel copies it across
    // itself.
    storyBiData_ = std::make_shared<StoryBiData>(std::move(stage), chapterId);
}

// While a new start is unanswered this is still the key of the match before, as only an answer
// with a key replaces it.
std::string StoryMissionService::MatchRequestId() const {
    return startMissionResponse_ ? startMissionResponse_->StageGameKey.Str() : "";
}

}
