#pragma once

#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "game/character/ItemList.h"
#include "game/marketplace/sell/SellPrice.h"
#include "game/marketplace/sell/SellState.h"

namespace marketplace {

/// Where a seller types what he wants to receive, and reads what the buyer pays with the fees.
class PreSaleInfo : public Component {
public:
    Event<> OnYouReceiveValueChanged;
    /// The player has left the entry.
    Event<> OnEntryLeft;

    Ref<Label> headerInfoText;
    Ref<InputField> youReceiveInputField;
    Ref<Label> salePriceText, feeText;

    static Ref<PreSaleInfo> Make(SceneObject& parent);

    /// The typed price stays when the same item is shown again.
    void Initialize(const character::Item& record);
    void Show(const SellState& state);
    void SetPrice(const Decimal& price) { ShowPrice(SellPrice::Of(price)); }
    const Decimal& Price() const { return youReceiveValue_; }

    void OnCreated() override;
    void OnDisabled() override { youReceiveInputField->Release(); }

private:
    void OnYouReceiveInputChanged(const std::string& text);
    void OnDeselectYouReceiveInput(const std::string&) { OnEntryLeft(); }
    void ShowPrice(const SellPrice& price);

    character::Item currentModelInfoData_;
    Decimal youReceiveValue_;
    bool isFirstHeader_ = true;
};

}
