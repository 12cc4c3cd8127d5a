#pragma once

#include "game/profile/history/MatchHistoryUIEntity.h"

namespace profile {

/// An entry of a tournament. A tap shows how it ended, or else plays it again.
class TournamentMatchHistoryUiEntity : public MatchHistoryUIEntity {
public:
    Ref<Label> selfScore, selfScoreTitle, selfRank, selfRankTitle;

private:
    void SetResultValues() override;
    void ShowWaiting();
    void UpdateUserDetails() override;
    void LoadResultScreen() override;
    void LoadTournamentCompletePopUp(const Summary& summary);
};

}
