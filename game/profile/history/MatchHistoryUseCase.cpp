/*
 * Asks the server for one page of a user's matches and keeps the last readable page 0 in a global
 * that outlives the request. The match simulation reads the size of that page through the hook set
 * in Register. A change of user empties the global, so one player's count isn't used for the next.
 */
#include "game/profile/history/MatchHistoryUseCase.h"

#include "game/api/AppModule.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/match/simulation/GameInstance.h"

namespace profile {

using api::AppModule;

namespace {

/// Without the page nobody is taken for a beginner.
int KeptMatchCount() {
    const std::optional<MatchHistory>& page = *MatchHistoryUseCase::PageZeroMatchHistoryData;
    // An empty page gives 0 and a page of 10 gives 10, while no page at all gives the largest int.
    return page ? static_cast<int>(page->size()) : std::numeric_limits<int>::max();
}

}

void MatchHistoryUseCase::Register() {
    match::GameInstance::KeptMatchCount->Add(&KeptMatchCount);
    authentication::UserService::OnUserChanged->Add(
        +[](const std::string&) { *PageZeroMatchHistoryData = std::nullopt; });
}

MatchHistoryUseCase& MatchHistoryUseCase::GetUserMatchHistory(api::UserCall::Callback onResponse, int numPage,
                                                              int entriesPerPage) {
    auto user = authentication::UserService::RetrieveUser();
    std::string path = fmt::format("games/apps/{}/user/{}/matchHistoryWithUserData", AppModule::GetAppId(),
                                   user ? user->id.Str() : "");
    api::UserCall::At(AppModule::GetBaseAPIUrl(path), Constant::API_SOURCE_MATCH_STATS)
        .With("pn", ToText(numPage))
        .With("ps", ToText(entriesPerPage))
        .Get([onResponse = std::move(onResponse), numPage](const api::NetworkResponse& response) {
            if (onResponse) onResponse(response);
            // Only a successful page 0 can replace the kept one. A later page, a failed call or
            // unreadable data leaves the old value standing.
            if (numPage != 0 || !response.isSuccess) return;
            if (auto page = Read(response))
                *PageZeroMatchHistoryData = std::move(page);
            else
                CustomLogger::LogError("The match history can't be read");
        });
    return *this;
}

std::optional<MatchHistory> MatchHistoryUseCase::Read(const api::NetworkResponse& response) {
    std::optional<MatchHistory> page;
    // && binds tighter than ?:, so the parse is tried only for a successful response, and a failed
    // parse gives none as well.
    return response.isSuccess && TryReadJson(response.data, page) ? page : std::nullopt;
}

}
