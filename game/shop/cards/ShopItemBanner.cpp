/*
 * Joins an item's own labels and the label of its state into one ribbon. The component sits on the
 * card and the ribbon is a child that it shows or hides, so it can still be called while the
 * ribbon is hidden. `Initialize` has to come first, since the other methods read the item that it
 * stores.
 */
#include "game/shop/cards/ShopItemBanner.h"

#include "engine/text/Strings.h"
#include "game/shop/ShopHandler.h"
#include "game/ui/build/Build.h"

namespace shop {

using State = ShopSpecialItemState;

Ref<ShopItemBanner> ShopItemBanner::Make(SceneObject& card) {
    constexpr float Height = 40;
    SceneObject& edge = Pin(Row(card), {0, 1}, {0, Height}, {0, 10});
    edge.name = "Banner";
    // It is pinned to the left corner with a width of 0; this anchor stretches it across the card.
    edge.Get<Rect>()->anchorMax.x = 1;
    edge.SetActive(false);
    SceneObject& ribbon = Row(edge, {.color = Tone::Bad(), .align = Align::Center});
    ribbon.Get<Image>()->catchesTouches = false;
    return card.Add<ShopItemBanner>([&](ShopItemBanner& banner) {
        banner.newBanner = &edge;
        banner.bannerText = WriteLine(ribbon, "", Small);
        banner.bannerText->bold = true;
        banner.bannerText->margins.left = banner.bannerText->margins.right = 14;
        FixSize(banner.bannerText, {-1, Height});
    });
}

void ShopItemBanner::Initialize(const Item& itemData, State state, bool additionalConditionMet) {
    itemData_ = itemData;
    // For `NEW` the shop's record of new items decides, and the caller's condition isn't used.
    NewBannerInfo::Initialize(state == State::NEW ? ShopHandler::Instance()->IsNewShopItem(*itemData)
                                                  : additionalConditionMet);
    UpdateBannerState(state);
}

void ShopItemBanner::UpdateBannerState(State state) {
    itemStateText_ = StateLabel(state);
    std::vector<std::string> labels;
    if (const auto* look = itemData_->UiMetaData()) labels = look->Labels;
    labels.push_back(itemStateText_);
    // A state without a label adds an empty text. Removed here, it leaves no separator behind:
    // "HOT" with `LABELS_ONLY` gives "HOT", and with `LOW_STOCK` and 3 in stock "HOT | ONLY 3
    // LEFT".
    std::erase(labels, "");
    if (labels.empty()) return SetBannerVisibility(false);
    SetBannerText(Join(labels, CUSTOM_LABELS_SEPARATOR));
}

std::string ShopItemBanner::StateLabel(State state) const {
    if (state == State::NEW) return "NEW";
    if (state == State::LOW_STOCK) return Fill(LOW_STOCK_FORMAT, itemData_->StockQuantity);
    return state == State::ENDING_SOON ? ENDING_SOON : "";
}

void ShopItemBanner::MarkSeen() {
    // An item counts as seen only if its ribbon was really on screen; one on a hidden page keeps
    // its mark.
    if (!newBanner || !newBanner->ActiveInHierarchy()) return;
    SetBannerVisibility(false);
    ShopHandler::Instance()->ClearNewShopItemId(ToText(itemData_->Id));
}

}
