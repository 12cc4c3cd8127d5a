/*
 * Connects this namespace with code that reaches it through hooks. Until Register has run,
 * DataVersions::Current is the default one, which reports that nothing needs fetching.
 */
#include "game/gameContent/Register.h"

#include "game/authentication/UserEncryptedKey.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/VersionDataUseCase.h"
#include "game/gameContent/data/AdsPlacementDto.h"

namespace gameContent {

namespace {

int AdsVariant() { return StaticDataUseCase::Instance()->AdsABVariantNum; }

std::string SeasonalCurrencyName() {
    const auto& currency = StaticDataUseCase::Instance()->SeasonalCurrencyData;
    return currency ? currency->Name.Str() : "";
}

}

void Register() {
    VersionDataUseCase* versions = VersionDataUseCase::Instance();
    // Shares ownership with the instance's present owner; a new shared_ptr made from the raw
    // pointer would delete it twice.
    DataVersions::Current = std::static_pointer_cast<VersionDataUseCase>(versions->shared_from_this());
    // Reads the key at each call, so one that arrives after Register is used as well.
    authentication::UserEncryptedKey::GetServerPublicKey = [versions] {
        return versions->RemoteDataVersionsDto.publicKey;
    };
    AdsPlacementDto::AdsABVariantNum->Add(&AdsVariant);
    GameConfigManager::SeasonalCurrencyName->Add(&SeasonalCurrencyName);
    // These records belong to the user before; kept, they would count against the next one.
    authentication::UserService::OnUserChanged->Add(+[](const std::string&) {
        ReaderWriter::DeleteAllThatBeginWith(Constant::EVENT_DAILY_LIMIT);
        ReaderWriter::DeleteData(Constant::USER_MISSION_PROGRESS);
    });
}

}
