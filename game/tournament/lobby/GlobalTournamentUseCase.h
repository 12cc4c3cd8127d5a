#pragma once

#include "game/api/NetworkResponse.h"
#include "game/common/lifetime/GetterBase.h"

namespace tournament {

class GlobalTournamentUseCase : public GetterBase<GlobalTournamentUseCase> {
public:
    /// The servers have no tournaments across games: nothing is sent, and nobody is called back.
    void GetGlobalTournaments(const std::function<void(const api::NetworkResponse&)>& /*onResponse*/,
                              bool /*sendLastTounamentBoard*/) {}
};

}
