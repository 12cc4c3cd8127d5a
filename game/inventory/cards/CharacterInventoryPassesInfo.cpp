/*
 * Shows the player's passes as cloned cards, with the sold ones after them. Initialize clears the
 * page and builds it anew from the store, and a sale while it is open only marks the card and
 * moves it down. If the player owns no pass, a card that leads to the market closes the list.
 * Reset stops listening and destroys the clones, while the templates stay.
 */
#include "game/inventory/cards/CharacterInventoryPassesInfo.h"

#include "game/character/CharacterModelInfo.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/ui/badges/NewNotificationHandler.h"

namespace inventory {

using namespace character;

void CharacterInventoryPassesInfo::Initialize() {
    // Removes the handler before it is added again, so a second Initialize doesn't leave two.
    Reset();
    CharactersModelInfoUseCase::NftSoldMsgEvent->Add(this, &CharacterInventoryPassesInfo::HandleNftSoldEvent);
    scrollRect->SetVerticalPosition(1);
    launchpad::NewNotificationHandler::Instance()->Notify(launchpad::NewNotificationId::INVENTORY_PASSES, false);
    InitializeCards();
}

void CharacterInventoryPassesInfo::Reset() {
    CharactersModelInfoUseCase::NftSoldMsgEvent->Remove(this, &CharacterInventoryPassesInfo::HandleNftSoldEvent);
    ResetCards();
}

void CharacterInventoryPassesInfo::InitializeCards() {
    const CharacterModelInfo& store = *CharacterModelInfo::Instance();
    const Items& owned = store.mintPassesInfo;
    for (const Item& pass : owned) AddCard()->Initialize(pass);
    for (const Item& sold : store.SoldNftInfoDatasForInventory) {
        // A sold pass may still be among the owned ones. It is skipped here so that it doesn't get
        // two cards.
        bool isHere = std::ranges::count(owned, sold->characterId, [](const Item& pass) { return pass->characterId; });
        if (CharacterModelInfo::IsPassType(sold->characterType) && !isHere) AddCard()->InitializeAsSold(sold);
    }
    // Sold passes don't count: a player with nothing but sold ones still gets the way to the
    // market.
    if (!owned.empty()) return;
    earnPassesCard_ = Clone(earnPassesGO, cardParent);
    earnPassesCard_->SetActive(true);
}

Ref<InventoryPassInfoCard> CharacterInventoryPassesInfo::AddCard() {
    auto card = Clone(cardTemplate, cardParent);
    // The template is inactive, and so is its copy.
    card->Owner().SetActive(true);
    passInfoCards_.push_back(card);
    return card;
}

void CharacterInventoryPassesInfo::ResetCards() {
    for (const auto& card : passInfoCards_) {
        card->Reset();
        Destroy(&card->Owner());
    }
    passInfoCards_.clear();
    Destroy(earnPassesCard_);
}

void CharacterInventoryPassesInfo::HandleNftSoldEvent(const NftMarketplaceListingDto& listing) {
    if (!CharacterModelInfo::IsPassType(listing.CharacterType)) return;
    auto found = std::ranges::find(passInfoCards_, listing.CharacterId,
                                   [](const auto& card) { return card->CurrentInfoData->characterId; });
    if (found == passInfoCards_.end()) return;
    (*found)->MarkSold();
    (*found)->Owner().SetAsLastSibling();
    // The sold card has just gone to the end, so the market card has to be moved behind it again.
    if (earnPassesCard_) earnPassesCard_->SetAsLastSibling();
}

}
