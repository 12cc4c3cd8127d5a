/*
 * Sends gear changes to the server and brings the local stores up to date before callers hear
 * back. Equip and unequip share one path that differs only in the endpoint, while an upgrade also
 * carries a payment key and reads back the single item. Templates come from the device copy,
 * refreshed first when the data versions ask for it.
 */
#include "game/gear/GearModelInfoUseCase.h"

#include "game/api/AppModule.h"
#include "game/api/NetworkManager.h"
#include "game/api/QueryUtil.h"
#include "game/api/UserCall.h"
#include "game/character/CharacterModelInfo.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gear/NftTemplateConfig.h"

namespace gear {

using api::AppModule;
using api::NetworkResponse;
using api::UserCall;
using gameContent::DataVersions;
using gameContent::StaticDataTypes;

namespace {

UserCall GearCall(std::string_view endpoint) { return {"character", endpoint, Constant::API_SOURCE_GEARS}; }

void ChangeGear(std::string_view endpoint, const std::string& characterId, const std::string& characterType,
                const std::string& gearId, const std::string& gearSlotId, UserCall::Callback onResponse) {
    GearCall(endpoint)
        .With("characterId", characterId)
        .With("characterType", characterType)
        .With("gearId", gearId)
        .With("gearSlotId", gearSlotId)
        .WithPlatform()
        .Post([onResponse = std::move(onResponse)](const NetworkResponse& response) {
            if (response.responseCode == 200)
                character::CharacterModelInfo::Instance()->UpdateCharacterLocalData(response.data);
            // This runs for failed responses too, and before the callback, so the caller finds the
            // store already settled.
            character::CharacterModelInfo::Instance()->CatchUpAfter(response);
            if (onResponse) onResponse(response);
        });
}

}

void GearModelInfoUseCase::UpgradeGear(const std::string& gearId, int shownGrade,
                                       std::function<void(const character::Item&)> onResponse) {
    GearCall("gears/upgrade")
        .With("gearId", gearId)
        .WithPlatform()
        .WithEconomyVariant()
        .PayingOnce(fmt::format("upgrade {} {}", gearId, shownGrade))
        .Post([onResponse = std::move(onResponse)](const NetworkResponse& response) {
            // Stays null unless the call succeeded and the data could be read; the callback gets
            // it either way, so it must check for null.
            character::Item gear;
            if (response.isSuccess) TryReadJson(response.data, gear);
            if (gear) character::CharacterModelInfo::Instance()->UpdateGearLocalData(*gear);
            character::CharacterModelInfo::Instance()->CatchUpAfter(response);
            if (onResponse) onResponse(gear);
        });
}

void GearModelInfoUseCase::EquipGearOnCharacter(const std::string& characterId, const std::string& characterType,
                                                const std::string& gearId, const std::string& gearSlotId,
                                                ResponseCallback onResponse) {
    ChangeGear("equip", characterId, characterType, gearId, gearSlotId, std::move(onResponse));
}

void GearModelInfoUseCase::UnEquipGearFromCharacter(const std::string& characterId, const std::string& characterType,
                                                    const std::string& gearId, const std::string& gearSlotId,
                                                    ResponseCallback onResponse) {
    ChangeGear("unEquip", characterId, characterType, gearId, gearSlotId, std::move(onResponse));
}

void GearModelInfoUseCase::FetchNftTemplates(std::function<void(int64_t, const Templates&)> callback) {
    const Templates& held = NftTemplateConfig::LoadNftTemplateConfig();
    // Here the callback runs before this method returns, so callers can't count on a later answer.
    if (!(*DataVersions::Current)->ShouldFetchFromRemote(StaticDataTypes::NFT_TEMPLATE)) return callback(200, held);

    std::string url =
        AppModule::GetBaseStaticAPIUrl(fmt::format("character/apps/{}/nftTemplateData", AppModule::GetAppId()));
    api::QueryUtil::Pairs query = gameContent::StaticDataUseCase::GetQueryParams(StaticDataTypes::NFT_TEMPLATE, true);
    auto onAnswer = [callback = std::move(callback)](const NetworkResponse& response) {
        if (response.isSuccess)
            Guarded(Constant::API_SOURCE_NFT_TEMPLATE, [&] {
                // The answer is a delta that is applied to the local data, not a full list to put
                // in its place.
                NftTemplateConfig::UpdateLocalConfigData(FromJson<NftTemplateDeltaConfigDto>(response.data));
            });
        // The templates are loaded again after the update, so the callback sees the changes. On
        // failure it gets the failing status together with what the device already holds.
        callback(response.responseCode, NftTemplateConfig::LoadNftTemplateConfig());
    };
    api::NetworkManager::Instance->StartWebRequest(api::QueryUtil::AddQueries(url, query), api::WebRequestMethod::GET,
                                                   nullptr, onAnswer, {}, Constant::API_SOURCE_NFT_TEMPLATE);
}

std::optional<int> GearModelInfoUseCase::GetMaxGearGradeCount() const {
    // An empty optional compares less than any number, so the first item always replaces it:
    // maximum grades 3 and 5 give 3, then 5.
    std::optional<int> highest;
    for (const character::Item& gear : character::CharacterModelInfo::Instance()->GearModelInfoDatas)
        highest = std::max(highest, std::optional(gear->GetMaximumGrade()));
    return highest;
}

}
