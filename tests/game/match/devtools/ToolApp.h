/*
 * Gives tests an app whose game services, remote config and developer scenes are set up before a
 * scene is opened. Simulated time passes only while the app runs, so Open, Press and RunUntil each
 * run it.
 */
#pragma once

#include "engine/app/Random.h"
#include "engine/paint/Capture.h"
#include "engine/scene/Scenes.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/match/devtools/Tools.h"
#include "tests/support/Screens.h"
#include "tests/support/Test.h"
#include "tests/support/Touch.h"

/// A phone that opens scenes for developers.
struct ToolApp : testing::Test {
    engine::TestApp app;

    ToolApp() {
        core::FirebaseManager::Instance()->Initialize();
        core::GameServices::Init();
        core::GameServices::RemoteConfig().LoadRemoteConfig("", "");
        match::Tools::Register();
        if (std::getenv("PICTURES")) engine::PaintRenderTexturesWhenRead();
    }

    void Open(const char* scene, double seconds = 1) {
        engine::Scenes::Load(scene);
        app.Run(seconds);
    }
    /// Lets a frame pass, too.
    void Press(const char* button) {
        engine::TapButton(button);
        app.Run(0.1);
    }
    /// Until it is so.
    void RunUntil(const std::function<bool()>& done, double atMost = 60) {
        // Asks before the first step, so a condition that already holds costs no time. It is asked
        // once more at the end and has to bear that.
        for (; atMost > 0 && !done(); atMost -= 0.1) app.Run(0.1);
        EXPECT_TRUE(done());
    }
};
