#include "engine/paint/Window.h"

#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/ui/InputField.h"

namespace engine {

namespace {

std::optional<Key> KeyOf(SDL_Keycode code) {
    switch (code) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK:
            return Key::Escape;
        case SDLK_RETURN:
            return Key::Return;
        case SDLK_SPACE:
            return Key::Space;
        case SDLK_LEFT:
            return Key::Left;
        case SDLK_RIGHT:
            return Key::Right;
        case SDLK_UP:
            return Key::Up;
        case SDLK_DOWN:
            return Key::Down;
        default:
            return {};
    }
}

}

Window::Window(const char* title, int height) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    if (SDL_Init(SDL_INIT_VIDEO) != 0) throw std::runtime_error(SDL_GetError());
    window_ = SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, height / 2, height,
                               SDL_WINDOW_RESIZABLE);
    const char* kind = getenv("KIND");
    renderer_ = kind && kind == std::string("soft")
                    ? nullptr
                    : SDL_CreateRenderer(window_, -1,
                                         SDL_RENDERER_ACCELERATED | (getenv("NOSYNC") ? 0 : SDL_RENDERER_PRESENTVSYNC));
    if (!renderer_) renderer_ = SDL_CreateRenderer(window_, -1, SDL_RENDERER_SOFTWARE);
    if (!renderer_) throw std::runtime_error(SDL_GetError());
    SDL_RendererInfo info;
    SDL_GetRendererInfo(renderer_, &info);
    fmt::print("renderer {} driver {}\n", info.name, SDL_GetCurrentVideoDriver());
    painter_ = std::make_unique<Painter>(renderer_);
    Fit();
}

Window::~Window() {
    painter_.reset();
    SDL_DestroyRenderer(renderer_);
    SDL_DestroyWindow(window_);
    SDL_Quit();
}

/// The phone keeps its height in pixels, so that a swipe is as long in every window; only its shape follows.
void Window::Fit() {
    int width, height;
    SDL_GetWindowSize(window_, &width, &height);
    Screen::Current->height = 2160;
    Screen::Current->width = std::max(1, 2160 * width / std::max(1, height));
}

Vec2 Window::ToScreen(float x, float y) const {
    int width, height;
    SDL_GetWindowSize(window_, &width, &height);
    return Vec2(x / static_cast<float>(width), 1 - y / static_cast<float>(height)) * Screen::Current->Size();
}

bool Window::HandleEvents() {
    auto field = Control::Selected().As<InputField>();
    if (static_cast<bool>(field) != static_cast<bool>(SDL_IsTextInputActive()))
        field ? SDL_StartTextInput() : SDL_StopTextInput();
    Input& input = *Input::Current;
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        auto mouse = [&] { return ToScreen(static_cast<float>(event.button.x), static_cast<float>(event.button.y)); };
        auto finger = [&] { return Vec2(event.tfinger.x, 1 - event.tfinger.y) * Screen::Current->Size(); };
        int id = static_cast<int>(event.tfinger.fingerId) + 1;
        switch (event.type) {
            case SDL_QUIT:
                return false;
            case SDL_WINDOWEVENT:
                if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) Fit();
                break;
            case SDL_MOUSEBUTTONDOWN:
                if (getenv("TRACE")) fmt::print("press {} {}\n", mouse().x, mouse().y);
                if (event.button.button == SDL_BUTTON_LEFT) input.Press(mouse());
                break;
            case SDL_MOUSEBUTTONUP:
                if (event.button.button == SDL_BUTTON_LEFT) input.Release(mouse());
                break;
            case SDL_MOUSEMOTION:
                if (event.motion.state & SDL_BUTTON_LMASK)
                    input.Move(ToScreen(static_cast<float>(event.motion.x), static_cast<float>(event.motion.y)));
                break;
            case SDL_FINGERDOWN:
                input.Press(finger(), id);
                break;
            case SDL_FINGERMOTION:
                input.Move(finger(), id);
                break;
            case SDL_FINGERUP:
                input.Release(finger(), id);
                break;
            case SDL_TEXTINPUT:
                if (field) field->Type(event.text.text);
                break;
            case SDL_KEYDOWN:
                if (field && event.key.keysym.sym == SDLK_BACKSPACE)
                    field->Erase();
                else if (field && event.key.keysym.sym == SDLK_RETURN)
                    field->Release();
                else if (auto key = KeyOf(event.key.keysym.sym); key && !event.key.repeat)
                    input.Press(*key);
                break;
            case SDL_KEYUP:
                if (auto key = KeyOf(event.key.keysym.sym)) input.Release(*key);
                break;
        }
    }
    return true;
}

void Window::Show() {
    int width, height;
    SDL_GetRendererOutputSize(renderer_, &width, &height);
    painter_->Paint(width, height);
    SDL_RenderPresent(renderer_);
}

}
