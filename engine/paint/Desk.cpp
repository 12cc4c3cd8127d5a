#include "engine/paint/Desk.h"

#include <thread>

#include "engine/paint/Window.h"

namespace engine {

namespace {

constexpr std::chrono::nanoseconds Frame(1'000'000'000 / 60);
/// What a frame takes beyond it is lost, or a ball would pass unseen. But a match server waits for nobody: a phone with
/// five frames a second has to keep pace.
constexpr double LongestStep = 1.0 / 3;
/// Around a window, for its frame and title.
constexpr int Margin = 40;

/// Left to itself, SDL would fall back on a driver that shows nothing, and the app would run unseen.
bool OpenDisplay() {
    const char* driver = SDL_GetHint(SDL_HINT_VIDEODRIVER);
    if (!driver) driver = std::getenv("DISPLAY") ? "x11" : std::getenv("WAYLAND_DISPLAY") ? "wayland" : nullptr;
    return driver && SDL_VideoInit(driver) == 0;
}

uint32_t WindowOf(const SDL_Event& event) {
    bool isFinger = event.type == SDL_FINGERDOWN || event.type == SDL_FINGERMOTION || event.type == SDL_FINGERUP;
    return isFinger ? event.tfinger.windowID : event.window.windowID; // the others all begin alike
}

bool Closes(const SDL_Event& event) {
    return event.type == SDL_QUIT || (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_CLOSE);
}

}

Desk::Desk() {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"); // or a finger counts twice
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    if (OpenDisplay()) return;
    SDL_Quit();
    throw std::runtime_error("There is no display to open a window on.");
}

Desk::~Desk() {
    seats_.clear();
    SDL_VideoQuit();
    SDL_Quit();
}

void Desk::Open(App& app, const std::string& title, int height) {
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) != 0) throw std::runtime_error(SDL_GetError());
    height = std::min(height, room.h - 2 * Margin) / 2 * 2;
    int left = room.x + Margin + static_cast<int>(seats_.size()) * (height / 2 + Margin);
    // If each window waited for the display, two would get half the frames.
    app([&] {
        seats_.push_back({&app, std::make_unique<Window>(title, SDL_Rect{left, room.y + Margin, height / 2, height},
                                                         seats_.empty())});
    });
}

bool Desk::HandleEvents() {
    for (SDL_Event event; SDL_PollEvent(&event);) {
        if (Closes(event)) return false;
        for (Seat& seat : seats_)
            if (seat.window->Id() == WindowOf(event)) (*seat.app)([&] { seat.window->Handle(event); });
    }
    return true;
}

void Desk::Show() {
    for (Seat& seat : seats_)
        if (!seat.app->Quitting()) (*seat.app)([&] { seat.window->Show(); });
}

std::string Desk::ReadClipboard() {
    std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

double Desk::WaitForFrame() {
    nextFrame_ = std::max(nextFrame_ + Frame, std::chrono::steady_clock::now());
    std::this_thread::sleep_until(nextFrame_);
    auto now = std::chrono::steady_clock::now();
    return std::min(std::chrono::duration<double>(now - std::exchange(lastFrame_, now)).count(), LongestStep);
}

}
