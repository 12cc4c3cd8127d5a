#pragma once

#include "engine/data/Enum.h"

namespace gameContent {

/// Where an event is offered.
ENUM(PlacementLocation, PGBottom, PGTop, ContestPvpBattle, ContestPvp, PGQuarnelPower, ContestQuarnelPower,
     PGTopSection, ContestStrellMode, PGStrellMode, ContestSpecialEvents, Tournament, ContestLiveEvents, Regular,
     Strell, LightningStrell, SpecialEvents, _1vs1, _1vsMany, Featured, LimitedTime, FreeRoll, Practice, Cash, Arena,
     QuickPlay, Daily, Seasonal, Mission, Battle, PvpMultiEntry, BattleMultiEntry)

/// The cards on which players choose how to play.
ENUM(SelectModeType, OneVsOne, BullseyeOneVsOne, BullseyeFFA, BullseyeSolo, FuePractice, Battle, PvpMultiEntry,
     BattleMultiEntry)
/// The same for the events of a mode.
ENUM(EventSelectModeType, OneVsOne, BullseyeOneVsOne, BullseyeFFA, BullseyeSolo, BullseyeMultiEntry, FuePractice,
     Mission, Battle, PvpMultiEntry, BattleMultiEntry)
ENUM(EventTier, LowTier, MidTier, HighTier)

/// How far a match is, or how it ended.
ENUM(GameResult, GAME_STARTED, AWAITING_RESULT, ASYNC_AWAITING, ASYNC_CANCELLED, LOSE, TIE, WIN, INTERNET_DISCONNECTED,
     SINGLEPLAYER_COMPLETED, unknown)

}
