#pragma once

#include <array>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace battle {

/// A player's place in a tournament, as "3rd".
class TournamentRank : public Component {
public:
    Ref<Rect> holder;
    Ref<Label> rankValue;
    Ref<Image> rankImage;
    /// The second for a place whose number is higher than the last one that the player has seen.
    std::array<std::shared_ptr<Sprite>, 2> rankSprites;
    bool isRankIncreased = false;

    /// It is hidden for a player who has no place yet.
    void SetRank(int rank, const std::string& battleEventId);
    void SetRankImage() { rankImage->sprite = rankSprites[isRankIncreased]; }
};

}
