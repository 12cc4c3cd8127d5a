#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/character/ItemList.h"
#include "game/ui/popup/PopupBase.h"

namespace character {
class CharacterInfoAttributeView;
struct NftMarketplaceListingDto;
}

namespace marketplace {

class PassesSellInfo;

/// A pass that the player owns, and its sale.
class SellPassPopUp : public PopupBase {
public:
    /// With the pass, once the popup is gone.
    static inline Global<Event<const character::Item&>> OnPopupHideComplete;

    Ref<Label> title, descriptionText;
    Ref<Image> cardImage;
    std::vector<Ref<character::CharacterInfoAttributeView>> characterAttributeViews;
    Ref<Button> sellButton, cancelButton;
    Ref<PassesSellInfo> sellInfo;
    /// Holds `sellInfo`.
    Ref<CanvasGroup> sellOverlayGroup;

    static void Register();
    static Ref<SellPassPopUp> Open(const character::Item& pass);

    void OnCreated() override;
    void Hide(float delay) override;
    void OnHideCompleted() override;

    static std::string TitleOf(const std::string& characterType);
    /// The remote settings may have another one.
    static std::string DescriptionOf(const std::string& characterType);

private:
    void InitializePopup();
    void OnSellClicked();
    void OnCancel() { Hide(0); }
    void OnDelisted();
    void OnSold(const character::NftMarketplaceListingDto& listing);
    void DisplaySellOverlay(bool show, double duration);

    character::Item currentInfoData_;
    /// Of an earlier sale; each end of a sale brings another one.
    std::shared_ptr<character::NftMarketplaceListingDto> firstListing_;
};

}
