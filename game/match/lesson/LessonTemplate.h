#pragma once

namespace match {
class GameManager;
}

namespace fue {

/// All that the lesson shows over a match, with one component for each of its steps.
class LessonTemplate {
public:
    static void Register();
    /// Lets the match's scene load it.
    static void AddLoader(match::GameManager& scene);
};

}
