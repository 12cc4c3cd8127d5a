#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "engine/event/Event.h"
#include "game/character/CharacterRewardFeeConfig.h"
#include "game/character/ItemFees.h"
#include "game/character/ItemList.h"
#include "game/common/lifetime/Singleton.h"
#include "game/wallet_and_xp/data/UserXPResponse.h"
#include "game/wallet_and_xp/data/WalletLedgerEntry.h"
#include "game/wallet_and_xp/data/WalletSummaryResponse.h"

namespace gear {
struct GearModelInfoData;
}

namespace wallet_and_xp {

ENUM(RewardConfigType, FEE, REWARD)
ENUM(RpgClass, Balanced = 1, Server = 2, Pusher = 3, Baseliner = 4)

/// The wallet's server calls, and the table of what champs and gear cost and bring.
class UserWalletUseCase : public Singleton<UserWalletUseCase>, public character::ItemFees {
public:
    /// Gets the HTTP status; 0 when no server answered. Callbacks may be empty.
    using Callback = std::function<void(int64_t)>;
    using Record = character::CharacterModelInfoData;
    using Table = character::CharacterRewardFeeConfig::Snapshot::Table;

    static constexpr const char* WALLET_SUMMARY_API = "wallet/users/{0}/walletSummary";
    static constexpr const char* CHARACTER_REWARD_FEE_API = "character/apps/{0}/feeRewardConfig";
    static constexpr const char* WALLET_LEDGER_API = "wallet/users/{0}/v2/walletLedger";
    static constexpr const char* VIRTUAL_WALLET_TRANSACTION = "wallet/service/virtualWalletTransactions";
    static constexpr const char* REAL_WALLET_TRANSACTION = "wallet/service/walletTransactions";
    static constexpr const char* CHARACTER_LEVEL_UP = "CHARACTER_LEVEL_UP";

    /// The wallet summary and the XP record that came with a sign-in.
    static inline Global<Event<const std::optional<WalletSummaryResponse>&, const std::optional<UserXPResponse>&>>
        OnWalletAndXpReceived;

    /// The last page that was fetched.
    std::vector<WalletLedgerEntry> walletLedgerEntries;
    /// Null until the first load.
    std::shared_ptr<const Table> RewardFeeConfigData;
    /// So many balances the server has pushed. A summary that one has overtaken may be older, and is fetched again.
    int pushes = 0;

    void FetchUserWalletSummary(Callback callback = nullptr);
    void SaveToWallet(const WalletSummaryResponse& summary);
    /// Another user has signed in: nothing of the last one's balances may stay.
    void ForgetWallet();
    /// The wallet's part of the player's rule data.
    static Json GetWalletJsonLogicData();

    void FetchLedgerData(int numPage, int entriesPerPage,
                         std::function<void(const std::vector<WalletLedgerEntry>&)> callback,
                         std::function<void()> onFailure = nullptr);
    void FetchCharacterFeeRewardConfigs(Callback callback = nullptr);
    /// What scrapping a champ brings; none on failure.
    void FetchCharacterScrapFeeRewardConfigs(
        character::CharacterRewardConfigData configData,
        std::function<void(int64_t, const std::optional<gameContent::Costs>&)> callback);

    // These fail at once unless the build is for debugging and has a service token.
    void DebugAddVirtualCurrency(int amount, const std::string& virtualCurrency, std::function<void(bool)> callback);
    void DebugAddRealCurrency(Decimal amount, std::function<void(bool)> callback);

    // Of the entries that fit, the first one answers. Tiers count from 1.

    /// "-1" stands for the champ's own tier.
    Fee FetchCharacterUpgradeRewards(const character::Item& champ, const std::string& tier) const;
    /// Those of all tiers from the one up to, but without, the other.
    Fee FetchCharacterUpgradeRewards(const character::Item& champ, int minTier, int currentTier) const;
    Fee FetchCharacterUpgradeFee(const Record& champ) const override;
    Fee GetGearSlotFee(const Record& champ, const std::string& gearSubType) const override;
    Fee FetchRecruitmentFee(const Record& champ) const;
    Fee GetGearUpgradeFees(const Record& gear) const override;
    int GetMaxGearGradeCount(const gear::GearModelInfoData& gearInfoData) const;
    Fee GetGearScrapRewardsLists(const Record& gear) const override;
    int GetNextSlotRewardForTier(const Record& champ) const override;
    int GetNextSlotRewardForTier(const character::Item& champ) const;
    /// 0 for a play style that is no `RpgClass`.
    static int GetRpgClassId(const Record& champ);

    bool AreLoaded() const override { return RewardFeeConfigData != nullptr; }
    bool HasSufficientBalance(const gameContent::Costs& costs) const override;
    bool IsZeroBalance(const gameContent::Costs& costs) const override;

private:
    void LoadRewardFeeConfig();

    bool hadSummary_ = false;
};

}
