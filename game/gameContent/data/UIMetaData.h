#pragma once

#include <string>
#include <vector>

#include "game/core/data/RewardsList.h"

namespace gameContent {

/// How a shop item is shown. The paths of pictures may be empty.
struct UIMetaData {
    Text ProductCategory;
    Text Title;
    /// What a loot box holds for sure.
    std::vector<Reward> GuaranteedItemList;
    /// The sections of the shop that have it.
    Text Placement;
    int32_t ItemRank = 0;
    Text ImageUrl;
    Text BundleSize;
    Text SmallImageUrl;
    Text CardType;
    std::vector<std::string> Labels;
    Text BannerImageUrl;
    Text RibbonHexColor, RibbonTitle, Subtitle, BuyCta, TermsConditions, PopupInfo, InfoTitle, InfoCta, Popup_Bg;
    bool HideTimer = false;
    bool ForceInvisible = false;
    /// JSON text of a loot box's drop rates.
    Text DropsInfo;
    Text NewBannerImageUrl;
    /// "Low stock", "ending soon" or "new" follows the item's own labels.
    bool ShowAutoLabels = false;
    /// Set by live offers.
    bool ShouldShowCloseButton = true;
    Text WidgetImageUrl;
};
RECORD(UIMetaData, (ProductCategory, "productCategory"), (Title, "title"), (GuaranteedItemList, "guaranteedItemList"),
       (Placement, "placement"), (ItemRank, "itemRank"), (ImageUrl, "imageUrl"), (BundleSize, "bundleSize"),
       (SmallImageUrl, "smallImageUrl"), (CardType, "cardType"), (Labels, "labels"), (BannerImageUrl, "bannerImageUrl"),
       (RibbonHexColor, "ribbonHexColor"), (RibbonTitle, "ribbonTitle"), (Subtitle, "subtitle"), (BuyCta, "buy_cta"),
       (TermsConditions, "terms"), (PopupInfo, "popup_info"), (InfoTitle, "info_title"), (InfoCta, "info_cta"),
       (Popup_Bg, "popup_bg"), (HideTimer, "hideTimer"), (ForceInvisible, "forceInvisible"), (DropsInfo, "dropsInfo"),
       (NewBannerImageUrl, "newBannerImageUrl"), (ShowAutoLabels, "showAutoLabels"), (WidgetImageUrl, "widgetImageUrl"))

}
