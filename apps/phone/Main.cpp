// Shows the engine layer alive until a match can be played: a ball falls in one scene, and the next one counts it out.

#include <cstdio>

#include "engine/Engine.h"

using namespace engine;

namespace {

class Ball : public Component {
public:
    Event<int> onBounce;

    void OnStart() override { Place().SetLocalPosition({0, 2, 0}); }

    void OnFixedStep() override {
        speed_ -= 9.81f * Time().FrameTime();
        Vec3 place = Place().LocalPosition() + Vec3(0, speed_ * Time().FrameTime(), 0);
        if (place.y <= 0) {
            place.y = 0;
            speed_ *= -0.7f;
            onBounce(++bounces_);
        }
        Place().SetLocalPosition(place);
    }

private:
    float speed_ = 0;
    int bounces_ = 0;
};

class Court : public Component {
public:
    Ref<Ball> ball;

    void OnEnabled() override { ball->onBounce.Add(this, &Court::OnBounce); }

    void OnBounce(int count) {
        std::printf("%5.2f s  bounce %d\n", Time().GameTime(), count);
        if (count == 5) Scenes::Load("End");
    }
};

class Farewell : public Component {
public:
    void OnStart() override { StartRoutine(Count(3)); }

    Routine Count(int left) {
        for (; left > 0; --left) {
            std::printf("%5.2f s  closing in %d\n", Time().GameTime(), left);
            co_await Seconds(1);
        }
        App::Current().Quit();
    }
};

}

int main() {
    App phone;
    phone([] {
        Scenes::Register("Court", [] {
            auto ball = SceneObject::Make("Ball")->Add<Ball>();
            SceneObject::Make("Court")->Add<Court>([&](Court& court) { court.ball = ball; });
        });
        Scenes::Register("End", [] { SceneObject::Make("Farewell")->Add<Farewell>(); });
        Scenes::Load("Court");
    });
    while (!phone.Quitting()) phone.Step(1.0 / 60);
}
