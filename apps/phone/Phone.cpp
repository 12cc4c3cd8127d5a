/*
 * Opens an app in one of three ways, all run inside app_ so that they act on this phone. A scene
 * name wins over a match, and without either the whole app opens on its start scene. OpenMatch
 * goes past that start scene, so it starts the services, chooses the champs and adds the players'
 * components itself, ending with the HostShell that runs the match.
 */
#include "apps/phone/Phone.h"

#include "apps/phone/Commentator.h"
#include "engine/app/SystemClock.h"
#include "engine/device/Device.h"
#include "engine/paint/Capture.h"
#include "engine/paint/Desk.h"
#include "engine/scene/Scenes.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/ShippedData.h"
#include "game/common/threading/Timer.h"
#include "game/core/device/Clipboard.h"
#include "game/core/device/FakeLocationReadings.h"
#include "game/core/device/PellmarBridge.h"
#include "game/core/device/PerformanceManager.h"
#include "game/core/device/UrlOpener.h"
#include "game/core/platform/ShareSheet.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/match/devtools/Tools.h"
#include "game/match/scene/MatchScene.h"
#include "game/settings/cash/StripeAndroidInterface.h"
#include "game/splash/StartScene.h"

using namespace core;
using character::CharacterDataHandler;

namespace {

void StartServices() {
    FirebaseManager::Instance()->Initialize();
    GameServices::Init();
    GameServices::RemoteConfig().LoadRemoteConfig("", "");
}

void TellLink(const std::string& url) { fmt::print("A browser would open {}\n", url); }

void TellShared(const std::string& text, const ShareSheet::Answer& answer) {
    fmt::print("Another app would get: {}\n", text);
    // The answer is captured by copy, since the reference may be gone when the timer runs.
    Timer::Get()->DelayedExecute(0, [answer] { answer(true, "terminal"); });
}

/// A phone that finds no place may enter no contest for money.
void StandSomewhere() {
    FakeLocationReadings::Use()->status = LocationStatus::Running;
    using Bridge = settings::StripeAndroidInterface;
    Bridge::Geocoder->Add(+[](double, double, int) { return std::vector<Bridge::Address>{{"US", "CA", "94103"}}; });
    PellmarBridge::OnGetLocation->Add(&Bridge::GetLocation);
}

void CommentOnMatch(const Scenes::Scene& scene) {
    if (scene.name == match::MatchScene::name) SceneObject::Make("Commentator")->Add<Commentator>();
}

void ChooseChamps() {
    character::ShippedData::Load();
    const auto& champs = **CharacterDataHandler::CharactersInfo;
    CharacterDataHandler::CharacterSelectionChanged(champs.at(0));
    CharacterDataHandler::OpponentCharacterSelected(champs.at(1));
}

}

// home_ is declared before app_, so a temporary folder is removed only after the app is gone.
Phone::Phone(const Setup& setup) : home_(setup.home) {
    app_.log.echo = setup.showLog;
    app_([&] {
        Device::Current->home = home_.Path();
        Device::Current->memory = 6000; // enough for a crowd
        PaintRenderTexturesWhenRead();
        if (!setup.scene.empty()) return OpenScene(setup);
        setup.match ? OpenMatch(setup) : OpenApp(setup);
    });
}

void Phone::OpenApp(const Setup& setup) {
    // Must be set when there is neither scene nor match: an empty function throws
    // std::bad_function_call. It is called before the start scene opens, so that the back end is
    // chosen by then.
    setup.connect();
    StandSomewhere();
    if (setup.byHand) {
        Clipboard::Read = &Desk::ReadClipboard;
        Time().zone = SystemZone();
    }
    if (setup.tells) {
        UrlOpener::OnOpen->Add(&TellLink);
        ShareSheet::Open->Add(&TellShared);
        Scenes::Loaded->Add(&CommentOnMatch);
    }
    splash::StartScene::Open();
}

void Phone::OpenScene(const Setup& setup) {
    SceneObject::Make("Performance")->Add<PerformanceManager>();
    StartServices();
    match::Tools::Register();
    // Asked after Register, so that the developers' scenes are known. The exception leaves the
    // constructor, and main ends with code 1.
    if (!Scenes::Has(setup.scene)) throw std::runtime_error("There is no scene of the name " + setup.scene);
    Scenes::Load(setup.scene);
}

void Phone::OpenMatch(const Setup& setup) {
    // Set before the match scene and its objects are made, so that their draws can follow from the
    // seed.
    app_.random = std::make_unique<SeededRandom>(setup.seed);
    SceneObject::Make("Performance")->Add<PerformanceManager>();
    StartServices();
    match::MatchScene::Register();
    Scenes::Load(match::MatchScene::name);
    app_.Step(0);
    ChooseChamps();
    if (!setup.byHand) SceneObject::Make("AutoPlayer")->Add<match::AutoPlayer>();
    // The listener on Scenes::Loaded is added only for the whole app, so here the active scene is
    // passed by hand.
    if (setup.tells) CommentOnMatch(Scenes::Active());
    // setup.match is called only now, after ChooseChamps has loaded the shipped data. In the other
    // two ways host_ stays empty, and Failed answers false.
    host_ = SceneObject::Make("Host")->Add<HostShell>([&](HostShell& shell) {
        shell.match = setup.match();
        shell.tells = setup.tells;
    });
}
