/*
 * Holds the further settings of a battle, which BattleEvent carries as its optional
 * additionalParams. It is plain data without methods.
 */
#pragma once

#include "game/gameContent/data/BaseGameEvent.h"

namespace gameContent {

/// A battle's further parameters.
struct BattleData {
    /// With the settings for bots and difficulty.
    OrderedMap<std::string, OverridablePlatformGameModeData> gameIdToGameDataMap;
    Text displayName;
    Text currencyCode;
    std::vector<PlacementDataList> placementDataList;
    // A single fee, where BaseGameEvent keeps a list with steps; it has no value when no real fee
    // is given.
    std::optional<EntryFee> entryFee;
    std::vector<VirtualEntryFee> virtualEntryFee;
    Text confirmationPopupTitle, confirmationPopupText, confirmationCTA, confirmationCTASubtitle;
    int32_t maxWaitingDuration = 0;
    int32_t maxMatchMakingDuration = 0;
    bool isFue = false;
    std::optional<int32_t> tier;
    // The player count is a text key in these two maps, but a number in BattleEvent's
    // playerCountToRewardList.
    OrderedMap<std::string, EntryFee> playerCountToRealRewardMap;
    OrderedMap<std::string, std::vector<VirtualEntryFee>> playerCountToVirtualRewardMap;
    // No value is a third state, distinct from false.
    std::optional<bool> isAsyncEnabled;
    std::optional<bool> isSyncTournamentModeEnabled;
};
RECORD(BattleData, gameIdToGameDataMap, displayName, currencyCode, placementDataList, entryFee, virtualEntryFee,
       confirmationPopupTitle, confirmationPopupText, confirmationCTA, confirmationCTASubtitle, maxWaitingDuration,
       maxMatchMakingDuration, isFue, tier, playerCountToRealRewardMap, playerCountToVirtualRewardMap, isAsyncEnabled,
       isSyncTournamentModeEnabled)

}
