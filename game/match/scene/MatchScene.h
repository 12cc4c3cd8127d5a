#pragma once

namespace match {

/// The scene in which matches are played.
class MatchScene {
public:
    static constexpr const char* name = "Match";

    /// Makes the scene and the templates of a match known to the app.
    static void Register();
};

}
