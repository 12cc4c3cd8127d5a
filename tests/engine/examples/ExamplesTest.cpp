// The examples of docs/engine.md, at work.

#include "engine/data/Decimal.h"
#include "engine/data/Record.h"
#include "engine/device/Device.h"
#include "engine/text/Fill.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widgets.h"
#include "engine/web/FakeWebClient.h"
#include "tests/support/Test.h"
#include "tests/support/Touch.h"

using namespace engine;

namespace {

// Counts down in a label, one line a second. timerText has to be set before Begin, whose first
// line is written before it returns.
class QuestTimer : public Component {
public:
    Ref<Label> timerText;

    void Begin(int seconds) { StartRoutine(countdown_, Count(seconds, "Ends in {0}")); }
    // The handle is kept so that a disabled timer can end its countdown.
    void OnDisabled() override { countdown_.Stop(); }

private:
    Running countdown_;

    // The format is taken by value because the routine lives on after Begin has returned; a
    // reference to the caller's text would dangle after the first wait.
    Routine Count(int left, std::string format) {
        // With 2 it writes 2, then 1, then "Over" after two seconds; with 0 it writes "Over" at
        // once.
        for (; left > 0; --left) {
            timerText->text = Fill(format, left);
            co_await Seconds(1);
        }
        timerText->text = "Over";
    }
};

Ref<QuestTimer> MakeQuestTimer() {
    auto canvas = MakeCanvas("Quests");
    auto label = MakeLabel("Time", canvas->Owner(), "");
    return canvas->Owner().Add<QuestTimer>([&](QuestTimer& timer) { timer.timerText = label; });
}

struct Player {
    std::string name;
    int gameLevel = 1;
    Decimal balance;
    std::vector<std::string> champs;
};
// The list is stored in JSON as owned_champs; a field missing from the text keeps its default, so
// gameLevel stays 1 in the test below.
RECORD(Player, name, gameLevel, balance, (champs, "owned_champs"))

class Profile : public Component {
public:
    Player player;

    void Fetch() {
        // The answer comes in a later frame, when this component may be gone; WhileAlive then
        // skips the callback and its captured this.
        Web().Send({.url = "https://api.test/player"}, WhileAlive(this, [this](const WebResponse& response) {
                       if (response.IsSuccess()) player = FromJson<Player>(response.body);
                   }));
    }
};

class Chest : public Component {
public:
    Ref<CanvasGroup> shade;
    bool open = false;

    void Show() {
        // Scale and fade run together until 0.3 s, the pause lasts until 1.3 s and the last scale
        // until 1.5 s; then open is set.
        TweenSequence()
            .Append(Tween::Scale(this, 1.2f, 0.3))
            .Join(Tween::Fade(shade, 0.5f, 0.3))
            .AppendInterval(1)
            .Append(Tween::Scale(this, 1, 0.2))
            .OnComplete(WhileAlive(this, [this] { open = true; }));
    }
};

class Shop : public Component {
public:
    int bought = 0;
    void Buy() { ++bought; }
};

}

TEST(Examples, AComponentWithARoutine) {
    TestApp app;
    auto timer = MakeQuestTimer();
    timer->Begin(2);
    EXPECT_EQ(timer->timerText->text, "Ends in 2");
    app.Run(1);
    EXPECT_EQ(timer->timerText->text, "Ends in 1");
    app.Run(1);
    EXPECT_EQ(timer->timerText->text, "Over");
}

TEST(Examples, ARecordAndAServerCall) {
    TestApp app;
    app.web.On("GET", "/player",
               WebResponse{.status = 200, .body = R"({"name": "Ann", "balance": 2.50, "owned_champs": ["Rex"]})"});
    auto profile = SceneObject::Make()->Add<Profile>();
    profile->Fetch();
    app.Step(0);
    EXPECT_EQ(WriteJson(profile->player), R"({"name":"Ann","gameLevel":1,"balance":2.50,"owned_champs":["Rex"]})");
}

TEST(Examples, ATimedSequence) {
    TestApp app;
    auto shade = SceneObject::Make()->Add<CanvasGroup>();
    auto chest = SceneObject::Make()->Add<Chest>([&](Chest& chest) { chest.shade = shade; });
    chest->Show();
    app.Run(1.4);
    EXPECT_FALSE(chest->open);
    app.Run(0.2);
    EXPECT_TRUE(chest->open);
    EXPECT_EQ(shade->alpha, 0.5f);
}

TEST(Examples, AScreenWithAButton) {
    TestApp app;
    auto shop = SceneObject::Make()->Add<Shop>();
    auto canvas = MakeCanvas("Shop");
    auto button = MakeButton("Buy", canvas->Owner(), "Buy now");
    button->onClick.Add(shop, &Shop::Buy);
    Tap(button);
    EXPECT_EQ(shop->bought, 1);
}

TEST(Examples, TwoScenesInADozenLines) {
    TestApp app;
    Scenes::Register("Menu", [] {
        auto play = MakeButton("Play", MakeCanvas("Menu")->Owner());
        // The plus makes the lambda a plain function pointer, a listener that stays until removed
        // and needs no subscription to be kept.
        play->onClick.Add(+[] { Scenes::Load("Match"); });
        Tween::Scale(play, 2, 1);
    });
    Scenes::Register("Match", [] { MakeQuestTimer(); });
    Scenes::Load("Menu");
    // Long enough for the scene to load and the one-second tween to end.
    app.Run(1.1);
    EXPECT_EQ(FindObject("Play")->transform.LocalScale(), Vec3(2));
    Tap(Find<Button>());
    // Gives the scene change its frames before the timer of the new scene is looked up.
    app.Run(0.1);
    Find<QuestTimer>()->Begin(60);
    EXPECT_EQ(Find<QuestTimer>()->timerText->text, "Ends in 60");
}
