/*
 * Fills a card with a piece of gear, or with a champ's own look for a category, and marks who
 * wears it. Initialize runs the steps in a fixed order: the base card, the worn state, the
 * template data, the picture and finally the badges, which depend on the worn state.
 * IsDefaultGear, GearCategory and the champ must be set beforehand, since these steps read them.
 * Lists reuse cards, so what an earlier record left behind has to be overwritten or hidden.
 */
#include "game/inventory/gear/GearInfoCard.h"

#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/gear/GearModelInfo.h"
#include "game/gear/GearSlotsIconConfig.h"
#include "game/gear/GearUtility.h"
#include "game/inventory/gear/GearEvents.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/widgets/ShowPicture.h"

namespace inventory {

using character::CharacterDataHandler;
using character::CharacterModelInfo;
using gear::GearUtility;
using launchpad::NewNotificationType;

namespace {

/// Of the first of the player's champs that wears the item; null for none.
character::Item WearerOf(const character::CharacterModelInfoData& gear) {
    // A gearParentId of 0 means that nobody wears the piece. An id that isn't among the player's
    // champs gives null as well.
    const character::ItemList& champs = *CharacterDataHandler::CharactersInfo;
    if (!gear.gearParentId || !champs) return nullptr;
    auto found = std::ranges::find(*champs, gear.gearParentId, &character::CharacterModelInfoData::id);
    return found == champs->end() ? nullptr : *found;
}

// The item's own media come first, then the picture of its gear model; empty if it has neither.
std::string PictureOf(const character::CharacterModelInfoData& gear) {
    auto config = gear.CharacterConfig();
    if (config && !config->media.empty()) return config->media.front().file;
    auto kind = gear.GearModelInfo();
    return kind ? gear::PictureOf(*kind) : "";
}

}

void GearInfoCard::Initialize(const Item& record) {
    // A list fills the same card again and again.
    UnregisterEvents();
    // The selected champ is taken just when none was set, and then stays: a later change of the
    // selection doesn't reach this card by itself.
    if (!currentCharacterModelData_) currentCharacterModelData_ = *CharacterDataHandler::SelectedCharacter;
    SetVisible(gearDataParent, !IsDefaultGear);
    SetVisible(defaultGearDataParent, IsDefaultGear);
    ExpandableInfoCard::Initialize(record);
    UpdateEquippedState();
    if (gradesInfo) gradesInfo->Initialize(record, false, 0);
    for (const auto& view : characterAttributeViews) view->SetAttributeData(record);
    ShowTemplateData();
    SetEquippedState(IsEquipped);
    SetGearImage();
    // Virtual, so a derived card can add its own controls. It also works out the worn state anew
    // and sets the mark for another champ, which the calls above don't.
    UpdateEquippedStateUI();
    AnimateIfUpgradeable();
}

void GearInfoCard::Initialize(const Item& record, bool disableGearCard) {
    Initialize(record);
    SetVisible(disabledGearImageSceneObject, disableGearCard);
}

void GearInfoCard::ShowTemplateData() {
    std::string name = CharacterInfoData->nftTemplateName;
    // The record of an own-look card is the champ, whose template name is no gear name, so the
    // name of the default gear for this slot is looked up instead.
    if (IsDefaultGear)
        name = CharacterModelInfo::Instance()->DetermineDefaultGearToAdd(
            EnumName(GearUtility::ConvertToGearSubType(GearCategory)));
    auto kind = gear::GearModelInfo::Instance()->FindGearAnyCase(name);
    auto config = CharacterInfoData->CharacterConfig();
    // The rewards part is filled just when it is active and the record isn't a bot's. It comes
    // before the check below, so it can be given a null kind.
    if (gearRewardsInfo && gearRewardsInfo->Owner().ActiveSelf() && !(config && config->IsBot()))
        gearRewardsInfo->Initialize(kind, CharacterInfoData);
    if (!kind) return;
    for (const auto& view : characterAttributeViews) view->SetGearAttributeData(*kind);
    if (collection) collection->SetGearCollectionImage(*kind);
}

// ---- who wears it

const character::GearSlots* GearInfoCard::Slot() const {
    return Champ() ? Champ()->FindGearSlot(EnumName(GearUtility::ConvertToGearSubType(GearCategory))) : nullptr;
}

bool GearInfoCard::IsCategorySlotEmpty() const {
    // A champ without such a slot counts as not empty, so his own look isn't marked as worn there.
    auto slot = Slot();
    return slot && slot->gears.empty();
}

void GearInfoCard::UpdateEquippedState() {
    uint32_t wearer = CharacterInfoData->gearParentId;
    // A piece with gearParentId 7 is worn here if the champ on display has id 7, and not if he has
    // id 9. With 0 there is no wearer, and just the own look can count as worn, when the slot is
    // empty.
    IsEquipped = wearer ? Champ() && wearer == Champ()->id : IsDefaultGear && IsCategorySlotEmpty();
}

void GearInfoCard::UpdateEquippedStateUI() {
    // Unlike UpdateEquippedState, this looks the wearer up among the player's champs. If he has id
    // 7 and the champ on display has id 9, the checkmark goes off and the one for another champ
    // goes on; if he isn't found, a piece gets neither.
    Item wearer = WearerOf(*CharacterInfoData);
    bool isWornHere = IsDefaultGear ? IsCategorySlotEmpty() : wearer && Champ() && wearer->id == Champ()->id;
    SetEquippedState(isWornHere);
    SetEquippedByInactiveChampState(wearer && !isWornHere);
}

void GearInfoCard::SetEquippedState(bool enable) {
    IsEquipped = enable;
    SetVisible(equippedCheckmark, enable);
    SetVisible(expandedCardGlow, enable);
}

void GearInfoCard::SetEquippedByInactiveChampState(bool enable) {
    IsEquippedByInactiveChamp = enable;
    SetVisible(equippedByInactiveChampCheckmark, enable);
}

// ---- pictures and badges

/// Until the item's picture has come, its category's stands for it: the card may have shown another item.
void GearInfoCard::SetGearImage() {
    if (IsDefaultGear) return SetSprite(gearDefaultIconImage, GearSlotsIconConfig::SharedIcon(GearCategory));
    std::string picture = PictureOf(*CharacterInfoData);
    // Without a picture the kind of gear serves as the key, so two such pieces of one kind count
    // as showing the same image.
    std::string shown = picture.empty() ? CharacterInfoData->gearSubType.Str() : picture;
    // Filling the card again with the same image ends here, which spares it a flicker back to the
    // category icon. The exchange also stores the new key for the next comparison.
    if (!gearImage || std::exchange(loadedGearImage_, shown) == shown) return;
    gearImage->sprite = GearSlotsIconConfig::SharedIcon(CharacterInfoData->gearSubType.Str());
    ShowPicture(gearImage, picture);
}

void GearInfoCard::AnimateIfUpgradeable() {
    if (IsDefaultGear || !newNotificationUI || !gradesInfo) return;
    // A reused card may still show the badge of its former piece, so that goes first. A possible
    // upgrade then takes precedence over being new.
    newNotificationUI->HideNotification();
    if (CharacterModelInfo::CanUpgradeGear(CharacterInfoData)) {
        gradesInfo->AnimateGrades();
        newNotificationUI->ShowNotification(NewNotificationType::NOTIFICATION_UPGRADE);
        newNotificationUI->SetAnimateAllowed(true);
    } else if (CharacterModelInfo::Instance()->IsNewGear(CharacterInfoData->characterId)) {
        newNotificationUI->ShowNotification(NewNotificationType::NOTIFICATION_NEW);
    }
    SetNewBanner();
}

void GearInfoCard::SetNewBanner() {
    if (!newNftBannerInfo) return;
    // Reads IsEquipped, so the worn state must be settled before this. The piece is marked as seen
    // as soon as the banner has been set up.
    newNftBannerInfo->Initialize(CharacterInfoData, !IsEquipped);
    newNftBannerInfo->MarkSeen();
}

// ---- taps

void GearInfoCard::OnCardButtonClicked() {
    ExpandableInfoCard::OnCardButtonClicked();
    if (newNftBannerInfo) newNftBannerInfo->MarkSeen();
}

void GearInfoCard::ShowGearPopup() {
    // An own-look card holds the champ and no piece, so it has no details to show.
    if (!IsDefaultGear) (*GearEvents::ShowDetails)(CharacterInfoData, Champ(), triggerSource);
}

}
