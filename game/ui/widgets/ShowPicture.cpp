/*
 * Starts loading a picture and calls onEnd once, from whichever comes first: the loader's end
 * action or a timer.
 */
#include "game/ui/widgets/ShowPicture.h"

#include "game/common/images/AddressOf.h"
#include "game/common/images/Pixvane.h"
#include "game/common/threading/Timer.h"

namespace ui {

namespace {

constexpr float SecondsOfPatience = 5;

}

void ShowPicture(const Ref<Image>& image, const std::string& address, std::function<void()> onEnd) {
    auto waiting = std::make_shared<std::function<void()>>(std::move(onEnd));
    // All copies of this lambda share one function and empty it before the call, so a late timer
    // or a nested call finds nothing to run.
    auto end = [waiting] {
        if (auto call = std::exchange(*waiting, nullptr)) call();
    };
    if (!image) return end();
    for (const auto& earlier : image->Owner().GetAll<Pixvane>()) Destroy(earlier);
    if (address.empty()) return end();
    // The phone's own pictures, such as portraits of champs, are made anew under the same name.
    bool isOwn = address.starts_with('/');
    Pixvane::Get(&image->Owner())
        .load(AddressOf(address))
        .into(image)
        .setCached(!isOwn)
        .withEndAction([end](auto) { end(); })
        .start();
    // A load that ended inside start() has emptied the function already and needs no timer.
    if (*waiting) Timer::Get()->DelayedExecute(SecondsOfPatience, end);
}

}
