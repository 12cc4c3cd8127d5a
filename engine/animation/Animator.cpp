/*
 * Moves an animator through the clips of its controller and calls the game at their events.
 * Setters only store parameters; once a frame, Frame lets them choose a state and then advances
 * the time in it. The place in the current clip is shared by all of this, and so is a count of
 * states begun, by which CallEvents notices that a callback has changed the state under it.
 * Callbacks may start states, swap the controller or switch the animator off, so code that runs
 * after them has to check again.
 */
#include "engine/animation/Animator.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animators.h"
#include "engine/app/App.h"

namespace engine {

namespace {

/// Frames add up to a clip's times only roughly.
constexpr double Tolerance = 1e-6;

}

void Animator::Set(const std::string& name, double value, bool trigger) {
    // The frame is kept so that a state begun by this parameter knows when its time starts.
    if (!name.empty()) life_.parameters[name] = {value, trigger, Time().Frame()};
}

double Animator::Get(const std::string& name) const {
    auto found = life_.parameters.find(name);
    return found == life_.parameters.end() ? 0 : found->second.value;
}

void Animator::SetTrigger(const std::string& name) {
    Set(name, 1, true);
    Note(name, true);
}

void Animator::ResetTrigger(const std::string& name) {
    Set(name, 0, true);
    Note(name, false);
}

void Animator::Note(const std::string& trigger, bool set) {
    // Only the latest 500 calls are kept; the oldest makes room.
    constexpr size_t most = 500;
    auto& calls = life_.triggerCalls;
    if (trigger.empty()) return;
    if (calls.size() == most) calls.erase(calls.begin());
    calls.push_back({trigger, set});
}

int Animator::Hash(std::string_view state) {
    uint32_t hash = 2166136261u;
    // FNV-1a over the part after the last dot, so "Base Layer.Idle" and "Idle" give the same
    // number. Without a dot, npos + 1 wraps to 0 and the whole name counts.
    for (char letter : state.substr(state.rfind('.') + 1)) hash = (hash ^ static_cast<uint8_t>(letter)) * 16777619u;
    return static_cast<int>(hash);
}

Animator::Place Animator::Now() const {
    // A place belongs to the controller it was made for. After a swap this gives the start of the
    // new one, whose clips an old index might not fit.
    return life_.place.controller == controller ? life_.place : Place{.controller = controller};
}

const AnimationClip* Animator::Clip() const {
    return controller && !controller->clips.empty() ? &controller->clips[Now().clip] : nullptr;
}

int Animator::StateHash() const { return Clip() ? Hash(Clip()->State()) : 0; }

float Animator::NormalizedTime() const {
    const AnimationClip* clip = Clip();
    if (!clip) return 0;
    Place now = Now();
    // Two finished passes and 0.5 seconds into a clip of 2 give 2.25. A clip of no length counts
    // as at its end.
    return static_cast<float>(now.passes + (clip->length > 0 ? now.time / clip->length : 1));
}

float Animator::ClipLength(std::string_view name, float otherwise) const {
    if (controller)
        for (const AnimationClip& clip : controller->clips)
            if (clip.name == name) return clip.length;
    return otherwise;
}

void Animator::Begin(size_t clip, float at, int64_t since) {
    double time = std::max(at, 0.0f) * controller->clips[clip].length;
    // `called` lies two tolerances before the start, so an event exactly there is still due, while
    // earlier ones are skipped when a clip begins midway.
    life_.place = {
        .controller = controller, .clip = clip, .time = time, .called = time - 2 * Tolerance, .since = since};
    ++life_.begun;
}

bool Animator::Begin(std::string_view state, int64_t since) {
    for (size_t i = 0; i < controller->clips.size(); ++i) {
        if (controller->clips[i].State() != state) continue;
        Begin(i, 0, since);
        return true;
    }
    LogWarning("{}: the animator has no state \"{}\"", Owner().name, state);
    return false;
}

void Animator::Play(int stateHash, float at) {
    if (!controller) return;
    for (size_t i = 0; i < controller->clips.size(); ++i)
        if (Hash(controller->clips[i].State()) == stateHash) return Begin(i, at, Time().Frame());
    LogWarning("{}: the animator has no such state", Owner().name);
}

void Animator::Rebind() {
    life_.parameters.clear();
    life_.place = {};
    // Counts as a new state, so that CallEvents stops if one of its callbacks came here.
    // Operations and the record of trigger calls stay.
    ++life_.begun;
}

void Animator::On(std::string operation, std::function<void(const std::string&)> call) {
    life_.operations.emplace(std::move(operation), std::move(call));
}

void Animator::OnEnabled() {
    Animators::Enabled->Add(*this);
    life_.place = Now();
    life_.place.since = Time().Frame();
}

void Animator::OnDisabled() {
    Animators::Enabled->Remove(*this);
    // Switching off the component alone keeps its place; only an inactive object goes back to the
    // start.
    if (!Owner().ActiveInHierarchy()) Rebind();
}

void Animator::Frame(double seconds) {
    life_.place = Now();
    if (!Clip()) return;
    FollowParameters();
    // A state begun in this frame shows its first pose before time passes. A trigger set in an
    // earlier frame gives an older number, so its state advances at once.
    bool isNew = life_.place.since == Time().Frame();
    if (speed > 0 && !isNew) Advance(seconds * speed);
}

void Animator::FollowParameters() {
    auto& parameters = life_.parameters;
    for (const AnimatorTransition& transition : controller->transitions) {
        // Stands in for a parameter that was never set, so that transitions waiting for "false"
        // can still fire.
        Parameter none;
        auto found = parameters.find(transition.parameter);
        Parameter& parameter = found == parameters.end() ? none : found->second;
        if ((parameter.value != 0) != transition.when) continue;
        if (!transition.from.empty() && transition.from != Clip()->State()) continue;
        // A value that stays set would otherwise restart its state every frame. A trigger may
        // restart it, as it is used up below.
        if (!parameter.trigger && transition.to == Clip()->State()) continue;
        if (parameter.trigger) parameter.value = 0;
        Begin(transition.to, parameter.setIn);
        return;
    }
    // Triggers without a transition may start the state of their own name. At most one state
    // begins here per frame; the others wait.
    for (auto& [name, parameter] : parameters) {
        if (!parameter.trigger || parameter.value == 0 || !IsStateAlone(name)) continue;
        parameter.value = 0;
        Begin(name, parameter.setIn);
        return;
    }
}

/// A state that begins with the trigger of its name.
bool Animator::IsStateAlone(const std::string& name) const {
    const auto& [_, clips, transitions] = *controller;
    return std::any_of(clips.begin(), clips.end(), [&](const auto& clip) { return clip.State() == name; }) &&
           std::none_of(transitions.begin(), transitions.end(), [&](const auto& t) { return t.parameter == name; });
}

void Animator::Advance(double seconds) {
    // Keeps the clips alive while callbacks run, even if one of them replaces the controller.
    auto table = controller;
    while (true) {
        Place& place = life_.place;
        const AnimationClip& clip = table->clips[place.clip];
        const bool goesOn = clip.loop || !clip.next.empty();
        // What remains of the step after the clip's end is carried on. At 0.9 in a loop of 1
        // second, a step of 0.3 calls the events up to 1, then begins the next pass and moves to
        // 0.2. A clip with no loop and no successor just runs on past its length.
        const double left = place.time + seconds - clip.length;
        const bool ends = goesOn && left >= -Tolerance;
        place.time = ends ? clip.length : place.time + seconds;
        if (!CallEvents(clip) || !ends) return;

        seconds = std::max(left, 0.0);
        if (!clip.next.empty()) {
            if (!Begin(clip.next, 0)) return;
        } else {
            place.time = 0;
            // Before 0, so that an event at the very start is due again in each pass.
            place.called = -1;
            ++place.passes;
        }
        // Clips of no length would follow one another for ever.
        if (clip.length <= Tolerance) return;
    }
}

/// Up to the place's time. False when one of them began another state or switched the animator off.
bool Animator::CallEvents(const AnimationClip& clip) {
    Place& place = life_.place;
    // Marked as called before any callback runs, so the same stretch isn't gone through twice.
    const double from = std::exchange(place.called, place.time);
    std::vector<const ClipEvent*> due;
    for (const ClipEvent& event : clip.events) {
        // An event set later than the clip's end is called at the end.
        double time = std::min(event.time, clip.length);
        if (time > from + Tolerance && time <= place.time + Tolerance) due.push_back(&event);
    }
    std::stable_sort(due.begin(), due.end(), [](auto* a, auto* b) { return a->time < b->time; });

    const int begun = life_.begun;
    for (const ClipEvent* event : due) {
        Call(*event);
        // The remaining events belong to a state that no longer plays, so they are dropped.
        if (life_.begun != begun || place.controller != controller || !ActiveAndEnabled()) return false;
    }
    return true;
}

void Animator::Call(const ClipEvent& event) {
    auto [first, last] = life_.operations.equal_range(event.operation);
    if (first == last) LogWarning("{}: nobody answers to the clip event \"{}\"", Owner().name, event.operation);
    // Copied first, because a callback may register further operations while these are being
    // called.
    std::vector<std::function<void(const std::string&)>> calls;
    for (auto each = first; each != last; ++each) calls.push_back(each->second);
    for (auto& call : calls) Guarded(event.operation, [&] { call(event.text); });
}

}
