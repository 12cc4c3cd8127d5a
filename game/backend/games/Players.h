#pragma once

#include "game/backend/champs/Collections.h"
#include "game/backend/games/Match.h"
#include "game/backend/users/Accounts.h"

namespace backend {

/// People and bots as their opponents get to see them.
class Players : public Service {
public:
    explicit Players(Backend& backend);

    /// Of what his phone says about him only the champ is believed. Without any he shows his first one.
    LeanUser Person(const std::string& userId, const Json& userModel);

    /// For one who was stored: he may have another picture by now, and the back end another port.
    void RenewPicture(std::optional<LeanUser>& user) const;

    /// For a list, which may be long: of his champ only what his face is chosen by, a tenth of him.
    static LeanUser Listed(LeanUser person);

    /// A simulated player of tournaments and leaderboards, who is never met on the court. From 0.
    LeanUser Rival(int number) const;

    struct Bot {
        LeanUser user;
        int32_t difficulty = 0;
    };
    /// One of the served bots within the event's levels, and the gentlest for a first match. None when the event has
    /// no bots.
    std::optional<Bot> BotAgainst(const LeanUser& person, const BattleEvent& event, bool isFirstMatch);

    /// The one of his collection that he plays with; null when he has none.
    Json* ChampOf(const LeanUser& person);

private:
    /// Tells the log of bots in gear that doesn't exist, and of events without bots of their own.
    void CheckBots() const;
    Json ChampAgainst(const LeanUser& person);

    Backend& backend_;
    Accounts& accounts_;
    Collections& collections_;
    Events& events_;
    StaticData& staticData_;
};

}
