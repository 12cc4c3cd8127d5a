/*
 * Joins an app, a back end and, for two phones, a match server into one world that moves by single
 * frames. `Connect` wires the current app to the back end and has to run again for each new app,
 * which `ReplaceApp` sees to. With the wires in memory, web calls go through `PassOn` straight
 * into the back end's routes, while `Step` drives the channel. Two phones hold the same `Meeting`,
 * so a step of either moves both, the back end and the match server.
 */
#include "tests/support/TestPhone.h"

#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/input/Input.h"
#include "engine/net/LoopbackTransport.h"
#include "engine/net/NetworkPeer.h"
#include "engine/paint/Capture.h"
#include "engine/scene/World.h"
#include "engine/stream/ScriptedStreamingClient.h"
#include "engine/text/Strings.h"
#include "game/api/AppModule.h"
#include "game/backend/games/Referee.h"
#include "game/common/remoteconfig/Links.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/match/network/MatchServer.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/GameInstance.h"
#include "game/splash/StartScene.h"
#include "game/ui/panel/PanelManager.h"

using namespace engine;
using ui::PanelManager;
using ui::PanelType;

namespace {

constexpr double Frame = 1.0 / 60;
constexpr double SlideSeconds = 0.4;

bool IsRallying() {
    Ref<match::GameInstance> game = match::GameManager::CurrentGame();
    return game && game->matchInProgress;
}

}

struct TestPhone::Meeting {
    std::vector<TestPhone*> phones;
    std::shared_ptr<LoopbackTransport::Wire> wire = std::make_shared<LoopbackTransport::Wire>();
    engine::App matchServer;

    // Gives the transport to whichever app is current, so each app that is to share the wire must
    // call it from inside.
    void Plug() const { Network().transport = std::make_unique<LoopbackTransport>(wire); }
};

// The app is made in the initializer list and the back end only in the body, because the back end
// takes its time from the phone.
TestPhone::TestPhone(Wire wire, backend::Rules rules) : wire_(wire), app_(std::make_unique<TestApp>(home_)) {
    server_ = std::make_shared<TestBackend>(std::move(rules));
    if (wire == Wire::Real) patience = std::chrono::minutes(1); // however busy the machine is
    Connect();
}

TestPhone::TestPhone(Beside beside)
    : wire_(Wire::Memory),
      server_(beside.first.server_),
      meeting_(std::make_shared<Meeting>()),
      app_(std::make_unique<TestApp>(home_)) {
    // The first phone keeps the meeting as well: its steps now move everyone, and a restart plugs
    // its new app into the same wire.
    beside.first.meeting_ = meeting_;
    meeting_->phones = {&beside.first, this};
    meeting_->matchServer.log.echo = false;
    meeting_->matchServer.random = std::make_unique<SeededRandom>(3);
    meeting_->matchServer([&] {
        meeting_->Plug();
        core::GameServices::Init();
        match::MatchServer::Start({.gearFolder = "content/server"});
    });
    // The first phone connected before there was a meeting, so its running app is plugged in here.
    beside.first.App()([&] { meeting_->Plug(); });
    Server()([&](backend::Backend& backend) {
        meeting_->Plug();
        backend.Get<backend::Referee>().address = "127.0.0.1";
    });
    // A new `TestApp` starts at a fixed time, but the first phone may have run for a while.
    app_->clock.utc = beside.first.App().clock.utc;
    // `TestApp` seeds with 1; another seed keeps the two phones from drawing the same numbers.
    app_->random = std::make_unique<SeededRandom>(2);
    Connect();
}

TestPhone::~TestPhone() {
    // Otherwise the other phone's next step would go through a dangling pointer.
    if (meeting_) std::erase(meeting_->phones, this);
}

void TestPhone::Connect() {
    core::FakeCloudPlatform::Use()->settings.fetched["fue_enabled"] = isGuided_ ? "true" : "false";
    if (meeting_) meeting_->Plug();
    if (wire_ == Wire::Real) return server_->Connect();
    common::Links::Current->defaultProfilePicture = api::AppModule::Settings->assetUrl + "/profile.gif";
    if (wire_ == Wire::Memory)
        channel_ = std::make_unique<MemoryChannel>(*server_);
    else
        stream_ = ScriptedStreamingClient::Use();
    app_->web.On("", "https://", [this](const WebRequest& request) { return PassOn(request); });
}

WebResponse TestPhone::PassOn(WebRequest request) {
    if (offline_) return {.error = "No network"};
    bool isPicture = request.url.starts_with(api::AppModule::Settings->assetUrl);
    request.url = (isPicture ? "/assets" : "") + request.url.substr(request.url.find('/', sizeof "https://"));
    return Server()([&](backend::Backend& backend) { return backend.Routes().Answer(request); });
}

void TestPhone::Guide() {
    isGuided_ = true;
    // The constructor has already connected with guidance off; connecting again rewrites that
    // setting.
    Connect();
}

void TestPhone::Launch() {
    if (std::getenv("PICTURES")) PaintRenderTexturesWhenRead(); // or portraits are black
    splash::StartScene::Open();
    Step();
}

void TestPhone::LaunchSignedIn(const std::string& number) {
    Launch();
    SignIn(number);
    WaitForPanel(PanelType::LaunchpadPanel);
}

void TestPhone::SignIn(const std::string& number) {
    Tap("Continue with phone number");
    EnterNumberAndCode(number);
}

void TestPhone::EnterNumberAndCode(const std::string& number) {
    // Counted before the number is sent, so that a second sign-in waits for its own code: with two
    // messages there already, it goes on at the third.
    size_t sent = server_->sms.size();
    WaitForPanel(PanelType::NumberInputPanel);
    Type(number);
    Tap("Continue");
    WaitForPanel(PanelType::OTPPanel);
    WaitFor("a code", [&] { return server_->sms.size() > sent; });
    Type(server_->sms.back().code);
}

void TestPhone::Close() {
    ReplaceApp([] {});
}

TestPhone::Files TestPhone::ReadFiles() const {
    Files files;
    // The keys are full paths below `home_`, which stays the same folder for the phone's whole
    // life, so `Kill` can write them back as they are.
    for (const auto& file : std::filesystem::recursive_directory_iterator(home_.path))
        if (file.is_regular_file())
            files[file.path()] = (std::stringstream() << std::ifstream(file.path()).rdbuf()).str();
    return files;
}

void TestPhone::Kill(const Files& files) {
    ReplaceApp([&] {
        // Emptying the folder first also removes what was written after the snapshot, including
        // anything the old app saved while it closed.
        std::filesystem::remove_all(home_.path);
        std::filesystem::create_directory(home_.path);
        for (const auto& [path, content] : files) {
            std::filesystem::create_directories(std::filesystem::path(path).parent_path());
            std::ofstream(path) << content;
        }
    });
}

// The old app must be gone before `between` touches its files, and the new one must not exist
// until they are in place. Destroying the old one also checks its log. Clock and expected texts
// are carried over by hand, since both belong to the app that ends.
void TestPhone::ReplaceApp(const std::function<void()>& between) {
    auto now = app_->clock.utc;
    stream_.reset();
    app_.reset();
    between();
    app_ = std::make_unique<TestApp>(home_);
    app_->clock.utc = now;
    for (const std::string& text : expected_) app_->Expect(text);
    Connect();
}

void TestPhone::TapWithTwoFingers(Vec2 one, Vec2 other) {
    Input::Current->Press(one, 0), Input::Current->Press(other, 1);
    Step();
    Input::Current->Release(one, 0), Input::Current->Release(other, 1);
    Step();
}

void TestPhone::Expect(const std::string& text) {
    expected_.push_back(text);
    app_->Expect(text);
}

size_t TestPhone::CountCalls(std::string_view url) {
    return std::ranges::count_if(Web().requests, [&](const WebRequest& call) { return Contains(call.url, url); });
}

// ---- time

double TestPhone::Step() {
    const std::vector<TestPhone*> phones = meeting_ ? meeting_->phones : std::vector{this};
    // Phones go first, then the back end, then the match server; the channels come last and so see
    // what this frame has produced. An offline phone still steps its channel, but tells it that
    // the line is cut.
    for (TestPhone* phone : phones) phone->app_->Step(Frame);
    server_->Step(Frame);
    if (meeting_) meeting_->matchServer.Step(Frame);
    for (TestPhone* phone : phones)
        if (phone->channel_) phone->App()([phone] { phone->channel_->Step(!phone->offline_); });
    // Real calls take real time, and the waits around a match, whose scene has no index, have short limits.
    if (wire_ == Wire::Real && !IsRallying())
        std::this_thread::sleep_for(std::chrono::milliseconds(Scenes::Active().index >= 0 ? 1 : 4));
    return Frame;
}

void TestPhone::WaitForPanel(PanelType panel, double seconds, Caller caller) {
    auto isOnTop = [panel] { return PanelManager::TopPanel() == panel && PanelManager::LastShownPanel(); };
    WaitFor(EnumName(panel), isOnTop, seconds, caller);
    // Being on top is not enough, as the panel may still be sliding; 0.4 s are 24 frames.
    Run(SlideSeconds);
}
