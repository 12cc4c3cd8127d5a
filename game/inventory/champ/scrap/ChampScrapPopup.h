#pragma once

#include "engine/ui/Image.h"
#include "game/inventory/champ/scrap/ScrapPopup.h"

namespace rewards {
class UpgradeRewardsUITemplate;
}

namespace character {

/// Asks whether a champ is to be scrapped. It comes when the server has said what that brings. Then
/// `ChampEvents::OnScrapComplete` tells.
class ChampScrapPopup : public ScrapPopup {
public:
    static constexpr const char* Template = "popups/champ_scrap";

    Ref<Label> titleText;
    int champNameFontSizePercentage = 60;
    bool useTransparentChampImage = false;
    Ref<Image> champBG, champImage;
    Ref<rewards::UpgradeRewardsUITemplate> rewardTemplate;
    /// The popup's dark background: a tap beside the card closes it.
    Ref<Button> blockerButton;

    /// The player has left him whole.
    std::function<void()> onDeclined;

    using ScrapPopup::Show;
    void Show(const Item& champ, const std::string& triggerSource);
    void OnHideCompleted() override;

protected:
    void AddReward(const ScrapReward& reward, const Ref<SceneObject>& row) override;
    void SetInputs(bool interactable) override;
    void SendConfirmBi() const override;
    Keep Keeper() const override;

private:
    void SetImage();
    void FetchRewards();
    void OnRewards(int64_t code, const std::optional<gameContent::Costs>& rewards);

    gameContent::Costs rewardsList_;
};

}
