/*
 * Leads an item through its sale. The state_ field says which step is shown, and Refresh turns it,
 * with the record and the typed price, into what the panels and buttons show. Presses go through
 * SwitchButtonState, typing through OnYouReceiveValueChanged. A confirmed price is sent to the
 * server, whose answer arrives both as an event and through a callback. Either can find the panel
 * showing another item, so the handlers compare records or listings before they change anything.
 */
#include "game/marketplace/sell/SellInfoBase.h"

#include "engine/routine/Calls.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/marketplace/sell/ListedInfo.h"
#include "game/marketplace/sell/ListingButtonInfo.h"
#include "game/marketplace/sell/PreSaleInfo.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/ToastNotification.h"

namespace marketplace {

using character::CharactersModelInfoUseCase;
using character::Item;
using enum SellButtonState;

namespace {

/// To a player who has left the item's screen.
void TellRefusal(const Item& item, bool isNewListing, int64_t code) {
    // Its card says that it is for sale.
    if (isNewListing) (*CharactersModelInfoUseCase::NftDeListedOnMarketplaceEvent)();
    // Code 0 means that the server wasn't reached, so no refusal is named.
    if (code == 0) return CommonPopUps::ShowNoInternetPopup();
    SellButtonState error = isNewListing ? Listing_Error : UpdateListing_Error;
    // The state is built only for its header, so the price of 0 doesn't matter.
    ToastNotification::Show(SellState::Of(*item, error, 0, false).header, 3);
}

}

void SellInfoBase::OnCreated() {
    preSaleInfo->OnYouReceiveValueChanged.Add(this, &SellInfoBase::OnYouReceiveValueChanged);
    preSaleInfo->OnEntryLeft.Add(this, &SellInfoBase::SendPriceTypedBi);
    listingButtonInfo->listForSaleButton->onClick.Add(this, &SellInfoBase::SwitchButtonState);
    listingButtonInfo->endSaleButton->onClick.Add(this, &SellInfoBase::OnEndSaleClicked);
}

// Reset comes first, so that a panel moving on to another item doesn't hear the events twice. The
// record must be set before preSaleInfo and the reports use it.
void SellInfoBase::Initialize(const Item& record, const std::string& triggerSource) {
    Reset();
    record_ = record;
    TriggerSource = triggerSource;
    CharactersModelInfoUseCase::NftListedOnMarketplaceEvent->Add(this, &SellInfoBase::HandleNftListedOnMarketplace);
    CharactersModelInfoUseCase::NftDeListedOnMarketplaceEvent->Add(this, &SellInfoBase::HandleNftDelistedOnMarketplace);
    preSaleInfo->Initialize(record);
    isUnderWay_ = isPausing_ = false;
    // Keeps the listing's header from fading in while the panel is being opened.
    isOpening_ = true;
    SendViewOpenBi();
    SellButtonState state = SellState::OpeningOf(*record);
    if (state == UpdateListing)
        ShowListing(state);
    else
        ChangeState(state);
    isOpening_ = false;
}

// The first Initialize calls this before any handler has been added.
void SellInfoBase::Reset() {
    CharactersModelInfoUseCase::NftListedOnMarketplaceEvent->Remove(this, &SellInfoBase::HandleNftListedOnMarketplace);
    CharactersModelInfoUseCase::NftDeListedOnMarketplaceEvent->Remove(this,
                                                                      &SellInfoBase::HandleNftDelistedOnMarketplace);
}

Decimal SellInfoBase::TypedPrice() const { return preSaleInfo->Price(); }

// What the player does.

void SellInfoBase::SwitchButtonState() {
    // The usual round is ListForSale, Confirm, UpdateListing and back to ListForSale. Confirm
    // doesn't change state_ itself: the answer does, and until then isUnderWay_ marks the wait. In
    // the two error states a press does nothing; typing leads out of them.
    switch (state_) {
        case ListForSale:
            SendBi("click", "update_listing", "list_for_sale");
            state_ = Confirm;
            break;
        case Confirm:
            HandleConfirmClick();
            break;
        case UpdateListing:
            // Editing starts from the price now asked, or 0 if there is none. SetPrice raises no
            // event, so it isn't taken for typing.
            preSaleInfo->SetPrice(SellState::AskedPrice(*record_).value_or(0));
            SendListingEditClickBi();
            state_ = ListForSale;
            break;
        case Done:
            state_ = UpdateListing;
            SendListingShownBi();
            break;
        default:
            return;
    }
    // Locks the button for a moment, so that a quick double press on "list" doesn't confirm as
    // well. It must be set before the Refresh below, and the Refresh after the pause frees the
    // button.
    isPausing_ = true;
    StartRoutine(pause_, CallAfter(BUTTON_DISABLE_TIMER, [this] {
                     isPausing_ = false;
                     Refresh();
                 }));
    Refresh(true);
}

void SellInfoBase::HandleConfirmClick() {
    SendBi("click", "confirm", "confirm");
    isUnderWay_ = true;
    // Read before listed is set below; afterwards a new listing would look like a change of price.
    bool isNewListing = !record_->listed;
    // Holds the item itself, because by the time of the answer the panel may show another one or
    // be gone.
    auto onAnswer = [item = record_, isNewListing, self = Ref(this)](int64_t code) {
        bool isAccepted = code >= 200 && code < 300;
        // Takes back the early mark before anyone is told, so that the handlers see the item as
        // not listed.
        if (isNewListing && !isAccepted) item->listed = false;
        if (self)
            self->OnAnswer(item, isNewListing, code);
        else if (!isAccepted)
            TellRefusal(item, isNewListing, code);
    };
    auto& useCase = *CharactersModelInfoUseCase::Instance();
    if (isNewListing) {
        // Marked as for sale before the server has agreed; a refusal undoes it in the callback.
        record_->listed = true;
        useCase.ListNFTOnMarketplace(record_->characterId, record_->characterType, TypedPrice(),
                                     record_->nft ? record_->nft->blockchain : "", onAnswer);
    } else {
        const auto& prices = record_->marketplaceListingParamsList;
        useCase.UpdateListingOnMarketplace(record_->SellerMarketplaceListingDto->UserMarketplaceListingId, TypedPrice(),
                                           prices.empty() ? "" : prices.front().currency.Str(), onAnswer);
    }
}

void SellInfoBase::OnYouReceiveValueChanged() {
    // A changed price has to be confirmed anew, so typing also leaves Confirm and the error
    // states.
    state_ = ListForSale;
    Refresh();
}

// What the server says. Success is an event first.

void SellInfoBase::OnAnswer(const Item& item, bool isNewListing, int64_t code) {
    // Codes from 200 to 299 are a success; 0 and 404, for example, are refusals.
    if (code < 200 || code >= 300) return OnRefused(item, isNewListing, code);
    // Normally the event has shown the listing already and cleared isUnderWay_. If it is still
    // set, this makes up for it. The unequipping below is for the listed item, even if another is
    // shown now.
    if (record_ == item && isUnderWay_) ShowListing(UpdateListing);
    UnequipOnListingComplete(item);
}

void SellInfoBase::OnRefused(const Item& item, bool isNewListing, int64_t code) {
    // With another item shown, or the panel closed, the player is told outside of it, and this
    // panel's state stays untouched.
    if (record_ != item || !Owner().ActiveInHierarchy()) return TellRefusal(item, isNewListing, code);
    isUnderWay_ = false;
    // The typed price stays, for another try.
    if (code == 0) {
        CommonPopUps::ShowNoInternetPopup();
        return ChangeState(ListForSale);
    }
    // A refused new listing starts again from 0. A refused change keeps its typed price, and is
    // reported only if that differs from the asked one.
    if (isNewListing)
        preSaleInfo->SetPrice(0);
    else if (SellState::AskedPrice(*item) != TypedPrice())
        SendEditingBi("popup", "error_message", SellState::UpdateErrorText(*item));
    ChangeState(isNewListing ? Listing_Error : UpdateListing_Error);
}

void SellInfoBase::HandleNftListedOnMarketplace(bool isNewListing) {
    // The event doesn't say which item it is about, so a listing that differs from the last one
    // shown tells that it is this one. A new listing goes to UpdateListing, a changed price to
    // Done.
    if (record_->listed && HasNewListing()) ShowListing(isNewListing ? UpdateListing : Done);
}

void SellInfoBase::HandleNftDelistedOnMarketplace() {
    bool showsListing = state_ == UpdateListing || state_ == Done;
    // While the price is being typed, an event about some other item must not throw the player
    // back; hence the second condition.
    if (!record_->listed && (showsListing || HasNewListing())) ChangeState(ListForSale);
}

// Compares with what the last Refresh saw, so it has to be asked before the state changes.
bool SellInfoBase::HasNewListing() const { return record_->SellerMarketplaceListingDto != knownListing_; }

// What is shown.

void SellInfoBase::ShowListing(SellButtonState state) {
    // Cleared before ChangeState, whose Refresh would otherwise still show the sale as waiting.
    isUnderWay_ = false;
    ChangeState(state);
    SendListingShownBi();
}

void SellInfoBase::SendListingShownBi() {
    if (record_->listed && SellState::AskedPrice(*record_) != TypedPrice())
        SendEditingBi("view_open", "listing_updated", "");
    else
        SendListingBi("view_open", "listed");
}

void SellInfoBase::ChangeState(SellButtonState state) {
    state_ = state;
    Refresh();
}

void SellInfoBase::Refresh(bool isAfterPress) {
    // From here on this listing counts as known, and HasNewListing is false until the record gets
    // another.
    knownListing_ = record_->SellerMarketplaceListingDto;
    SellState seen = SellState::Of(*record_, state_, TypedPrice(), isUnderWay_);
    // The pause can only forbid a press, never allow one that the state rules out.
    seen.canPress = seen.canPress && !isPausing_;
    SetVisible(preSaleInfo, !seen.showsListing);
    SetVisible(listedInfo, seen.showsListing);
    if (seen.showsListing)
        listedInfo->UpdateListedData(*record_, seen, !isOpening_);
    else
        preSaleInfo->Show(seen);
    listingButtonInfo->Show(seen, isAfterPress);
}

void SellInfoBase::SendBi(const char* eventType, const char* editingValue, const char* listingValue) {
    // An item with a listing is being edited, one without is being listed. The same press on
    // ListForSale is thus reported as "update_listing" or as "list_for_sale".
    if (record_->SellerMarketplaceListingDto)
        SendEditingBi(eventType, editingValue, "");
    else
        SendListingBi(eventType, listingValue);
}

}
