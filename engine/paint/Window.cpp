/*
 * Feeds SDL's events to the engine's input and shows the app's picture in a desktop window.
 * `Handle` sorts one event at a time: mouse and fingers become points on the virtual screen, keys
 * go to the selected input field or through the key table, and window events resize, focus or
 * pause the app. `FitScreen` gives that screen the window's shape, and the conversion of pointer
 * positions builds on the size it sets. `Show` paints one picture and presents it.
 */
#include "engine/paint/Window.h"

#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/ui/InputField.h"

namespace engine {

namespace {

/// The room that a phone's keyboard would take. It stays empty: the real one lies on the desk.
constexpr float KeyboardHeight = 0.35f;

constexpr std::pair<SDL_Keycode, Key> Keys[] = {
    {SDLK_ESCAPE, Key::Escape}, {SDLK_AC_BACK, Key::Escape}, {SDLK_RETURN, Key::Return}, {SDLK_SPACE, Key::Space},
    {SDLK_LEFT, Key::Left},     {SDLK_RIGHT, Key::Right},    {SDLK_UP, Key::Up},         {SDLK_DOWN, Key::Down},
};

// Falls back to the software renderer if no accelerated one can be made. The fallback doesn't ask
// for vsync, whatever `waitsForDisplay` says.
SdlPtr<SDL_Renderer> MakeRenderer(SDL_Window* window, bool waitsForDisplay) {
    auto* fast =
        SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | (waitsForDisplay ? SDL_RENDERER_PRESENTVSYNC : 0));
    return Own(fast ? fast : SDL_CreateRenderer(window, -1, SDL_RENDERER_SOFTWARE));
}

Ref<InputField> FocusedField() { return Control::Selected().As<InputField>(); }

/// As on a phone, the back key first closes the keyboard.
void Edit(InputField& field, SDL_Keycode key) {
    if (key == SDLK_BACKSPACE) field.Erase();
    if (key == SDLK_LEFT) field.SetCaret(field.Caret() - 1);
    if (key == SDLK_RIGHT) field.SetCaret(field.Caret() + 1);
    if (key == SDLK_RETURN || key == SDLK_KP_ENTER || key == SDLK_ESCAPE || key == SDLK_AC_BACK) field.Release();
}

void HandleKey(const SDL_KeyboardEvent& event) {
    bool down = event.type == SDL_KEYDOWN;
    // A selected field takes the key presses, so that arrows move its caret and not the game.
    // Releases still pass on to the table, so a key that was held before the field was selected
    // doesn't stay pressed.
    if (auto field = FocusedField(); field && down) return Edit(*field, event.keysym.sym);
    // Auto-repeat is skipped, so a key that is held down counts as one press.
    for (auto [code, key] : Keys)
        if (code == event.keysym.sym && !event.repeat) down ? Input::Current->Press(key) : Input::Current->Release(key);
}

void HandleFinger(const SDL_TouchFingerEvent& event) {
    // SDL gives a finger's place as shares of the window from 0 to 1, with y down. On a screen of
    // 1000 by 2000, (0.25, 0.1) becomes (250, 1800).
    Vec2 at = Vec2(event.x, 1 - event.y) * Screen::Current->Size();
    // SDL's finger ids have 64 bits; the low 24 fit an int, and adding 1 keeps them off 0.
    int finger = static_cast<int>(event.fingerId & 0xFFFFFF) + 1; // 0 is the mouse
    if (event.type == SDL_FINGERDOWN) Input::Current->Press(at, finger);
    if (event.type == SDL_FINGERMOTION) Input::Current->Move(at, finger);
    if (event.type == SDL_FINGERUP) Input::Current->Release(at, finger);
}

}

// The order of the members matters: the renderer needs the window and the painter needs the
// renderer. They are destroyed the other way round.
Window::Window(const std::string& title, SDL_Rect place, bool waitsForDisplay)
    : window_(Own(SDL_CreateWindow(title.c_str(), place.x, place.y, place.w, place.h, SDL_WINDOW_RESIZABLE))),
      renderer_(MakeRenderer(window_.get(), waitsForDisplay)) {
    painter_.takesTurns = true;
    FitScreen();
}

Vec2 Window::Size() const {
    glm::ivec2 size;
    SDL_GetWindowSize(window_.get(), &size.x, &size.y);
    // At least 1 each way, because `FitScreen` and `ToScreen` divide by it.
    return glm::max(size, 1);
}

/// The phone keeps its height in pixels, so that a swipe is as strong in every window; only its shape follows.
void Window::FitScreen() {
    Screen& screen = *Screen::Current;
    // A screen 1920 high in a window of 540 by 960 becomes 1920 * 540 / 960 = 1080 wide.
    screen.width = std::max(1, RoundToInt(static_cast<float>(screen.height) * Size().x / Size().y));
    screen.safeArea.reset();
}

// In a window of 540 by 960, the pixel (135, 240) is the part (0.25, 0.25), which on a screen of
// 1080 by 1920 is (270, 1440) with y up.
Vec2 Window::ToScreen(int x, int y) const {
    Vec2 part = Vec2(x, y) / Size();
    return Vec2(part.x, 1 - part.y) * Screen::Current->Size();
}

void Window::Handle(const SDL_Event& event) {
    Input& input = *Input::Current;
    switch (event.type) {
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) FitScreen();
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) App::Current().Focus(true);
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) App::Current().Focus(false);
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) PutAside(true);
            if (event.window.event == SDL_WINDOWEVENT_RESTORED) PutAside(false);
            break;
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT) input.Press(ToScreen(event.button.x, event.button.y));
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) input.Release(ToScreen(event.button.x, event.button.y));
            break;
        case SDL_MOUSEMOTION:
            // Moves count only while the left button is held, since a finger can't hover.
            if (event.motion.state & SDL_BUTTON_LMASK) input.Move(ToScreen(event.motion.x, event.motion.y));
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            HandleFinger(event.tfinger);
            break;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            HandleKey(event.key);
            break;
        case SDL_TEXTINPUT:
            if (auto field = FocusedField()) field->Type(event.text.text);
            break;
    }
}

/// A window is also restored when it was large.
void Window::PutAside(bool aside) {
    // The new state is stored and compared with the old one, so `Pause` hears only of changes.
    if (std::exchange(isAside_, aside) != aside) App::Current().Pause(aside);
}

void Window::Show() {
    // Set before painting, so that this very picture already leaves the room or takes it back.
    Screen::Current->keyboardHeight = FocusedField() ? KeyboardHeight : 0;
    painter_.PaintScreen();
    SDL_RenderPresent(renderer_.get());
}

}
