#pragma once

#include "game/character/attributes/CharacterInfoAttributeView.h"
#include "game/character/grades/CharacterGradesInfo.h"
#include "game/rewards/popups/GearRewardsHandler.h"

namespace rewards {

/// Announces a gear item: its picture, name and grade, and what its rows tell of it.
class GearRewardPopup : public GearRewardPopupBase {
public:
    static constexpr const char* Template = "popups/gear_reward";

    Ref<Label> popupLabelText, gearNameText;
    Ref<SceneObject> subHeader;
    /// Shows the picture of the item's slot until its own has come.
    Ref<Image> gearImage;
    Ref<character::CharacterGradesInfo> gradesInfo;
    std::vector<Ref<character::CharacterInfoAttributeView>> gearAttributeViews;

    /// An empty label leaves the template's. It has no currency header.
    void Initialize(std::shared_ptr<gear::GearModelInfoData> gearData, const std::string& title, bool,
                    const std::string& labelText, bool hideSubHeader) override;
};

}
