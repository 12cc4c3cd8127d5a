#pragma once
// The rows of the standings as this game has them.

#include "game/tournament/spare/TournamentResultsPodiumPlaceHolder.h"

namespace tournament::scripts {

/// The game adds nothing to it.
class TournamentResultListItem : public tournament::TournamentResultListItem {};

/// The podium shows scores too.
class TournamentResultsPodiumPlaceHolder : public tournament::TournamentResultsPodiumPlaceHolder {
protected:
    void FinalInitialize(int place, bool hasBonusReward) override;
};

constexpr float StandingsRowHeight = 96;

// Both are inactive until they are initialised.
/// The own one is lit, whatever its place.
Ref<TournamentResultListItem> MakeStandingsRow(SceneObject& parent, bool isOwn);
/// It takes its share of a row, which gives it its height. The index is from 0 to 2.
Ref<TournamentResultsPodiumPlaceHolder> MakePodiumPlace(SceneObject& row, int placeIndex);

}
