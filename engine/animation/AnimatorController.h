#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// At this second of its clip an operation of the game is called: see Animator::On.
struct ClipEvent {
    float time = 0;
    std::string operation;
    std::string text;
};

/// What an animator plays. Where the game asks for the state, it goes by the clip's name unless `state` says another.
struct AnimationClip {
    std::string name;
    float length = 1;
    bool loop = false;
    std::vector<ClipEvent> events;
    /// The state that follows; without one the last pose stays.
    std::string next;
    std::string state;

    std::string_view State() const { return state.empty() ? name : state; }
};

/// Another state begins as soon as the parameter says so. Triggers are used up by it.
struct AnimatorTransition {
    std::string parameter;
    std::string to;
    bool when = true;
    /// Only from this state; empty: from any.
    std::string from;
};

/// The table by which animators play, shared by all that look alike. The first clip is the one to begin with. A trigger
/// that no transition names begins the state of its own name, so that most tables need clips alone:
///
///     {.clips = {{"closed"}, {.name = "open", .length = 1.5f, .events = {{1.2f, "PlayChestDownAnim"}}}}}
struct AnimatorController {
    std::string name;
    std::vector<AnimationClip> clips;
    std::vector<AnimatorTransition> transitions;
};

/// The skeleton that clips are laid on.
struct Avatar {
    std::string name;
};

}
