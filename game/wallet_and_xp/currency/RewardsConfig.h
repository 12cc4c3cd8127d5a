#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/wallet_and_xp/currency/RewardData.h"
#include "game/wallet_and_xp/currency/WheelConfigModel.h"

namespace spinner {

struct CurrencyCodeMap {
    std::string Type, displayString;
};
RECORD(CurrencyCodeMap, Type, displayString)

/// Turns a reward as the server describes it into its icon, names, texts and templates. It ships in
/// "settings/rewards.json". The first entry that fits counts; without one the answer is null, none or empty.
class RewardsConfig {
public:
    using RewardType = gameContent::RewardType;

    std::vector<RewardData> m_RewardsData;
    std::vector<CurrencyCodeMap> m_CurrencyCodesToDisplayString;
    /// With "{CURRENCYCODE}" and "{AMOUNT}".
    std::string paidSpinAmountFormat;
    /// The card on the wheel for an entry without its own.
    std::string m_DefaultTemplate;

    /// The build's own.
    static std::shared_ptr<RewardsConfig> Shared();
    /// `GetRewardIcon` of that one.
    static std::shared_ptr<Sprite> SharedIcon(RewardType type, const Text& currencyType = {},
                                              const Text& lootBoxName = {});

    /// A collectible that only the remote list names gets the entry "DEFAULT", which then takes its currency type.
    RewardData* GetRewardData(const Text& type, const Text& currencyType, const Text& characterType = {},
                              const Text& lootBoxName = {});
    RewardData* GetRewardData(const WheelConfigModel::Slot& slot);
    std::shared_ptr<Sprite> GetRewardIcon(RewardType type, const Text& currencyType = {}, const Text& lootBoxName = {});
    std::string GetRewardCollectionAnimTemplate(const Text& type, const Text& currencyType);
    const FinalRewardViewData* GetFinalRewardViewData(const Text& type, const Text& currencyType,
                                                      const std::optional<gameContent::Reward>& reward);
    /// One without an icon of its own takes the reward's.
    const PaidSpinButtonViewData* GetPaidSpinButtonData(const Text& type, const Text& currencyType);
    std::string GetTemplate(const WheelConfigModel::Slot& slot);
    Text DetailsString(const WheelConfigModel::Slot& slot);
    Text GetRewardDisplayName(RewardType type);
    /// Empty for an empty code, none for an unknown one.
    Text CurrencyCodeToDisplayString(const Text& type) const;
    /// The reward type's name as the catalogue spells it.
    Text GetTypeForString(const Text& type);

    static bool IsNFTReward(std::string_view rewardType) { return EqualsIgnoreCase(rewardType, "NFT"); }
    static bool IsGearReward(std::string_view characterType) { return characterType == "GEAR"; }
    static bool IsPassReward(std::string_view characterType) { return characterType == "MINT_PASS"; }
    static bool IsLootBoxReward(std::string_view rewardType) { return EqualsIgnoreCase(rewardType, "LootBox"); }

    /// Fills "{AMOUNT}", "{DURATION}", "{CURRENCYCODE}", "{DISPLAYNAME}" and "{OPTIONAL s}".
    std::string ToString(std::string_view detailString, const Text& currencyCode, float amount, float duration,
                         bool useDurationMorH, const Text& displayName, bool boldAmount) const;
    /// Gives the entry of deposits the icon and name of the build's real currency.
    void UpdateRealCurrencyIcon();

private:
    RewardData* OfType(RewardType type);
    RewardData* LootBoxNamed(const Text& name);
    RewardData* OfReward(const Text& type, const Text& currencyType, const std::optional<gameContent::Reward>& reward);
    RewardData* OfRemoteCollectible(const Text& currencyType);
};
RECORD(RewardsConfig, (m_RewardsData, "rewards"), (m_CurrencyCodesToDisplayString, "currencyCodes"),
       paidSpinAmountFormat, (m_DefaultTemplate, "defaultTemplate"))

}
