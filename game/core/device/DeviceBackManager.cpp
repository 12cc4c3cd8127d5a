/*
 * Keeps an ordered list of back key listeners and offers a press to them from the end of the list
 * until one uses it. RegisterListener decides the order, with listeners on popup canvases nearer
 * the end than the rest. OnFrame turns Escape into PressBack, which stops if IsBlocked says so and
 * otherwise goes on to HandleBack. Until OnCreated has set the instance, the static methods
 * register and dispatch nothing.
 */
#include "game/core/device/DeviceBackManager.h"

#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/core/device/BackKeyBlock.h"
#include "game/core/utilities/Utility.h"
#include "game/ui/build/SortingOrder.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace core {

namespace {

/// A popup keeps the key from a screen that opens below it. All others are on one layer.
int LayerOf(const Ref<IDeviceBackListener>& listener) {
    // A listener that is no Component, or has no Canvas among its parents, counts as layer 0.
    auto shown = dynamic_cast<const Component*>(listener.Get());
    auto canvas = shown ? shown->Owner().GetInParents<Canvas>() : nullptr;
    int order = canvas ? canvas->SortingCanvas()->sortingOrder : 0;
    return order >= ui::SortingOrder::FeaturePopup ? order : 0;
}

}

void DeviceBackManager::OnCreated() {
    instance = this;
    PersistentObjectManager::DontDestroyOnLoad(&Owner(), false);
}

void DeviceBackManager::RegisterListener(Ref<IDeviceBackListener> listener) {
    if (!*instance || !instance->Owner().ActiveInHierarchy() || !listener) return;
    if (!instance->listeners_) instance->listeners_.emplace();
    auto& listeners = *instance->listeners_;
    std::erase_if(listeners, [](const auto& one) { return !one; });
    if (std::ranges::find(listeners, listener) != listeners.end()) {
        CustomLogger::LogError(
            "Same listener can not be registered twice. Please check the duplicate call to RegisterListener");
        return;
    }
    // Walks back from the end past higher layers only, so among equals the newest is asked first.
    // With layers 0, 0 and P in the list, a new 0 goes in third and P is still asked first.
    auto place = listeners.end();
    while (place != listeners.begin() && LayerOf(*std::prev(place)) > LayerOf(listener)) --place;
    listeners.insert(place, listener);
}

void DeviceBackManager::UnregisterListener(Ref<IDeviceBackListener> listener) {
    if (!*instance) return;
    auto& listeners = instance->listeners_;
    if (listeners && listener && std::erase(*listeners, listener) > 0) return;
    CustomLogger::LogError(fmt::format(
        "Device Back listeners null {}  or does not contain this listener while unregistering ..", ToText(!listeners)));
}

bool DeviceBackManager::IsRegistered(const Ref<IDeviceBackListener>& listener) {
    return *instance && instance->listeners_ && std::ranges::count(*instance->listeners_, listener) > 0;
}

bool DeviceBackManager::IsBlocked() const {
    // HandleBack reads listeners_ without a check and relies on this test: a press gets there only
    // if the list exists and holds a live listener.
    bool anyone = listeners_ && std::ranges::any_of(*listeners_, [](const auto& one) { return bool(one); });
    return !anyone || *isBackButtonBlocked || BackKeyBlock::AnyHeld() || ui::LoadingScreen::HoldsPlayer();
}

bool DeviceBackManager::ShouldBlockBack() const { return !Utility::IsFueCompleted(); }

void DeviceBackManager::OnFrame() {
    if (Input::Current->Pressed(Key::Escape)) PressBack();
}

void DeviceBackManager::PressBack() {
    if (*instance && !instance->IsBlocked()) instance->HandleBack();
}

void DeviceBackManager::HandleBack() {
    // A copy, because a listener may unregister itself or register another while it is asked,
    // which would invalidate the iterators.
    auto asked = *listeners_;
    for (auto listener = asked.rbegin(); listener != asked.rend(); ++listener) {
        if (!*listener) continue;
        if ((*listener)->OnDeviceBack() || ShouldBlockBack()) return;
    }
}

void DeviceBackManager::OnAppFocused(bool focused) {
    LogLine("OnApplicationFocus:: {}", ToText(focused));
    (*OnAdsPause)(!focused);
    (*OnApplicationPauseEvent)(!focused);
}

}
