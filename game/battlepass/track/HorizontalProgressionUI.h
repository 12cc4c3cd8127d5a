#pragma once

#include <optional>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/data/RewardsList.h"

namespace battlepass {

class MilestoneHandler;

/// The bar across the track where the player stands: his points towards the next milestone, the price of skipping it,
/// and the button that buys the pass.
class HorizontalProgressionUI : public Component {
public:
    static constexpr float Height = 112;

    /// What is moved.
    Ref<Rect> horizontalBarParent;
    // These may be absent.
    Ref<SceneObject> spProgressionParent;
    Ref<Label> seasonPointsText, nextMilestoneCostText;
    Ref<Image> purchasePriceIcon;
    std::vector<Ref<SceneObject>> rectTransformToRebuild;

    void Init(Ref<MilestoneHandler> milestoneHandler);
    void SetSkipMilestoneCost(float cost);
    void SetSeasonPointsText(int points, int needed);
    void UpdateBarVisibility(bool visible) { Owner().SetActive(visible); }
    void SetPositionAndSiblingIndex(float y, int index);
    void ShowSPProgression(bool show);
    void HideSPProgression() { ShowSPProgression(false); }
    void RebuildLayouts();

    void OnMilestoneBuyClicked();
    void OnBuyPassClicked();

    void OnEnabled() override { RebuildLayouts(); }

private:
    Ref<MilestoneHandler> milestoneHandler_;
    std::optional<gameContent::Reward> costData_;
};

/// What one point of the active season costs; none without a season or a price.
std::optional<gameContent::Reward> PointCostData();

}
