#pragma once

namespace splash {

/// The app's first scene: it makes the services that all others use, and runs the start-up.
class StartScene {
public:
    static constexpr const char* Name = "SplashScene_Darize";
    static constexpr int Index = 0;

    /// All that a program says to launch the app, once its device has a home and knows its servers: makes every feature
    /// known to the current app, and opens this scene with the next frame.
    static void Open();
    /// Only the first half of that.
    static void RegisterFeatures();
};

}
