#pragma once

#include "game/inventory/champ/recruit/RecruitmentBaseInfoPopup.h"

namespace character {

/// Explains recruiting, in the words of the remote settings.
class RecruitmentHowToPopup : public RecruitmentBaseInfoPopup {
public:
    static Ref<RecruitmentHowToPopup> Make(SceneObject& parent) { return MakeOn<RecruitmentHowToPopup>(parent); }

protected:
    using RecruitmentBaseInfoPopup::InitializeData;
    void InitializeData() override;
};

}
