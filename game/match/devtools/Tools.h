#pragma once

namespace match {

/// The scenes for developers. Nothing in the game leads to them: `phone --scene NAME` opens one.
struct Tools {
    /// Matches without the app around them.
    static constexpr const char* harness = "Harness";
    /// In its place this app is a match server.
    static constexpr const char* server = "HarnessServer";
    /// Tries shots without a match.
    static constexpr const char* playground = "Trajectories";

    // An old game without a network.

    static constexpr const char* shop = "MannequinShop";
    static constexpr const char* bracket = "Bracket";

    /// Tries gear and animations on a champ.
    static constexpr const char* champs = "ChampDemo";

    /// Makes them and the match scene known to the app.
    static void Register();
};

}
