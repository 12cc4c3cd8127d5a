/*
 * Sends its requests without waiting between them. Seven carry onAnswer, the number that
 * FetchCount gives, so the two have to change together.
 */
#include "game/splash/tasks/StaticDataFetchTask.h"

#include "game/core/startup/StartupHooks.h"
#include "game/gameContent/StaticDataUseCase.h"

namespace splash {

void StaticDataFetchTask::Fetch(std::function<void(int64_t)> onAnswer) {
    gameContent::StaticDataUseCase* data = gameContent::StaticDataUseCase::Instance();
    // The answer is counted first. Events and entry fees are asked for only then, whatever the
    // code was, and the task doesn't wait for them.
    data->FetchBattlesData([data, onAnswer](int64_t code) {
        onAnswer(code);
        data->GetValidGameEvents(true);
        data->FetchEntryFeeData();
    });
    data->FetchSaleData(onAnswer);
    data->FetchChallengesData(onAnswer);
    data->FetchRemoteConfigKeyValuePairs(onAnswer);
    data->FetchShopItems(onAnswer);
    data->FetchAdsData([onAnswer](int64_t code) {
        onAnswer(code);
        (*StartupHooks::FetchUsersAdMetaData)();
    });
    (*StartupHooks::LoadStoryMissionData)(onAnswer);
    data->FetchCashProducts();
}

}
