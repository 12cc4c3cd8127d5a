#pragma once

#include "game/common/lifetime/Singleton.h"
#include "game/launchpad/arena/ArenaBattleResponse.h"

namespace launchpad {

/// The player's wins and losses in each event.
class ArenaBattleUseCase : public Singleton<ArenaBattleUseCase> {
public:
    using Battles = std::vector<ArenaBattleResponse>;

    /// Hears what the server pushes.
    std::function<void(const ArenaBattleResponse&)> OnBattleResultUpdate;

    /// Joins the pushes.
    static void Register();

    /// A call that fails answers an empty list.
    void GetArenaBattleData(std::function<void(const Battles&)> onResponse,
                            std::function<void(const ArenaBattleResponse&)> battleResultCallback);
    void UpdateBattleData(const ArenaBattleResponse& response) const;
};

}
