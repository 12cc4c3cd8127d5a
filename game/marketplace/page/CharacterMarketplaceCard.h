#pragma once

#include "game/inventory/champ/cards/CharacterInfoCardBase.h"

namespace marketplace {

/// A champ that a player offers. The player's own one leads to the end of its sale.
class CharacterMarketplaceCard : public character::CharacterInfoCardBase {
public:
    using Item = character::Item;

    static inline Global<Event<const Item&>> BuyButtonClicked;

    Ref<Button> buyButton;

    /// The row of a long list becomes a card.
    static void Fill(SceneObject& row);

    void Initialize(const Item& record) override;
    void RegisterEvents() override;
    void UnregisterEvents() override;
    void OnCardButtonClicked() override;
    void UpdateUI() override;
    void HandleEndSaleButtonClick() override;
    void UpdateBanner() override;
    /// Never a portrait that this phone has made.
    std::string GetCardBackgroundUrl(bool allowLocalRender, bool useTransparentImage) const override;

private:
    void OnBuyButtonClicked();
};

}
