/*
 * Fills the reward popup from one kind of gear and shows it with a sound. Initialize writes texts,
 * picture, abilities, collection, stars and attributes from the same record, which must not be
 * null; Show then brings the popup up.
 */
#include "game/inventory/gear/popups/GearRewardPopup.h"

#include "game/core/audio/AudioManager.h"
#include "game/inventory/gear/CharacterGearCollection.h"
#include "game/inventory/gear/GearRewardsInfo.h"
#include "game/inventory/gear/popups/GearPicture.h"
#include "game/ui/OptionalParts.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"

namespace inventory {

void GearRewardPopup::Initialize(std::shared_ptr<gear::GearModelInfoData> gearData, const std::string& title, bool,
                                 const std::string& labelText, bool hideSubHeader) {
    if (!labelText.empty()) popupLabelText->text = labelText;
    SetVisible(subHeader, !hideSubHeader);
    SetTitleText(title);
    ShowGearPicture(gearImage, *gearData);
    gearNameText->text = gearData->GetDisplayName(false);
    seasonText->text = "S" + (gearData->SeasonId ? ToText(*gearData->SeasonId) : "");
    abilityInfo->Initialize(gearData, nullptr);
    collection->SetGearCollectionImage(*gearData);
    // Grade counts from 0 and the stars from 1, so Grade 2 is handed on as 3.
    gradesInfo->Initialize(gearData->Grade + 1,
                           wallet_and_xp::UserWalletUseCase::Instance()->GetMaxGearGradeCount(*gearData));
    for (const auto& view : gearAttributeViews) view->SetGearAttributeData(*gearData);
}

void GearRewardPopup::Show(float delay) {
    CollectPopup::Show(delay);
    // The sound isn't given the delay, so it is asked for at once.
    AudioManager::Instance()->PlaySFX("Collect_Rewards_Appears");
}

}
