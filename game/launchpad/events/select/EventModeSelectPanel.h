#pragma once

#include "game/gameContent/events/EventModeSelectHooks.h"
#include "game/launchpad/events/EventStartPanel.h"
#include "game/launchpad/events/select/EventModeSelectInfo.h"

namespace tournament {
struct BattleSessionResult;
}

namespace launchpad {

/// The event selection. A choice on one of its cards starts a battle, enters a tournament, or opens the screen before
/// the match. It outlives the match, so that the result can lead back to it.
class EventModeSelectPanel : public EventStartPanel, public EventModeSelectHooks {
public:
    using Callback = EventStartPanel::Callback;
    using EventPtr = std::shared_ptr<gameContent::BattleEvent>;

    Ref<EventModeSelectInfo> eventInfo;
    Ref<Image> seasonBgImage;
    std::shared_ptr<Sprite> seasonBgDefaultSprite;
    /// The last choice; null before the first.
    std::shared_ptr<EventModeSelectData> CurrentModeData;

    /// Its template, and the deep link that leads to it. Once in an app.
    static void Register();

    Ref<ScrollView> ScrollRect() const { return eventInfo->ScrollRect(); }

    void OnCreated() override;
    void Show() override;
    void Hide() override;
    void OnReturn(PanelType panelType) override;
    bool OnDeviceBack() override;
    void ClosePanel(bool reset);
    /// The list opens there when it is shown next: a deep link may name an event.
    void ScrollToEvent(int eventId) { firstEvent_ = eventId; }

    void InitCurrentModeData(const EventPtr& battleEvent);
    /// A card's choice. It is dropped while an earlier one is being carried out.
    void ShowTournamentPanel(Chosen data, bool forceOpen);
    /// Opens the screen before the match for the last choice.
    void OnInfoButtonCLicked();
    /// Starts the last choice, if champ, gear and the token matches allow it.
    void LaunchSavedEvent(Callback onEventLaunched);

private:
    void ShowSeasonHeader();
    void OnMatchMakingOpen();
    void Hide(Chosen data, bool isCharacterFilterRequired);
    void OnBattleRequirementSuccess(bool yesClicked) override;
    EventPtr SavedEvent() const override;

    void TournamentSelected(Chosen data, bool forceOpen);
    void StartGameplay(Chosen data, Callback onEventLaunched);
    void StartBattle(Chosen data, Callback onEventLaunched);
    void FetchSessionAndStart(const EventPtr& event);
    void LaunchTournamentPanel(Chosen data);
    void OnTournamentPlayClicked(std::shared_ptr<tournament::BattleSessionResult> battleSessionResult,
                                 EventPtr tournamentEvent, bool insufficientBalance);
    void GiveButtonsBack();
    void SendEventClickBI(gameContent::BattleEvent& battleEvent, const char* type) const;

    std::shared_ptr<EventModeSelectData> newEventModeSelectData_;
    std::optional<int> firstEvent_;
    bool onReturn_ = false;
    /// It has the back key.
    bool isUp_ = false;
    /// The tournament whose session is on its way, and the number of that request.
    EventPtr awaited_;
    int requests_ = 0;
    /// Alive while the screen before the match loads.
    std::weak_ptr<void> opening_;
    Running checkForUpcomingSeason_;
    Subscription searchOpens_;
};

}
