/*
 * Fetches the player's battle records and passes on single results that the server pushes.
 * Register joins the pushes once for the singleton; GetArenaBattleData sets who hears them and
 * asks for the full list.
 */
#include "game/launchpad/arena/ArenaBattleUseCase.h"

#include "game/api/AppModule.h"
#include "game/api/UserCall.h"
#include "game/authentication/UserService.h"
#include "game/wallet_and_xp/GlobalResource.h"

namespace launchpad {

using api::AppModule;

void ArenaBattleUseCase::Register() {
    wallet_and_xp::GlobalResource::OnArenaBattleResult->Add(+[](const Json& data) {
        if (ArenaBattleResponse battle; TryReadJson(data, battle)) Instance()->UpdateBattleData(battle);
    });
}

void ArenaBattleUseCase::GetArenaBattleData(std::function<void(const Battles&)> onResponse,
                                            std::function<void(const ArenaBattleResponse&)> battleResultCallback) {
    // Replaces the former listener before the request goes out, so pushes reach the new one even
    // while the answer is pending.
    OnBattleResultUpdate = std::move(battleResultCallback);
    std::string path = fmt::format("games/app/{}/user/{}/userBattleDetail", AppModule::GetAppId(),
                                   authentication::UserService::GetUserId());
    api::UserCall::At(AppModule::GetBaseAPIUrl(path), "").Get([onResponse](const api::NetworkResponse& answer) {
        Battles battles;
        bool isRead = answer.isSuccess && TryReadJson(answer.data, battles);
        // A failed read may leave the list half filled, so a new empty one is passed instead.
        if (onResponse) onResponse(isRead ? battles : Battles());
    });
}

void ArenaBattleUseCase::UpdateBattleData(const ArenaBattleResponse& response) const {
    // Calls a copy, so the listener may replace OnBattleResultUpdate while it runs.
    if (auto listener = OnBattleResultUpdate) listener(response);
}

}
