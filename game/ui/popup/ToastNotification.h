#pragma once

#include <string>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "game/Namespaces.h"

namespace ui {

/// One-line messages that go by themselves.
class ToastNotification {
public:
    /// The view shows it, once the toasts before it are done.
    static inline Global<Event<const std::string&, float>> OnShow;

    static void Show(const std::string& toastString, float duration) { (*OnShow)(toastString, duration); }
};

}
