/*
 * Sends the events of the result view, from a session, from a story mission or from ready-made
 * tables. The story flag is kept in a member because GetVisibleButtons, which the base class
 * calls, takes no arguments.
 */
#include "game/battle/bi/GameResultBi.h"

#include "game/bi/StrellBiIntegration.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/remoteconfig/GameServices.h"

namespace battle {

std::string GameResultBi::GetVisibleButtons() const {
    bool leadsHome = GameServices::RemoteConfig().GetBool(Constant::SWITCH_TO_HOME_SCREEN);
    // With the switch on, a story match gives "home, next mission"; with it off, a battle gives
    // "done, new game".
    return Fill("{0}, {1}", leadsHome ? "home" : "done", isStoryMode ? "next mission" : "new game");
}

void GameResultBi::SendGameResultBi(const StrParams& texts, const IntParams& integers,
                                    const FloatParams& floats) const {
    StrellBiIntegration::LogCustomEventWithEventName(eventName, texts, integers, floats);
}

void GameResultBi::SendGameResultBi(const BattleSession& session, Text action, Text state, Text context, Text trigger,
                                    bool isStoryMode) {
    // Has to come before the slots are built, since both branches below end up in
    // GetVisibleButtons; otherwise the text would follow the previous call's mode.
    this->isStoryMode = isStoryMode;
    StrParams words = CommonStringBi(action, state, context, trigger);
    SendWith(*this, isStoryMode ? MissionSlots(words, GetVisibleButtons()) : SessionSlots(words, session));
}

StrParams GameResultBi::CommonStringBi(Text action, Text state, Text context, Text trigger) {
    return Words(action, state, "result_view", context, trigger);
}

}
