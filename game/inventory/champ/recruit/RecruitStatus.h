#pragma once

#include <string>

#include "game/character/ItemList.h"
#include "game/core/data/RewardsList.h"

namespace character {

/// What a champ's recruit tab says about him.
struct RecruitStatus {
    static constexpr const char *Available = "Ready to Recruit!", *Unavailable = "This Champ cannot Recruit",
                                *OutOfRecruits = "Out of Recruits", *Success = "New Champ Recruited",
                                *Failed = "Recruitment Failed";

    /// Empty when his next recruit comes with a tier that he hasn't reached.
    std::string text;
    /// That tier and its grade, from 1.
    int unlockTier = 0, unlockGrade = 0;

    static RecruitStatus Of(const CharacterModelInfoData& champ, bool isRecruitAvailable);
    /// He has a free slot, and the player has all that it costs.
    static bool CanRecruit(const Item& champ);
    /// Null when the table has no fee for his next recruit.
    static std::shared_ptr<const gameContent::Costs> FeeOf(const CharacterModelInfoData& champ);
};

}
