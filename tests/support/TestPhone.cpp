#include "tests/support/TestPhone.h"

#include <thread>

#include "engine/scene/World.h"
#include "engine/stream/ScriptedStreamingClient.h"
#include "engine/text/Strings.h"
#include "engine/ui/Button.h"
#include "engine/ui/HitTest.h"
#include "engine/ui/InputField.h"
#include "game/api/AppModule.h"
#include "game/splash/StartScene.h"
#include "game/ui/panel/PanelManager.h"
#include "tests/support/Touch.h"

using namespace engine;
using ui::PanelManager;
using ui::PanelType;

namespace {

constexpr double Frame = 1.0 / 60;
constexpr double SlideSeconds = 0.4;
/// However busy the machine is.
constexpr auto LongestRealWait = std::chrono::seconds(60);

bool CanBeReached(const Ref<Control>& control) {
    return control && control->interactable && TapTargetAt(MiddleOf(control)).Get() == &control->Owner();
}

Ref<InputField> FieldToTypeInto() {
    if (auto focused = Control::Selected().As<InputField>()) return focused;
    for (Ref<InputField> field : FindAll<InputField>())
        if (CanBeReached(field)) return field;
    return {};
}

}

TestPhone::TestPhone(Wire wire, backend::Rules rules) : wire_(wire), app_(std::make_unique<TestApp>(home_)) {
    server_ = std::make_unique<TestBackend>(std::move(rules));
    Connect();
}

TestPhone::~TestPhone() = default;

void TestPhone::Connect() {
    if (wire_ == Wire::Real) return server_->Connect();
    stream_ = ScriptedStreamingClient::Use();
    app_->web.On("", "https://", [this](const WebRequest& request) { return PassOn(request); });
}

WebResponse TestPhone::PassOn(WebRequest request) {
    if (offline_) return {.error = "No network"};
    bool isPicture = request.url.starts_with(api::AppModule::Settings->assetUrl);
    request.url = (isPicture ? "/assets" : "") + request.url.substr(request.url.find('/', sizeof "https://"));
    return Server()([&](backend::Backend& backend) { return backend.Routes().Answer(request); });
}

void TestPhone::Launch() {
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
    size_t sent = server_->sms.size();
    WaitForPanel(PanelType::NumberInputPanel);
    Type(number);
    Tap("Continue");
    WaitForPanel(PanelType::OTPPanel);
    WaitFor("a code", [&] { return server_->sms.size() > sent; });
    Type(server_->sms.back().code);
}

void TestPhone::Close() {
    auto now = app_->clock.utc;
    stream_.reset();
    app_.reset();
    app_ = std::make_unique<TestApp>(home_);
    app_->clock.utc = now;
    for (const std::string& text : expected_) app_->Expect(text);
    Connect();
}

void TestPhone::Expect(const std::string& text) {
    expected_.push_back(text);
    app_->Expect(text);
}

size_t TestPhone::CountCalls(std::string_view url) {
    return std::ranges::count_if(Web().requests, [&](const WebRequest& call) { return Contains(call.url, url); });
}

// ---- time

void TestPhone::Step() {
    app_->Step(Frame);
    server_->Step(Frame);
    // Real calls take real time. A match, whose scene has no index, makes none.
    if (wire_ == Wire::Real && Scenes::Active().index >= 0) std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

void TestPhone::Run(double seconds) {
    for (double passed = 0; passed < seconds; passed += Frame) Step();
}

void TestPhone::WaitFor(const std::string& what, const std::function<bool()>& condition, double seconds,
                        Caller caller) {
    auto end = std::chrono::steady_clock::now() + LongestRealWait;
    for (double passed = 0; !condition(); passed += Frame) {
        if (passed > seconds && (wire_ == Wire::Direct || std::chrono::steady_clock::now() > end))
            throw std::runtime_error(fmt::format("{}:{}: waited in vain for {}. The screen shows: {}",
                                                 caller.file_name(), caller.line(), what, Join(ShownTexts(), " | ")));
        Step();
    }
}

void TestPhone::WaitForPanel(PanelType panel, double seconds, Caller caller) {
    auto isOnTop = [panel] { return PanelManager::TopPanel() == panel && PanelManager::LastShownPanel(); };
    WaitFor(EnumName(panel), isOnTop, seconds, caller);
    Run(SlideSeconds);
}

void TestPhone::WaitForText(const std::string& text, Caller caller) {
    WaitFor('"' + text + '"', [&] { return Shows(text); }, 30, caller);
}

// ---- the player's fingers

void TestPhone::Tap(const std::string& text, Caller caller) {
    std::optional<Vec2> place;
    auto isAtRest = [&] {
        Ref<Button> button = ButtonReading(text);
        auto before = std::exchange(place, CanBeReached(button) ? std::optional(MiddleOf(button)) : std::nullopt);
        return place && place == before;
    };
    WaitFor("the button \"" + text + '"', isAtRest, 30, caller);
    engine::Tap(*place);
}

void TestPhone::Type(const std::string& characters, Caller caller) {
    WaitFor("a field to type into", [] { return static_cast<bool>(FieldToTypeInto()); }, 30, caller);
    Ref<InputField> field = FieldToTypeInto();
    if (!field->Focused()) engine::Tap(field);
    for (char character : characters) {
        if (field) field->Type({&character, 1});
        Step();
    }
}
