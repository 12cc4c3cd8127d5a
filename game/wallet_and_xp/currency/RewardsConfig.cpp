/*
 * Finds the catalogue entry that describes a reward and reads icons, texts and templates from it.
 * Most questions go through `GetRewardData`, which settles NFTs and named loot boxes first, then
 * matches type and currency, and last tries the entry for remote collectibles. `GetRewardIcon`
 * follows shorter rules of its own. Entries are handed out as pointers into `m_RewardsData`, and a
 * few methods write to them, so what they change stays in the config for later calls.
 */
#include "game/wallet_and_xp/currency/RewardsConfig.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/core/content/BuiltIn.h"
#include "game/core/text/StringExtensions.h"
#include "game/core/time/TimeUtility.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"

namespace core {

// A missing catalogue is logged and returned as null, so callers have to check, as `SharedIcon`
// does.
std::shared_ptr<spinner::RewardsConfig> GameConfigData::GetRewardsConfigData() {
    const auto& config = BuiltIn::Shared<spinner::RewardsConfig>("settings/rewards");
    if (!config) CustomLogger::LogError("Rewards Config object missing!");
    return config;
}

}

namespace spinner {

namespace {

// The order of the entries is their priority. The pointer is good only until the vector is resized
// or replaced.
RewardData* First(std::vector<RewardData>& entries, const auto& fits) {
    auto found = std::ranges::find_if(entries, fits);
    return found != entries.end() ? &*found : nullptr;
}

bool IsOfType(const RewardData& entry, const Text& type) { return EqualsIgnoreCase(EnumName(entry.rewardType), type); }

}

std::shared_ptr<RewardsConfig> RewardsConfig::Shared() { return GameConfigData::GetRewardsConfigData(); }

std::shared_ptr<Sprite> RewardsConfig::SharedIcon(RewardType type, const Text& currencyType, const Text& lootBoxName) {
    auto shared = Shared();
    return shared ? shared->GetRewardIcon(type, currencyType, lootBoxName) : nullptr;
}

// An NFT for gear or a mint pass is answered by the entry of that type; with another character
// type it goes on to the general search as an NFT. A named loot box ends here either way: if no
// entry bears its name the result is null, with no second try by type.
RewardData* RewardsConfig::GetRewardData(const Text& type, const Text& currencyType, const Text& characterType,
                                         const Text& lootBoxName) {
    if (type.IsEmpty()) return nullptr;
    if (IsNFTReward(type) && IsGearReward(characterType)) return OfType(RewardType::Gear);
    if (IsNFTReward(type) && IsPassReward(characterType)) return OfType(RewardType::MintPass);
    if (IsLootBoxReward(type) && !lootBoxName.IsEmpty()) return LootBoxNamed(lootBoxName);

    // For deposits the caller's currency is ignored in the search in favour of the build's real
    // currency code, which is why `UpdateRealCurrencyIcon` can pass an empty one.
    std::string wanted =
        type == "DepositCurrency" ? GameConfigManager::Instance->GetRealCurrencyCode() : currencyType.Str();
    // An entry without `useCurrencyType` fits every currency of its type. It has to stand after
    // the entries for particular currencies, or it would be found before them.
    RewardData* found = First(m_RewardsData, [&](const RewardData& entry) {
        return IsOfType(entry, type) && (!entry.useCurrencyType || EqualsIgnoreCase(entry.currencyType, wanted));
    });
    return found ? found : OfRemoteCollectible(currencyType);
}

RewardData* RewardsConfig::GetRewardData(const WheelConfigModel::Slot& slot) {
    return OfReward(slot.rewardType, slot.currencyType, slot.reward);
}

RewardData* RewardsConfig::OfType(RewardType type) {
    return First(m_RewardsData, [&](const RewardData& entry) { return entry.rewardType == type; });
}

RewardData* RewardsConfig::LootBoxNamed(const Text& name) {
    return First(m_RewardsData, [&](const RewardData& entry) {
        return entry.rewardType == RewardType::LootBox && name == entry.displayName;
    });
}

// Without the reward's character type an NFT can't be told to be gear or a pass, and without its
// display name a loot box is found by type alone.
RewardData* RewardsConfig::OfReward(const Text& type, const Text& currencyType,
                                    const std::optional<gameContent::Reward>& reward) {
    if (!reward) return GetRewardData(type, currencyType);
    return GetRewardData(type, currencyType, EnumName(reward->CharacterType), reward->DisplayName);
}

// Serves currencies that are collectible and in the remote list but have no entry of their own;
// both conditions must hold.
RewardData* RewardsConfig::OfRemoteCollectible(const Text& currencyType) {
    const auto* icons = wallet_and_xp::CurrencyIconConfig::Instance();
    if (!icons->IsCurrencyTypeCollectible(currencyType) || !icons->IsInRemoteList(currencyType)) return nullptr;
    // Searched by display name, because the currency type is overwritten below and would not be
    // found again by it.
    RewardData* fallback =
        First(m_RewardsData, [](const RewardData& entry) { return EqualsIgnoreCase(entry.displayName, "DEFAULT"); });
    // One entry serves all such collectibles, so a pointer kept from an earlier call shows the
    // currency of the latest one.
    if (fallback) fallback->currencyType = currencyType;
    return fallback;
}

// The real currency's icon comes from the build's configuration and needs no entry. A virtual
// currency is matched by exact currency name, whatever the entry's reward type, and a named loot
// box by its name. For other types the first entry of the type decides and the currency plays no
// part.
std::shared_ptr<Sprite> RewardsConfig::GetRewardIcon(RewardType type, const Text& currencyType,
                                                     const Text& lootBoxName) {
    if (type == RewardType::DepositCurrency) return GameConfigManager::Instance->GetRealCurrencyIcon();
    const RewardData* found = nullptr;
    if (type == RewardType::VirtualCurrency)
        found = First(m_RewardsData, [&](const RewardData& entry) { return currencyType == entry.currencyType; });
    else if (type == RewardType::LootBox && !lootBoxName.IsEmpty())
        found = LootBoxNamed(lootBoxName);
    else
        found = OfType(type);
    return found ? found->icon : nullptr;
}

std::string RewardsConfig::GetRewardCollectionAnimTemplate(const Text& type, const Text& currencyType) {
    if (const RewardData* entry = GetRewardData(type, currencyType)) return entry->rewardCollectionAnimTemplate;
    CustomLogger::Log("Reward Anim Error",
                      fmt::format("[RewardsConfig] Failed to retrieve a rewardCollectionAnimTemplate for Type: {} "
                                  "CurrencyType: {}",
                                  type, currencyType));
    return "";
}

// The result points into the entry, so it shares that entry's lifetime.
const FinalRewardViewData* RewardsConfig::GetFinalRewardViewData(const Text& type, const Text& currencyType,
                                                                 const std::optional<gameContent::Reward>& reward) {
    const RewardData* entry = OfReward(type, currencyType, reward);
    return entry ? &entry->finalRewardViewData : nullptr;
}

const PaidSpinButtonViewData* RewardsConfig::GetPaidSpinButtonData(const Text& type, const Text& currencyType) {
    RewardData* entry = GetRewardData(type, currencyType);
    if (!entry) return nullptr;
    // Written into the entry, so the icon is borrowed once and later calls find it set.
    if (!entry->paidSpinButton.icon) entry->paidSpinButton.icon = entry->icon;
    return &entry->paidSpinButton;
}

std::string RewardsConfig::GetTemplate(const WheelConfigModel::Slot& slot) {
    const RewardData* entry = GetRewardData(slot);
    // The default covers both a reward without an entry and an entry without a template.
    return entry && !entry->slotTemplate.empty() ? entry->slotTemplate : m_DefaultTemplate;
}

// None means there is no entry; an entry with empty details gives an empty text instead.
Text RewardsConfig::DetailsString(const WheelConfigModel::Slot& slot) {
    const RewardData* entry = GetRewardData(slot);
    return entry ? Text(entry->details) : Text::None();
}

Text RewardsConfig::GetRewardDisplayName(RewardType type) {
    const RewardData* entry = OfType(type);
    return entry ? Text(entry->displayName) : Text::None();
}

Text RewardsConfig::CurrencyCodeToDisplayString(const Text& type) const {
    if (type.IsEmpty()) return "";
    for (const CurrencyCodeMap& map : m_CurrencyCodesToDisplayString)
        if (EqualsIgnoreCase(map.Type, type)) return map.displayString;
    return Text::None();
}

// Compares without regard to case, so "lootbox" comes back as "LootBox".
Text RewardsConfig::GetTypeForString(const Text& type) {
    const RewardData* found = First(m_RewardsData, [&](const RewardData& entry) { return IsOfType(entry, type); });
    return found ? Text(EnumName(found->rewardType)) : Text::None();
}

// Each placeholder is replaced by its text. For example, "Win {AMOUNT} {DISPLAYNAME}{OPTIONAL s}"
// with amount 2.5, name "Ticket" and no bold gives "Win 2.5 Tickets"; with amount 1 it gives "Win
// 1 Ticket", since the "s" needs more than 1.
std::string RewardsConfig::ToString(std::string_view detailString, const Text& currencyCode, float amount,
                                    float duration, bool useDurationMorH, const Text& displayName,
                                    bool boldAmount) const {
    const std::string number = ToText(amount, "#.##");
    // The cast drops the fraction: 90.7 becomes 90 seconds.
    const int seconds = static_cast<int>(duration);
    const std::pair<const char*, std::string> replacements[] = {
        {"{AMOUNT}", boldAmount ? StringExtensions::ToBold(number) : number},
        {"{DURATION}", useDurationMorH ? TimeUtility::SecondToMinOrHrString(seconds)
                                       : TimeUtility::SecondToMinutesOrHoursString(seconds)},
        {"{CURRENCYCODE}", CurrencyCodeToDisplayString(currencyCode).Str()},
        {"{DISPLAYNAME}", displayName.Str()},
        {"{OPTIONAL s}", amount > 1 ? "s" : ""},
    };
    std::string text(detailString);
    // Runs in the order of the table over the text filled so far, so a placeholder inside an
    // inserted value is filled too if its turn comes later.
    for (const auto& [placeholder, value] : replacements) text = Replace(text, placeholder, value);
    return text;
}

// Does nothing while there is no configuration manager or no entry for deposits. The message is
// changed in place: once the fixed name has been replaced, a further call finds nothing to replace
// unless the new name contains it, while the icon is set afresh each time.
void RewardsConfig::UpdateRealCurrencyIcon() {
    Ref<GameConfigManager> config = *GameConfigManager::Instance;
    RewardData* entry = config ? GetRewardData("DepositCurrency", "") : nullptr;
    if (!entry) return;
    entry->icon = config->GetRealCurrencyIcon();
    std::string& message = entry->popupInfo.message;
    message = Replace(message, "Pellmar Beta Token", config->GetRealCurrencyDisplayName(true));
}

}
