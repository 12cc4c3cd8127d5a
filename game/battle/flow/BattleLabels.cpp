/*
 * Builds the short labels that show an entry fee or a reward, each amount led by an inline sprite
 * where sprite data is given. The public overloads take an event, a reward list or bare numbers
 * and reduce the currencies in it to one `Amounts`, while a `Style` says how to draw them.
 * `JoinAmounts` then puts the parts in order, and `RewardLabel` adds the bonus and the "-" for no
 * reward. Nothing is kept between calls.
 */
#include "engine/text/Strings.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/ui/currency/CurrencyTextSpriteData.h"
#include "game/wallet_and_xp/WalletUtility.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace battle {

using namespace gameContent;
using wallet_and_xp::WalletUtility;

namespace {

using Sprites = BattleUtility::Sprites;

// Sums per currency. Several callers fill it by position, so the order cash, ticket, coin, bonus
// must stay as it is.
struct Amounts {
    Decimal cash, ticket, coin, bonus;

    // Matches by containment rather than equality, so a longer type that includes the configured
    // name still counts. The two tests are independent, and a type that matches neither adds
    // nothing.
    void Add(const std::vector<VirtualEntryFee>& amounts) {
        for (const VirtualEntryFee& amount : amounts) {
            std::string type = ToUpper(amount.CurrencyType);
            if (Contains(type, GameConfigManager::Instance->GetTicketCurrency())) ticket += amount.AmountValue();
            if (Contains(type, GameConfigManager::Instance->GetVirtualCurrency())) coin += amount.AmountValue();
        }
    }
};

struct Style {
    Sprites sprites;
    bool withAmounts = true, abbreviated = true, isCryptoGame = false;

    // The member pointer chooses the sprite. Without sprite data the icon is an empty string,
    // which leaves a label of plain numbers.
    std::string Icon(InlineTextSpriteData CurrencyTextSpriteData::* kind) const {
        if (!sprites) return "";
        sprites->Initialize();
        return (sprites->*kind).GetFormat();
    }
    // The sprite also decides how the number is written: only the cash sprite marks the amount as
    // real money, and for a crypto game the flag after the currency is false even then.
    std::string Part(InlineTextSpriteData CurrencyTextSpriteData::* kind, Decimal amount) const {
        if (!withAmounts) return Icon(kind);
        bool isReal = kind == &CurrencyTextSpriteData::cashSpriteData;
        return Icon(kind) + WalletUtility::ConvertPrizeToString(amount, isReal, WalletUtility::USD_CURRENCY,
                                                                isReal && !isCryptoGame, abbreviated);
    }
};

/// Those above 0. Tickets stand between cash and coins, but behind coins where there is no cash.
std::string JoinAmounts(const Amounts& amounts, const std::string& separator, const Style& style) {
    // Amounts of zero or less give no part, so a set without any joins to an empty string.
    // `GetEntryFeeText` relies on that to choose its fallback.
    std::vector<std::string> parts;
    if (amounts.cash > 0) parts.push_back(style.Part(&CurrencyTextSpriteData::cashSpriteData, amounts.cash));
    if (amounts.ticket > 0) parts.push_back(style.Part(&CurrencyTextSpriteData::ticketSpriteData, amounts.ticket));
    // Only cash and tickets can be in the list by now. With 2 tickets and 100 coins the coins go
    // in front; with 5 in cash as well the order is cash, tickets, coins.
    if (amounts.coin > 0)
        parts.insert(amounts.cash > 0 ? parts.end() : parts.begin(),
                     style.Part(&CurrencyTextSpriteData::coinSpriteData, amounts.coin));
    return Join(parts, separator);
}

// The bonus comes last, as a bare number without a sprite, even when the style leaves amounts out.
// `GetRewardText` compares with the same "-", so both must change together.
std::string RewardLabel(const Amounts& amounts, const std::string& separator, const Style& style) {
    bool hasAny = amounts.cash > 0 || amounts.ticket > 0 || amounts.coin > 0;
    std::string label = hasAny ? JoinAmounts(amounts, separator, style) : "-";
    return amounts.bonus > 0 ? fmt::format("{}{}{}Bonus\nCash", label, separator, amounts.bonus) : label;
}

// Adds each range once, without multiplying by the places it covers: winnings of 10 and 5 in two
// ranges make 15 in cash.
Amounts RewardsOf(const BattleEvent& event) {
    Amounts sum;
    for (const RangedReward& range : event.RewardList()) {
        sum.Add(range.virtualRewards);
        // Virtual rewards are already added above, so a range without real money still counts.
        if (!range.realReward) continue;
        if (const auto& winning = range.realReward->winningAmount) sum.cash += winning->Amount();
        if (const auto& bonus = range.realReward->bonusAmount) sum.bonus += bonus->Amount();
    }
    return sum;
}

/// Shards, gems and their like have pictures of their own; null for coins and tickets.
std::shared_ptr<Sprite> OtherCurrency(const RewardsList& reward) {
    // Compares for equality, unlike `Amounts::Add`.
    const GameConfigManager& config = **GameConfigManager::Instance;
    bool isUsual =
        reward.currencyType == config.GetVirtualCurrency() || reward.currencyType == config.GetTicketCurrency();
    return isUsual ? nullptr : spinner::RewardsConfig::SharedIcon(RewardType::VirtualCurrency, reward.currencyType);
}

// The sprite data here is a blank one that only wraps the picture's name, so this works without
// the caller's sprites. The amount is never abbreviated.
std::string WithPicture(const Sprite& picture, Decimal amount) {
    return ui::InlineTextSpriteData{}.GetFormat(picture.name) + amount.ToString();
}

bool IsCryptoApp() { return GameConfigManager::Instance->IsCryptoApp(); }

}

// An event without a real fee counts as 0 in cash; with no virtual fee either, the label is
// "FREE".
std::string BattleUtility::GetEntryFeeText(const BattleEvent& battleEvent, Sprites currencySpriteData) {
    Amounts fee{.cash = battleEvent.entryFee() ? battleEvent.entryFee()->AmountValue() : 0};
    fee.Add(battleEvent.virtualEntryFees());
    return GetEntryFeeText(fee.cash, fee.ticket, fee.coin, IsCryptoApp(), 0, currencySpriteData);
}

// Unlike the overload for an event, this passes true for `isCryptoGame` whatever the app is.
std::string BattleUtility::GetEntryFeeText(const gameContent::EntryFee* realFee,
                                           const std::vector<VirtualEntryFee>& virtualFees,
                                           Sprites currencySpriteData) {
    Amounts fee{.cash = realFee ? realFee->AmountValue() : 0};
    fee.Add(virtualFees);
    return GetEntryFeeText(fee.cash, fee.ticket, fee.coin, true, 0, currencySpriteData);
}

std::string BattleUtility::GetEntryFeeText(Decimal cashFee, Decimal ticketFee, Decimal coinFee, bool isCryptoGame,
                                           Decimal cpPoint, Sprites currencySpriteData) {
    Style style{.sprites = currencySpriteData, .isCryptoGame = isCryptoGame};
    std::string label = JoinAmounts({cashFee, ticketFee, coinFee}, " + ", style);
    // The points matter only when no other fee is above zero: 20 points beside 5 coins are not
    // shown, 20 points alone are.
    if (!label.empty()) return label;
    return cpPoint > 0 ? style.Part(&CurrencyTextSpriteData::cpSpriteData, cpPoint) : "FREE";
}

std::string BattleUtility::GetRewardText(const BattleEvent& battleEvent, const std::string& separator,
                                         Sprites currencySpriteData) {
    return RewardLabel(RewardsOf(battleEvent), separator,
                       {.sprites = currencySpriteData, .isCryptoGame = IsCryptoApp()});
}

std::string BattleUtility::GetRewardText(const std::vector<RewardsList>& rewardList, const std::string& separator,
                                         Sprites currencySpriteData, bool includeAbbrevation) {
    using enum RewardType;
    using Kinds = CurrencyTextSpriteData;
    Style style{.sprites = currencySpriteData, .abbreviated = includeAbbrevation, .isCryptoGame = IsCryptoApp()};
    Amounts sum;
    // Extras gather in the order of the list and run together with nothing between them; the
    // separator stands only between them and the currencies.
    std::string extras;
    for (const RewardsList& reward : rewardList) {
        Decimal amount = Decimal::From(reward.amount);
        bool isCoin = reward.currencyType == GameConfigManager::Instance->GetVirtualCurrency();
        // The daily type wins when it is set; `rewardType` counts only where the daily one is
        // `NoReward`.
        switch (reward.dailyRewardType != NoReward ? reward.dailyRewardType : reward.rewardType) {
            case VirtualCurrency:
                // Without a picture the amount joins the sums, where whatever isn't the virtual
                // currency counts as tickets.
                if (auto picture = OtherCurrency(reward))
                    extras += WithPicture(*picture, amount);
                else
                    (isCoin ? sum.coin : sum.ticket) += amount;
                break;
            case LootBox:
                // A loot box without a picture is left out of the label altogether.
                if (auto picture = spinner::RewardsConfig::SharedIcon(LootBox, {}, reward.DisplayName))
                    extras += WithPicture(*picture, amount);
                break;
            case DepositCurrency:
                sum.cash += amount;
                break;
            case BonusCurrency:
                sum.bonus += amount;
                break;
            case XPMultiplier:
                extras += style.Icon(&Kinds::XpMultiplierSpriteData) + amount.ToString() + "x";
                break;
            case AbsoluteXP:
                extras += style.Icon(&Kinds::XpSpriteData) + amount.ToString();
                break;
            case VirtualCurrencyMultiplier:
                extras += style.Icon(&Kinds::coinMultiplierSpriteData) + amount.ToString() + "x";
                break;
            case NFT:
                // Other kinds of NFT add nothing to the label.
                if (reward.CharacterType == RewardCharacterType::GEAR)
                    extras += style.Icon(&Kinds::gearSpriteData) + amount.ToString();
                break;
            default:
                break;
        }
    }
    std::string currencies = RewardLabel(sum, separator, style);
    if (extras.empty()) return currencies;
    // Drops the "-" when extras are all there is: a lone double XP reads "2x" after its icon, not
    // "-" and then "2x".
    return currencies == "-" ? extras : currencies + separator + extras;
}

std::string BattleUtility::GetRewardText(Decimal cashReward, Decimal ticketReward, Decimal coinReward,
                                         Decimal bonusReward, bool isCryptoGame,
                                         const std::string& separatorBtwCurrency, const std::string&,
                                         Sprites currencySpriteData, bool includeAbbrevation) {
    return RewardLabel(
        {cashReward, ticketReward, coinReward, bonusReward}, separatorBtwCurrency,
        {.sprites = currencySpriteData, .abbreviated = includeAbbrevation, .isCryptoGame = isCryptoGame});
}

// Needs sprite data: without it each part is empty and only the separators are left between them.
std::string BattleUtility::GetRewardIcons(const BattleEvent& battleEvent, const std::string& separator,
                                          Sprites currencySpriteData) {
    return RewardLabel(RewardsOf(battleEvent), separator, {.sprites = currencySpriteData, .withAmounts = false});
}

// The unnamed parameters have no effect on the label.
std::string BattleUtility::GetRewardIcons(Decimal cashReward, Decimal ticketReward, Decimal coinReward,
                                          Decimal bonusReward, bool, const std::string& separatorBtwCurrency,
                                          const std::string&, Sprites currencySpriteData) {
    return RewardLabel({cashReward, ticketReward, coinReward, bonusReward}, separatorBtwCurrency,
                       {.sprites = currencySpriteData, .withAmounts = false});
}

}
