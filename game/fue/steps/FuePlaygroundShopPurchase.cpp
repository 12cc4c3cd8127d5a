/*
 * Leads from the playground page to the seasonal shop by pointing at its toggle in the footer. It
 * waits until the characters are loaded, and isn't wanted after a completed shop purchase step.
 */
#include "game/fue/steps/FuePlaygroundShopPurchase.h"

#include "game/character/CharacterDataHandler.h"
#include "game/fue/FueManager.h"
#include "game/launchpad/footer/LaunchpadFooter.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"

namespace fue {

bool FuePlaygroundShopPurchase::IsWanted() {
    return *character::CharacterDataHandler::AreAllCharactersLoaded &&
           !FueManager::Instance()->IsFueStepCompleted(Constant::FUE_SHOP_PURCHASE);
}

Ref<Toggle> FuePlaygroundShopPurchase::ShopButton() {
    return launchpad::LaunchpadPanel::Registered()->Footer->ToggleOf(UiPage::SeasonalShop);
}

Ref<Rect> FuePlaygroundShopPurchase::Target() {
    auto button = ShopButton();
    return button ? button->Get<Rect>() : nullptr;
}

void FuePlaygroundShopPurchase::OnShown() {
    // Marked when this shows, not when it ends, so they stay done even if this step must wait
    // again.
    for (const char* other : {Constant::FUE_BATTLE_PASS_SHOP_PURCHASE, Constant::FUE_QUEST_SHOP_PURCHASE})
        FueManager::Instance()->MarkStepCompleted(other);
    listeners_.push_back(ShopButton()->onChanged.Add([this](bool on) {
        if (on) CompleteAt(UiPage::SeasonalShop);
    }));
}

}
