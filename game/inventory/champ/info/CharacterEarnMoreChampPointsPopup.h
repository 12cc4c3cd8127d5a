#pragma once

#include <vector>

#include "engine/ui/Button.h"
#include "game/rewards/popups/UpgradePopupRewardsView.h"
#include "game/ui/popup/PopupBase.h"

namespace character {

/// Tells a player whose champ's bar isn't full by what else he earns champ points. A tap on the bar opens it.
class CharacterEarnMoreChampPointsPopup : public PopupBase {
public:
    static constexpr const char* Template = "popups/earn_champ_points";
    static inline Global<Event<bool>> OnHide;

    using Row = rewards::CharacterUpgradePopupRewardData;

    Ref<Label> titleText, descriptionText;
    Ref<Button> confirmButton;
    Ref<rewards::UpgradePopupRewardsView> upgradePopupRewardsView;
    Ref<rewards::UpgradeRewardsUITemplate> realCurrencyEntry;

    /// Its template; from then on it also answers the results.
    static void Register();
    /// Over everything else.
    static void Open(const std::vector<Row>& rows);
    /// What the popup lists.
    static std::vector<Row> WaysToEarn();

    void Initialize(const std::vector<Row>& rows);
    void ShowPopup(const std::vector<Row>& rows);
    void Show(float delay) override;
    void OnHideCompleted() override;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnConfirmed() { Hide(0); }
};

}
