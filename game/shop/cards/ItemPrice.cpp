#include "game/shop/cards/ItemPrice.h"

#include "game/ui/OptionalParts.h"
#include "game/ui/build/Displays.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"
#include "game/wallet_and_xp/fees/WalletBalanceVerification.h"

namespace shop {

using gameContent::Reward;
using gameContent::RewardType;
using gameContent::ShopItemDto;

ItemPrice ItemPrice::Of(const ShopItemDto& item) {
    const Reward* cost = item.CostList() && !item.CostList()->empty() ? &item.CostList()->front() : nullptr;
    if (cost && cost->RewardType == RewardType::WatchAds) return {Kind::Video, "FREE", *cost};
    if (item.IsIapItem()) return {Kind::Store, item.GetIAPPrice().Str()};
    if (!cost) return {};
    if (cost->Amount <= 0) return {Kind::Free, "FREE"};
    bool isCovered = wallet_and_xp::WalletBalanceVerification::HasSufficientBalance(*item.CostList());
    return {Kind::Currency, ToText(cost->Amount), *cost, !isCovered};
}

Color ItemPrice::Ground() const {
    if (kind == Kind::None || isTooDear) return Tone::Quiet();
    if (kind == Kind::Free) return Tone::Good();
    return kind == Kind::Video ? Tone::Accent() : Tone::Gold();
}

Color ItemPrice::TextColor() const { return TextColorOn(Ground()); }

void ItemPrice::ShowOn(const Ref<Label>& label, const Ref<Image>& icon, const Ref<Image>& ground) const {
    SetText(label, text);
    SetColor(label, TextColor());
    SetColor(ground, Ground());
    SetVisible(icon, currency.has_value());
    if (!icon || !currency) return;
    Reward shown = *currency;
    wallet_and_xp::CurrencyIconConfig::Instance()->LoadCurrencyIcon(shown, icon);
}

}
