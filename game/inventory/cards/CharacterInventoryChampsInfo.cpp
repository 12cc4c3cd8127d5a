/*
 * Keeps the list of the player's champs and makes cards for those in view. InitializeChampCards
 * takes the sorted champs and the sold ones from the store, and the list then asks CardAt for each
 * item it needs. A sale or a scrapped champ doesn't shorten the list: the champ is noted in gone_
 * and moved to the bottom, and the cards are drawn again. Opening and closing the filter ends in a
 * full rebuild, which also starts gone_ afresh. Initialize and Reset come in pairs around the
 * event handlers.
 */
#include "game/inventory/cards/CharacterInventoryChampsInfo.h"

#include "game/character/CharacterModelInfo.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/character/carousel/CharacterSpawner.h"
#include "game/inventory/bi/CharacterInventoryBi.h"
#include "game/inventory/filter/FilterView.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Boxes.h"

namespace inventory {

using namespace character;

namespace {

constexpr const char* Section = "champs";

CharacterModelInfo& Store() { return *CharacterModelInfo::Instance(); }
FilterBi FilterEvent() { return FilterBi(CharacterInventoryBi::InventoryView); }

}

void CharacterInventoryChampsInfo::Initialize(Ref<CharacterSpawner> spawner) {
    // Has to run before the new spawner is stored, so that the handler is removed from the old
    // one. It also keeps a second Initialize from adding the handlers twice.
    Reset();
    characterSpawner_ = spawner;
    RegisterEvents();
    InitializeChampCards();
}

void CharacterInventoryChampsInfo::Reset() {
    UnregisterEvents();
    // The cards are reset while the list still has them. After SetCount(0) ShownCards would find
    // none.
    for (const auto& card : ShownCards()) card->Reset();
    characterInfoDatas_.clear();
    // On the first Initialize the list has not been set up yet, so there is no count to clear.
    if (list->Initialized()) list->SetCount(0);
}

void CharacterInventoryChampsInfo::CloseInventory() {
    Reset();
    (*OnChampInventoryClose)();
}

void CharacterInventoryChampsInfo::RegisterEvents() {
    using UseCase = CharactersModelInfoUseCase;
    CharacterInventoryCard::EquipButtonClicked->Add(this, &CharacterInventoryChampsInfo::HandleOnEquipButtonClicked);
    UseCase::CharacterLevelUpSuccessEvent->Add(this, &CharacterInventoryChampsInfo::OnCharacterLevelUp);
    UseCase::NftSoldMsgEvent->Add(this, &CharacterInventoryChampsInfo::HandleNftSoldEvent);
    filterButton->onClick.Add(this, &CharacterInventoryChampsInfo::LoadFilterView);
    if (closeButton) closeButton->onClick.Add(this, &CharacterInventoryChampsInfo::CloseInventory);
    if (characterSpawner_)
        characterSpawner_->OnNewCharactersAdded.Add(this, &CharacterInventoryChampsInfo::OnNewNftCharacterAdded);
}

void CharacterInventoryChampsInfo::UnregisterEvents() {
    using UseCase = CharactersModelInfoUseCase;
    CharacterInventoryCard::EquipButtonClicked->Remove(this, &CharacterInventoryChampsInfo::HandleOnEquipButtonClicked);
    UseCase::CharacterLevelUpSuccessEvent->Remove(this, &CharacterInventoryChampsInfo::OnCharacterLevelUp);
    UseCase::NftSoldMsgEvent->Remove(this, &CharacterInventoryChampsInfo::HandleNftSoldEvent);
    filterButton->onClick.Remove(this, &CharacterInventoryChampsInfo::LoadFilterView);
    if (closeButton) closeButton->onClick.Remove(this, &CharacterInventoryChampsInfo::CloseInventory);
    if (characterSpawner_)
        characterSpawner_->OnNewCharactersAdded.Remove(this, &CharacterInventoryChampsInfo::OnNewNftCharacterAdded);
}

// ---- cards

void CharacterInventoryChampsInfo::InitializeChampCards() {
    // This looks at all revealed champs, not the filtered ones. Otherwise a filter that lets
    // nobody through would lock the button needed to change it.
    filterButton->interactable = !Store().Revealed().empty();
    characterInfoDatas_ = Store().SortCharactersInInventory();
    gone_ = Store().SoldNftInfoDatasForInventory;
    int champs = static_cast<int>(characterInfoDatas_.size());
    SetVisible(charactersBG, champs < 3);
    // No champs and a usable button means that the filter has hidden them all. A player without
    // any champs doesn't get this note.
    SetVisible(emptyNote, champs == 0 && filterButton->interactable);
    // An odd number gets one item more. With 5 champs there are 6 items, the last being the way to
    // the market; with 4 there are 4 and no such card, and with 0 the list is empty.
    list->Init(champs + champs % 2, WhileAlive(this, &CharacterInventoryChampsInfo::CardAt));
}

Ref<ListItem> CharacterInventoryChampsInfo::CardAt(int index) {
    // Counts from the back, as the last champ stands on top. With 5 champs index 0 gives place 4,
    // index 4 gives place 0, and index 5 gives -1, the card for the market.
    int place = static_cast<int>(characterInfoDatas_.size()) - 1 - index;
    if (place < 0) return list->NewItem(BuyMoreCard);
    auto item = list->NewItem(LongListItem);
    auto card = item->Get<CharacterInventoryCard>();
    const Item& champ = characterInfoDatas_[place];
    // The item may have shown another champ before, so its pulse and hidden rows have to be
    // cleared first.
    card->Reset();
    IsGone(champ) ? card->InitializeAsSold(champ) : card->Initialize(champ);
    return item;
}

std::vector<Ref<CharacterInventoryCard>> CharacterInventoryChampsInfo::ShownCards() const {
    // Leaves out items that are not in view, and the market card, which has no
    // CharacterInventoryCard.
    std::vector<Ref<CharacterInventoryCard>> cards;
    for (int index = 0; index < list->Count(); ++index)
        if (auto item = list->ShownItem(index))
            if (auto card = item->Get<CharacterInventoryCard>()) cards.push_back(card);
    return cards;
}

void CharacterInventoryChampsInfo::ResetForExpansion() {
    for (const auto& card : ShownCards()) card->ResetExpansion();
}

// ---- what happens to champs

void CharacterInventoryChampsInfo::UpdateUI() {
    // Comes first, so that the refresh already draws scrapped champs as gone.
    RemoveScrappedCharacters();
    list->Refresh();
}

void CharacterInventoryChampsInfo::HandleOnEquipButtonClicked(const Ref<CharacterInventoryCard>& card) {
    characterSpawner_->OnCharacterSelected(card->CharacterInfoData, false, false, true);
    RemoveScrappedCharacters();
    // The card played with before has to give up its "Playing" sign. Cards out of view get theirs
    // when CardAt fills them.
    for (const auto& other : ShownCards()) other->UpdateButtonState();
}

void CharacterInventoryChampsInfo::RemoveScrappedCharacters() {
    // Empties the store's own list, so each id is dealt with once. The id is passed by reference,
    // so it may be popped only after the call.
    for (auto& scrapped = Store().ScrappedCharacterIds; !scrapped.empty(); scrapped.pop_back())
        RemoveCharacterCard(scrapped.back());
}

void CharacterInventoryChampsInfo::HandleNftSoldEvent(const NftMarketplaceListingDto& listing) {
    // The same event tells of sold passes, which have their own page.
    if (CharacterModelInfo::IsNftType(listing.CharacterType)) RemoveCharacterCard(listing.CharacterId);
}

bool CharacterInventoryChampsInfo::IsGone(const Item& champ) const { return std::ranges::count(gone_, champ) > 0; }

/// His card goes below the others.
void CharacterInventoryChampsInfo::RemoveCharacterCard(const Text& characterId) {
    auto found =
        std::ranges::find(characterInfoDatas_, characterId, [](const Item& champ) { return champ->characterId; });
    // The champ may be filtered out, and then there is no card to move.
    if (found == characterInfoDatas_.end()) return;
    // Has to come before the rotation, after which found points to another champ.
    gone_.push_back(*found);
    // Moves him to the front, which is the bottom of the list, and keeps the order of the rest: A,
    // B, C, D with C gone becomes C, A, B, D. The number of champs stays the same, so a refresh is
    // enough.
    std::rotate(characterInfoDatas_.begin(), found, found + 1);
    list->Refresh();
}

void CharacterInventoryChampsInfo::OnCharacterLevelUp(const std::string& json) {
    auto champ = std::make_shared<CharacterModelInfoData>(FromJson<CharacterModelInfoData>(json));
    // Only a card in view needs the news, and the search ends at the first one with the same id.
    for (const auto& card : ShownCards())
        if (card->CharacterInfoData->id == champ->id) return card->UpdateProgressInfo(champ);
}

// ---- filter

void CharacterInventoryChampsInfo::LoadFilterView() {
    FilterView::Open(FilterScreenName::ChampInventory,
                     WhileAlive(this, &CharacterInventoryChampsInfo::OnFilterViewClosed));
    // Tells of the champs as listed before the filter is changed.
    FilterEvent().SendFilterOpenEvent(Section, characterInfoDatas_);
}

void CharacterInventoryChampsInfo::OnFilterViewClosed(const std::optional<FilterBiData>& filterBiData) {
    // Rebuilt first, so that the event below carries the champs that passed the new filter.
    // Without filter data the list is still rebuilt, but nothing is sent.
    InitializeChampCards();
    if (filterBiData) FilterEvent().SendFilterEvent(Section, *filterBiData, characterInfoDatas_);
}

}
