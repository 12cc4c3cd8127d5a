#pragma once

#include "game/authentication/pictures/OthersProfilePicUpdater.h"
#include "game/tournament/data/AsyncTournamentResult.h"
#include "game/tournament/prizes/PrizeGrid.h"
#include "game/ui/theme/TwoColorGradient.h"

namespace gameContent {
struct BattleEvent;
}

namespace tournament {

/// One player's row in a tournament's table: his place, his score and what that place wins.
class TournamentLobbyPlayerStatusInfo : public Component, public PrizeGrid {
public:
    struct Shades {
        Color top, bottom;
    };

    Ref<Label> nameText, rankText, bestScoreText;
    /// Behind the rank. The gradient colours it for the first three.
    Ref<Image> backGround;
    Ref<TwoColorGradient> gradient;
    std::array<Shades, 3> topRankGradients;
    // These may be absent.
    Ref<Label> bestScoreLabel;
    Ref<profile::OthersProfilePicUpdater> otherProfilePicUpdater;

    /// Without a line it is the signed-in player, who hasn't entered.
    void Initialize(const AsyncTournamentResult* tournamentResult, const gameContent::BattleEvent& battleEvent);
    void Reset() { ClearPrizes(); }

    /// None without a line, and while it has no place.
    static std::optional<int32_t> PlaceOf(const AsyncTournamentResult* line);

private:
    void ShowRank(std::optional<int32_t> place);
};

}
