/*
 * Fills a popup with a piece's abilities and with the bonuses it brings the shown champ.
 * `Initialize` stores the piece and the champ first, since the three filling steps read them from
 * the fields, and shows the popup only once it is filled. `Open` keeps the popup it made in
 * `open_`.
 */
#include "game/inventory/gear/popups/GearAbilitiesPopup.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharacterModelUtility.h"
#include "game/character/attributes/CharacterInfoAttributeView.h"
#include "game/gear/FullSet.h"
#include "game/gear/ShownAbilities.h"
#include "game/inventory/gear/CharacterGearCollection.h"
#include "game/inventory/gear/popups/GearAbilityUI.h"
#include "game/inventory/gear/popups/GearWearer.h"
#include "game/rewards/popups/PopupChain.h"
#include "game/ui/OptionalParts.h"

namespace inventory {

void GearAbilitiesPopup::Open(const character::Item& gear, const character::Item& champ, const std::string&) {
    // While that popup exists, another call does nothing, and the first piece stays on show.
    if (*open_) return;
    open_ = rewards::InstantiatePopup<GearAbilitiesPopup>(Template);
    if (*open_) (*open_)->Initialize(gear, champ);
}

void GearAbilitiesPopup::Initialize(const character::Item& gear, const character::Item& champ) {
    gearInfoData_ = gear;
    currentCharacterModelData_ = champ;
    SetGearEquippedStatus();
    SetGearAbilityStats();
    UpdateStatsAffected();
    Owner().SetActive(true);
    Show(0);
}

void GearAbilitiesPopup::SetGearEquippedStatus() {
    GearWearer wearer = WearerOf(gearInfoData_, currentCharacterModelData_);
    bool isWornHere = wearer == GearWearer::ShownChamp;
    SetVisible(equippedObject, isWornHere);
    SetVisible(equippedByNonActiveObject, wearer == GearWearer::OtherChamp);
    // `isWornHere` stands first in both tests because the champ may be null and is dereferenced
    // only after it.
    bool hasStyle = isWornHere && gearInfoData_->GetNftPlayStyle() == currentCharacterModelData_->GetNftPlayStyle();
    bool hasSet = isWornHere && gear::FullSet(*currentCharacterModelData_, gear::UnknownGear::HasNoSet).has_value();
    // With the default setting a bonus he doesn't get is drawn at 0.4 instead of being hidden.
    playStyleBonusCanvasGroup->alpha = hasStyle ? 1 : bonusDisabledAlpha;
    setBonusCanvasGroup->alpha = hasSet ? 1 : bonusDisabledAlpha;
    if (collection) collection->SetGearCollectionImage(gearInfoData_, hasSet);
}

void GearAbilitiesPopup::SetGearAbilityStats() {
    auto abilities = gear::ShownAbilities(*gearInfoData_);
    for (size_t i = 0; i < gearAbility.size(); ++i) {
        SetVisible(gearAbility[i], i < abilities.size());
        // `i` counts the rows, while `position` points into the piece's full list. The two differ
        // as soon as an ability is left out of the shown ones.
        if (i < abilities.size()) gearAbility[i]->UpdateGearAbilityUI(gearInfoData_, abilities[i].position);
    }
}

void GearAbilitiesPopup::UpdateStatsAffected() {
    rarityText->text = Fill("{0} RARITY", ToUpper(character::CharacterModelUtility::GetRarityAsString(*gearInfoData_)));
    // Grades count from 0, so grade 0 reads "GRADE 1".
    gradeText->text = Fill("GRADE {0}", gearInfoData_->grade + 1);
    if (playStyleAttributeView) playStyleAttributeView->SetAttributeData(gearInfoData_);
    SetVisible(setBonusCanvasGroup, !gearInfoData_->nftSetId.IsEmpty());
}

}
