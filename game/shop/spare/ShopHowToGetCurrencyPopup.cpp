/*
 * Builds a popup with a title, a text and an OK button, and fills it for either the seasonal or
 * the cash currency. Make leaves both texts blank, so Show(bool) has to run before the player sees
 * anything of use. The words come from the remote configuration, with fallbacks for what is
 * missing there.
 */
#include "game/shop/spare/ShopHowToGetCurrencyPopup.h"

#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/text/StringExtensions.h"
#include "game/shop/page/DarizeShopTab.h"
#include "game/ui/build/Build.h"

namespace shop {

namespace {

// An empty remote value counts as missing, so a text can't be blanked from the remote side.
std::string RemoteText(const char* key, const std::string& fallback) {
    std::string text = GameServices::RemoteConfig().GetString(key);
    return text.empty() ? fallback : text;
}

void FillPopup(ShopHowToGetCurrencyPopup& popup, PopupCard& card) {
    popup.title = card.title;
    popup.description = Write(card.body, "");
    popup.description->alignment = Align::MiddleLeft;
    Share(Tappable(card.buttons, "OK", Tone::Good()))->onClick.Add(&popup, &ShopHowToGetCurrencyPopup::OnOkay);
}

}

Ref<ShopHowToGetCurrencyPopup> ShopHowToGetCurrencyPopup::Make() {
    AreaHue hue(DarizeShopTab::Hue);
    // The order is one above FeaturePopup, so that it lies over a popup of that kind.
    return MakeFeaturePopup<ShopHowToGetCurrencyPopup>(
        "HowToGetCurrency", {.title = " ", .order = SortingOrder::FeaturePopup + 1}, FillPopup);
}

void ShopHowToGetCurrencyPopup::Show(bool isSeasonalCurrency) {
    const char* titleKey = isSeasonalCurrency ? RemoteConfig::HOW_TO_GET_SEASONAL_CURRENCY_TITLE
                                              : RemoteConfig::HOW_TO_GET_CASH_CURRENCY_TITLE;
    const char* textKey = isSeasonalCurrency ? RemoteConfig::HOW_TO_GET_SEASONAL_CURRENCY_DESC
                                             : RemoteConfig::HOW_TO_GET_CASH_CURRENCY_DESC;
    title->text = RemoteText(
        titleKey, Fill(HOW_TO_GET_TITLE_FORMAT, GameConfigManager::Instance->GetSeasonalCurrencyDisplayName()));
    // Each line of the text is one step; the fallback "dummy\ndesc" therefore makes two.
    std::string steps = StringExtensions::ReplaceOldBoldWithNewBoldFormat(RemoteText(textKey, "dummy\ndesc"));
    description->text = StringExtensions::BuildBulletedList(steps, '\n', "{0}. ", 8);
    PopupBase::Show(0);
}

}
