/*
 * Checks that GameConfigManager, once added to the scene, answers from its shipped settings and
 * supplies default values for the remote ones.
 */
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/core/remoteconfig/GameServices.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace common;
using namespace core;

TEST(GameConfigManager, AnswersFromTheShippedSettings) {
    TestApp app;
    SceneObject::Make()->Add<GameConfigManager>();
    EXPECT_EQ(GameConfigManager::Instance->configData->GetIronSourceKey(), "7b2e9f4c1");
    Json defaults = Json::Parse(GameConfigManager::Instance->GetDefaultConfig().Str());
    // A default under a key with a capital letter would fail here.
    for (const auto& [key, value] : defaults.Members()) EXPECT_EQ(key, ToLower(key));
}
