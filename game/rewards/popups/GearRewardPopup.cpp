/*
 * Fills the popup from one gear item: texts, slot icon, picture, grade and attribute rows. It must
 * have an item, as the data is read without a null check.
 */
#include "game/rewards/popups/GearRewardPopup.h"

#include "game/gear/GearUtility.h"
#include "game/inventory/GearSlotsIconConfig.h"
#include "game/ui/widgets/ShowPicture.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"

namespace rewards {

void GearRewardPopup::Initialize(std::shared_ptr<gear::GearModelInfoData> gearData, const std::string& title, bool,
                                 const std::string& labelText, bool hideSubHeader) {
    if (!labelText.empty()) popupLabelText->text = labelText;
    subHeader->SetActive(!hideSubHeader);
    SetTitleText(title);
    if (auto icon = inventory::GearSlotsIconConfig::SharedIcon(gearData->SubType)) gearImage->sprite = icon;
    ShowPicture(gearImage, gear::PictureOf(*gearData));
    gearNameText->text = gearData->GetDisplayName(false);
    // Grades count from zero in the data and from one on display, so grade 2 is passed on as 3.
    gradesInfo->Initialize(gearData->Grade + 1,
                           wallet_and_xp::UserWalletUseCase::Instance()->GetMaxGearGradeCount(*gearData));
    for (const auto& view : gearAttributeViews) view->SetGearAttributeData(*gearData);
}

}
