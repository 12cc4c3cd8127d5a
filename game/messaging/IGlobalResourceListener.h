/*
 * Gives every pushed command a method of its own, to which GlobalMessageReceiver's table leads.
 * All are pure virtual, so a listener has to define even those it has no use for. The data is part
 * of a message that the receiver parses for the one call, so a listener must copy what it wants to
 * keep.
 */
#pragma once

#include "engine/data/Json.h"
#include "game/Namespaces.h"

namespace messaging {

/// Gets the data of each command that the server pushes on the user's global item, on the main thread.
class IGlobalResourceListener {
public:
    virtual ~IGlobalResourceListener() = default;

    virtual void UserWalletRecieved(const Json& data) = 0;
    virtual void VirtualWalletReceived(const Json& data) = 0;
    virtual void UserXPUpdateReceived(const Json& data) = 0;
    virtual void TrueSkillsUpdateReceived(const Json& data) = 0;
    // OnChallengeRefreshRequired is raised once this returns.
    virtual void ChallengeEventUpdated(const Json& data) = 0;
    virtual void ArenaEventUpdated(const Json& data) = 0;
    virtual void GameResultUpdateReceived(const Json& data) = 0;
    virtual void ArenaBattleResultReceived(const Json& data) = 0;
    virtual void CharacterXpUpdateReceived(const Json& data) = 0;
    // The receiver stores the same data after this call, for GetDataFromQueue.
    virtual void CharacterAutoUpdateReceived(const Json& data) = 0;
    virtual void MintPassCreditUpdateRecieved(const Json& data) = 0;
    virtual void FlowBlockchainResponseReceived(const Json& data) = 0;
    virtual void CharacterSoldReceived(const Json& data) = 0;
    virtual void CharacterGearDataReceived(const Json& data) = 0;
    // Reached by LOOTBOX_REWARD_COMMAND_V2, not by the older command.
    virtual void LootBoxRewardDataReceived(const Json& data) = 0;
    virtual void EntryCountUpdateReceived(const Json& data) = 0;
    virtual void EnergyRegenChanged(const Json& data) = 0;
    virtual void ChallengePointsUpdated(const Json& data) = 0;
    virtual void ShopUserMetadataReceived(const Json& data) = 0;
    virtual void AdsLadderStatusReceived(const Json& data) = 0;
};

}
