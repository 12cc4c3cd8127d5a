/*
 * Picks the shop item that stands for the pass and opens the popup that sells it. Owners of the
 * pass, a missing item and a popup that is already up are settled first, by calling the callback
 * at once. MilestoneHandler locks the screen before it calls here and unlocks it in that callback,
 * so no way out may skip it.
 */
#include "game/battlepass/purchase/PassSale.h"

#include "game/battlepass/bi/BattlePassBI.h"
#include "game/battlepass/purchase/BattlePassBuyPopup.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/ShopItemDto.h"

namespace battlepass {

namespace {

constexpr const char* Tag = "BattlePassBuyPopup";

// The popup made last. While it stands, a further request ends with false instead of opening a
// second one.
Global<Ref<BattlePassBuyPopup>> shown;

PassSale::Item FindItem(const std::string& triggerCta) {
    // Without a live offer this trigger falls through to the shop's items, where the first match
    // wins.
    if (triggerCta == "kinoaPopup")
        if (auto offered = (*PassSale::LiveOfferItem)().value_or(nullptr)) return offered;
    for (const auto& item : gameContent::StaticDataUseCase::Instance()->GetValidIapShopItem())
        if (item->UiMetaData() && item->UiMetaData()->ProductCategory == "BattlePass") return item;
    return nullptr;
}

}

void PassSale::ShowBattlePassBuyPopup(const std::string& triggerCta, int milestoneNum, OnEnd callback,
                                      OfferCallback offer) {
    if (!callback) callback = [](bool) {};
    if (challenges::ChallengeFlowCoordinator::Instance()->IsPremiumMember()) {
        CustomLogger::Log(Tag, "Not showing popup as user is already a premium member.");
        return callback(true);
    }
    Item item = FindItem(triggerCta);
    if (!item) CustomLogger::Log(Tag, "No battle pass item found.");
    if (!item || *shown) return callback(false);

    Ref<BattlePassBuyPopup> popup = *shown = BattlePassBuyPopup::Make();
    popup->MilestoneNum = milestoneNum;
    popup->TriggerCTAForBI = triggerCta;
    popup->Show(item, std::move(offer), 0, std::move(callback));
    PassBuyFlow().SendUserClicks("buy_season_pass", milestoneNum);
}

}
