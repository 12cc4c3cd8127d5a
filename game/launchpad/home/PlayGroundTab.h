#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "game/core/platform/Engagement.h"
#include "game/gameContent/EventList.h"
#include "game/ui/badges/INotification.h"
#include "game/ui/lobby/HomeHooks.h"
#include "game/ui/tabs/LaunchpadtabBase.h"

namespace challenges {
class QuestSeasonProgressBar;
}
namespace character {
class CharacterInfoAttributeView;
struct CharacterModelInfoData;
}

namespace engine {
class Button;
class CanvasGroup;
class Image;
class Label;
}

namespace ui {
class Panel;
}

namespace launchpad {

class HomeWidgetController;
class PlayGroundEvents;
class QuickPlay;
class SeasonUiInfo;

/// The lobby's home page: the selected champ, quick play, and the ways to events, quests, story and leaderboard. It
/// also starts a new player's first match.
class PlayGroundTab : public LaunchpadtabBase, public INotification {
public:
    /// In seconds.
    static constexpr int64_t TIME_UNTIL_NUDGES_DISPLAYED = 1800;
    static constexpr float FADE_DURATION = 0.15f;

    Ref<Label> characterName;
    Ref<SceneObject> playStyleParent;
    Ref<QuickPlay> quickPlay;
    /// Of the events button, then of the play button, which stands alone without quick play.
    std::array<Ref<PlayGroundEvents>, 2> playGroundEvents;
    Ref<SeasonUiInfo> seasonUIInfo;
    Ref<challenges::QuestSeasonProgressBar> seasonProgressBar;
    /// Takes all touches while a campaign's popup shows.
    Ref<SceneObject> blockPanel;
    /// Of the quests' button in its two places.
    Ref<CanvasGroup> questCanvasGroup, topQuestCanvasGroup;
    Ref<Image> bgImage;
    /// These wait for the player's champs.
    std::vector<Ref<Button>> playgroundButtonsList;
    std::vector<Subscription> buttonTaps;
    // These may be absent.
    Ref<character::CharacterInfoAttributeView> playStyleAttributeView;
    Ref<ILeaderboardPage> leaderboardTab;
    Ref<HomeWidgetController> homeWidgetController;

    LaunchpadTabType GetLaunchpadTabType() const override { return LaunchpadTabType::Tab2; }
    UiPage GetUiPage() const override { return UiPage::Playground; }
    void ShowTab(const std::string& triggerSource) override;
    void ResetTab() override;
    void HideTab() override;

    void OnQuickPlayBtnClicked();
    void OnPlayButtonClick() { OnEventButtonClick(); }
    void OnEventButtonClick();
    /// The same as a tap on the champ.
    void OnChampNameClicked();

    // The side buttons, in PlayGroundTabActions.cpp.
    void OnChallengeButtonClicked();
    void OnSeasonDetailsButtonClicked();
    void OnAnnouncementButtonClicked();
    void OnStoryMissionButtonClicked();
    void OnLeaderboardBtnClicked(const std::string& triggerSource);
    void OnRanksClicked() { OnLeaderboardBtnClicked("launchpad_view"); }

    /// Asks for the permission, a second from now.
    static Routine RequestAppTrackingAuthorization(std::function<void()> onDoneCallback);

    void OnCreated() override;
    void OnEnabled() override;

private:
    using Campaign = Engagement::InAppCampaign;

    static bool IsMultiTouch();
    static std::string SeasonState();
    static bool HasOpenSeason();
    void Raise(NewNotificationId id, bool animate);
    void Clear(NewNotificationId id);
    void RaiseSeasonBadges();
    void SendTouchPoint(const std::string& actionType, const std::string& actionName, bool withChamps) const;

    void SetUpOnce();
    void FetchUserChallengeData();
    Routine UpdateQuickPlayDetailsOnChampsLoaded();
    Routine OnAllChampsAreLoaded();
    void OnHomeReady();
    Routine EnableButtonsAfterChampsLoadDone();
    Routine TryShowMerchandiseOfferPopup();
    Routine FollowSeason();
    void ShowEventModeSelectPanel();
    void OnEventSelectionArrived();

    // The first match.
    std::shared_ptr<gameContent::BattleEvent> MarkFirstMatch();
    void UnmarkFirstMatch();
    void OnBoardingCompleted();
    Routine InitiateFueMatch();
    void StartFirstFueMatch();

    void OnPageChanged(UiPage current, UiPage previous);
    void OnCharacterSelected(const std::shared_ptr<character::CharacterModelInfoData>& champ);
    void OnGearTemplatesDataLoaded();
    void DisablePlayground() { Owner().SetActive(false); }
    void HandleCharacterInfoPanelHide(UiPage page, bool onBack);
    void OnChallengeLobbyPanelClosed();
    void HandleApplicationPause(bool pause);

    void OnBattlePassLoaded(Ref<Panel> panel);
    void OnBattlePassReady();
    void OnLeaderboardHide(bool showImmediate);
    void HandleMoengagePopup(bool isPopupShown) { blockPanel->SetActive(isPopupShown); }
    void HandleMoengagePopUpClicked(const Campaign& campaign);
    void HandleMoengageCustomAction(const Campaign& campaign);
    Routine FollowCampaign(std::string url);

    bool isInitialised_ = false;
    bool showBattlePassPanelRunning_ = false;
    /// Server time.
    std::optional<int64_t> pausedAt_;
    std::shared_ptr<gameContent::BattleEvent> quickPlayBattleEvent_, firstMatchEvent_;
};

}
