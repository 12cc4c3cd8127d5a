#pragma once

#include <string>

#include "game/battle/bi/BattleBiData.h"
#include "game/battle/bi/BiSlots.h"

namespace battle {

class BattleSession;

/// Base of the analytics events on the road of a match, with the slots that they share. A story match has no event:
/// the slots that tell of one are left out then.
class BattleBi : public BiEvent {
public:
    /// The slots of the story mission that is played, given the visible buttons; answered by the story.
    static inline Global<Query<BiSlots, Text>> StorySlots;

    explicit BattleBi(std::string eventName) : BiEvent(std::move(eventName)) {}
    virtual ~BattleBi() = default;

    virtual std::string GetVisibleButtons() const = 0;

    StrParams GetBattleCommonStrings(const BattleSession& session) const;
    static StrParams GetCommonStringParams(const BattleBiData& data);
    static IntParams GetBattleIntParams(const BattleSession& session);
    static IntParams GetCommonIntParams(gameContent::BattleEvent& event);
    static FloatParams GetBattleCommonFloat(const BattleBiData& data);
    static FloatParams GetCommonFloatParams(const gameContent::BattleEvent& event);

protected:
    struct Skill {
        float mean = 0, deviation = 0;
    };
    /// For cash play when the next entry costs real money.
    static Skill SkillFor(const BattleBiData& data);
    /// The player's points, whether it is a test, and the money flags.
    static IntParams PlayerIntegers(const BattleBiData& data);

    /// Context and trigger are left out when they are empty.
    static StrParams Words(Text action, Text state, Text section, Text context = {}, Text trigger = {});
    BiSlots SessionSlots(const StrParams& words, const BattleSession& session) const;
    static BiSlots MissionSlots(const StrParams& words, Text visibleButtons);
};

}
