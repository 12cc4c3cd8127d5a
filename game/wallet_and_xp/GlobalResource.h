#pragma once

#include "engine/event/Event.h"
#include "game/character/ItemList.h"
#include "game/common/lifetime/Singleton.h"
#include "game/messaging/IGlobalResourceListener.h"

namespace wallet_and_xp {

/// Hands what the server pushes about the player to whoever keeps it. A push that can't be read changes nothing.
class GlobalResource : public Singleton<GlobalResource>, public messaging::IGlobalResourceListener {
public:
    // For features that read their own records; each gets an object.
    using Push = Event<const Json&>;
    static inline Global<Push> OnChallengeUserData, OnArenaChallengeUserData, OnChallengePoints;
    static inline Global<Push> OnArenaBattleResult, OnLootBoxReward, OnAdsLadderStatus;
    /// The list of how often each shop item was bought; never empty.
    static inline Global<Push> OnShopItemsPurchaseCount;
    static inline Global<Event<const std::string&>> OnGameResultUpdate;
    /// A loot box is about to be shown, so a challenge's toast must go.
    static inline Global<Event<>> OnHideChallengeToast;
    /// For offers and live-ops: "COLLECTED_GEAR_COUNT" or "COLLECTED_CHAMPS_COUNT" has grown by these items.
    static inline Global<Event<const std::string&, const character::Items&>> OnCollected;

    void UserWalletRecieved(const Json& data) override;
    void VirtualWalletReceived(const Json& data) override;
    void UserXPUpdateReceived(const Json& data) override;
    void TrueSkillsUpdateReceived(const Json& data) override;
    void ChallengeEventUpdated(const Json& data) override;
    void ArenaEventUpdated(const Json& data) override;
    void GameResultUpdateReceived(const Json& data) override;
    void ArenaBattleResultReceived(const Json& data) override;
    void CharacterXpUpdateReceived(const Json& data) override;
    void CharacterAutoUpdateReceived(const Json& data) override;
    void MintPassCreditUpdateRecieved(const Json& data) override;
    void FlowBlockchainResponseReceived(const Json& data) override;
    void CharacterSoldReceived(const Json& data) override;
    void CharacterGearDataReceived(const Json& data) override;
    void LootBoxRewardDataReceived(const Json& data) override;
    void EntryCountUpdateReceived(const Json& data) override;
    void EnergyRegenChanged(const Json& data) override;
    void ChallengePointsUpdated(const Json& data) override;
    void ShopUserMetadataReceived(const Json& data) override;
    void AdsLadderStatusReceived(const Json& data) override;
};

}
