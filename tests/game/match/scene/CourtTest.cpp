/*
 * Checks two parts of the court: the characteristics that EnvironmentManager takes from remote
 * settings, and the service box that ServiceCourt mirrors and fades. The first test registers the
 * settings before the court exists, but the court picks its option only once the game services
 * count as initialized. The second builds a box by hand, reads its scale for each server and side,
 * and interrupts one fade with another.
 */
#include "game/common/lifetime/ServiceLocator.h"
#include "game/common/remoteconfig/EngineRemoteConfigService.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/match/scene/EnvironmentManager.h"
#include "game/match/scene/ServiceCourt.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace match;

TEST(Courts, TakeTheirCharacteristicsFromTheRemoteSettings) {
    TestApp app;
    auto settings = std::make_shared<common::EngineRemoteConfigService>();
    settings->LoadRemoteConfig("", R"({"court_stats": {"courts": [{"friction": 0.5, "bounce": 0.6, "stamina": 2,
        "radius": 3, "playStyleOverrides": {"Server": {"friction": 0.9}}}, {"bounce": 0.7}]}})");
    common::ServiceLocator::Instance().Register<common::IRemoteConfigService>(settings);
    // The scene has seven courts while the settings describe two, so indexes 2 to 6 fall back on
    // the values of the scene.
    auto court = SceneObject::Make()->Add<EnvironmentManager>([](auto& added) { added.courts.resize(7); });
    app.Run(0.1);
    EXPECT_FALSE(court->courtOption) << "before the services have started";
    core::GameServices::Initialized = true;
    app.Run(0.1);
    EXPECT_EQ(court->courtIndex, 5);
    EXPECT_EQ(court->courtOption->GetFriction(""), 1) << "not in the settings: as the scene has it";

    EXPECT_TRUE(court->SetCourt(0));
    EXPECT_EQ(court->courtOption->GetBounce("Balanced"), 0.6f);
    EXPECT_EQ(court->courtOption->GetFriction("Server"), 0.9f);
    // The override for this style names only friction. Its bounce is therefore 0 and not the 0.6
    // of the court around it.
    EXPECT_EQ(court->courtOption->GetBounce("Server"), 0) << "an override counts whole";
    EXPECT_TRUE(court->SetCourt(1));
    EXPECT_EQ(court->courtOption->GetFriction(""), 0) << "so does a record";
    // An index just outside either end is refused and leaves the court chosen before in place.
    for (int index : {-1, 7}) EXPECT_FALSE(court->SetCourt(index));
    EXPECT_EQ(court->courtIndex, 1);
}

TEST(ServiceBox, IsMirroredIntoPlaceAndFaded) {
    TestApp app;
    auto box = SceneObject::Make("Box");
    auto material = std::make_shared<Material>();
    material->SetColor({1, 1, 1, 0});
    auto court = SceneObject::Make()->Add<ServiceCourt>([&](ServiceCourt& added) {
        added.serviceBox.holder = box;
        added.serviceBox.renderer =
            SceneObject::Make()->Add<MeshRenderer>([&](MeshRenderer& renderer) { renderer.materials = {material}; });
    });
    // The x scale is -1 when both flags are equal and 1 when they differ. The z scale depends on
    // the player flag alone.
    for (auto [player, left, scale] : {std::tuple{true, true, Vec3(-1, 1, 1)},
                                       {false, true, Vec3(1, 1, -1)},
                                       {true, false, Vec3(1, 1, 1)},
                                       {false, false, Vec3(-1, 1, -1)}}) {
        court->SetServing(player, left);
        EXPECT_EQ(court->Place().LocalScale(), scale);
    }
    auto alpha = [&] { return court->serviceBox.renderer->materials[0]->GetColor().a; };
    court->Show(true);
    app.Run(0.6);
    EXPECT_EQ(alpha(), 1);
    court->Show(false);
    app.Run(0.3);
    EXPECT_TRUE(box->ActiveSelf());
    // Shown again halfway through fading out. The end of the old fade must not switch the box off
    // any more, which is why it is still checked as active after 0.6 seconds.
    court->Show(true);
    app.Run(0.6);
    EXPECT_EQ(alpha(), 1);
    EXPECT_TRUE(box->ActiveSelf());
    court->Show(false);
    app.Run(0.6);
    EXPECT_FALSE(box->ActiveSelf());
}
