#pragma once

#include "game/character/ItemList.h"
#include "game/marketplace/sell/SellState.h"

namespace character {
struct NftMarketplaceListingDto;
}

namespace marketplace {

class ListedInfo;
class ListingButtonInfo;
class PreSaleInfo;

/// Leads the owner of a champ or pass through its sale: a price, a confirmation, the listing, a new price.
class SellInfoBase : public Component {
public:
    /// After a press the button takes no other one for so long.
    static constexpr float BUTTON_DISABLE_TIMER = 0.5f;

    std::string TriggerSource;
    Ref<PreSaleInfo> preSaleInfo;
    Ref<ListedInfo> listedInfo;
    Ref<ListingButtonInfo> listingButtonInfo;

    void Initialize(const character::Item& record, const std::string& triggerSource);
    virtual void Reset();

    void OnCreated() override;

protected:
    const character::Item& Record() const { return record_; }
    Decimal TypedPrice() const;

    virtual void OnEndSaleClicked() = 0;
    /// Nobody can use what is for sale.
    virtual void UnequipOnListingComplete(const character::Item&) {}

    // What analytics hear. Passes say less.

    virtual void SendViewOpenBi() {}
    virtual void SendListingBi(const char*, const char*) {}
    virtual void SendEditingBi(const char* eventType, const char* eventValue, const std::string& error) = 0;
    virtual void SendListingEditClickBi() = 0;
    virtual void SendPriceTypedBi() {}
    void SendListingShownBi();
    /// As a change of the listing that the item has had, or as a new one.
    void SendBi(const char* eventType, const char* editingValue, const char* listingValue);

private:
    void SwitchButtonState();
    void HandleConfirmClick();
    void OnAnswer(const character::Item& item, bool isNewListing, int64_t code);
    void OnRefused(const character::Item& item, bool isNewListing, int64_t code);
    void HandleNftListedOnMarketplace(bool isNewListing);
    void HandleNftDelistedOnMarketplace();
    void OnYouReceiveValueChanged();

    bool HasNewListing() const;
    void ChangeState(SellButtonState state);
    void ShowListing(SellButtonState state);
    void Refresh(bool isAfterPress = false);

    character::Item record_;
    SellButtonState state_{};
    /// As it was shown last. Events don't say whose they are, but bring their item another one.
    std::shared_ptr<character::NftMarketplaceListingDto> knownListing_;
    bool isUnderWay_ = false, isPausing_ = false, isOpening_ = false;
    Running pause_;
};

}
