/*
 * Reports a click on a match result, with the match's mode, outcome, session and genre, through
 * one shared instance.
 */
#pragma once

#include "engine/app/Global.h"
#include "engine/text/Fill.h"
#include "game/bi/BiTables.h"
#include "game/bi/StrellBiConstants.h"

namespace profile {

/// A player opens a row of his match history.
class MatchResultBI : public BiEvent {
public:
    MatchResultBI() : BiEvent("match_result_card") {}
    static inline Global<MatchResultBI> Instance;

    // Most arguments have the same type, so the compiler won't notice two that are swapped;
    // callers must keep this order. The columns jump from `Str5` to `Str10`.
    void SendEvent(const Text& eventType, const Text& gameMode, const Text& triggerSource, bool isFriend,
                   const Text& result, const Text& gameSessionId, const Text& gameGenre) {
        SendWith(*this, {{{Str0, StrellBiConstants::BI_CLICK},
                          {Str1, eventType},
                          {Str2, gameMode},
                          {Str3, triggerSource},
                          {Str4, ToText(isFriend)},
                          {Str5, result},
                          {Str10, gameSessionId},
                          {Str11, gameGenre}}});
    }
};

}
