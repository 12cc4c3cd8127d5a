/*
 * Builds and fills a popup for one piece of gear, meant for a single use. ShowPopup switches the
 * object on and writes the gear's name, attributes, stats and picture. The button hides it, and
 * when hiding has ended the object is destroyed and OnHide is raised. For the next piece Make has
 * to be called again.
 */
#include "game/inventory/spare/CharacterUpgradeGearRewardPopup.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/character/attributes/CharacterInfoPlayStyleAttributeView.h"
#include "game/character/attributes/CharacterInfoRarityAttributeView.h"
#include "game/gear/GearModelInfoData.h"
#include "game/gear/GearSlotsIconConfig.h"
#include "game/gear/GearUtility.h"
#include "game/inventory/spare/CharacterGearStatsInfo.h"
#include "game/rewards/Glitter.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/widgets/ShowPicture.h"

namespace character {

Ref<CharacterUpgradeGearRewardPopup> CharacterUpgradeGearRewardPopup::Make() {
    return MakeFeaturePopup<CharacterUpgradeGearRewardPopup>(
        "UpgradeGear", {.title = "NEW GEAR"}, [](CharacterUpgradeGearRewardPopup& popup, PopupCard& card) {
            card.root.SetActive(false);
            popup.gearImage = rewards::ShiningIcon(card.body, "backpack", 240, Tone::Gold());
            popup.gearNameText = WriteLine(card.body, "", Large);
            SceneObject& facts = Row(card.body, {.gap = 12, .align = Align::Center});
            popup.gearAttributeViews = {MakeAttributeRow<CharacterInfoRarityAttributeView>(facts),
                                        MakeAttributeRow<CharacterInfoPlayStyleAttributeView>(facts)};
            popup.gearStatsInfo = CharacterGearStatsInfo::Make(card.body);
            popup.collectButton = Share(Tappable(card.buttons, "COLLECT", Tone::Good()));
        });
}

void CharacterUpgradeGearRewardPopup::ShowPopup(const Item& gear, bool displayCurrencyHeader) {
    // The object is off since Make, and the button is hooked up in OnEnabled, so it must be
    // switched on for the player to be able to collect.
    Owner().SetActive(true);
    Show(0);
    displayHeader_ = displayCurrencyHeader;
    SetVisible(launchpadHeader, false);
    SetText(gearNameText, gear->GetCharacterDisplayName(false).Str());
    for (const auto& row : gearAttributeViews) row->SetAttributeData(gear);
    if (gearStatsInfo) gearStatsInfo->Initialize();
    // The icon of the gear's slot comes first and remains if the gear has no model info. Otherwise
    // the picture of that model is shown in the same image.
    if (auto icon = inventory::GearSlotsIconConfig::SharedIcon(gear->gearSubType.Str())) SetSprite(gearImage, icon);
    if (auto kind = gear->GearModelInfo()) ui::ShowPicture(gearImage, gear::PictureOf(*kind));
}

void CharacterUpgradeGearRewardPopup::OnEnabled() {
    PopupBase::OnEnabled();
    collectButton->onClick.Add(this, &CharacterUpgradeGearRewardPopup::Collect);
}

void CharacterUpgradeGearRewardPopup::OnDisabled() {
    PopupBase::OnDisabled();
    // Undoes what OnEnabled added, so that switching the object off and on doesn't leave Collect
    // hooked up twice.
    collectButton->onClick.Remove(this, &CharacterUpgradeGearRewardPopup::Collect);
}

void CharacterUpgradeGearRewardPopup::OnShowCompleted() { SetVisible(launchpadHeader, displayHeader_); }

void CharacterUpgradeGearRewardPopup::OnHideCompleted() {
    // The event is static, so raising it needs nothing of the popup that has just been given up.
    // Listeners shouldn't count on the popup any more.
    Destroy(&Owner());
    (*OnHide)();
}

}
