/*
 * Declares the controller of the screen before a match and the record of what it displayed. Its
 * owner calls Initialize with an event before OnShow, since everything after that reads the stored
 * event, and calls Hide and OnHideComplete when the screen goes. The public references are the
 * screen's parts, while the private fields hold the event, the running work and the last snapshot
 * for analytics.
 */
#pragma once

#include "game/gameContent/events/EventCountdown.h"
#include "game/tournament/icons/ISelectModeIconAnimator.h"
#include "game/tournament/lobby/TournamentLobbyLeaderboardInfo.h"
#include "game/tournament/lobby/TournamentLobbyOverviewInfo.h"
#include "game/tournament/lobby/TournamentLobbyPanelTabs.h"
#include "game/ui/tabs/AdjustTabDynamicHeight.h"
#include "game/ui/tabs/TabControllerBase.h"
#include "game/ui/widgets/InlineTextSpriteData.h"

namespace tournament {

/// What the screen showed, for analytics.
struct PreTourneyDisplayedInfoBiData {
    std::string PreTourneyTitle, PreTourneySubTitle;
    // Comes from the event's first repetition, and is none if there isn't one.
    Text EventEndTime;
    std::string RequirementsJson;
    int32_t MaxPlayersCount = 0;
    std::string ButtonText;
    int32_t AttemptsLeft = 0;
    // Empty unless the play button's state says that the funds are insufficient.
    std::string ErrorMessage;
};
// Names the fields for the JSON output, so a field added to the struct has to be added here too.
RECORD(PreTourneyDisplayedInfoBiData, PreTourneyTitle, PreTourneySubTitle, EventEndTime, RequirementsJson,
       MaxPlayersCount, ButtonText, AttemptsLeft, ErrorMessage)

/// Fills the screen before a match: its title, countdown, colours and moving icon, and the tab that is open.
class PreTourneyUiHandler : public launchpad::TabControllerBase {
public:
    // In seconds.
    static constexpr double DURATION_BETWEEN_ANIMATIONS = 2.5;

    struct ModeIconAnimation {
        // Compared by its placement location, not directly. If several entries share one, the
        // first in the list is used.
        gameContent::EventSelectModeType eventMode{};
        /// A template.
        Ref<SceneObject> modeIconAnimator;
    };
    struct EventGradient {
        gameContent::EventSelectModeType eventMode{};
        Color top, bottom;
    };

    /// A tab has loaded.
    Event<> OnReady;
    // Raised with the tab's name as soon as an available tab is selected, so it doesn't wait for
    // the answer as OnReady does.
    Event<Text> OnTabChanged;
    /// None for a plain match, and when the server didn't answer.
    std::optional<TournamentSessionResponse> SessionResponse;

    // Needed whichever tab is open, since it owns the play button's state.
    Ref<TournamentLobbyOverviewInfo> overviewInfo;
    Ref<TournamentLobbyLeaderboardInfo> leaderboardInfo;
    Ref<SceneObject> modeIconParent;
    std::vector<ModeIconAnimation> modeIcons;
    std::vector<EventGradient> eventGradients;
    InlineTextSpriteData timerSpriteData;
    // These may be absent.
    Ref<Label> titleText, subtitleText, timerText;
    Ref<SceneObject> timerRoot;
    Ref<TwoColorGradient> backgroundGradient;
    /// Champs who play the event's mode, below each tab.
    std::vector<Ref<Image>> champs;
    Ref<AdjustTabDynamicHeight> adjustTabDynamicHeight;

    // Gives the tab names a valid value before the first Initialize.
    PreTourneyUiHandler() { SelectedTabName = TabToInitialize = Overview; }

    using TabControllerBase::Initialize;
    // Without the using declaration above, this overload would hide the Initialize of the base
    // class.
    void Initialize(std::shared_ptr<launchpad::EventModeSelectData> data, OnEventStart onEventStartClicked);
    void OnShow();
    void OnHideComplete();
    // Can be called repeatedly, and before anything was shown. The mode icon stays until
    // OnHideComplete.
    void Hide();

    std::string GetSelectedTabName() const { return SelectedTabName; }
    /// The other one.
    std::string GetPreviousTabName() const { return SelectedTabName == Overview ? Leaderboard : Overview; }
    // Tells the state at the last SetUp or Load, not at the time of the call.
    std::string GetPreTourneyDisplayedInfoBiJsonData() const { return WriteJson(displayedInfo_); }

    void OnTabSelected(int index, const Text& name, bool available) override;
    std::function<void()> GetTabInitializer(const Text& name) override;
    std::vector<std::string> SetTabsToDisable() override;

    void OnDisabled() override;

private:
    using Tabs = TournamentLobbyPanelTabs;
    // Serves both as the selected name and as the text that GetTabInitializer looks for in a tab's
    // name, ignoring case.
    static constexpr const char* Overview = Tabs::ToUIString(Tabs::Enum::OVERVIEW);
    static constexpr const char* Leaderboard = Tabs::ToUIString(Tabs::Enum::LEADERBOARD);

    Routine WaitAndSetUp();
    Routine AwaitNewEntries();
    void SetUp();
    void OnGameResult(const std::string& push);
    void FetchAndLoad(Tabs::Enum tab);
    void Load(Tabs::Enum tab, std::optional<TournamentSessionResponse> answer);
    void StartCountdown();
    void OnSecond(const launchpad::EventCountdown::Tick& tick);
    void ShowTimer(const std::string& text);
    void ShowMode();
    void NoteDisplayedInfo();

    std::shared_ptr<launchpad::EventModeSelectData> eventData_;
    // Taken from eventData_ once in Initialize, so a later change of its current event doesn't
    // reach this screen.
    std::shared_ptr<gameContent::BattleEvent> battleEvent_;
    OnEventStart onEventStartClicked_;
    // A clone made by ShowMode, null while no icon matches the mode.
    Ref<SceneObject> modeIcon_;
    launchpad::EventCountdown countdown_;
    // One slot for each kind of work, so that it can be stopped by itself. Hide stops the first
    // three, OnHideComplete the last.
    Running setUp_, newEntries_, newResult_, iconRoutine_;
    Subscription gameResults_;
    /// Only the answer to the last one counts.
    int requests_ = 0;
    PreTourneyDisplayedInfoBiData displayedInfo_;
};

}
