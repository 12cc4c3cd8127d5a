#pragma once

#include <deque>
#include <functional>
#include <map>
#include <string>

#include "engine/app/Global.h"
#include "engine/event/Query.h"
#include "engine/scene/SceneObject.h"
#include "game/ui/popup/IPopUpHandler.h"
#include "game/ui/popup/PopUpRequest.h"

namespace ui {

/// Shows one popup at a time, in the view that registered for its mode. Requests are not queued: while a popup shows,
/// another of its mode is dropped. One that would cover a match waits for its end.
///
///     PopUp::Show({.type = PopUpTypes::YES, .heading = "Oops...", .message = text, .yesString = "Exit"});
class PopUp : public Component {
public:
    /// Before its views, which register here.
    static constexpr int scriptOrder = -650;

    static inline Global<Ref<PopUp>> Instance;
    /// The last one that was asked for, shown or not.
    static inline Global<PopUpConfig> lastUsedConfig;
    /// Answered by the match, until its result is shown: what was begun before must not cover the court.
    static inline Global<Query<bool>> IsCourtInUse;

    std::string fontType;
    bool IsShowing = false;
    bool IsShowingHighPriority = false;
    bool IsBackAllowed = true;
    PopUpMode currentPopupMode = PopUpMode::GENERAL;
    std::map<PopUpMode, Ref<IPopUpHandler>> popups;

    /// The first view of a mode wins.
    static void RegisterPopup(PopUpMode mode, Ref<IPopUpHandler> popUpHandler);
    static void UnRegisterPopup(PopUpMode mode);

    static void Show(const PopUpConfig& config);
    static void Show(const PopUpRequest& request);
    static void ShowPopUp(const std::string& headerMsg, const std::string& mainMsg, const std::string& button1Msg,
                          PopUpConfig::Callback action1 = nullptr, PopUpConfig::Callback action2 = nullptr);
    static void ShowPopUp(const std::string& headerMsg, const std::string& mainMsg, const std::string& button1Msg,
                          const std::string& button2Msg, PopUpConfig::Callback action1 = nullptr,
                          PopUpConfig::Callback action2 = nullptr);
    /// Asks for the last popup again, with another message.
    static void updateMessage(const std::string& msg);
    static void Close();

    /// For what must not be dropped: `show` asks for its popup now if none shows, else in its turn when the screen is
    /// free. It may find that there is nothing left to tell.
    ///
    ///     PopUp::WhenFree([] { CommonPopUps::ShowSomethingWentWrong(); });
    static void WhenFree(std::function<void()> show);
    /// For what ends the session, or is asked in a match: the popup that `show` asks for takes the place of any other,
    /// and none takes its place.
    static void Instead(std::function<void()> show);

    static bool IsPopUpShowing() { return *Instance && Instance->IsShowing; }
    static bool IsHighPriorityPopUpShowing() { return *Instance && Instance->IsShowingHighPriority; }
    static void SetFont(const std::string& fType);

    void OnCreated() override { Instance = this; }
    void OnLateFrame() override;

private:
    Ref<IPopUpHandler> ViewOf(PopUpMode mode) const;
    bool MustWait() const;
    void ShowAfterMatch(const PopUpConfig& config);
    void Open(const PopUpConfig& config);
    void ShowWaiting();

    std::deque<std::function<void()>> waiting_;
    /// The views have had their turn to register.
    bool ready_ = false;
    /// The next one comes from `Instead`.
    bool isUrgent_ = false;
    /// One waits for the end of the match. It drops others as if it showed.
    bool hasLate_ = false;
};

}
