#pragma once

#include "game/gameContent/events/EventModeSelectData.h"
#include "game/tournament/PreTourneyScreenHooks.h"
#include "game/tournament/lobby/OnEventStart.h"
#include "game/ui/panel/Panel.h"
#include "game/ui/widgets/LoaderWithExit.h"

namespace tournament {

struct PreTourneyReport;
class PreTourneyUiHandler;

/// The screen before a match or tournament, as event selection, results and the history open it. It shares its type
/// with the contest page's simpler one, so it is asked for by its class:
///
///     PanelManager::ShowContentPanel<PreTourneyScreenPanel>(PanelType::TournamentLobbyPanel, true, {}, last, fill);
class PreTourneyScreenPanel : public Panel, public PreTourneyScreenHooks {
public:
    static constexpr const char* PanelClass = "PreTourneyScreenPanel";

    Ref<PreTourneyUiHandler> preTourneyUiHandler;

    /// Its template.
    static void Register();

    /// Before it is shown. The callback is kept across matches.
    void Initialize(std::shared_ptr<launchpad::EventModeSelectData> data, OnEventStart onEventStartClicked,
                    bool allowTransition);
    void MoveToTargetImmediately();

    void Show() override;
    void Hide() override;
    void OnReturn(PanelType panelType) override;
    void OnBack() override;
    bool OnDeviceBack() override;

    void OnCreated() override;
    void OnDestroyed() override;

private:
    void ComeIn();
    void OnSlideEnd();
    void Present();
    void StopWaiting();
    void RegisterEvents();
    void OnLoadoutTapped();
    PreTourneyReport Report() const;

    std::shared_ptr<launchpad::EventModeSelectData> eventModeSelectData_;
    OnEventStart onEventStartClicked_;
    bool allowTransition_ = false, initialised_ = false;
    /// Shown and not hidden since. It also hides itself, without the panel manager.
    bool isUp_ = false;
    /// Until the first tab has come.
    std::optional<LoaderWithExit> loader_;
    Subscription firstTab_;
    std::vector<Subscription> whileShown_;
};

}
