#pragma once

#include "game/profile/history/MatchHistoryUIEntity.h"

namespace profile {

/// A run that was played alone. A tap opens its result.
class BullsEyeMatchHistoryUiEntity : public MatchHistoryUIEntity {
public:
    Ref<Label> selfScore, selfScoreTitle;

private:
    void UpdateUserDetails() override;
    void LoadResultScreen() override;
};

}
