#pragma once

#include "engine/ui/LayoutGroup.h"
#include "game/gameContent/events/EventCountdown.h"
#include "game/launchpad/events/select/NewEventBannerInfo.h"
#include "game/tournament/icons/EventIcon.h"
#include "game/tournament/icons/ISelectModeIconAnimator.h"
#include "game/tournament/requirements/EventLockedView.h"
#include "game/tournament/requirements/EventRequirementsView.h"
#include "game/ui/currency/CurrencyIconWithValue.h"
#include "game/ui/widgets/InlineTextSpriteData.h"
#include "game/ui/widgets/Lift.h"

namespace gameContent {
struct EntryFeeList;
}

namespace launchpad {

/// One event in a list: what it costs, brings and asks, and how long it lasts. The list uses it again for others.
class EventModeSelectCard : public Component {
public:
    using ModeType = gameContent::EventSelectModeType;
    using LockedCallback = std::function<void(Ref<EventModeSelectCard>, Ref<EventLockedView>)>;

    /// The choice on any card, and whether the screen before the match is to open in any case.
    static inline Global<Event<const std::shared_ptr<EventModeSelectData>&, bool>> OnModeSelected;
    /// After the card has followed its event's change.
    Event<> OnEventStatusChanged;

    std::shared_ptr<Sprite> modeIcon;
    Ref<Image> cardBg, cardIconImage;
    /// Around the whole card, and its ribbon; for the event that suits the player best.
    Ref<Image> rim;
    Ref<SceneObject> ribbon;
    std::vector<Ref<Image>> cardIconDividerImages;
    Ref<Label> titleText, eventTitleText, cardIconText, eventTimerText, missionProgressText, attemptsText;
    Ref<SceneObject> iconParent, attemptsTextParent, disabledCardUI, requirementFailedGo;
    Ref<EventLockedView> eventLockedView;
    Ref<Rect> tooltipPivot;
    InlineTextSpriteData timerTextSpriteData;

    Ref<Rect> rewardsHolder;
    Ref<Label> rewardsText;
    /// Its height with requirements, and without.
    float rewardsHolderBasePosition = -210, rewardsHolderTargetPosition = -415;
    Ref<LayoutGroup> requirementsLayoutGroup;
    std::vector<Ref<SceneObject>> rectTransformToRebuild;

    Ref<Button> playButton;
    Ref<Label> playButtonText;
    /// Shown for an event that has a fee.
    Ref<CurrencyIconWithValue> entryFeeIcon;
    Ease easeType = Ease::OutBack;

    // These may be absent.
    Ref<SceneObject> dataUIBlocker;
    Ref<NewEventBannerInfo> newEventBannerInfo;
    Ref<EventRequirementsView> eventRequirementsView;

    ModeType Mode() const { return mode_; }
    // Null before the first event.
    const std::shared_ptr<EventModeSelectData>& CurrentEventModeSelectData() const { return eventModeSelectData_; }
    std::shared_ptr<gameContent::BattleEvent> BattleEvent() const;
    Ref<Rect> GetLockedViewRect() const { return tooltipPivot; }

    /// Before it shows another event.
    void Reset();
    void SetModeData(const EventIcon& eventIcon);
    void StandOut(bool recommended);
    void Initialize(std::shared_ptr<gameContent::BattleEvent> eventData, LockedCallback lockedEventClickedCallback);
    /// A mission shows its progress in place of the countdown.
    void SetTimerOrMission(bool isMissionEvent, const std::string& progressText);
    void UpdateTimer();
    void SetPlayButton();
    void EnablePlayButton(bool enablePlayButton) { playButton->interactable = enablePlayButton; }
    /// Checks the event's locks.
    void DetermineEventState();
    void UpdateEventView(EventState state);
    /// Empty without a picture of its own.
    std::string GetCardBackgroundUrl() const;

    void CreateIconAnimator(const Ref<SceneObject>& iconTemplate);
    /// Moves the icon again and again.
    void PlayFinalAnimations();
    void InitializeAnimation();
    TweenSequence GetAnimationSequence(float delay) { return PopIn(&Owner(), easeType, delay); }
    void BringToFront(bool bringToFront);

    void OnCardSeen();
    void ShowCard(bool status);

    /// The button then takes no taps until it is given back, or the card is filled anew.
    void OnCardClicked();
    void GiveButtonBack();
    void InfoButtonClicked();
    void OnCreated() override { modeBackground_ = cardBg->sprite; }
    void OnDisabled() override;

private:
    gameContent::BattleEvent& Shown() const { return *eventModeSelectData_->CurrentBattleEvent; }
    void MakeModeData(std::shared_ptr<gameContent::BattleEvent> event);
    void RegisterEvents();
    void EventStatusChangesHandler(gameContent::EventDisplayStatus displayStatus);
    void ShowStanding();
    void ShowCurrentView();
    void ShowRequirements();
    void ShowRewards();
    void ShowBanner();
    void SetAttemptsText();
    void OnTick(const EventCountdown::Tick& tick);
    void CalculateEntryFee();
    void ShowEntryFee(const gameContent::EntryFeeList& fee);
    void LoadBackgroundImage();
    void OnDisableCardClicked(Ref<EventLockedView> lockedView);

    ModeType mode_{};
    std::shared_ptr<EventModeSelectData> eventModeSelectData_;
    EventState eventState_{};
    bool lockedByXp_ = false, showsMission_ = false, isTapped_ = false;
    std::shared_ptr<Sprite> modeBackground_;
    std::string backGroundImageUrl_;
    LockedCallback lockedEventClickedCallback_;
    Ref<ISelectModeIconAnimator> iconAnimator_;
    EventCountdown countdown_;
    Running iconAnimRoutine_;
    Lift lift_;
    Subscription statusChanges_, entryChanges_, sales_;
};

}
