/*
 * Fills one row of the table, or the player's own row below it, from a result line that may be
 * null. Initialize derives the place once with PlaceOf; rank, colours and prizes all follow from
 * it. A row can be filled again for another line, so each part is set or cleared every time.
 */
#include "game/tournament/lobby/TournamentLobbyPlayerStatusInfo.h"

#include "game/authentication/User.h"
#include "game/authentication/UserService.h"
#include "game/authentication/pictures/ProfilePic.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/core/utilities/Utility.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/tournament/Standings.h"
#include "game/tournament/prizes/PrizeSums.h"
#include "game/ui/OptionalParts.h"

namespace tournament {

namespace {

// A line without a user gives an empty name, not the player's own; only a missing line falls back
// to the signed-in user.
std::string NameIn(const AsyncTournamentResult* line) {
    if (line) return line->UserModel ? line->UserModel->UserName.Str() : "";
    auto user = authentication::UserService::RetrieveUser();
    return user ? user->userName.Str() : "";
}

}

// A rank below 1 and the NoRank marker both mean no place, so whoever gets a value can count on 1
// or more.
std::optional<int32_t> TournamentLobbyPlayerStatusInfo::PlaceOf(const AsyncTournamentResult* line) {
    if (!line || line->Rank < 1 || line->Rank == AsyncTournamentResult::NoRank) return std::nullopt;
    return line->Rank;
}

void TournamentLobbyPlayerStatusInfo::Initialize(const AsyncTournamentResult* line,
                                                 const gameContent::BattleEvent& battleEvent) {
    std::optional<int32_t> place = PlaceOf(line);
    // Labels read tags as formatting, so a name that contains some would otherwise change how the
    // row looks.
    nameText->text = StripTags(NameIn(line));
    ShowRank(place);
    SetText(bestScoreLabel, battle::BattleUtility::GetWinScoreLogicLabelText(battleEvent.winScoreLogic));
    bestScoreText->text = line ? ScoreText(*line) : "-";

    // Clearing comes first, because a line without a place or a matching range shows no prizes and
    // would keep the former ones.
    ClearPrizes();
    if (const gameContent::RangedReward* range = place ? PrizesFor(battleEvent, *place) : nullptr) {
        // Cash and bonus appear as one sum: 5 in cash and 2 in bonus show as 7.
        PrizeSums money = PrizeSums::Of(range->realReward, {});
        ShowPrizes(*range, (money.cash + money.bonus).ToString());
    }
    if (!otherProfilePicUpdater) return;
    // Without a line the row stands for the player himself, so his own picture is taken.
    if (!line) return otherProfilePicUpdater->SetPic(profile::ProfilePic::Instance()->GetProfilePicInfo());
    otherProfilePicUpdater->SetPic(line->UserModel ? &*line->UserModel : nullptr, nullptr);
}

// Places count from 1 and gradients from 0. With three gradients, place 3 takes index 2, while
// place 4 or no place at all switches the gradient off.
void TournamentLobbyPlayerStatusInfo::ShowRank(std::optional<int32_t> place) {
    bool isTop = place && *place <= std::ssize(topRankGradients);
    if (isTop) {
        gradient->color1 = topRankGradients[*place - 1].top;
        gradient->color2 = topRankGradients[*place - 1].bottom;
    }
    gradient->SetEnabled(isTop);
    backGround->color = Color();
    rankText->text = place ? Utility::GetOrdinalString(*place) : "-";
}

}
