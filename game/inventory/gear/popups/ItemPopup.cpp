/*
 * Keeps an item popup from hiding twice, holds it open while an answer is awaited, and looks after
 * the highlighted balances header.
 */
#include "game/inventory/gear/popups/ItemPopup.h"

#include "engine/routine/Calls.h"
#include "game/bi/BiConstants.h"
#include "game/inventory/bi/CharacterInventoryBi.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/currency/ICurrencyHeader.h"
#include "game/ui/widgets/Patience.h"

namespace inventory {

void ItemPopup::Show(float delay) {
    isLeaving_ = false;
    PopupBase::Show(delay);
}

void ItemPopup::Hide(float delay) {
    // The flag is set before the base hides, so a second call does nothing until Show has cleared
    // it.
    if (!std::exchange(isLeaving_, true)) PopupBase::Hide(delay);
}

void ItemPopup::HoldUntilAnswer(const Ref<Button>& exit) {
    // Comes before the routine starts, because Hold stops patience_ and would otherwise end the
    // new wait at once.
    Hold();
    StartRoutine(patience_, CallAfter(Patience, [this, exit] {
                     LetGo();
                     SetInteractable(exit, true);
                 }));
}

void ItemPopup::Hold() {
    patience_.Stop();
    held_.emplace();
}

void ItemPopup::LetGo() {
    patience_.Stop();
    held_.reset();
}

void ItemPopup::HighlightHeader() {
    // Gives back the earlier header first, or its only reference would be overwritten and it would
    // stay highlighted.
    UnHighlightHeader();
    header_ = *ICurrencyHeader::Shown;
    if (header_) header_->HighlightCurrencyHeader(false);
}

void ItemPopup::UnHighlightHeader() {
    // The field is emptied in the same step, so the call on destruction does nothing after an
    // earlier one.
    if (auto header = std::exchange(header_, {})) header->UnhighlightCurrencyHeader(true);
}

std::string ItemPopup::EventNameOf(const std::string& triggerSource) {
    return ContainsIgnoreCase(triggerSource, "Inventory") ? CharacterInventoryBi::InventoryView : BiConstants::NFT_VIEW;
}

}
