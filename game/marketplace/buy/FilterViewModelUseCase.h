#pragma once

#include "game/api/UserCall.h"
#include "game/character/filter/FilterSet.h"
#include "game/common/lifetime/Singleton.h"

namespace marketplace {

/// Lets the server filter and sort the champs for sale.
class FilterViewModelUseCase : public Singleton<FilterViewModelUseCase> {
public:
    /// Only when the player has chosen something in the market's filters. `startId` is the number of the first listing,
    /// from 0.
    void FetchFilteredListing(api::UserCall::Callback onResponse, int pageSize, int startId);
    api::QueryUtil::Pairs GetQueries(int pageSize, int startId) const;
};

}
