/*
 * Plays the app by setting input and running frames through Step. Every wait goes through WaitFor,
 * which alternates between asking a condition and stepping. What is on the screen and where comes
 * from the functions of Sight.
 */
#include "engine/script/Hand.h"

#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/text/Strings.h"
#include "engine/text/Unicode.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"

namespace engine {

namespace {

Ref<InputField> FieldToTypeInto() {
    if (auto focused = Control::Selected().As<InputField>()) return focused;
    for (Ref<InputField> field : FindAll<InputField>())
        if (CanBeReached(field)) return field;
    return {};
}

}

// Runs whole frames, so it may overshoot: 1 second in steps of 0.3 takes four frames.
void Hand::Run(double seconds) {
    for (double passed = 0; passed < seconds;) passed += Step();
}

// Asks before the first frame, so a condition that already holds costs none. It gives up only when
// both the app's seconds and the wall clock's patience have run out.
void Hand::WaitFor(const std::string& what, const std::function<bool()>& condition, double seconds, Caller caller) {
    auto end = std::chrono::steady_clock::now() + patience;
    for (double passed = 0; !condition(); passed += Step())
        if (passed > seconds && std::chrono::steady_clock::now() >= end)
            throw std::runtime_error(fmt::format("{}:{}: waited in vain for {}. The screen shows: {}",
                                                 caller.file_name(), caller.line(), what, Join(ShownTexts(), " | ")));
}

void Hand::WaitForText(const std::string& text, Caller caller) {
    WaitFor('"' + text + '"', [&] { return Shows(text); }, 30, caller);
}

Vec2 Hand::WaitForButton(const std::string& text, Caller caller) {
    std::optional<Vec2> place;
    auto isAtRest = [&] {
        Ref<Control> button = ButtonReading(text);
        if (!button) button = ControlReading(text);
        // At rest means reachable at the same point in two successive checks, with a frame between
        // them. The first check therefore fails, and an unreachable moment starts the comparison
        // afresh.
        auto before = std::exchange(place, CanBeReached(button) ? std::optional(MiddleOf(button)) : std::nullopt);
        return place && place == before;
    };
    WaitFor("the button \"" + text + '"', isAtRest, 30, caller);
    return *place;
}

void Hand::TapAt(Vec2 point) {
    Input::Current->Press(point);
    // Press and release need a frame each, or the app would see no frame with the finger down.
    Step();
    Input::Current->Release(point);
    Step();
}

void Hand::Type(const std::string& characters, Caller caller) {
    WaitFor("a field to type into", [] { return static_cast<bool>(FieldToTypeInto()); }, 30, caller);
    Ref<InputField> field = FieldToTypeInto();
    if (!field->Focused()) TapAt(MiddleOf(field));
    for (std::string_view rest = characters; !rest.empty(); Step()) {
        // One whole UTF-8 character per frame; at least one byte, so the loop ends even if the
        // length comes out as 0.
        size_t length = std::max<size_t>(Utf8Length(rest), 1);
        // The field may vanish during a frame; the remaining characters then go nowhere.
        if (field) field->Type(rest.substr(0, length));
        rest.remove_prefix(length);
    }
}

void Hand::PressBack() {
    Input::Current->Press(Key::Escape);
    Step();
    Input::Current->Release(Key::Escape);
    Step();
}

}
