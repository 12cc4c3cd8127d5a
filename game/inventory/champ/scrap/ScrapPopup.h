#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/character/ItemList.h"
#include "game/inventory/champ/scrap/ScrapRewards.h"
#include "game/inventory/gear/popups/ItemPopup.h"
#include "game/rewards/RewardRows.h"

namespace character {

class GearScrapRewardPopup;
class ScrapAnimationHandler;
struct ScrapResponseModel;

/// What both scrap popups have in common: they promise rewards, have the item broken up, and show what that has really
/// brought.
class ScrapPopup : public inventory::ItemPopup {
public:
    using Answer = std::shared_ptr<ScrapResponseModel>;

    Ref<GearScrapRewardPopup> scrapRewardCollectionPopup;
    Ref<ScrapAnimationHandler> scrapAnimationHandler;
    Ref<Button> confirmButton, closeButton;
    Ref<Label> noRewardsText;
    Ref<SceneObject> rewardsContainer;
    rewards::RewardRows rows;

    void ClosePopUp() { Hide(0); }
    void OnConfirmButtonClick();
    /// The item has broken up, and has brought nothing.
    void OnNothingToCollect() { OnRewardsCollected(); }
    bool OnDeviceBack() override;
    void OnHideCompleted() override;

    static void ShowScrapFailed();

protected:
    void Prepare(const Item& item, const std::string& triggerSource);
    /// None when nothing is promised.
    void InitializeRewards(const gameContent::Costs* rewards);
    const Item& ScrappedItem() const { return infoData_; }
    bool IsScrapped() const { return isScrapped_; }
    const std::string& TriggerSource() const { return triggerSource_; }

    virtual void AddReward(const ScrapReward& reward, const Ref<SceneObject>& row) = 0;
    virtual void SetInputs(bool interactable);
    virtual void SendConfirmBi() const {}
    /// Brings the player's collection up to date and tells the others, also when the popup has gone meanwhile.
    using Keep = void (*)(const Item& item, const std::string& triggerSource, const ScrapResponseModel& answer);
    virtual Keep Keeper() const = 0;

private:
    void HandleScrapResponse(const Answer& answer);
    void OnRewardsCollected();

    Item infoData_;
    std::string triggerSource_;
    bool isScrapped_ = false;
};

}
