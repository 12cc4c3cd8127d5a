#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/animation/AnimatorController.h"
#include "engine/event/WhileAlive.h"
#include "engine/object/NotCopied.h"
#include "engine/scene/Component.h"

namespace engine {

/// Plays the clips of its controller and calls the game at their events, each once and in order however long a frame
/// is. Parameters that change take effect in the frame's animation turn. When its object is deactivated, state and
/// parameters go back to the start.
class Animator : public Component {
public:
    std::shared_ptr<const AnimatorController> controller;
    std::shared_ptr<const Avatar> avatar;
    /// 0 holds the pose; its time may still be set.
    float speed = 1;
    bool applyRootMotion = false;

    // Parameters. One that was never set is false or 0; a call without a name does nothing.

    void SetTrigger(const std::string& name);
    void ResetTrigger(const std::string& name);
    void SetBool(const std::string& name, bool value) { Set(name, value, false); }
    void SetInt(const std::string& name, int value) { Set(name, value, false); }
    void SetFloat(const std::string& name, float value) { Set(name, value, false); }
    /// Also whether a trigger is set and waits to be used up.
    bool GetBool(const std::string& name) const { return Get(name) != 0; }
    int GetInt(const std::string& name) const { return static_cast<int>(Get(name)); }
    float GetFloat(const std::string& name) const { return static_cast<float>(Get(name)); }

    struct TriggerCall {
        std::string name;
        /// False when it was reset.
        bool set;
        bool operator==(const TriggerCall&) const = default;
    };
    /// The latest ones in their order.
    const std::vector<TriggerCall>& TriggerCalls() const { return life_.triggerCalls; }

    // States, by name or by path ("Base Layer.Idle").

    /// `at` 0 is the start of the clip, 1 its end.
    void Play(std::string_view state, float at = 0) { Play(Hash(state), at); }
    void Play(int stateHash, float at = 0);
    static int Hash(std::string_view state);
    int StateHash() const;
    /// What plays now; null without a controller.
    const AnimationClip* Clip() const;
    /// 1 at the clip's end; goes on from there, in a loop with each pass.
    float NormalizedTime() const;
    void SetNormalizedTime(float at) { Play(StateHash(), at); }
    /// Of the controller's first clip of that name.
    float ClipLength(std::string_view clip, float otherwise = 0) const;
    /// Back to the first clip, all parameters unset.
    void Rebind();

    /// Names an operation for the clips' events; it may take the event's text.
    ///
    ///     animator->On("IntroComplete", this, &PointScreen::IntroComplete);
    template <class Owner, class Class, class... Params>
    void On(std::string operation, const Owner& owner, void (Class::*method)(Params...)) {
        Ref self(detail::RawOwner(owner));
        On(std::move(operation), WhileAlive(owner, [self, method](const std::string& text) {
               if constexpr (sizeof...(Params) == 0)
                   ((*self).*method)();
               else
                   ((*self).*method)(text);
           }));
    }
    void On(std::string operation, std::function<void(const std::string& text)> call);

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Animators;

    struct Parameter {
        double value = 0;
        bool trigger = false;
        int64_t setIn = 0;
    };
    /// The place in the controller that was shown last; another controller begins at its start.
    struct Place {
        std::shared_ptr<const AnimatorController> controller;
        size_t clip = 0;
        int passes = 0;
        double time = 0;
        /// Events up to this time were called.
        double called = -1;
        /// Its time begins after this frame.
        int64_t since = 0;
    };
    struct Life {
        std::map<std::string, Parameter> parameters;
        std::vector<TriggerCall> triggerCalls;
        std::multimap<std::string, std::function<void(const std::string&)>> operations;
        Place place;
        /// Counts the states that began.
        int begun = 0;
    };

    void Set(const std::string& name, double value, bool trigger);
    double Get(const std::string& name) const;
    void Note(const std::string& trigger, bool set);
    Place Now() const;
    void Begin(size_t clip, float at, int64_t since);
    /// False when the controller has no such state.
    bool Begin(std::string_view state, int64_t since);
    void Frame(double seconds);
    void FollowParameters();
    bool IsStateAlone(const std::string& name) const;
    void Advance(double seconds);
    bool CallEvents(const AnimationClip& clip);
    void Call(const ClipEvent& event);

    NotCopied<Life> life_;
};

}
