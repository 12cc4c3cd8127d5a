#pragma once

#include "game/tournament/spare/TournamentResultListItem.h"

namespace tournament {

/// One of the first three places, as a step of a podium.
class TournamentResultsPodiumPlaceHolder : public TournamentResultListItem {
public:
    /// How high a place's step is, as a part of the podium: without a bonus and with one.
    struct PlaceSettings {
        float anchorMax = 0, anchorMaxBonus = 0;
    };

    Ref<Rect> placeBar;
    Ref<SceneObject> firstPlaceTrophy;
    std::vector<PlaceSettings> placeSettings;

protected:
    void FinalInitialize(int place, bool hasBonusReward) override;
};

}
