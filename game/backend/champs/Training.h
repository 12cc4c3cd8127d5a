#pragma once

#include "game/backend/champs/ChampLevels.h"
#include "game/backend/champs/Prices.h"
#include "game/backend/champs/Treasury.h"

namespace backend {

/// Champs get better: by matches, tier by tier, and by the upgrade to the next grade.
class Training : public Service {
public:
    explicit Training(Backend& backend);

    /// Pushes them, and the tiers that they bring.
    void AddPoints(const std::string& userId, Json& champ, int32_t points);

    const ChampLevels& Levels() const { return levels_; }

private:
    WebResponse BuyGrade(const Call& call);
    /// Books what leaving his tier brings.
    void Reward(const std::string& userId, Json& champ);

    Collections& collections_;
    Prices& prices_;
    Treasury& treasury_;
    RealTime& realTime_;
    ChampLevels levels_;
};

}
