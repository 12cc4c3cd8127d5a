/*
 * Reports the result screens, by default as "pvp_result". One SendGameResultBi overload takes
 * finished slots; the other takes the session and four words, the same four that CommonStringBi
 * turns into texts.
 */
#pragma once

#include "game/battle/bi/BattleBi.h"

namespace battle {

/// The screens after a match.
class GameResultBi : public BattleBi {
public:
    explicit GameResultBi(std::string eventName = "pvp_result") : BattleBi(std::move(eventName)) {}

    bool isStoryMode = false;

    std::string GetVisibleButtons() const override;

    /// Just these slots, and straight to the library.
    void SendGameResultBi(const StrParams& texts, const IntParams& integers, const FloatParams& floats) const;
    // The parameter isStoryMode hides the field of that name inside this method.
    void SendGameResultBi(const BattleSession& session, Text action, Text state, Text context = {}, Text trigger = {},
                          bool isStoryMode = false);
    static StrParams CommonStringBi(Text action, Text state, Text context, Text trigger);
};

}
