#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/common/lifetime/Once.h"
#include "game/rewards/popups/CollectPopup.h"

namespace rewards {

/// Shows popups one after the other, and calls back exactly once after the last. One that is destroyed counts as
/// collected. It keeps itself alive while it runs.
class PopupChain : public std::enable_shared_from_this<PopupChain> {
public:
    /// Makes and fills the next popup. None ends the chain.
    using Next = std::function<Ref<CollectPopup>()>;

    static std::weak_ptr<PopupChain> Run(Next next, std::function<void()> onEnd);
    /// Before its time: the open popup goes at once.
    void End();

private:
    void ShowNext();

    Next next_;
    Once onEnd_;
    Ref<CollectPopup> open_;
    bool hasEnded_ = false;
};

/// Makes a template below the loading screen's object, where it outlives panels and scenes.
Ref<SceneObject> InstantiateAboveScenes(const std::string& address);

/// None when there is no such template, or its root lacks that component.
template <class T>
Ref<T> InstantiatePopup(const std::string& address) {
    Ref<SceneObject> object = InstantiateAboveScenes(address);
    Ref<T> popup = object ? object->Get<T>() : nullptr;
    if (!popup) Destroy(object);
    return popup;
}

}
