#pragma once

#include <memory>
#include <string>

#include "engine/data/Text.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace rewards {

struct CharacterUpgradePopupRewardData {
    std::shared_ptr<Sprite> rewardIcon;
    /// As it is shown.
    std::string rewardAmount;
    /// Goes before the icon.
    std::string rewardIconUrl;
};

/// One reward or cost on a popup: an icon and an amount.
class UpgradeRewardsUITemplate : public Component {
public:
    Ref<Image> RewardTypeIcon;
    /// May be absent.
    Ref<Image> background;
    Ref<Label> rewardAmount;

    /// A collectible currency brings its own icon.
    void InitializeView(const CharacterUpgradePopupRewardData& model, const Text& currencyType, bool backgroundEnabled);
    /// With neither, the icon stays.
    void SetRewardIcon(std::shared_ptr<Sprite> sprite, const std::string& url);
    void SetRewardText(std::string amount) { rewardAmount->text = std::move(amount); }
    void HighlightRewardText(Color color) { rewardAmount->color = color; }
    void HighlightBackground(Color color);
};

}
