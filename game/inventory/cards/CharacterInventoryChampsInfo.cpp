#include "game/inventory/cards/CharacterInventoryChampsInfo.h"

#include "game/character/CharacterModelInfo.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/character/carousel/CharacterSpawner.h"
#include "game/inventory/bi/CharacterInventoryBi.h"
#include "game/inventory/filter/FilterView.h"
#include "game/ui/OptionalParts.h"

namespace inventory {

using namespace character;

namespace {

constexpr const char* Section = "champs";

CharacterModelInfo& Store() { return *CharacterModelInfo::Instance(); }
FilterBi FilterEvent() { return FilterBi(CharacterInventoryBi::InventoryView); }

bool WasSold(const Item& champ) { return std::ranges::count(Store().SoldNftInfoDatasForInventory, champ) > 0; }

}

void CharacterInventoryChampsInfo::Initialize(Ref<CharacterSpawner> spawner) {
    Reset();
    characterSpawner_ = spawner;
    RegisterEvents();
    scrollRect->SetVerticalPosition(1);
    filterButton->interactable = !Store().Revealed().empty();
    InitializeChampCards();
}

void CharacterInventoryChampsInfo::Reset() {
    UnregisterEvents();
    ResetCards();
}

void CharacterInventoryChampsInfo::OnNewNftCharacterAdded() { Initialize(characterSpawner_); }

void CharacterInventoryChampsInfo::CloseInventory() {
    Reset();
    (*OnChampInventoryClose)();
}

void CharacterInventoryChampsInfo::RegisterEvents() {
    ExpandableCardsInfoBase::RegisterEvents();
    using UseCase = CharactersModelInfoUseCase;
    CharacterInventoryCard::EquipButtonClicked->Add(this, &CharacterInventoryChampsInfo::HandleOnEquipButtonClicked);
    UseCase::CharacterLevelUpSuccessEvent->Add(this, &CharacterInventoryChampsInfo::OnCharacterLevelUp);
    UseCase::NftSoldMsgEvent->Add(this, &CharacterInventoryChampsInfo::HandleNftSoldEvent);
    filterButton->onClick.Add(this, &CharacterInventoryChampsInfo::LoadFilterView);
    if (closeButton) closeButton->onClick.Add(this, &CharacterInventoryChampsInfo::CloseInventory);
}

void CharacterInventoryChampsInfo::UnregisterEvents() {
    ExpandableCardsInfoBase::UnregisterEvents();
    using UseCase = CharactersModelInfoUseCase;
    CharacterInventoryCard::EquipButtonClicked->Remove(this, &CharacterInventoryChampsInfo::HandleOnEquipButtonClicked);
    UseCase::CharacterLevelUpSuccessEvent->Remove(this, &CharacterInventoryChampsInfo::OnCharacterLevelUp);
    UseCase::NftSoldMsgEvent->Remove(this, &CharacterInventoryChampsInfo::HandleNftSoldEvent);
    filterButton->onClick.Remove(this, &CharacterInventoryChampsInfo::LoadFilterView);
    if (closeButton) closeButton->onClick.Remove(this, &CharacterInventoryChampsInfo::CloseInventory);
}

// ---- cards

void CharacterInventoryChampsInfo::InitializeChampCards() {
    characterInfoDatas_ = Store().SortCharactersInInventory();
    for (const Item& champ : characterInfoDatas_) {
        auto card = Clone(inventoryCardTemplate, cardParent);
        card->Owner().SetActive(true);
        WasSold(champ) ? card->InitializeAsSold(champ) : card->Initialize(champ);
        characterInfoCards_.push_back(card);
    }
    SetVisible(charactersBG, characterInfoCards_.size() < 3);
    if (characterInfoCards_.size() % 2 == 1) {
        addedBuyMoreCard_ = Clone(buyMoreCardGO, cardParent);
        addedBuyMoreCard_->SetActive(true);
        // The last cell, which is the first child's in a grid that is reversed.
        if (expandingCardsLayoutHelper.gridLayout->ReverseArrangement()) addedBuyMoreCard_->SetAsFirstSibling();
    }
    ExpandableCardsInfoBase::Initialize();
}

void CharacterInventoryChampsInfo::ResetCards() {
    for (const auto& card : characterInfoCards_) {
        card->Reset();
        Destroy(&card->Owner());
    }
    Destroy(addedBuyMoreCard_);
    characterInfoCards_.clear();
    characterInfoDatas_.clear();
}

std::vector<Ref<ExpandableInfoCard>> CharacterInventoryChampsInfo::GetExpandableCards() const {
    return {characterInfoCards_.begin(), characterInfoCards_.end()};
}

void CharacterInventoryChampsInfo::ResetForExpansion() {
    for (const auto& card : characterInfoCards_) card->ResetExpansion();
    ResetLayout();
}

Ref<CharacterInventoryCard> CharacterInventoryChampsInfo::FindCard(
    const std::function<bool(const Item&)>& isWanted) const {
    auto found = std::ranges::find_if(characterInfoCards_, isWanted, &CharacterInventoryCard::CharacterInfoData);
    return found != characterInfoCards_.end() ? *found : nullptr;
}

// ---- what happens to champs

void CharacterInventoryChampsInfo::UpdateUI() {
    RemoveScrappedCharacters();
    for (const auto& card : characterInfoCards_) card->UpdateUI();
}

void CharacterInventoryChampsInfo::HandleOnEquipButtonClicked(const Ref<CharacterInventoryCard>& card) {
    if (!card) return;
    characterSpawner_->OnCharacterSelected(card->CharacterInfoData, false, false, true);
    RemoveScrappedCharacters();
    for (const auto& other : characterInfoCards_) other->UpdateButtonState();
}

void CharacterInventoryChampsInfo::RemoveScrappedCharacters() {
    for (auto& scrapped = Store().ScrappedCharacterIds; !scrapped.empty(); scrapped.pop_back())
        RemoveCharacterCard(scrapped.back());
}

void CharacterInventoryChampsInfo::HandleNftSoldEvent(const NftMarketplaceListingDto& listing) {
    if (CharacterModelInfo::IsNftType(listing.CharacterType)) RemoveCharacterCard(listing.CharacterId);
}

/// He is gone; his card stays below the others until they are listed anew.
void CharacterInventoryChampsInfo::RemoveCharacterCard(const Text& characterId) {
    auto card = FindCard([&](const Item& champ) { return champ->characterId == characterId; });
    if (!card) return;
    card->MarkSold();
    card->Owner().SetAsFirstSibling();
    if (addedBuyMoreCard_) addedBuyMoreCard_->SetAsFirstSibling();
}

void CharacterInventoryChampsInfo::OnCharacterLevelUp(const std::string& json) {
    auto champ = std::make_shared<CharacterModelInfoData>(FromJson<CharacterModelInfoData>(json));
    if (auto card = FindCard([&](const Item& shown) { return shown->id == champ->id; }))
        card->UpdateProgressInfo(champ);
}

// ---- filter

void CharacterInventoryChampsInfo::LoadFilterView() {
    FilterView::Open(FilterScreenName::ChampInventory,
                     WhileAlive(this, &CharacterInventoryChampsInfo::OnFilterViewClosed));
    FilterEvent().SendFilterOpenEvent(Section, characterInfoDatas_);
}

void CharacterInventoryChampsInfo::OnFilterViewClosed(const std::optional<FilterBiData>& filterBiData) {
    ResetCards();
    InitializeChampCards();
    if (filterBiData) FilterEvent().SendFilterEvent(Section, *filterBiData, characterInfoDatas_);
}

}
