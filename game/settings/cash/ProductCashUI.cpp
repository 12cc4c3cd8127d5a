/*
 * Builds a tappable card for one cash product and fills it in. Make leaves the card hidden,
 * Initialize writes the product into it and shows it, and a tap hands the stored product to
 * OnTapped. Initialize can run again with another product.
 */
#include "game/settings/cash/ProductCashUI.h"

#include "game/core/payment/CurrencyUtility.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace settings {

Ref<ProductCashUI> ProductCashUI::Make(SceneObject& parent, bool isFeatured) {
    SceneObject& box = Column(
        parent, {.gap = 8, .inset = 20, .color = isFeatured ? Tone::Quiet() : Tone::Card(), .align = Align::Center});
    box.SetActive(false);
    return box.Add<ProductCashUI>([&](ProductCashUI& card) {
        // A plain card keeps highlightGo and highlightLabel unset, so Initialize touches them only
        // through SetText and SetVisible.
        if (isFeatured) {
            card.highlightGo = &Centered(box);
            card.highlightLabel = Pill(*card.highlightGo, "", Tone::Gold());
        }
        Icon(Centered(box), isFeatured ? "money_bag" : "cash", isFeatured ? 150 : 80);
        card.cardName = WriteLine(box, "", isFeatured ? Large : Small);
        card.amountText = WriteLine(box, "", Title, Tone::Gold());
        card.bonusOfferText = Write(box, "", isFeatured ? Normal : Small);
        card.bonusGo = &card.bonusOfferText->Owner();
        MakeTappable(box)->onClick.Add(&card, &ProductCashUI::HandleClicked);
    });
}

void ProductCashUI::Initialize(const ProductCashItem& product) {
    item = product;
    std::string symbol = CurrencyUtility::GetCurrencySymbol(item.currency.Str());
    amountText->text = symbol + ToText(item.amount);
    SetText(cardName, item.name);
    if (!item.highlightLabel.IsEmpty()) SetText(highlightLabel, item.highlightLabel);
    SetVisible(highlightGo, !item.highlightLabel.IsEmpty());

    // A fixed offer goes before a percentage: offerAmount 5 with offerPercent 20 shows the symbol
    // and 5, offerAmount 0 shows 20%. Below 1 a fixed amount counts as none.
    bool isFixed = item.offerAmount >= 1, hasBonus = isFixed || item.offerPercent > 0;
    std::string bonus = isFixed ? symbol + ToText(item.offerAmount) : ToText(item.offerPercent) + "%";
    SetText(bonusOfferText, hasBonus ? "+" + bonus + "\nBonus Cash" : "");
    SetVisible(bonusGo, hasBonus);
    Owner().SetActive(true);
}

}
