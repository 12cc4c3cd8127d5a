#pragma once

#include <functional>
#include <vector>

#include "engine/data/Decimal.h"
#include "engine/data/OrderedMap.h"
#include "engine/event/Event.h"
#include "game/common/lifetime/Singleton.h"
#include "game/wallet_and_xp/data/UserTrueSkillResponse.h"

namespace wallet_and_xp {

/// The player's skill ratings as the server has last told them, also before a restart.
class TrueSkill : public Singleton<TrueSkill> {
public:
    /// By game id.
    using Ratings = OrderedMap<std::string, UserTrueSkillResponse>;

    static constexpr double MEAN_SKILLS_FOR_CASH_GAMES = 25, MEAN_SKILLS_FOR_CASH_NON_GAMES = 25;
    static constexpr double STANDARD_DEVIATION_FOR_CASH_GAMES = 8, STANDARD_DEVIATION_FOR_NON_CASH_GAMES = 8;
    static constexpr double EPSILON = 0.001;

    static inline Global<Event<const Ratings&>> OnTrueSkillChangedEvent;

    TrueSkill();

    /// With a beginner's values for those that are missing.
    static UserTrueSkillResponse Get(const std::string& gameID);
    /// What the player of this game is at least, almost surely; 0 without a rating.
    Decimal GetUserTrueSkills(bool isCash) const;
    void Set(const std::vector<UserTrueSkillResponse>& ratings);
    static void FetchUserTrueSkill(std::function<void(int64_t)> OnComplete);
    /// Another user has signed in.
    void Forget();

    /// Nothing is fetched any more in this run.
    static void SetDebug(float skillMean);
    static void ResetEvent() { OnTrueSkillChangedEvent->RemoveAll(); }

private:
    void Publish() const;

    Ratings tsData_;
    bool debugUpdateDisabled_ = false;
};

}
