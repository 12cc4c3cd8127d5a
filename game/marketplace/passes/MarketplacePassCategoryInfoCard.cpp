/*
 * Turns a list row into a card for one kind of pass and opens the popup with its sellers on a tap.
 * The record given to Initialize stands for its whole group: the tap passes on its type and
 * category, not the pass itself.
 */
#include "game/marketplace/passes/MarketplacePassCategoryInfoCard.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/character/attributes/CharacterInfoPassNameAttributeView.h"
#include "game/marketplace/passes/BuyPassFromSellersPopUp.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/currency/PassConfig.h"

namespace marketplace {

void MarketplacePassCategoryInfoCard::Fill(SceneObject& row) {
    row.Add<MarketplacePassCategoryInfoCard>([&](MarketplacePassCategoryInfoCard& card) {
        card.cardButton = MakeTappable(row);
        card.cardImage = Icon(row, "", 120);
        SceneObject& texts = Grow(Column(row, {.gap = 6}));
        card.characterAttributeViews = {
            character::MakeAttributeRow<character::CharacterInfoPassNameAttributeView>(texts, Normal)};
        card.categoryText = WriteLine(texts, "", Normal, Tone::Gold());
        card.buyButton = FixSize(Tappable(row, "BUY", Tone::Gold()), {210, -1});
    });
}

void MarketplacePassCategoryInfoCard::OnCreated() {
    cardButton->onClick.Add(this, &MarketplacePassCategoryInfoCard::HandleCardClicked);
    // The button does the same as the rest of the card, so a change to the handler affects both.
    buyButton->onClick.Add(this, &MarketplacePassCategoryInfoCard::HandleCardClicked);
}

void MarketplacePassCategoryInfoCard::Initialize(const character::Item& record) {
    // Kept for a later tap. The record must not be null, as the next lines already read from it. A
    // second call replaces all that the first one showed, which lets a row be used again.
    currentInfoData_ = record;
    SetSprite(cardImage, wallet_and_xp::PassConfig::SharedIcon(record->characterType));
    categoryText->text = record->GetNftCategory();
    for (const auto& view : characterAttributeViews) view->SetAttributeData(record);
}

void MarketplacePassCategoryInfoCard::HandleCardClicked() {
    // Needs Initialize to have run, since there is no record to read from before.
    BuyPassFromSellersPopUp::Open(currentInfoData_->characterType, currentInfoData_->GetNftCategory());
}

}
