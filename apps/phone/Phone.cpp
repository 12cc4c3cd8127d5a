#include "apps/phone/Phone.h"

#include <cstdlib>
#include <filesystem>

#include "apps/phone/Commentator.h"
#include "engine/device/Device.h"
#include "engine/paint/Capture.h"
#include "engine/scene/Scenes.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/ShippedData.h"
#include "game/core/device/PerformanceManager.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/match/scene/MatchScene.h"

using namespace core;
using character::CharacterDataHandler;

namespace {

void StartServices() {
    FirebaseManager::Instance()->Initialize();
    GameServices::Init();
    GameServices::RemoteConfig().LoadRemoteConfig("", "");
}

void ChooseChamps(const Phone::Setup& setup) {
    character::ShippedData::Load();
    const auto& champs = **CharacterDataHandler::CharactersInfo;
    CharacterDataHandler::CharacterSelectionChanged(champs.at(setup.champ));
    CharacterDataHandler::OpponentCharacterSelected(champs.at(setup.opponentChamp));
}

}

Phone::Folder::Folder() : path(std::filesystem::temp_directory_path() / "darize-phone-XXXXXX") {
    if (!mkdtemp(path.data())) throw std::runtime_error("no folder for the phone's files");
}

Phone::Folder::~Folder() { std::filesystem::remove_all(path); }

Phone::Phone(const Setup& setup) {
    app_.log.echo = setup.showLog;
    app_.random = std::make_unique<SeededRandom>(setup.seed);
    app_([&] {
        Device::Current->home = home_.path;
        Device::Current->memory = 6000; // enough for a crowd
        SceneObject::Make("Performance")->Add<PerformanceManager>();
        PaintRenderTexturesWhenRead();
        StartServices();
        match::MatchScene::Register();
        Scenes::Load(match::MatchScene::name);
        app_.Step(0);
        ChooseChamps(setup);
        if (!setup.byHand) SceneObject::Make("AutoPlayer")->Add<match::AutoPlayer>();
        if (setup.tells) SceneObject::Make("Commentator")->Add<Commentator>();
        host_ = SceneObject::Make("Host")->Add<HostShell>([&](HostShell& shell) {
            shell.match = setup.match();
            shell.tells = setup.tells;
        });
    });
}
