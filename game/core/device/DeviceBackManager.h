#pragma once

#include <optional>
#include <vector>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"
#include "game/core/device/IDeviceBackListener.h"

namespace core {

/// Hands the phone's back key to whatever was shown last, and tells the app when it is paused or quits.
class DeviceBackManager : public Component {
public:
    static constexpr int scriptOrder = -700;

    static inline Global<Ref<DeviceBackManager>> instance;
    static inline Global<bool> isBackButtonBlocked;
    /// True when the app loses the focus. Any thread may add and remove.
    static inline Global<Event<bool>> OnApplicationPauseEvent;
    static inline Global<Event<>> OnApplicationQuitEvent;
    /// The same pause, for the ads library, which hears of it first.
    static inline Global<Event<bool>> OnAdsPause;

    static void RegisterListener(Ref<IDeviceBackListener> listener);
    static void UnregisterListener(Ref<IDeviceBackListener> listener);
    static bool IsRegistered(const Ref<IDeviceBackListener>& listener);
    /// While screens move, rewards are collected or the tutorial leads.
    static void BlockBackButton() { isBackButtonBlocked = true; }
    static void UnBlockBackButton() { isBackButtonBlocked = false; }

    /// What the back key does.
    static void PressBack();

    bool IsBlocked() const;
    /// During the first steps in the game only the newest listener is asked.
    virtual bool ShouldBlockBack() const;

    void OnCreated() override;
    void OnFrame() override;
    void OnAppFocused(bool focused) override;
    void OnAppQuit() override { (*OnApplicationQuitEvent)(); }

private:
    void HandleBack();

    /// Oldest first; none before the first registration.
    std::optional<std::vector<Ref<IDeviceBackListener>>> listeners_;
};

}
