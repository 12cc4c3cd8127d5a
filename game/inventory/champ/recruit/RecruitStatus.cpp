/*
 * Tells whether a champ can recruit now, and if not, what stands in the way or which tier he has
 * to reach.
 */
#include "game/inventory/champ/recruit/RecruitStatus.h"

#include "game/character/CharacterModelInfo.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"

namespace character {

std::shared_ptr<const gameContent::Costs> RecruitStatus::FeeOf(const CharacterModelInfoData& champ) {
    return wallet_and_xp::UserWalletUseCase::Instance()->FetchRecruitmentFee(champ);
}

bool RecruitStatus::CanRecruit(const Item& champ) {
    // No champ or no known fee means no.
    auto fee = champ ? FeeOf(*champ) : nullptr;
    return fee && CharacterModelInfo::Instance()->IsNewRecruitAvailable(*champ, *fee);
}

RecruitStatus RecruitStatus::Of(const CharacterModelInfoData& champ, bool isRecruitAvailable) {
    const CharacterModelInfo& store = *CharacterModelInfo::Instance();
    // The caller's word is enough by itself; a free slot counts only while he isn't listed.
    if (isRecruitAvailable || (!champ.listed && store.IsRecruitmentSlotAvailable(champ))) return {Available};
    if (champ.IsDefault()) return {Unavailable};
    int required = store.GetRecruitTierRequirement(champ);
    if (required < 0) return {champ.slots.empty() ? Unavailable : OutOfRecruits};
    if (required == 0) return {Unavailable};
    if (champ.GetAbsoluteCurrentTier(false) >= static_cast<uint32_t>(required)) return {Available};
    // Here `required` is at least 1, so the subtraction can't go below 0: a requirement of 5 looks
    // up the tier and grade for 4.
    return {"", store.GradeLevelMappingData.GetTierFromAbsoluteTier(required - 1, false),
            store.GradeLevelMappingData.GetGradeFromAbsoluteTier(required - 1, false)};
}

}
