#pragma once

#include "game/character/ItemList.h"
#include "game/core/data/RewardsList.h"
#include "game/inventory/champ/recruit/RecruitmentRequirementView.h"

namespace character {

/// One row for each line of what a recruit costs: the passes first.
class RecruitmentRequirementsViewHandler : public Component {
public:
    /// Stays; the others are made for each champ.
    Ref<RecruitmentRequirementView> requirementMintPassView;
    Ref<RecruitPassFlight> passFlight;
    std::vector<Ref<RecruitmentRequirementView>> AddedRequirementViews;

    static Ref<RecruitmentRequirementsViewHandler> Make(SceneObject& parent, Ref<SceneObject> passTarget);

    void Initialize(const Item& champ);
    void Reset();
    void SetVisible(bool isVisible) { Owner().SetActive(isVisible); }
    /// What the player lacks, by its name.
    std::vector<std::string> GetAllUnfulfilledRequirements() const;

private:
    void AddRequirementView(const gameContent::RewardsList& line, bool isEnabled);
};

}
