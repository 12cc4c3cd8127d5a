#pragma once

#include "game/inventory/cards/CharacterInventoryCard.h"
#include "game/inventory/cards/ExpandableCardsInfoBase.h"
#include "game/inventory/cards/IChampsInfo.h"
#include "game/inventory/filter/FilterBi.h"

namespace character {
struct NftMarketplaceListingDto;
}

namespace inventory {

/// The cards of the player's champs in two columns, the newest on top, with a way to the market where the last row has
/// room. Only on a champ's own screen it has a close button.
class CharacterInventoryChampsInfo : public ExpandableCardsInfoBase, public IChampsInfo {
public:
    /// Behind a few cards.
    Ref<SceneObject> charactersBG;
    Ref<CharacterInventoryCard> inventoryCardTemplate;
    Ref<SceneObject> buyMoreCardGO;
    /// The grid.
    Ref<SceneObject> cardParent;
    Ref<ScrollView> scrollRect;
    Ref<Button> filterButton, closeButton;

    /// A page that fills the rest of a column.
    static Ref<CharacterInventoryChampsInfo> Make(SceneObject& column);
    /// The list in which another champ is chosen: a tap on a card does that.
    static Ref<CharacterInventoryChampsInfo> MakePicker(SceneObject& column);

    void Initialize(Ref<character::CharacterSpawner> spawner) override;
    void Reset() override;
    void UpdateUI() override;
    void ResetForExpansion() override;
    const character::Items& Champs() const override { return characterInfoDatas_; }
    void CloseInventory();
    void OnNewNftCharacterAdded();

protected:
    std::vector<Ref<character::ExpandableInfoCard>> GetExpandableCards() const override;
    void RegisterEvents() override;
    void UnregisterEvents() override;

private:
    void InitializeChampCards();
    void ResetCards();
    Ref<CharacterInventoryCard> FindCard(const std::function<bool(const Item&)>& isWanted) const;
    void RemoveScrappedCharacters();
    void RemoveCharacterCard(const Text& characterId);

    void HandleOnEquipButtonClicked(const Ref<CharacterInventoryCard>& card);
    void HandleNftSoldEvent(const character::NftMarketplaceListingDto& listing);
    void OnCharacterLevelUp(const std::string& json);
    void LoadFilterView();
    void OnFilterViewClosed(const std::optional<FilterBiData>& filterBiData);

    character::Items characterInfoDatas_;
    std::vector<Ref<CharacterInventoryCard>> characterInfoCards_;
    Ref<SceneObject> addedBuyMoreCard_;
    Ref<character::CharacterSpawner> characterSpawner_;
};

}
