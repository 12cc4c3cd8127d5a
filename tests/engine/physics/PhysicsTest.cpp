/*
 * Drives the physics through rays, triggers and collisions and compares what the listeners wrote
 * down. Boxes are bare colliders, while balls have a body, moved either by the test or by the
 * physics. Time passes only when a test steps or runs its app, so each expected list belongs to a
 * known number of steps.
 */
#include "engine/physics/Physics.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SphereCollider.h"
#include "tests/support/Test.h"

using namespace engine;

namespace {

/// Keeps what it heard.
class Listener : public Component {
public:
    std::vector<std::string> heard;
    std::vector<Vec3> points;
    bool endsOthers = false;

    void OnTriggerEntered(Collider& other) override {
        heard.push_back("+" + other.Owner().name);
        if (endsOthers) Destroy(&other.Owner());
    }
    void OnTriggerLeft(Collider& other) override { heard.push_back("-" + other.Owner().name); }
    void OnCollision(const Contact& contact) override {
        heard.push_back(contact.other.Owner().name);
        points.push_back(contact.point);
    }
};

using Names = std::vector<std::string>;

Ref<BoxCollider> MakeBox(std::string name, Vec3 center, Vec3 size, bool trigger = false) {
    auto object = SceneObject::Make(name);
    object->transform.SetPosition(center);
    object->Add<Listener>();
    return object->Add<BoxCollider>([&](BoxCollider& box) {
        box.size = size;
        box.isTrigger = trigger;
    });
}

// The collider's object is also called "ball", and it is this one's name that other listeners
// write down. The body and its own listener sit on the parent, so events have to find their way up
// to it.
Ref<RigidBody> MakeBall(Vec3 center, bool kinematic) {
    auto object = SceneObject::Make("ball");
    object->transform.SetPosition(center);
    object->Add<Listener>();
    // The shape may lie below the body's object.
    SceneObject::Make("ball", object)->Add<SphereCollider>([](SphereCollider& ball) {
        ball.radius = 0.1f;
        ball.material = {1, 0.5f};
    });
    return object->Add<RigidBody>([&](RigidBody& body) { body.isKinematic = kinematic; });
}

Names NamesOf(const std::vector<RayHit>& hits) {
    Names names;
    for (auto& hit : hits) names.push_back(hit.collider->Owner().name);
    return names;
}

}

TEST(Physics, RaysHitWhatIsOnTheirLayersNearestFirst) {
    TestApp app;
    auto far = MakeBox("far", {0, 0, 20}, {2, 2, 2}), near = MakeBox("near", {0, 0, 10}, {2, 2, 2}, true);
    MakeBox("aside", {5, 0, 10}, {2, 2, 2});
    MakeBox("around", {0, 0, 0}, {2, 2, 2});
    far->Owner().layer = 8;
    Ray ray{{0, 0, 0}, {0, 0, 1}};
    auto& physics = *Physics::Current;

    // The ray starts inside "around", which therefore isn't hit. A trigger counts like any other
    // collider.
    EXPECT_EQ(NamesOf(physics.CastRayThrough(ray)), (Names{"near", "far"}));
    // The near box's front is at z = 9, so a range of 9 just reaches it and 8.9 doesn't.
    EXPECT_EQ(physics.CastRay(ray, 9)->point, Vec3(0, 0, 9));
    EXPECT_FALSE(physics.CastRay(ray, 8.9f));
    EXPECT_EQ(physics.CastRay(ray, 50, 1 << 8)->collider, far);
    near->SetEnabled(false);
    EXPECT_EQ(physics.CastRay(ray)->collider, far);
    // The box's top is at y = 1 and the sphere's lowest point is at 1.5 - 0.5 = 1, so mere
    // touching counts.
    EXPECT_EQ(physics.Overlapping({.center = {0, 1.5f, 20}, .radius = 0.5f}), std::vector<Ref<Collider>>{far});
}

TEST(Physics, AFlatRayMeetsTheGroundExactly) {
    TestApp app;
    MakeBox("ground", {0, -0.5f, 0}, {100, 1, 100});
    // The ray sinks 0.5 over a way of about 47, so an error in height would grow some 94 times
    // along the ground.
    Vec3 from{3, 0.5f, -40}, aim{-2, 0, 7};
    auto hit = Physics::Current->CastRay({from, glm::normalize(aim - from)});
    ASSERT_TRUE(hit);
    EXPECT_LT(glm::distance(hit->point, aim), 1e-3f);
}

TEST(Physics, ATriggerTellsOncePerVisitHoweverFast) {
    TestApp app;
    auto gate = MakeBox("gate", {0, 0, 0}, {4, 4, 0.1f}, true);
    auto ball = MakeBall({0, 0, -10}, true);
    auto move = [&](float z) {
        ball->MovePosition({0, 0, z});
        app.Step(Clock::FixedStep);
    };
    // Takes the list and leaves it empty, so each check sees only what came since the last one.
    auto heard = [&] { return std::exchange(gate->Get<Listener>()->heard, {}); };

    move(-1);
    EXPECT_EQ(heard(), Names{});
    // One step of 11 units through a gate 0.1 thick: the way counts, not only the two ends. The
    // leaving is told a step later, though the ball already stands far behind the gate.
    move(10);
    EXPECT_EQ(ball->Place().Position(), Vec3(0, 0, 10));
    EXPECT_EQ(heard(), Names{"+ball"});
    move(10);
    EXPECT_EQ(heard(), Names{"-ball"});
    EXPECT_EQ(ball->Get<Listener>()->heard, (Names{"+gate", "-gate"}));

    // At z = 0.1 the ball of radius 0.1 already touches the gate, and staying inside for two more
    // steps tells nothing new.
    for (float z : {0.1f, 0.05f, 0.0f}) move(z);
    EXPECT_EQ(heard(), Names{"+ball"});
    // Being disabled inside the gate counts as leaving, and being enabled there as a new visit.
    ball->SetEnabled(false);
    move(0);
    EXPECT_EQ(heard(), Names{"-ball"});
    ball->SetEnabled(true);
    move(0);
    EXPECT_EQ(heard(), Names{"+ball"});

    // Put elsewhere, it doesn't pass what lies between.
    ball->Place().SetPosition({0, 0, 5});
    // Lets the leaving be told, and the next line throws it away, so that only the jump to -5 is
    // judged.
    move(5);
    heard();
    ball->Place().SetPosition({0, 0, -5});
    move(-5);
    EXPECT_EQ(heard(), Names{});
}

TEST(Physics, AListenerMayDestroyWhatItMeets) {
    TestApp app;
    auto first = MakeBox("first", {0, 0, 0}, {1, 1, 1}, true), second = MakeBox("second", {0, 0, 0}, {1, 1, 1}, true);
    // The ball is destroyed while it is met by two triggers at once. The second must not hear of
    // it any more, and the first hears of no leaving.
    first->Get<Listener>()->endsOthers = true;
    MakeBall({0, 0, 0}, true);
    app.Run(0.1);
    EXPECT_EQ(first->Get<Listener>()->heard, Names{"+ball"});
    EXPECT_EQ(second->Get<Listener>()->heard, Names{});
}

TEST(Physics, AFreeBallBouncesAndComesToRest) {
    TestApp app;
    auto ground = MakeBox("Ground", {0, -0.5f, 0}, {100, 1, 100});
    auto ball = MakeBall({0, 1.1f, 0}, false);
    auto& heard = ball->Get<Listener>()->heard;
    // The height of the ball's lowest point over the ground, whose top is at 0; it starts at 1.
    auto height = [&] { return ball->Place().Position().y - 0.1f; };

    // Half of the speed comes back, so a quarter of the height.
    while (heard.empty()) app.Step(Clock::FixedStep);
    float top = 0;
    // The highest point between the first and the second contact is the height of the first
    // bounce.
    while (heard.size() < 2) {
        app.Step(Clock::FixedStep);
        top = std::max(top, height());
    }
    EXPECT_NEAR(top, 0.25f, 0.04f);
    EXPECT_NEAR(ball->Get<Listener>()->points[0].y, 0, 1e-3f);
    EXPECT_EQ(ground->Get<Listener>()->heard, (Names{"ball", "ball"}));

    app.Run(5);
    size_t bounces = heard.size();
    EXPECT_LT(bounces, 8u);
    EXPECT_NEAR(height(), 0, 1e-3f);

    // A push lets it roll on without another contact.
    ball->AddImpulse({2, 0, 0});
    app.Run(1);
    EXPECT_EQ(heard.size(), bounces);
    EXPECT_GT(ball->Place().Position().x, 1);
    // Rolling without slipping means that the speed equals the spin times the radius of 0.1.
    // Rolling towards +x turns the ball clockwise about z, hence the minus.
    EXPECT_NEAR(ball->velocity.x, -ball->angularVelocity.z * 0.1f, 0.1f);
}

TEST(Physics, AFastFreeBallDoesNotFallThroughTheGround) {
    TestApp app;
    MakeBox("Ground", {0, 0, 0}, {100, 0.01f, 100});
    auto ball = MakeBall({0, 3, 0}, false);
    // At 500 a second it needs about 0.006 s for the 3 units down to the thin sheet. Thrown back
    // at half that speed, it is far above its start when the 0.1 s are over.
    ball->velocity = {10, -500, 0};
    app.Run(0.1);
    EXPECT_GT(ball->Place().Position().y, 3);
    EXPECT_GT(ball->velocity.y, 0);
}
