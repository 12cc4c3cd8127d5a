#pragma once

#include <string>

#include "engine/ui/Label.h"
#include "game/ui/currency/CurrencyTextSpriteData.h"

namespace battle {
struct UserPvpSessionSummary;
}

namespace wallet_and_xp {

/// What a player has won in a match, in one line.
class CurrencyView : public Component {
public:
    /// The coin and the ticket beside it; may be absent.
    Ref<SceneObject> rcIcon, ticketIcon;
    Ref<Label> currentLabel;
    Align noRewardAlignmentOption = Align::Center;
    CurrencyTextSpriteData currencySpriteData;

    void UpdateCurrency(const battle::UserPvpSessionSummary& selfSummary);
    void UpdateText(std::string content);
    std::string GetCurrentString() const { return currentLabel->text; }

    void OnCreated() override;

private:
    Align initialLabelAlignment = Align::Center;
};

}
