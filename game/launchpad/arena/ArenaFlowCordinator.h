#pragma once

#include "game/challenges/data/ChallengeCalls.h"
#include "game/launchpad/arena/ArenaBattleResponse.h"
#include "game/launchpad/arena/ArenaCardData.h"

namespace gameContent {
struct BattleEvent;
struct ChallengeDataEvent;
}

namespace launchpad {

class ArenaUIHandler;

/// Opens and closes the arena, keeps its cards in step with the player's progress, and collects the reward of each
/// level that he completes. The cards are made once, when it first opens.
class ArenaFlowCordinator : public Component {
public:
    using SharedEvent = std::shared_ptr<gameContent::BattleEvent>;

    static inline Global<Ref<ArenaFlowCordinator>> Instance;

    Ref<ArenaUIHandler> arenaUIHandler;
    /// What is seen while the arena is open, and what isn't.
    std::vector<Ref<SceneObject>> enableObjects, disableObjects;

    /// A season has begun that has a challenge in one of the player's events. Ask before the first `Show`.
    bool IsArenaChallengeAvailable();
    /// On the card of that event; with an empty id where it stands.
    void Show(const std::string& battleId);
    void Hide();

    const std::vector<SharedEvent>& ArenaEvents() const { return arenaEvents_; }
    void OnEventClicked(int index) { HandleEventClicked(arenaEvents_.at(index)); }
    void HandleEventClicked(SharedEvent battleEvent);
    /// Nothing happens while another one is being collected.
    void RedeemReward(const std::string& challengeName, int32_t level);
    void ClaimReward(const std::string& eventName, int32_t level) { RedeemReward(eventName, level); }

    static std::optional<ArenaBattleResponse> GetArenaBattleResponse(const std::string& arenaId,
                                                                     const std::vector<ArenaBattleResponse>& data);

    void OnCreated() override;

private:
    void Initialize();
    void AddCard(const gameContent::ChallengeList& challenge);
    /// Its place among the arena's events; -1 without one.
    int EventIndexOf(const gameContent::ChallengeList& challenge) const;
    Routine EnableArenaObjects(std::string battleId);
    void OnUserChallengeDataUpdated();
    void OnRewardRedeemed(const std::optional<challenges::RewardsResultDto>& result);

    std::shared_ptr<gameContent::ChallengeDataEvent> activeChallengeData_;
    std::vector<SharedEvent> arenaEvents_;
    bool isInitialized_ = false, isRedeemRewardInProgress_ = false;
    Running opening_;
};

}
