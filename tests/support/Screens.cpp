/*
 * Shows the running app on screens of several shapes and reports what is wrong with each as a test
 * failure at the caller's line. The shapes are written into the one current `Screen`, and the app
 * is stepped by hand so that the layout can follow. Faults are looked for twice with time in
 * between, so an animation passing by doesn't count. At the end the screen gets its former shape
 * back.
 */
#include "tests/support/Screens.h"

#include "engine/input/Screen.h"
#include "engine/paint/Capture.h"
#include "engine/paint/ScreenFaults.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Control.h"
#include "game/ui/layout/SafeAreaManager.h"
#include "tests/support/Touch.h"

namespace engine {

namespace {

struct ScreenShape {
    const char* name;
    const char* pictureEnding;
    int width, height;
    float dpi;
    std::optional<Area> safeArea;
};

const ScreenShape Shapes[] = {
    {"a phone with a notch", "", 1080, 2340, 420, Area{0, 60, 1080, 2170}},
    {"a short phone", "-short", 1080, 1920, 420, {}},
    {"a tablet", "-tablet", 1536, 2048, 264, {}},
};

// Frames have a fixed length, so 30 of them are half a second of the app's time however long they
// take.
void RunFrames(int frames) {
    while (frames-- > 0) App::Current().Step(1.0 / 60);
}

/// The canvases follow in one frame, and what goes by their size in the next.
void Take(const ScreenShape& shape) {
    Screen& screen = *Screen::Current;
    screen.width = shape.width;
    screen.height = shape.height;
    screen.dpi = shape.dpi;
    screen.safeArea = shape.safeArea;
    // These look at the safe area only when they are enabled: a real device never changes it.
    for (auto& manager : FindAll<ui::SafeAreaManager>())
        if (manager->Enabled()) manager->OnEnabled();
    RunFrames(2);
}

/// A quest's toast covers a screen for a while, and is meant to.
std::vector<std::string> FaultsBelowToasts() {
    Ref<SceneObject> toasts = FindObject("QuestToasts");
    // Without toasts there is nothing to hide.
    if (!toasts) return FindScreenFaults();
    Ref<CanvasGroup> group = toasts->GetOrAdd<CanvasGroup>();
    // Both are needed: a toast that can't be seen could still catch touches and count as a cover.
    // No frame runs until they are set back, so the app never draws without its toasts.
    group->alpha = 0, group->blocksTouches = false;
    auto faults = FindScreenFaults();
    group->alpha = 1, group->blocksTouches = true;
    return faults;
}

std::vector<std::string> LastingFaults() {
    auto faults = FaultsBelowToasts();
    // The usual case ends here and saves the half second.
    if (faults.empty()) return {};
    RunFrames(30);
    auto later = FaultsBelowToasts();
    // Keeps a fault only if the second look finds the same text again. One that first turns up in
    // the second look doesn't count either.
    std::erase_if(faults, [&](auto& fault) { return std::ranges::find(later, fault) == later.end(); });
    return faults;
}

}

void ExpectNoScreenFaults(const std::string& name, std::source_location caller) {
    const Screen& screen = *Screen::Current;
    // A copy, since `screen` refers to the very object that `Take` overwrites.
    ScreenShape before{"", "", screen.width, screen.height, screen.dpi, screen.safeArea};
    RunFrames(28);
    for (const ScreenShape& shape : Shapes) {
        Take(shape);
        for (auto& fault : LastingFaults())
            ADD_FAILURE_AT(caller.file_name(), static_cast<int>(caller.line()))
                << name << " on " << shape.name << ": " << fault;
        // Taken after the search for faults, so the picture shows the state after any second look.
        SavePictureIfAsked(name + shape.pictureEnding);
    }
    Take(before);
}

void SavePictureIfAsked(const std::string& name) {
    const char* folder = std::getenv("PICTURES");
    // An empty PICTURES counts as none.
    if (folder && *folder) SaveScreen(fmt::format("{}/{}.png", folder, name));
}

void TapButton(std::string_view text, std::source_location caller) {
    if (Ref<Component> control = ControlReading(text)) return Tap(control);
    // Lists what can be read instead, so the log shows where the test got stuck. The test itself
    // goes on after this failure.
    ADD_FAILURE_AT(caller.file_name(), static_cast<int>(caller.line()))
        << "No button reads \"" << text << "\". The screen shows " << testing::PrintToString(ShownTexts());
}

}
