/*
 * Ties the upgrade popups to the results screen. RegisterUpgrade registers the templates and then
 * adds handlers to the ChampProgressNews events: one builds the tier bar and the upgrade offer
 * when the results panel wants them, the others report clicks. It has to run before those
 * templates are asked for or those events fire.
 */
#include "game/inventory/champ/levelup/Register.h"

#include "game/battle/results/scripts/ChampProgressViews.h"
#include "game/battle/results/scripts/GameResultScreenPanel.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/inventory/champ/bi/CharacterUpgradeBi.h"
#include "game/inventory/champ/levelup/CharacterLevelInfoView.h"
#include "game/inventory/champ/levelup/CharacterUpgradeConfirmPopup.h"
#include "game/inventory/champ/levelup/CharacterUpgradeInfoView.h"
#include "game/inventory/champ/levelup/CharacterUpgradeRewardFlowHandler.h"
#include "game/inventory/champ/levelup/CharacterUpgradeView.h"
#include "game/inventory/guide/FueChampUpgrade.h"
#include "game/inventory/guide/FueChampUpgradeConfirm.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Boxes.h"

namespace character {

namespace {

/// Champ points fly to the bar.
void FillTierSection(battle::GameResultScreenPanel& panel, SceneObject& section) {
    auto bar = CharacterLevelInfoView::Make(Grow(Column(section)), {.tiers = false, .reward = false, .tappable = true});
    panel.levelInfoView = bar;
    auto offer = CharacterUpgradeInfoView::Make(Column(section));
    SetVisible(offer->upgradeToEarnMoreText, false);
    // Hidden and then dropped, so the offer view can't bring the line back or write to it through
    // this reference.
    offer->upgradeToEarnMoreText = {};
    panel.upgradeInfoView = offer;
    // Flying champ points aim at the bar's icon, so the bar has to be made before this.
    panel.rewardAnimDestinationSelector->rewardCurrencyDestinations.ChampPointsDestinationSceneObject =
        bar->cpIconHolder;
    // The guide step is given this panel's own offer while it is being added.
    panel.Owner().Add<fue::FueChampUpgrade>([&](fue::FueChampUpgrade& step) { step.upgradeInfoView = offer; });
    panel.Owner().Add<fue::FueChampUpgradeConfirm>();
}

// Reports a tap on an upgrade box among the results; only the trigger, session, champ and kind of
// box vary between calls.
void TellOfBox(rewards::LootBoxType box, const std::string& trigger, const battle::BattleSession& session,
               const Item& champ) {
    CharacterUpgradeBi::SendResultsUpgradeRewardBI(trigger, session, champ,
                                                   {.type = "click",
                                                    .value = "lootbox",
                                                    .popupText = "upgrade_reward_popup",
                                                    .message = "Tap To Open",
                                                    .lootBoxType = std::string(EnumName(box))});
}

}

void RegisterUpgrade() {
    CharacterUpgradeConfirmPopup::Register();
    CharacterUpgradeView::Register();
    CharacterUpgradeRewardFlowHandler::Register();
    battle::ChampProgressNews::OnTierSectionWanted->Add(&FillTierSection);
    battle::ChampProgressNews::OnXPBarClick->Add(&CharacterUpgradeBi::SendXPBarClickBI);
    battle::ChampProgressNews::OnUpgradeLootBoxClick->Add(&TellOfBox);
}

}
