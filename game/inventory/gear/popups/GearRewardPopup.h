#pragma once

#include "game/character/attributes/CharacterInfoAttributeView.h"
#include "game/character/grades/CharacterGradesInfo.h"
#include "game/rewards/popups/GearRewardsHandler.h"

namespace inventory {

class CharacterGearCollection;
class GearRewardsInfo;

/// Announces a piece of gear that the player was given.
class GearRewardPopup : public rewards::GearRewardPopupBase {
public:
    static constexpr const char* Template = "popups/gear_reward";

    std::vector<Ref<character::CharacterInfoAttributeView>> gearAttributeViews;
    Ref<Label> popupLabelText, gearNameText, seasonText;
    Ref<SceneObject> subHeader;
    /// Shows the picture of the item's slot until its own has come.
    Ref<Image> gearImage;
    Ref<GearRewardsInfo> abilityInfo;
    Ref<CharacterGearCollection> collection;
    Ref<character::CharacterGradesInfo> gradesInfo;

    /// An empty label leaves the template's. It has no currency header.
    void Initialize(std::shared_ptr<gear::GearModelInfoData> gearData, const std::string& title, bool,
                    const std::string& labelText, bool hideSubHeader) override;
    void Show(float delay) override;
};

}
