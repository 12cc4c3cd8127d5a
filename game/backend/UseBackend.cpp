#include "game/backend/UseBackend.h"

#include "engine/device/Device.h"
#include "engine/storage/FolderReader.h"
#include "engine/web/CurlWebClient.h"
#include "game/api/AppModule.h"
#include "game/backend/Backend.h"
#include "game/common/remoteconfig/Links.h"

namespace backend {

void UseBackend(const std::string& dataFolder) {
    FolderReader folder(dataFolder);
    std::optional<std::string> servers = folder.ReadText(Backend::ServersFile);
    if (!servers)
        throw std::runtime_error(fmt::format("No back end has left its {} in {}", Backend::ServersFile, dataFolder));
    api::AppModule::Settings = FromJson<api::ServerSettings>(*servers);

    const std::string& assets = api::AppModule::Settings->assetUrl;
    Links::Current->image = assets + "/{0}/{1}/{2}";
    Links::Current->defaultProfilePicture = assets + "/profile.gif";
    Links::Current->staticContent = Links::Current->analytics = assets.substr(0, assets.rfind('/'));

    Device::Current->SetWeb(std::make_unique<CurlWebClient>(CurlWebClient::Settings{
        .packagedFolder = Device::Current->packaged, .trustedRoots = folder.PathOf(Backend::CertificateFile)}));
}

}
