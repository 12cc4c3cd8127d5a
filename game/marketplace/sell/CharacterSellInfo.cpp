/*
 * Adds to SellInfoBase what is special about selling a champ. The base runs the states of the sale
 * and calls the overrides here for the end-sale popup, for the analytics and once a listing is
 * accepted. Meanwhile the panel listens to the spawner's selection, from Initialize to Reset, to
 * replace a champ that has been sold.
 */
#include "game/marketplace/sell/CharacterSellInfo.h"

#include "game/character/ChampEvents.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/carousel/CharacterSpawner.h"
#include "game/marketplace/bi/MarketplaceDeListingBi.h"
#include "game/marketplace/bi/MarketplaceEditingBi.h"
#include "game/marketplace/bi/MarketplaceListingBi.h"
#include "game/marketplace/sell/ConfirmEndSellPopUp.h"

namespace marketplace {

using character::CharacterSpawner;
using character::Item;

namespace {

constexpr const char* Section = "sell";

// The index -1 means that there is no number yet; an index of 7 gives "#7". The champ must have a
// config.
std::string NumberOf(const character::CharacterModelInfoData& champ) {
    int number = champ.CharacterConfig()->nftIndex;
    return number == -1 ? "Updating..." : Fill("#{0}", number);
}

}

// The spawner is stored first because the base's Initialize calls Reset, which takes the handler
// off that spawner again. Without this, each new Initialize with the same spawner would make a
// selection be heard once more. The spawner may be null.
void CharacterSellInfo::Initialize(Ref<CharacterSpawner> spawner, const Item& champ, const std::string& triggerSource) {
    characterSpawner_ = spawner;
    SellInfoBase::Initialize(champ, triggerSource);
    if (spawner) spawner->OnCharacterSelection.Add(this, &CharacterSellInfo::OnCharacterSelected);
    characterIdText->text = NumberOf(*champ);
}

void CharacterSellInfo::Reset() {
    SellInfoBase::Reset();
    if (characterSpawner_)
        characterSpawner_->OnCharacterSelection.Remove(this, &CharacterSellInfo::OnCharacterSelected);
}

/// Choosing another champ leaves the shown one on sale; only when that is sold, another takes its place.
void CharacterSellInfo::OnCharacterSelected(const Item& champ, bool, bool prevCharacterSold) {
    // A champ that is still found among the revealed ones has not been sold, whatever the event
    // says.
    bool isOwned = character::CharacterModelInfo::Instance()->FindRevealed(Record()->characterId) != nullptr;
    bool isOpen = Owner().ActiveInHierarchy(); // the screen leaves this tab when the other one can't be sold
    if (!prevCharacterSold || isOwned || !isOpen) return;
    Initialize(characterSpawner_, champ, "inventory_view");
    (*character::ChampEvents::OnDisplayedCharacterChanged)(champ);
}

void CharacterSellInfo::UnequipOnListingComplete(const Item& champ) {
    // Only the active champ has to give up its place, and without a spawner there is no carousel
    // to change.
    if (!champ->IsActive || !characterSpawner_) return;
    // This one goes on being shown.
    characterSpawner_->CharacterName = champ->GetCharacterDisplayName(false).Str();
    const auto& carousel = characterSpawner_->carousel;
    for (int i = 0; i < carousel->GetItemCount(); ++i)
        if (characterSpawner_->ChampAt(i) == champ) carousel->GetItemAtIndex(i)->Deactivate();
    // The listed champ held the active place, so another one is selected for it.
    characterSpawner_->OnCharacterSelected(characterSpawner_->GetFirstNFTOrDefaultCharacter(), false, false, false);
}

void CharacterSellInfo::OnEndSaleClicked() {
    // Only the click is reported here; the sale goes on until the player confirms in the popup.
    MarketplaceDeListingBi().EndSaleBi("inventory_view", "click", "end_sale", *Record(), Section,
                                       "inventory_nft_click");
    ConfirmEndSellPopUp::Open(Record(), "Sell", Section);
}

bool CharacterSellInfo::IsSelected() const {
    // There may be no selected champ, which counts as not selected. The ids are compared, so
    // another copy of the same champ matches too.
    const Item& selected = *character::CharacterDataHandler::SelectedCharacter;
    return selected && selected->characterId == Record()->characterId;
}

void CharacterSellInfo::SendViewOpenBi() {
    // The empty argument blanks a {0} in the reason, if it has one.
    std::string error = Fill(SellState::WhyNotForSale(*Record()), "");
    MarketplaceListingBi().SendSellerListingViewOpen(*Record(), TriggerSource, Section, error, IsSelected());
}

void CharacterSellInfo::SendListingBi(const char* eventType, const char* eventValue) {
    MarketplaceListingBi().SendSellerListingBi(eventType, eventValue, *Record(), TriggerSource, Section, IsSelected(),
                                               TypedPrice());
}

void CharacterSellInfo::SendEditingBi(const char* eventType, const char* eventValue, const std::string& error) {
    MarketplaceEditingBi().SendSellerEditingBi(eventType, eventValue, *Record(), TriggerSource, Section, IsSelected(),
                                               error, TypedPrice());
}

void CharacterSellInfo::SendListingEditClickBi() {
    MarketplaceEditingBi().SendListingEditClickBi(*Record(), TriggerSource, Section, IsSelected());
}

}
