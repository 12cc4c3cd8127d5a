/*
 * Builds a row with a gem icon and a text, then fills it for the season that the configuration
 * names. One key gives the row its name and finds the amount in the wallet.
 */
#include "game/shop/spare/SeasonalCurrencyUI.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/core/text/IntExtensions.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/Wallet.h"

namespace shop {

Ref<SeasonalCurrencyUI> SeasonalCurrencyUI::Make(SceneObject& parent) {
    SceneObject& row = Row(parent, {.gap = 10, .inset = 12, .color = Tone::Card()});
    return row.Add<SeasonalCurrencyUI>([&](SeasonalCurrencyUI& view) {
        view.icon = Icon(row, "gem");
        view.valueText = WriteLine(row, "");
    });
}

// The amount is read once, without a subscription, so a change in the wallet shows only after
// another call.
void SeasonalCurrencyUI::Initialize() {
    std::string key = GameConfigManager::Instance->GetSeasonalCurrencyKey();
    Owner().name = key + " Item";
    if (icon) gameContent::StaticDataUseCase::Instance()->LoadSeasonalCurrencyIcon(icon);
    if (currencyType == CurrencyType::SeasonalCurrency)
        valueText->text = IntExtensions::FormatUsingAbbrevation(wallet_and_xp::Wallet::Instance()->AmountOf(key), 1000);
}

}
