/*
 * Dresses one slice of the wheel from its configuration. SetupSlot works out the angles and the
 * background itself, then hands the same configuration to three setters for amount, duration and
 * icon, each of which returns at once if its view is absent. Amounts take one of two paths: a
 * count of items for gear and loot boxes, or a formatted sum for the rest.
 */
#include "game/spinner/wheel/Slot.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/core/time/TimeUtility.h"
#include "game/ui/OptionalParts.h"
#include "game/wallet_and_xp/WalletUtility.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace spinner {

namespace {

using wallet_and_xp::WalletUtility;

bool CountsItems(const WheelConfigModel::Slot& slot) {
    if (!slot.reward) return false;
    bool isGear = RewardsConfig::IsNFTReward(slot.rewardType.Str()) &&
                  RewardsConfig::IsGearReward(EnumName(slot.reward->CharacterType));
    return isGear || RewardsConfig::IsLootBoxReward(slot.rewardType.Str());
}

/// Only a broken amount has decimals.
std::string AmountText(double amount) {
    // An amount of 2.5 asks for decimals and 3 doesn't. The last flag turns on at 10,000, so 9,999
    // goes without it.
    return WalletUtility::ConvertPrizeToString(Decimal::From(amount), amount != std::floor(amount),
                                               WalletUtility::USD_CURRENCY, false, amount >= 10000);
}

}

void Slot::SetupSlot(int slotIndex, int slotsCount, const WheelConfigModel::Slot& slot, SceneObject& parent,
                     Color color) {
    Owner().SetParent(&parent);
    Owner().name = Fill("Slot_{0} {1} {2}", slotIndex + 1, slot.rewardType.Str(), slot.currencyType.Str());

    float degrees = 360.0f / static_cast<float>(slotsCount), begin = degrees * static_cast<float>(slotIndex);
    _backgroundImage->type = Image::Type::Filled;
    _backgroundImage->fillAmount = degrees / 360;
    _backgroundImage->GetRect().SetSize(Vec2(Diameter));
    // With 8 slices, slice 2 begins at 90 degrees and is 45 wide. The image is turned to the
    // slice's end at 135, and its fill of one eighth covers the way back to 90.
    _backgroundImage->Place().SetLocalEuler({0, 0, begin + degrees});
    // For that same slice the middle is at 112.5. The extra 90 takes the x axis from the right to
    // the top, where the slices begin.
    m_item->transform.SetLocalEuler({0, 0, begin + degrees / 2 + 90});

    SetVisible(_raysContainer, slot.isJackpot);
    // A jackpot without its own sprite falls back to the slice's usual colour, while the sprite is
    // shown without that tint.
    bool isGilded = slot.isJackpot && _jackpotBGSprite;
    if (isGilded) _backgroundImage->sprite = _jackpotBGSprite;
    _backgroundImage->color = isGilded ? Color() : color;

    SetAmount(slot);
    SetDuration(slot.duration);
    SetIcon(slot);
}

void Slot::SetAmount(const WheelConfigModel::Slot& slot) {
    if (!m_AmountView) return;
    // A count replaces the whole text, so the pattern's currency tag goes with it.
    if (CountsItems(slot)) return m_AmountView->SetText(ToText(slot.reward->Amount));
    bool isTicket = slot.currencyType == GameConfigManager::Instance->GetTicketCurrency();
    std::string code = isTicket ? "" : m_RewardsConfig->CurrencyCodeToDisplayString(slot.currencyCode).Str();
    std::string text = Replace(m_AmountView->GetText(), "{AMOUNT}", AmountText(slot.amount));
    m_AmountView->SetText(Replace(text, "{CURRENCYCODE}", code));
}

void Slot::SetDuration(float seconds) {
    if (!m_DurationView) return;
    std::string duration = TimeUtility::SecondToMinOrHrString(static_cast<int>(seconds));
    m_DurationView->SetText(Replace(m_DurationView->GetText(), "{DURATION}", duration));
}

void Slot::SetIcon(const WheelConfigModel::Slot& slot) {
    if (!_currencyIcon) return;
    if (const RewardData* entry = m_RewardsConfig->GetRewardData(slot)) {
        const MultiplierThreshold& step = entry->GetThreshold(slot.amount);
        bool isPlain = !step.icon || RewardsConfig::IsLootBoxReward(slot.rewardType.Str());
        // Loot boxes keep the entry's own icon whatever the amount, and so does a step without an
        // icon. The size comes from the step in either case.
        _currencyIcon->sprite = isPlain ? entry->icon : step.icon;
        _currencyIcon->GetRect().SetSize(step.iconSize);
    }
    // This comes after the configured icon, so that a collectible currency's remote icon can take
    // its place.
    const auto* icons = wallet_and_xp::CurrencyIconConfig::Instance();
    if (!slot.currencyType.IsEmpty() && icons->IsCurrencyTypeCollectible(slot.currencyType))
        icons->SetRemoteCurrencyIcon(slot.currencyType, _currencyIcon);
}

}
