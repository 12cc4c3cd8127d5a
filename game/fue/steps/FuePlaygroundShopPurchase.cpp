#include "game/fue/steps/FuePlaygroundShopPurchase.h"

#include "game/character/CharacterDataHandler.h"
#include "game/fue/FueManager.h"
#include "game/launchpad/footer/LaunchpadFooter.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/shop/page/ShopTab.h"

namespace fue {

// For its whole life: the page that it stands on is gone when the shop opens.
void FuePlaygroundShopPurchase::OnCreated() {
    shop::ShopTab::OnShopTabOpened->Add(this, &FuePlaygroundShopPurchase::OnShopTabOpened);
}

bool FuePlaygroundShopPurchase::IsWanted() {
    return *character::CharacterDataHandler::AreAllCharactersLoaded &&
           !FueManager::Instance()->IsFueStepCompleted(Constant::FUE_SHOP_PURCHASE);
}

Ref<Rect> FuePlaygroundShopPurchase::Target() {
    auto button = launchpad::LaunchpadPanel::Registered()->Footer->ToggleOf(UiPage::SeasonalShop);
    return button ? button->Get<Rect>() : nullptr;
}

void FuePlaygroundShopPurchase::OnShopTabOpened() {
    for (const char* other : {Constant::FUE_BATTLE_PASS_SHOP_PURCHASE, Constant::FUE_QUEST_SHOP_PURCHASE})
        FueManager::Instance()->MarkStepCompleted(other);
    Complete();
}

}
