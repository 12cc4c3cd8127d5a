/*
 * Fills a money popup from its config and shows it by switching the whole object on. Apply works
 * on its own copy of the config: texts and sizes first, then the events, which move on to the
 * buttons.
 */
#include "game/ui/popup/CurrencyPopup.h"

#include "engine/ui/Image.h"
#include "game/ui/OptionalParts.h"

namespace ui {

void CurrencyPopup::OnStart() {
    PopUpView::OnStart();
    Owner().SetActive(false);
}

void CurrencyPopup::Show(const PopUpConfig& config) {
    Apply(config);
    Owner().SetActive(true);
}

void CurrencyPopup::Apply(const PopUpConfig& config) {
    config_ = config;
    ApplyTexts(config_);
    SetWidth(noButton.button, WidthOf(noButton));
    SetSprite(currencyImage, IconOf(config_.currencyType));
    // Currencies other than the two that IconOf knows, such as TicketCurrency, give null and hide
    // the image.
    SetVisible(currencyImage, IconOf(config_.currencyType) != nullptr);
    ApplySize(config_.size);
    if (messageText) {
        constexpr Align alignments[] = {Align::UpperLeft, Align::UpperCenter, Align::UpperRight};
        messageText->alignment = alignments[static_cast<int>(config_.popupTextAlignment)];
    }
    // The fraction is cut off: 36.7 becomes 36, and 0.7 becomes 0, which turns on automatic
    // sizing.
    ApplyTextSize(std::trunc(config_.textSize));
    FitMessage();
    config_.BindEvents();
    Install(config_.yesEvents, yesButton.button);
    Install(config_.noEvents, noButton.button);
    Install(config_.closeEvents, closeButton);
}

std::shared_ptr<Sprite> CurrencyPopup::IconOf(CurrencyType currency) const {
    if (currency == CurrencyType::VirtualCurrency) return vcSprite;
    if (currency == CurrencyType::RealCurrency) return rcSprite;
    return nullptr;
}

}
