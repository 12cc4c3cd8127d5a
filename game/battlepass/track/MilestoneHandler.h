#pragma once

#include "engine/ui/list/ListView.h"
#include "game/api/NetworkResponse.h"
#include "game/battlepass/track/HorizontalProgressionUI.h"
#include "game/battlepass/track/MilestoneContainer.h"

namespace battlepass {

class MilestonePurchasePopup;

/// The season's track: a row for each milestone, and the bar above the first one that isn't reached. From there the
/// player skips a milestone or buys the pass.
class MilestoneHandler : public Component {
public:
    using Milestone = gameContent::MilestoneData;

    /// After the list has measured its rows.
    static constexpr int scriptOrder = ListView::scriptOrder + 1;
    static constexpr float TOP_SPACING_FOR_LAYOUT = 75, BOTTOM_SPACING_FOR_LAYOUT = 60, HORIZONTALBAR_SNAP_DELAY = 0.5f;
    static constexpr const char* MILESTONE_TEMPLATE = "MileStone";
    /// The track opens so many milestones before the next one.
    static constexpr int SNAP_OFFSET = 3;

    Ref<ListView> loopGridView;
    Ref<MilestoneContainer> milestoneContainerTemplate;
    Ref<SceneObject> parentToInstantiate, buyButton;
    Ref<HorizontalProgressionUI> horizontalProgressionBar;
    /// Made when it is first needed.
    Ref<MilestonePurchasePopup> milestonePurchasePopup;

    int UserSeasonPoints = 0;
    /// A row that is never shown, bound to the first milestone that isn't reached; none when all are.
    Ref<MilestoneContainer> UnlockNextMilestone;

    /// Takes the room that is left in the column.
    static Ref<MilestoneHandler> Make(SceneObject& column);

    /// From the coordinator's data.
    void Init();
    void Clear();
    bool IsMilestoneUnlocked(const Milestone& milestone) const {
        return UserSeasonPoints >= milestone.requiredCPPoints;
    }
    int RequiredPointsToUnlockNextMilestone() const;
    void BuyButtonVisibility(bool visible);
    void SetCurrentAndNextMilestoneData();
    void UpdateHorizontalProgressionBar();
    /// Once all is reached the bar only offers the pass, and is gone for its owners.
    void SetHorizontalBarPosition();

    // Skipping and buying begin only while the screen isn't locked.

    void OnMilestoneBuyClicked();
    void OnMilestonePurchaseResponseReceived(const api::NetworkResponse& answer);
    void SkipMilestoneActionBI(const std::string& action) const;
    void SkipMilestonePopupBI(const std::string& status) const;
    void InsufficientCurrencyPopupBI(const std::string& status) const { SkipMilestonePopupBI(status); }

    /// The milestone whose reward was tapped, or -1.
    void ShowBuyPopup(int milestoneNum, const std::string& triggerCta);
    void OnBattlePassPurchase(bool isPurchased);
    void UnlockMilestonesAfterPurchase() { Refresh(); }

    void OnCreated() override;
    void OnEnabled() override { Refresh(); }
    void OnDisabled() override { loopGridView->ClearShown(); }
    void OnLateFrame() override;

private:
    /// Shows the player's points, claims and pass as they are now, where the track stands.
    void Refresh();
    void FindNextMilestone();
    void InitGridView();
    Ref<ListItem> OnGetItemByRowColumn(int index);
    void Bind(MilestoneContainer& row, const Milestone& premium);
    void ScrollToPlayer();
    Routine ScrollToEndSoon();
    int Count() const { return static_cast<int>(premiumMilestoneData_.size()); }
    int NextNumber() const { return UnlockNextMilestone ? UnlockNextMilestone->MilestoneNum() : 0; }
    bool HasBar() const;

    std::vector<Milestone> freeMilestoneData_, premiumMilestoneData_;
    /// None while the track isn't built.
    Ref<MilestoneContainer> instantiatedMilestone_;
    /// Of the row that follows the bar; the count when none does.
    int barIndex_ = 0;
    float nextMilestoneCost_ = 0;
    Running scrolling_;
};

}
