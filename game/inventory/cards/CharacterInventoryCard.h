#pragma once

#include "game/inventory/champ/cards/CharacterInfoCardBase.h"

namespace inventory {

/// One of the player's champs, to play with or to look at. It stays for a while after he was sold.
class CharacterInventoryCard : public character::CharacterInfoCardBase {
public:
    using Item = character::Item;

    static constexpr float EQUIP_TEXT_ENABLED_ALPHA = 1, EQUIP_TEXT_DISABLED_ALPHA = 0.5f;

    /// The player wants to play with the card's champ.
    static inline Global<Event<const Ref<CharacterInventoryCard>&>> EquipButtonClicked;
    /// The champ is to be seen in full, by his display name.
    static inline Global<Event<const std::string&>> ManageButtonClicked;

    Ref<Button> equipButton, manageButton;
    Ref<Label> equipButtonText;
    /// Takes the button's place while the player plays with him.
    Ref<SceneObject> equippedParent;
    Ref<SceneObject> activeCheckmark;
    Ref<Image> disabledOverlay;

    void Initialize(const Item& record) override;
    void InitializeAsSold(const Item& record);
    void MarkSold();
    /// It may be used for another champ then.
    void Reset() override;

    void RegisterEvents() override;
    void UnregisterEvents() override;
    void OnCardButtonClicked() override;
    void UpdateUI() override;
    void UpdateButtonState();
    void HandleEndSaleButtonClick() override;
    void UpdateBanner() override;
    void HandleCharacterDeListedOnMarketplace() override;
    void UpdateEndSaleButtonVisibility(bool enabled) override;
    /// With another record of the same champ.
    void UpdateProgressInfo(const Item& record);
    void SetActiveButtonState(bool active);
    void ToggleLevelInfoVisibility(bool enabled);

private:
    void ShowRecruits(bool show);
    /// What tells of his next grade.
    void StopPulsing();
    void OnCharacterXpProgressCompleted();
    void HandleEquipButtonClicked();
    void HandleManageClicked();

    bool isSold_ = false;
};

}
