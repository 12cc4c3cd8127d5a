/*
 * Matches the season's challenges with the arena events by id, adds a gallery card for each match,
 * and runs the opening, the closing and the collecting of rewards. `IsArenaChallengeAvailable`
 * fills the events and the season that `Initialize` builds the cards from, so it has to run before
 * the first `Show`. Progress then comes to `OnUserChallengeDataUpdated`, which redraws a card or
 * sends a claim, and `OnRewardRedeemed` takes the answer and redraws the cards. A flag keeps it to
 * one claim at a time.
 */
#include "game/launchpad/arena/ArenaFlowCordinator.h"

#include "game/api/AppModule.h"
#include "game/battle/flow/StartLobbyBattle.h"
#include "game/challenges/UserChallengeUseCase.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/data/ChallengeDataEvent.h"
#include "game/launchpad/arena/ArenaItemView.h"
#include "game/launchpad/arena/ArenaResourceConfigs.h"
#include "game/launchpad/arena/ArenaUIHandler.h"
#include "game/launchpad/bi/ArenaBi.h"
#include "game/ui/OptionalParts.h"

namespace launchpad {

using challenges::UserChallengeDetailsDto;
using challenges::UserChallengeUseCase;
using gameContent::ChallengeList;
using gameContent::StaticDataUseCase;

namespace {

/// Null when the server has told none.
UserChallengeDetailsDto* ProgressOf(const ChallengeList& challenge) {
    const auto& arena = UserChallengeUseCase::Instance()->UserArenaData();
    return arena ? arena->FindSeasonChallenge(challenge.eventName) : nullptr;
}

std::shared_ptr<ArenaCardData> CardDataOf(const gameContent::BattleEvent& event) {
    // An event carries parameters per game. Without an entry for this game, with JSON that can't
    // be read, or with an arena that the table doesn't know, the answer is null and `AddCard`
    // makes no card.
    const auto* game = event.gameIdToGameDataMap.Find(api::AppModule::GetGameId());
    ArenaEventConfig config;
    if (!game || !TryReadJson(game->gameSpecificParams.Str(), config)) return nullptr;
    return ArenaResourceConfigs::GetCardData(config.arenaId.Str());
}

void SetAllVisible(const std::vector<Ref<SceneObject>>& objects, bool visible) {
    for (const auto& object : objects) SetVisible(object, visible);
}

}

void ArenaFlowCordinator::OnCreated() {
    // A second coordinator removes its own object, and `Instance` stays with the first.
    if (*Instance) return DestroyNow(&Owner());
    Instance = this;
}

bool ArenaFlowCordinator::IsArenaChallengeAvailable() {
    arenaEvents_ = StaticDataUseCase::Instance()->GetGameEventsFor(gameContent::PlacementLocation::Arena);
    const auto& seasons = StaticDataUseCase::Instance()->ChallengeEvents;
    // The first arena season in the list whose start has passed is taken.
    auto running = std::ranges::find_if(seasons, [](const auto& season) {
        return season->SeasonChallengeType.Str() == EnumName(gameContent::SeasonChallengeType::arenaChallenge) &&
               season->nextStartAt < TimeUtility::GetServerTime();
    });
    if (running != seasons.end()) activeChallengeData_ = *running;
    // Without such a match `AddCard` would turn away each challenge and the gallery would open
    // empty.
    return activeChallengeData_ && std::ranges::any_of(activeChallengeData_->seasonChallengeList,
                                                       [this](const auto& one) { return EventIndexOf(one) >= 0; });
}

int ArenaFlowCordinator::EventIndexOf(const ChallengeList& challenge) const {
    // The challenge holds the event's id as text, so event 42 belongs to the tournament name id
    // "42". A challenge without a key ends the loop before its first step and gives -1.
    for (int index = 0; challenge.challengeKey && index < std::ssize(arenaEvents_); ++index)
        if (std::to_string(arenaEvents_[index]->id) == challenge.challengeKey->tournamentNameId.Str()) return index;
    return -1;
}

void ArenaFlowCordinator::Show(const std::string& battleId) {
    SetAllVisible(disableObjects, false);
    // `exchange` gives back the old value: false on the first call, which builds the cards, and
    // true from then on.
    if (!std::exchange(isInitialized_, true)) Initialize();
    Owner().SetActive(true);
    OnUserChallengeDataUpdated(); // claims again what failed the last time
    // An opening that still waits for its frames would otherwise go on beside the new one and
    // scroll to its own card.
    opening_.Stop();
    opening_ = StartPersistent(EnableArenaObjects(battleId));
}

void ArenaFlowCordinator::Initialize() {
    // Added once, because `Initialize` runs once; a second entry would handle each update twice.
    UserChallengeUseCase::Instance()->OnArenaProgressUpdated.Add(this,
                                                                 &ArenaFlowCordinator::OnUserChallengeDataUpdated);
    arenaUIHandler->StretchItems();
    if (activeChallengeData_)
        for (const ChallengeList& challenge : activeChallengeData_->seasonChallengeList) AddCard(challenge);
    arenaUIHandler->SetManager(this);
}

void ArenaFlowCordinator::AddCard(const ChallengeList& challenge) {
    int index = EventIndexOf(challenge);
    if (index < 0) return;
    const SharedEvent& event = arenaEvents_[index];
    std::shared_ptr<ArenaCardData> data = CardDataOf(*event);
    if (!data) return CustomLogger::Log("Arena", Fill("Event {0} names no arena that is known.", event->id));
    data->eventId = event->id;
    const UserChallengeDetailsDto* progress = ProgressOf(challenge);
    // The card gets a copy of the progress. It can thus still tell the old redeemed level when the
    // server's record has moved on.
    data->SetProgress(challenge, progress ? ArenaCardData::Progress(*progress) : std::nullopt);
    arenaUIHandler->AddItem(event, data, index);
}

// The gallery lays its cards out in the frame after it is switched on.
Routine ArenaFlowCordinator::EnableArenaObjects(std::string battleId) {
    // The id is taken by value because the routine goes on after `Show` has returned, when the
    // caller's string may be gone.
    co_await NextFrame();
    SetAllVisible(enableObjects, true);
    co_await NextFrame();
    if (battleId.empty()) co_return;
    // An id that no card has leaves this at 0, and the gallery goes to its first card.
    int card = 0;
    for (int index = 0; index < arenaUIHandler->ItemCount(); ++index)
        if (std::to_string(arenaUIHandler->items[index]->itemId) == battleId) card = index;
    arenaUIHandler->ShowItem(card, false);
}

void ArenaFlowCordinator::Hide() {
    // If the arena is closed within its first frames, a running routine would switch its objects
    // on again after this.
    opening_.Stop();
    SetAllVisible(disableObjects, true);
    SetAllVisible(enableObjects, false);
    ArenaOpenEvent("click", "cancel", "arena", arenaUIHandler->CenterEvent().get()).Send();
}

void ArenaFlowCordinator::HandleEventClicked(SharedEvent battleEvent) {
    arenaUIHandler->SetCollider(true);
    battle::StartLobbyBattle(std::move(battleEvent), "contest");
}

// A card whose level is complete is refreshed when its reward has come. Of the player's phones the first one claims it.
void ArenaFlowCordinator::OnUserChallengeDataUpdated() {
    for (const auto& card : arenaUIHandler->items) {
        std::shared_ptr<ArenaCardData> data = card->GetCardData();
        const UserChallengeDetailsDto* progress = ProgressOf(data->staticChallengeData);
        if (!progress) continue;
        // A completed level that isn't redeemed yet means that a reward is waiting.
        bool hasReward = progress->lastCompletedLevel != progress->lastRedeemedLevel;
        // Read before the next line gives the card its new progress. If the card has level 2 as
        // redeemed, level 3 is claimed. A card without progress so far goes by the new record.
        int32_t redeemed = data->progressChallengeData.value_or(*progress).lastRedeemedLevel;
        data->UpdateProgress(*progress);
        // With a reward waiting the card isn't redrawn here but in `OnRewardRedeemed`. If two
        // cards wait, the second call returns at once, and its claim can go out with a later
        // update or the next `Show`.
        if (hasReward)
            RedeemReward(data->staticChallengeData.eventName.Str(), redeemed + 1);
        else
            card->UpdateWidgets(data);
    }
}

void ArenaFlowCordinator::RedeemReward(const std::string& challengeName, int32_t level) {
    // The season is tested first, so that the flag isn't set when no request goes out; nothing
    // would clear it then.
    if (!activeChallengeData_ || std::exchange(isRedeemRewardInProgress_, true)) return;
    UserChallengeUseCase::Instance()->RedeemRewards(
        {.challengeEvent = challengeName,
         .challengeLevelId = level,
         .platform = DeviceUtils::GetPlatformCode(),
         .arenaChallenge = true,
         .seasonChallengeName = activeChallengeData_->seasonChallengeName.Str(),
         .isUnasked = true},
        WhileAlive(this, &ArenaFlowCordinator::OnRewardRedeemed));
}

void ArenaFlowCordinator::OnRewardRedeemed(const std::optional<challenges::RewardsResultDto>& result) {
    // Cleared before the result is looked at, so that a failed claim can be sent again.
    isRedeemRewardInProgress_ = false;
    if (!result) return;
    for (const auto& card : arenaUIHandler->items) {
        std::shared_ptr<ArenaCardData> data = card->GetCardData();
        UserChallengeDetailsDto* progress = ProgressOf(data->staticChallengeData);
        if (!progress) continue;
        // Written into the record that `ProgressOf` found, so that the next update sees no reward
        // waiting: with level 3 completed, redeemed goes from 2 to 3. `max` keeps a late answer
        // from turning a newer 4 back into 3.
        if (progress->eventName == result->redeemedChallengeEvent)
            progress->lastRedeemedLevel = std::max(progress->lastRedeemedLevel, result->redeemedChallengeLevel);
        data->UpdateProgress(*progress);
        card->UpdateWidgets(data);
    }
}

std::optional<ArenaBattleResponse> ArenaFlowCordinator::GetArenaBattleResponse(
    const std::string& arenaId, const std::vector<ArenaBattleResponse>& data) {
    // The first entry whose `eventId` equals the given id is handed out as a copy.
    auto found = std::ranges::find(data, Text(arenaId), &ArenaBattleResponse::eventId);
    return found == data.end() ? std::nullopt : std::optional(*found);
}

}
