/*
 * Points at the footer's shop toggle until the shop's own purchase step is completed. Target()
 * looks the toggle up and keeps it in shopButton_, where OnShown() starts listening and OnHidden()
 * stops. Target() must therefore have found it before OnShown() runs.
 */
#include "game/launchpad/guide/FuePlaygroundShopPurchase.h"

#include "game/character/CharacterDataHandler.h"
#include "game/fue/FueManager.h"
#include "game/launchpad/footer/LaunchpadFooter.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"

namespace fue {

bool FuePlaygroundShopPurchase::IsWanted() {
    return *character::CharacterDataHandler::AreAllCharactersLoaded &&
           !FueManager::Instance()->IsFueStepCompleted(Constant::FUE_SHOP_PURCHASE);
}

Ref<Rect> FuePlaygroundShopPurchase::Target() {
    shopButton_ = launchpad::LaunchpadPanel::Registered()->Footer->ToggleOf(UiPage::SeasonalShop);
    return shopButton_ ? shopButton_->Get<Rect>() : nullptr;
}

void FuePlaygroundShopPurchase::OnShown() {
    // Showing this step is enough to complete the other two; no tap is needed.
    for (const char* other : {Constant::FUE_BATTLE_PASS_SHOP_PURCHASE, Constant::FUE_QUEST_SHOP_PURCHASE})
        FueManager::Instance()->MarkStepCompleted(other);
    shopButton_->onChanged.Add(this, &FuePlaygroundShopPurchase::OnShopButtonChanged);
}

void FuePlaygroundShopPurchase::OnHidden() {
    if (shopButton_) shopButton_->onChanged.Remove(this, &FuePlaygroundShopPurchase::OnShopButtonChanged);
}

// The home page, and the guide with it, may be gone before this hears of the tap.
void FuePlaygroundShopPurchase::OnShopButtonChanged(bool on) {
    // The toggle also reports being switched off, which must not complete the step.
    if (on) CompleteAt(UiPage::SeasonalShop);
}

}
