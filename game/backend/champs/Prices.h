#pragma once

#include "game/backend/content/ShownContent.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"

namespace backend {

/// What champs and gear cost and bring: the phone's own look-ups in the table that is served to it, where a dearer fee
/// holds a day later.
class Prices : public Service {
public:
    using Costs = gameContent::Costs;

    explicit Prices(Backend& backend);

    // None when the table has no such entry.
    std::optional<Costs> Level(const Json& champ) const;
    std::optional<Costs> GearSlot(const Json& champ, const std::string& gearSubType) const;
    std::optional<Costs> GearUpgrade(const Json& gear) const;
    std::optional<Costs> Recruit(const Json& champ) const;

    // Empty when nothing comes.
    Costs LevelRewards(const Json& champ) const;
    Costs ScrappedGear(const Json& gear) const;
    Costs ScrappedChamp(const character::CharacterRewardConfigKeyMap& champ) const;

    /// From 1: the grade that opens the slot; 0 for any.
    int GradeOfSlot(const Json& champ, const std::string& gearSubType) const;

private:
    static wallet_and_xp::UserWalletUseCase& Table() { return *wallet_and_xp::UserWalletUseCase::Instance(); }

    void Renew();

    ShownContent& shown_;
    /// As phones get it.
    Json table_;
    Json slotLocks_;
    Subscription hourPassed_;
};

}
