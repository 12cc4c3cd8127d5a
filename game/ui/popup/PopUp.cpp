/*
 * Decides which popup may show and passes it to the view registered for its mode. A config goes
 * through Show, which may put it off until a match ends, and then to Open, which drops it,
 * replaces a view of another mode or shows it. Functions given to WhenFree and Instead wait in one
 * queue, which ShowWaiting empties as far as it can, on each late frame and whenever something is
 * added. IsShowing, the priority flag and the current mode are the state that these paths share.
 */
#include "game/ui/popup/PopUp.h"

#include "game/core/audio/AudioManager.h"
#include "game/ui/panel/UiManager.h"

namespace ui {

namespace {

void ShowPlain(PopUpTypes type, const std::string& title, const std::string& message, const std::string& yesString,
               const std::string& noString, PopUpConfig::Callback yes, PopUpConfig::Callback no) {
    PopUpConfig config;
    config.type = type;
    config.isBackAllowed = true;
    config.title = title;
    config.message = message;
    config.yesString = yesString;
    config.noString = noString;
    config.yesCallBack = std::move(yes);
    config.noCallBack = std::move(no);
    PopUp::Show(config);
}

}

void PopUp::RegisterPopup(PopUpMode mode, Ref<IPopUpHandler> popUpHandler) {
    if (!*Instance) return;
    if (Ref<IPopUpHandler> existing = Instance->ViewOf(mode)) {
        LogError("{} already registered", existing.As<Component>()->Owner().name);
        return;
    }
    Instance->popups[mode] = popUpHandler;
}

void PopUp::UnRegisterPopup(PopUpMode mode) {
    if (*Instance) Instance->popups.erase(mode);
}

Ref<IPopUpHandler> PopUp::ViewOf(PopUpMode mode) const {
    auto found = popups.find(mode);
    return found == popups.end() ? nullptr : found->second;
}

// If nobody answers the query, the court counts as free. An urgent popup does not ask.
bool PopUp::MustWait() const { return !isUrgent_ && (*IsCourtInUse)().value_or(false); }

void PopUp::ShowAfterMatch(const PopUpConfig& config) {
    // One place is kept for the end of the match: the first config takes it, and later ones are
    // dropped until that one has had its turn.
    if (std::exchange(hasLate_, true)) return;
    WhenFree([config] {
        Instance->hasLate_ = false;
        Show(config);
    });
}

void PopUp::Show(const PopUpConfig& config) {
    if (*Instance && Instance->MustWait()) return Instance->ShowAfterMatch(config);
    UiManager::SetPopupActive(true);
    if (!*Instance) return;
    // Recorded even if a high priority popup keeps this one from opening.
    lastUsedConfig = config;
    if (!Instance->IsShowingHighPriority) Instance->Open(config);
}

void PopUp::Open(const PopUpConfig& config) {
    IsBackAllowed = config.isBackAllowed;
    if (Ref<IPopUpHandler> showing = IsShowing ? ViewOf(currentPopupMode) : nullptr) {
        // Compares modes, not contents: a second GENERAL popup is dropped while the first shows.
        if (config.mode == currentPopupMode) return;
        // One of another mode takes its place.
        IsShowing = false;
        showing->Hide();
    }
    Ref<IPopUpHandler> view = ViewOf(config.mode);
    if (!view) return;
    IsShowingHighPriority = config.isHighPriority;
    view->Show(config);
    currentPopupMode = config.mode;
    IsShowing = true;
    AudioManager::Instance()->PlaySFX("UIpopup");
}

void PopUp::Show(const PopUpRequest& request) {
    // Unlike the overload for configs, this returns before lastUsedConfig changes.
    if (IsHighPriorityPopUpShowing()) return;
    PopUpConfig config;
    config.type = request.type;
    config.size = request.size;
    config.popupTextAlignment = request.popupTextAlignment;
    config.textSize = request.textSize;
    if (*Instance) config.fontType = Instance->fontType;
    config.isBackAllowed = request.isBackAllowed;
    config.title = request.heading;
    config.titleIcon = request.titleIcon;
    config.message = request.message;
    config.yesString = request.yesString;
    config.hasCloseButton = request.hasCloseButton;
    config.noString = request.noString;
    config.cancelString = request.cancelString;
    config.yesCallBack = request.yesCallBack;
    config.noCallBack = request.noCallBack;
    config.cancelCallBack = request.cancelCallBack;
    config.closeCallBack = request.closeCallBack;
    config.currencyType = request.currency;
    config.mode = request.mode;
    config.isHighPriority = request.isHighPriority;
    config.showMessageBG = request.showMessageBG;
    Show(config);
}

void PopUp::ShowPopUp(const std::string& headerMsg, const std::string& mainMsg, const std::string& button1Msg,
                      PopUpConfig::Callback action1, PopUpConfig::Callback action2) {
    ShowPlain(PopUpTypes::YES, headerMsg, mainMsg, button1Msg, "", std::move(action1), std::move(action2));
}

void PopUp::ShowPopUp(const std::string& headerMsg, const std::string& mainMsg, const std::string& button1Msg,
                      const std::string& button2Msg, PopUpConfig::Callback action1, PopUpConfig::Callback action2) {
    ShowPlain(PopUpTypes::YES_NO, headerMsg, mainMsg, button1Msg, button2Msg, std::move(action1), std::move(action2));
}

void PopUp::updateMessage(const std::string& msg) {
    if (!*Instance) return;
    lastUsedConfig->message = msg;
    // Show assigns its argument to lastUsedConfig, so it gets a copy and not that same object.
    Show(PopUpConfig(*lastUsedConfig));
}

void PopUp::Close() {
    if (!IsPopUpShowing()) return;
    // Cleared first, so that a button's callback, which runs after Close, can open a sequel.
    Instance->IsShowing = Instance->IsShowingHighPriority = false;
    if (Ref<IPopUpHandler> view = Instance->ViewOf(Instance->currentPopupMode)) {
        view->Hide();
        AudioManager::Instance()->PlaySFX("UIclose");
    }
    Instance->IsBackAllowed = true;
    UiManager::SetPopupActive(false);
}

void PopUp::WhenFree(std::function<void()> show) {
    if (!*Instance) return;
    Instance->waiting_.push_back(std::move(show));
    Instance->ShowWaiting();
}

void PopUp::Instead(std::function<void()> show) {
    if (!*Instance) return;
    // Lets the queue move, and Show go through, even during a match.
    Instance->isUrgent_ = true;
    Instance->waiting_.push_front([show = std::move(show)] {
        show();
        // Set after show, because Open overwrites the flag from the config. The config itself is
        // untouched, so if it was not high priority its buttons still close the popup.
        if (IsPopUpShowing()) Instance->IsShowingHighPriority = true;
    });
    // Frees the screen, as ShowWaiting does nothing while a popup shows.
    Close();
    Instance->ShowWaiting();
}

// Not in `Close`: the callback of the button that closed a popup may show its sequel first.
void PopUp::OnLateFrame() {
    ready_ = true;
    ShowWaiting();
}

void PopUp::ShowWaiting() {
    // An entry that shows nothing does not block the queue: the loop goes on to the next until one
    // shows.
    while (ready_ && !IsShowing && !waiting_.empty() && !MustWait()) {
        auto show = std::move(waiting_.front());
        // Removed before it runs, because the function may itself add to the queue.
        waiting_.pop_front();
        Guarded("waiting popup", show);
        // Reset only now, since Show asks MustWait while the function runs.
        isUrgent_ = false;
    }
}

void PopUp::SetFont(const std::string& fType) {
    if (*Instance) Instance->fontType = fType;
}

}
