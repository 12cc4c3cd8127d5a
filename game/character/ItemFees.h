#pragma once

#include <memory>
#include <string>

#include "engine/app/Global.h"
#include "game/Namespaces.h"
#include "game/core/data/RewardsList.h"

namespace character {

struct CharacterModelInfoData;

/// What champs and gear cost, and whether the player can pay. The wallet takes the place of this one, which knows no
/// fees: before they have come, nothing is free or payable.
class ItemFees {
public:
    /// Points into the table of fees and keeps it alive; null when the table has no such entry.
    using Fee = std::shared_ptr<const gameContent::Costs>;

    static inline Global<std::shared_ptr<ItemFees>> Current{[] { return std::make_shared<ItemFees>(); }};

    virtual ~ItemFees() = default;

    /// Whether the table of fees has come.
    virtual bool AreLoaded() const { return false; }
    virtual Fee FetchCharacterUpgradeFee(const CharacterModelInfoData&) const { return {}; }
    virtual Fee GetGearUpgradeFees(const CharacterModelInfoData&) const { return {}; }
    virtual Fee GetGearSlotFee(const CharacterModelInfoData&, const std::string& /*gearSubType*/) const { return {}; }
    /// What scrapping the gear item brings.
    virtual Fee GetGearScrapRewardsLists(const CharacterModelInfoData&) const { return {}; }
    /// From 1: the level at which the champ gets its next place for a recruit; -1 when it gets none.
    virtual int GetNextSlotRewardForTier(const CharacterModelInfoData&) const { return -1; }

    virtual bool HasSufficientBalance(const gameContent::Costs&) const { return false; }
    virtual bool IsZeroBalance(const gameContent::Costs&) const { return false; }

    bool CanPay(const Fee& fee) const { return fee && HasSufficientBalance(*fee); }
    /// So is what the table has no entry for.
    bool IsFree(const Fee& fee) const { return fee ? IsZeroBalance(*fee) : AreLoaded(); }

    /// As JSON, for the analytics.
    static std::string AsText(const Fee& fee) { return fee ? WriteJson(*fee) : "null"; }
};

}
