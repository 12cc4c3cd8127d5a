/*
 * Declares the popup that sells a pass: it only supplies texts, a section name and a template, and
 * leaves the whole flow to the base class.
 */
#pragma once

#include "game/marketplace/buy/MarketplaceItemPurchasePopupBase.h"

namespace marketplace {

/// A recruit pass for sale.
class MarketplacePassItemPopup : public MarketplaceItemPurchasePopupBase {
public:
    // Register and Open both use this name, so the two stay in step.
    static constexpr const char* Template = "marketplace/buy_pass";
    static void Register();

protected:
    std::string GetBuyOnOpenSeaText() const override { return "Buy Pass\non OpenSea?"; }
    std::string GetBuyTitleText() const override { return "BUY THIS PASS?"; }
    std::string GetTransactionSuccessfulDescriptionText() const override { return "Congratulations!"; }
    std::string GetTransactionFailedDescriptionAlreadySoldText() const override {
        return "This pass has already been sold.";
    }
    std::string GetBiSectionName() const override;
};

}
