#pragma once

#include "game/profile/history/MatchHistoryUIEntity.h"

namespace profile {

/// A finished match of two, with both scores. A tap opens its result.
class PvpMatchHistoryUiEntity : public MatchHistoryUIEntity {
public:
    Ref<Label> selfScore, selfScoreTitle, opponentScore, opponentScoreTitle;

private:
    void UpdateUserDetails() override;
    void LoadResultScreen() override;
};

}
