/*
 * Spreads the found players over the screen's places, then marks the first free one as searched
 * for and resets the rest. SetUpView must have chosen which places are in use.
 */
#include "game/battle/matchmaking/PlayersUIUpdater.h"

#include "game/ui/OptionalParts.h"

namespace battle {

using authentication::LeanUser;

void PlayersUIUpdater::SetUpView(int maxPlayerCount) {
    gridLayoutGroup->cellSize = profileGroupInfo.profileSize;
    gridLayoutGroup->spacing = profileGroupInfo.spacing;
    for (int index = 0; auto& place : matchProfileEntities) {
        bool isUsed = index++ < maxPlayerCount;
        place->SetActive(isUsed);
        if (isUsed) place->SetEmpty();
    }
}

void PlayersUIUpdater::UpdatePlayers(std::vector<LeanUser> players, int maxPlayer, bool matchFound,
                                     bool searchFinished) {
    // Keeps the order of the others. The list is a copy, so the caller's stays as it was.
    std::ranges::stable_partition(players, &LeanUser::IsSelf);
    int places = static_cast<int>(matchProfileEntities.size());
    int filled = std::min(static_cast<int>(players.size()), places), used = std::min(maxPlayer, places);
    for (int index = 0; index < filled; ++index) {
        matchProfileEntities[index]->UpdatePlayer(players[index]);
        if (index > 0) matchProfileEntities[index]->OpponentFound();
    }
    if (matchFound || filled >= used) return SetVisible(playersScrollRT, false);

    // With two of four players found, the marker goes to index 2, and the loop then resets 2 and
    // 3. It leaves the marker visible.
    if (playersScrollRT) matchProfileEntities[filled]->SetSearching(playersScrollRT);
    for (int index = filled; index < used; ++index)
        searchFinished ? matchProfileEntities[index]->SetSearchFailed() : matchProfileEntities[index]->SetEmpty();
}

}
