/*
 * Declares the popup that sells a champ. It supplies the texts and the section name that the base
 * class asks for, and overrides the steps where stats, cosmetics and seller have to follow the
 * state. Register puts its template under the name that Open later asks for, so it has to run
 * before the first popup.
 */
#pragma once

#include "game/inventory/champ/cards/Toast.h"
#include "game/marketplace/buy/MarketplaceItemPurchasePopupBase.h"

namespace character {
class CharacterCosmeticsInfo;
class CharacterStatsInfo;
}

namespace marketplace {

/// A champ for sale, with what he can do.
class MarketplaceChampItemPopup : public MarketplaceItemPurchasePopupBase {
public:
    static constexpr const char* Template = "marketplace/buy_champ";
    static void Register();

    /// What is hidden once he is bought or gone.
    Ref<SceneObject> statsHolderGo;
    // Both panels are filled in InitializePopup without a check, so Fill has to set them.
    Ref<character::CharacterStatsInfo> statsInfo;
    Ref<character::CharacterCosmeticsInfo> cosmeticsInfo;
    // These may be absent.
    Ref<Button> copyAddressBtn;
    Ref<Label> sellerLabelText;
    Ref<character::Toast> toast;

    /// For templates.
    void Fill(PopupCard& card);

    void OnCreated() override;

protected:
    void InitializePopup(const Item& record, State initialState, const Response& responseData) override;
    void SetPurchaseState(State state) override;
    std::string GetBuyOnOpenSeaText() const override { return "Buy Dedarev Azoro\non OpenSea?"; }
    std::string GetBuyTitleText() const override { return "BUY THIS CHAMP?"; }
    std::string GetTransactionSuccessfulDescriptionText() const override {
        return "Congratulations!\nMeet your new Champ!";
    }
    std::string GetTransactionFailedDescriptionAlreadySoldText() const override {
        return "This champ has already been sold.";
    }
    std::string GetBiSectionName() const override;

private:
    void SetSellerLabel();
    void OnCopyAddressClicked();

    // Goes to Toast::ShowOnce by name together with the template, and is kept from one tap to the
    // next.
    Ref<character::Toast> toastInstance_;
};

}
