/*
 * Declares a popup view whose Hide takes effect at once, because it switches off the object itself
 * instead of playing a leaving animation.
 */
#pragma once

#include "game/ui/popup/PopUpView.h"

namespace ui {

/// A popup about money: up to two buttons, and the currency's icon.
class CurrencyPopup : public PopUpView {
public:
    static constexpr int scriptOrder = -648;

    Ref<Image> currencyImage;
    std::shared_ptr<Sprite> vcSprite;
    std::shared_ptr<Sprite> rcSprite;

    void Show(const PopUpConfig& config) override;
    void Hide() override { Owner().SetActive(false); }
    // Closing is tried before refusing, and accepting comes last.
    void OnBack() override { Press({closeButton, noButton.button, yesButton.button}); }

    void OnStart() override;

private:
    void Apply(const PopUpConfig& config);
    std::shared_ptr<Sprite> IconOf(CurrencyType currency) const;
};

}
