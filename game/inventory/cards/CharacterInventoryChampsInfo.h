#pragma once

#include "engine/ui/list/ListView.h"
#include "game/inventory/cards/CharacterInventoryCard.h"
#include "game/inventory/filter/FilterBi.h"
#include "game/ui/tabs/ITabInfoChanger.h"

namespace character {
class CharacterSpawner;
struct NftMarketplaceListingDto;
}

namespace inventory {

/// The cards of the player's champs in two columns, the newest on top, with a way to the market where the last row has
/// room. Only on a champ's own screen it has a close button. It has cards only for the champs in view.
class CharacterInventoryChampsInfo : public Component, public launchpad::ITabInfo {
public:
    /// The player has closed the list on a champ's own screen.
    static inline Global<Event<>> OnChampInventoryClose;
    /// What the list has beside the champs' cards.
    static constexpr const char* BuyMoreCard = "BuyMoreCard";

    /// Behind a few cards.
    Ref<SceneObject> charactersBG;
    /// In place of the cards when no champ passes the filter.
    Ref<SceneObject> emptyNote;
    Ref<ListView> list;
    Ref<Button> filterButton, closeButton;

    /// A page that fills the rest of a column.
    static Ref<CharacterInventoryChampsInfo> Make(SceneObject& column);
    /// The list in which another champ is chosen: a tap on a card does that.
    static Ref<CharacterInventoryChampsInfo> MakePicker(SceneObject& column);

    void Initialize(Ref<character::CharacterSpawner> spawner);
    void Reset() override;
    void UpdateUI();
    /// All cards close.
    void ResetForExpansion();
    const character::Items& Champs() const { return characterInfoDatas_; }
    void CloseInventory();
    void OnNewNftCharacterAdded() { InitializeChampCards(); }

private:
    using Item = character::Item;

    void RegisterEvents();
    void UnregisterEvents();
    void InitializeChampCards();
    Ref<ListItem> CardAt(int index);
    std::vector<Ref<CharacterInventoryCard>> ShownCards() const;
    bool IsGone(const Item& champ) const;
    void RemoveScrappedCharacters();
    void RemoveCharacterCard(const Text& characterId);

    void HandleOnEquipButtonClicked(const Ref<CharacterInventoryCard>& card);
    void HandleNftSoldEvent(const character::NftMarketplaceListingDto& listing);
    void OnCharacterLevelUp(const std::string& json);
    void LoadFilterView();
    void OnFilterViewClosed(const std::optional<FilterBiData>& filterBiData);

    /// The last one stands on top.
    character::Items characterInfoDatas_;
    /// Sold or scrapped. Their cards stay until the champs are listed anew.
    character::Items gone_;
    Ref<character::CharacterSpawner> characterSpawner_;
};

}
