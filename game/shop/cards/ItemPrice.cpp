/*
 * Turns an item's cost into one kind of price with its text and colours, and paints it on a
 * button. `Of` works out the price from the item and the wallet as they are now, so it has to be
 * asked again when a balance changes.
 */
#include "game/shop/cards/ItemPrice.h"

#include "engine/ui/Shadow.h"
#include "game/ads/ISAdLocation.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Displays.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"
#include "game/wallet_and_xp/fees/WalletBalanceVerification.h"

namespace shop {

using gameContent::Reward;
using gameContent::RewardType;
using gameContent::ShopItemDto;

namespace {

constexpr Color TooDear{0.27f, 0.25f, 0.33f};

/// The edge below a button is a darker shade of it.
void PaintButton(const Ref<Image>& ground, Color color) {
    SetColor(ground, color);
    // The edge is optional, as is the ground itself.
    if (auto edge = ground ? ground->Get<Shadow>() : nullptr)
        edge->color = {color.r * 0.5f, color.g * 0.5f, color.b * 0.55f};
}

}

// The order of the checks decides: a video comes before a store price, and a store price before a
// missing cost, since an item sold by the store may have no cost list.
ItemPrice ItemPrice::Of(const ShopItemDto& item) {
    const Reward* cost = item.CostList() && !item.CostList()->empty() ? &item.CostList()->front() : nullptr;
    if (cost && cost->RewardType == RewardType::WatchAds) {
        auto place = ads::FindAdLocation(ads::ISAdLocation::shopitem_ad_fee);
        return {Kind::Video, place ? place->CtaText : "FREE", *cost};
    }
    if (item.IsIapItem()) return {Kind::Store, item.GetIAPPrice().Str()};
    if (!cost) return {};
    if (cost->Amount <= 0) return {Kind::Free, "FREE"};
    // The whole list is checked, not just the line shown. With a cost of 100 of one currency and 5
    // of another, the button says 100 but is too dear if the 5 are missing.
    bool isCovered = wallet_and_xp::WalletBalanceVerification::HasSufficientBalance(*item.CostList());
    return {Kind::Currency, ToText(cost->Amount), *cost, !isCovered};
}

Color ItemPrice::Ground() const {
    // An item without a price looks like one that is too dear, but only the latter gets the
    // warning colour for its text.
    if (kind == Kind::None || isTooDear) return TooDear;
    if (kind == Kind::Free) return Tone::Good();
    return kind == Kind::Video ? Tone::Accent() : Tone::Gold();
}

Color ItemPrice::TextColor() const { return isTooDear ? Tone::Bad() : TextColorOn(Ground()); }

void ItemPrice::ShowOn(const Ref<Label>& label, const Ref<Image>& icon, const Ref<Image>& ground) const {
    SetText(label, text);
    SetColor(label, TextColor());
    PaintButton(ground, Ground());
    // A price for free or from the store has no currency, so the icon of a former price must go.
    SetVisible(icon, currency.has_value());
    if (!icon || !currency) return;
    Reward shown = *currency;
    wallet_and_xp::CurrencyIconConfig::Instance()->LoadCurrencyIcon(shown, icon);
}

}
