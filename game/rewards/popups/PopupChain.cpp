/*
 * Runs popups in turn: each one's hide callback asks for the next, until none comes or End is
 * called.
 */
#include "game/rewards/popups/PopupChain.h"

#include "game/ui/widgets/LoadingScreen.h"

namespace rewards {

std::weak_ptr<PopupChain> PopupChain::Run(Next next, std::function<void()> onEnd) {
    auto chain = std::make_shared<PopupChain>();
    chain->next_ = std::move(next);
    chain->onEnd_ = Once(std::move(onEnd));
    chain->ShowNext();
    return chain;
}

void PopupChain::ShowNext() {
    if (hasEnded_) return;
    open_ = next_();
    if (!open_) return End();
    // The callback holds the chain, and this is what keeps it alive while a popup is open.
    open_->ShowPopup(open_->nextPopupDelay, Once([self = shared_from_this()] { self->ShowNext(); }));
}

void PopupChain::End() {
    // Set before the popup closes, because closing may run its callback, and ShowNext must then
    // open nothing more.
    hasEnded_ = true;
    if (auto popup = std::exchange(open_, {})) popup->Close();
    onEnd_();
}

Ref<SceneObject> InstantiateAboveScenes(const std::string& address) {
    if (!Templates::Has(address)) return {};
    Ref<LoadingScreen> loading = *LoadingScreen::Instance;
    return Instantiate(address, loading ? &loading->Owner() : nullptr);
}

}
