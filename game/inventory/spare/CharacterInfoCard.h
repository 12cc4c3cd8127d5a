#pragma once

#include "game/inventory/champ/cards/CharacterInfoCardBase.h"

namespace character {

/// A champ's card with all its buttons at hand, for the market and for a collection.
class CharacterInfoCard : public CharacterInfoCardBase {
public:
    static inline Global<Event<const Ref<CharacterInfoCard>&>> EquipButtonClicked;
    /// With the champ's display name.
    static inline Global<Event<const std::string&>> CardButtonClicked;
    static inline Global<Event<const Item&>> BuyButtonClicked;

    bool marketPlaceCard = false;
    // Each may be absent.
    Ref<Button> equipButton, cardButton, buyButton, copyAddressBtn;
    /// Marks the champ with whom the player plays.
    Ref<SceneObject> equippedParent;
    /// In which the seller's name is written.
    std::string sellerNameFont = "default";

    static Ref<CharacterInfoCard> Make(SceneObject& parent, bool marketPlaceCard);

    void Initialize(const Item& record) override;
    void Reset() override;
    void RegisterEvents() override;
    void UnregisterEvents() override;
    void UpdateUI() override;
    void UpdateBanner() override;
    void HandleEndSaleButtonClick() override;
    void HandleCharacterDeListedOnMarketplace() override;

private:
    std::string BannerText() const;
    void UpdateSelectedState();
    void SetActiveButtonState(bool active);
    void HandleCardClicked();
    void HandleEquipButtonClicked();
    void OnCopyAddressClicked();
};

}
