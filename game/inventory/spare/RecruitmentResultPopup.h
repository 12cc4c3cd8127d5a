/*
 * Declares a popup that remembers the outcome of a recruitment, so that its texts can be made
 * later without arguments.
 */
#pragma once

#include <vector>

#include "game/inventory/champ/recruit/RecruitmentBaseInfoPopup.h"

namespace character {

/// Tells that a champ is being made, or what the player lacks.
class RecruitmentResultPopup : public RecruitmentBaseInfoPopup {
public:
    static Ref<RecruitmentResultPopup> Make(SceneObject& parent) { return MakeOn<RecruitmentResultPopup>(parent); }

    void ShowPopup(bool requirementsMet, std::vector<std::string> unfulfilledRequirementsList,
                   std::function<void()> onResultCallback);

protected:
    using RecruitmentBaseInfoPopup::InitializeData;
    // Without the using line above, this override would hide the inherited overload that takes the
    // texts.
    void InitializeData() override;

private:
    bool requirementsMet_ = false;
    // Read just when the requirements weren't met.
    std::vector<std::string> unfulfilled_;
};

}
