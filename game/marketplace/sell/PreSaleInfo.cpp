/*
 * Keeps the price that a seller types. Each change is read into a SellPrice, shown by ShowPrice
 * and then announced by an event; SetPrice takes the same way without the event.
 */
#include "game/marketplace/sell/PreSaleInfo.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/marketplace/sell/SellHeader.h"
#include "game/marketplace/sell/SellPrice.h"

namespace marketplace {

void PreSaleInfo::OnCreated() {
    youReceiveInputField->onChanged.Add(this, &PreSaleInfo::OnYouReceiveInputChanged);
    youReceiveInputField->onDeselected.Add(this, &PreSaleInfo::OnDeselectYouReceiveInput);
}

void PreSaleInfo::Initialize(const character::Item& record) {
    bool isSame = currentModelInfoData_ && currentModelInfoData_->characterId == record->characterId;
    currentModelInfoData_ = record;
    isFirstHeader_ = true;
    // ShowPrice reads the current record for the buyer's price, so the record must be set before
    // this. Another item starts at 0.
    SetPrice(isSame ? youReceiveValue_ : 0);
    feeText->text = SellPrice::FeeText(*record);
}

void PreSaleInfo::Show(const SellState& state) {
    youReceiveInputField->interactable = state.canType;
    if (!state.canType) youReceiveInputField->Release();
    if (!state.isSellable) youReceiveInputField->SetTextSilently("N/A");
    // The first header after Initialize appears at once, later ones fade.
    ShowHeader(headerInfoText, state, !std::exchange(isFirstHeader_, false));
}

void PreSaleInfo::OnYouReceiveInputChanged(const std::string& text) {
    ShowPrice(SellPrice::Read(text));
    OnYouReceiveValueChanged();
}

void PreSaleInfo::ShowPrice(const SellPrice& price) {
    youReceiveValue_ = price.amount;
    // Set silently, or the corrected text would count as typing and come back here.
    youReceiveInputField->SetTextSilently(price.text);
    salePriceText->text = SellPrice::SaleText(*currentModelInfoData_, youReceiveValue_);
}

}
