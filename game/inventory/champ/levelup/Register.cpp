#include "game/inventory/champ/levelup/Register.h"

#include "game/battle/results/scripts/ChampProgressViews.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/inventory/champ/bi/CharacterUpgradeBi.h"
#include "game/inventory/champ/levelup/CharacterUpgradeConfirmPopup.h"
#include "game/inventory/champ/levelup/CharacterUpgradeRewardFlowHandler.h"
#include "game/inventory/champ/levelup/CharacterUpgradeView.h"

namespace character {

namespace {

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
    battle::ChampProgressNews::OnXPBarClick->Add(&CharacterUpgradeBi::SendXPBarClickBI);
    battle::ChampProgressNews::OnUpgradeLootBoxClick->Add(&TellOfBox);
}

}
