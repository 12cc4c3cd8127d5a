/*
 * Shows one event on a card that is used again for others, and turns taps into choices. The list
 * calls `Reset` and then `Initialize`, which fills the texts and subscribes to whatever can change
 * the event's standing. Such changes run `ShowStanding`, which works out state, attempts,
 * requirements and button in that order. Play and info taps leave through the shared
 * `OnModeSelected` with the card's data, taps on the lock sign through the callback from
 * `Initialize`.
 */
#include "game/launchpad/events/select/EventModeSelectCard.h"

#include "engine/input/Input.h"
#include "engine/routine/Calls.h"
#include "engine/scene/Clone.h"
#include "game/api/AppModule.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/character/EnumExtensions.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/events/ModeOf.h"
#include "game/launchpad/events/EventPrice.h"
#include "game/tournament/icons/ModeIcons.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Style.h"
#include "game/ui/currency/CurrencyTextSpriteData.h"
#include "game/ui/layout/RebuildAtEndOfFrame.h"
#include "game/ui/widgets/ShowPicture.h"
#include "game/wallet_and_xp/fees/WalletBalanceVerification.h"

namespace launchpad {

using gameContent::EventDisplayStatus;
using gameContent::RewardType;
using enum EventDisplayStatus;

namespace {

constexpr const char* PLAY_NOW_FORMAT_TEXT = "PLAY";
constexpr const char* ATTEMPTS_FORMAT_TEXT = "Attempts: {0}";
constexpr float ANIMATION_INITIAL_SCALE = 0.8f;
constexpr double DURATION_BETWEEN_ANIMATIONS = 2.5;
constexpr int FrontOrder = 5;

// With a second finger down, taps are ignored, so two cards can't be chosen at once.
bool IsMultiTouch() { return Input::Current->Touches().size() > 1; }

// The defaults are those of an open event without any obstacle.
struct PlayLook {
    bool takesTaps = true, isGreyed = false, showsWarning = false;
};

PlayLook LookOf(gameContent::BattleEvent& event, bool lockedByXp, bool meetsRequirements) {
    constexpr PlayLook Shut{.takesTaps = false, .isGreyed = true};
    EventDisplayStatus status = event.GetEventStatus();
    if (status == notToDisplay || status == result || status == resultPending) return Shut;
    // Asked before the attempts are: an announced event takes taps even when greyed, and
    // `OnCardClicked` then asks for its preview.
    if (status == beforeStart) return {.isGreyed = lockedByXp};
    if (lockedByXp || event.MaxAttemptExpired()) return Shut;
    // A full tournament or an unmet demand doesn't shut the button; the tap goes through and the
    // sign only warns.
    return {.showsWarning = event.IsTournamentFull() || !meetsRequirements};
}

}

std::shared_ptr<gameContent::BattleEvent> EventModeSelectCard::BattleEvent() const {
    return eventModeSelectData_ ? eventModeSelectData_->CurrentBattleEvent : nullptr;
}

// ---- showing an event

void EventModeSelectCard::Reset() {
    // Dropping the subscriptions ends the tie to the former event. Otherwise its changes would go
    // on redrawing a card that shows another one.
    statusChanges_ = {}, entryChanges_ = {}, sales_ = {};
    OnEventStatusChanged = {};
    countdown_.Stop();
    lockedByXp_ = showsMission_ = false;
    eventLockedView->HideImmediately();
    SetVisible(missionProgressText, false);
}

void EventModeSelectCard::SetModeData(const EventIcon& eventIcon) {
    // Only stored here; `LoadBackgroundImage` puts it on the card. So this has to be called before
    // `Initialize`.
    modeBackground_ = eventIcon.BackgroundSprite;
    auto champs = ModeScene(eventIcon.ModeType);
    cardIconImage->sprite = champs ? champs : eventIcon.IconSprite;
    // The name may hold a backslash and an n as two characters; they become a real line break.
    cardIconText->text = Replace(eventIcon.IconName, "\\n", "\n");
    cardIconText->color = eventIcon.BackgroundColor;
    for (const auto& divider : cardIconDividerImages) divider->color = eventIcon.BackgroundColor;
}

void EventModeSelectCard::StandOut(bool recommended) {
    // Both are set in either case, so a reused card loses the gold of its former event.
    if (rim) rim->color = recommended ? Tone::Gold() : Tone::Card();
    SetVisible(ribbon, recommended);
}

void EventModeSelectCard::MakeModeData(std::shared_ptr<gameContent::BattleEvent> event) {
    // A new object instead of a changed one: whoever still holds the data of an earlier choice
    // keeps the event that was chosen.
    eventModeSelectData_ = std::make_shared<EventModeSelectData>(mode_, modeIcon, std::move(event));
}

void EventModeSelectCard::Initialize(std::shared_ptr<gameContent::BattleEvent> eventData,
                                     LockedCallback lockedEventClickedCallback) {
    // Comes before `MakeModeData`, which reads `mode_` and takes the pointer away. From there on
    // the event is reached through `Shown()`.
    mode_ = IsRacketBattle(*eventData) ? ModeType::Battle : ModeOf(*eventData);
    SetVisible(dataUIBlocker, false);
    MakeModeData(std::move(eventData));
    Shown().InitLockCondition();
    Owner().name = EnumExtensions::GetDisplayName(mode_);
    lockedEventClickedCallback_ = std::move(lockedEventClickedCallback);
    titleText->text = Shown().displayName;
    eventTitleText->text = Shown().title;
    // Before `ShowStanding`, because `ShowRequirements` looks at whether the timer's text is
    // visible.
    UpdateTimer();
    ShowStanding();
    ShowRewards();
    RegisterEvents();
    LoadBackgroundImage();
    // After `ShowStanding`, since the banner depends on the state found there.
    ShowBanner();
    RebuildAtEndOfFrame(*this, rectTransformToRebuild);
}

/// All that changes with the event's status, the player's entries and what he owns.
void EventModeSelectCard::ShowStanding() {
    // Has to be first: the requirements go by `eventState_` and the button by `lockedByXp_`. The
    // button comes last, as it also asks the requirement rows whether they are met.
    DetermineEventState();
    SetAttemptsText();
    ShowRequirements();
    SetPlayButton();
}

void EventModeSelectCard::RegisterEvents() {
    statusChanges_ = Shown().OnEventStatusChanged.Add(
        [this](EventDisplayStatus status, bool) { EventStatusChangesHandler(status); });
    entryChanges_ = Shown().OnEntryFeeIndexChanged.Add([this] { ShowStanding(); });
    // A sale can take away something that a requirement counts on, so the standing is worked out
    // anew.
    sales_ = character::CharactersModelInfoUseCase::NftSoldMsgEvent->Add([this](const auto&) {
        ShowStanding();
        UpdateTimer();
    });
}

void EventModeSelectCard::EventStatusChangesHandler(EventDisplayStatus displayStatus) {
    ShowStanding();
    // Once the event is over its id is forgotten, so that one that returns under the same id can
    // count as new again.
    if (displayStatus == notToDisplay || displayStatus == concluded || displayStatus == result)
        gameContent::StaticDataUseCase::Instance()->ClearLastSeenEventId(ToText(Shown().id));
    // Told last, when the card is up to date, because a listener may go on to refill the list and
    // give this card another event.
    OnEventStatusChanged();
}

void EventModeSelectCard::DetermineEventState() {
    if (BattleEvent()) UpdateEventView(eventModeSelectData_->EventStatus());
}

void EventModeSelectCard::UpdateEventView(EventState state) {
    eventState_ = state;
    ShowCurrentView();
}

void EventModeSelectCard::ShowCurrentView() {
    SetVisible(dataUIBlocker, eventState_ == EventState::BeforeStart);
    // An announced event gets the veil alone; the lock sign is left as it was.
    if (eventState_ == EventState::BeforeStart) return;
    // Of all locks, the one by level brings up the sign. With other unmet demands the card keeps
    // its play button, which `LookOf` marks with a warning.
    lockedByXp_ = eventState_ == EventState::Locked && EventRequirements::IsLockedByLevel(Shown());
    if (lockedByXp_)
        return eventLockedView->Show(Shown(), WhileAlive(this, &EventModeSelectCard::OnDisableCardClicked));
    eventLockedView->HideImmediately();
    // A closed event is no longer news, so its banner is settled without the player looking at it.
    if (eventState_ == EventState::Closed && newEventBannerInfo) newEventBannerInfo->MarkSeen();
}

void EventModeSelectCard::SetAttemptsText() {
    // A maximum below 1 means no limit, and the line is hidden. With a maximum of 5 and an index
    // of 2 it reads "Attempts: 3".
    bool isLimited = Shown().maxEntryCount >= 1;
    attemptsTextParent->SetActive(isLimited);
    SetVisible(attemptsText, isLimited);
    if (isLimited) attemptsText->text = Fill(ATTEMPTS_FORMAT_TEXT, Shown().maxEntryCount - Shown().entryFeeIndex);
}

void EventModeSelectCard::ShowRequirements() {
    if (!eventRequirementsView) return;
    // Only a running event has had its locks checked, which finds the rows' words too.
    if (eventState_ != EventState::Open && eventState_ != EventState::Locked) Shown().CheckIfEventIsUnlocked();
    eventRequirementsView->Initialize(*eventModeSelectData_);
    // Without a timer line below, the space kept for it goes.
    if (!eventTimerText->Owner().ActiveInHierarchy()) requirementsLayoutGroup->padding.bottom = 0;
    // On false the rewards stay where they are.
    if (!eventRequirementsView->HideEmptyRequirements()) return;
    bool hasRows = eventRequirementsView->TotalRequirementsCount() > 0;
    rewardsHolder->anchoredPosition.y = hasRows ? rewardsHolderBasePosition : rewardsHolderTargetPosition;
}

void EventModeSelectCard::ShowRewards() {
    CurrencyTextSpriteData pictures;
    pictures.Initialize();
    EventPrice::Pool pool = EventPrice::PrizePool(Shown());
    // Cash and bonus are shown as one sum: 10 and 5 appear as 15.
    std::string prizes =
        battle::BattleUtility::GetRewardText(pool.cash + pool.bonus, pool.tickets, pool.coins, 0,
                                             GameConfigManager::Instance->IsCryptoApp(), " ", "", &pictures, true);
    // A lone dash stands for no prizes; the text is left empty then, instead of reading "Win -".
    rewardsText->text = prizes == "-" ? "" : (Shown().isAsyncTournament() ? "Prizes " : "Win ") + prizes;
}

std::string EventModeSelectCard::GetCardBackgroundUrl() const {
    if (!BattleEvent() || Shown().backgroundImageUrl.IsEmpty()) return "";
    return api::AppModule::GetAssetUrl(Shown().backgroundImageUrl.Str());
}

/// The picture of the event before never stays, or comes late.
void EventModeSelectCard::LoadBackgroundImage() {
    std::string address = GetCardBackgroundUrl();
    // The same picture is there or on its way, so it isn't set back to the mode's background. An
    // empty address goes on, since the mode may have changed.
    if (!address.empty() && address == backGroundImageUrl_) return;
    backGroundImageUrl_ = address;
    // Stands in until the picture arrives, and stays if there is none.
    cardBg->sprite = modeBackground_;
    ShowPicture(cardBg, address);
}

// ---- the countdown

void EventModeSelectCard::SetTimerOrMission(bool isMissionEvent, const std::string& progressText) {
    // Set before `UpdateTimer`, since `OnTick` hides the countdown by it. `Reset` clears it, so
    // this call belongs after `Initialize`.
    showsMission_ = isMissionEvent;
    SetVisible(missionProgressText, isMissionEvent);
    if (isMissionEvent) missionProgressText->text = progressText;
    UpdateTimer();
}

void EventModeSelectCard::UpdateTimer() {
    countdown_.Start(*this, BattleEvent(), [this](const EventCountdown::Tick& tick) { OnTick(tick); });
}

void EventModeSelectCard::OnTick(const EventCountdown::Tick& tick) {
    // Whatever is neither announced nor live counts as ended, also while a result is pending.
    bool isOver = tick.status != beforeStart && tick.status != live;
    std::string time = isOver ? "Event Ended" : tick.text;
    SetVisible(eventTimerText, !showsMission_ && EventCountdown::MayShow(Shown(), time));
    eventTimerText->text = time.empty() ? "" : timerTextSpriteData.GetFormat() + " " + time;
}

// ---- the button

void EventModeSelectCard::SetPlayButton() {
    CalculateEntryFee();
    // A card without requirement rows counts as meeting them.
    PlayLook look = LookOf(Shown(), lockedByXp_, !eventRequirementsView || eventRequirementsView->IsRequirementMet());
    isTapped_ = false;
    EnablePlayButton(look.takesTaps);
    disabledCardUI->SetActive(look.isGreyed);
    requirementFailedGo->SetActive(look.showsWarning);
}

void EventModeSelectCard::CalculateEntryFee() {
    // Cleared first, because no fee is looked at once the attempts are used up; the label would
    // otherwise stay red from before.
    eventModeSelectData_->InsufficientBalance = false;
    SetVisible(entryFeeIcon, false);
    if (!Shown().MaxAttemptExpired()) ShowEntryFee(Shown().CurrentStep());
    playButtonText->text = PLAY_NOW_FORMAT_TEXT;
    playButtonText->color = eventModeSelectData_->InsufficientBalance ? Color{1, 0, 0} : Color{0, 0, 0};
}

void EventModeSelectCard::ShowEntryFee(const gameContent::EntryFeeList& fee) {
    const gameContent::EntryFee* real = fee.realAmount ? &*fee.realAmount : nullptr;
    // Asks about the whole list of virtual fees, though one amount at most is shown. So the fee
    // can look unaffordable because of a part that isn't visible.
    bool isPoor = !wallet_and_xp::WalletBalanceVerification::HasSufficientBalance(real, fee.virtualAmountList);
    eventModeSelectData_->InsufficientBalance = isPoor;
    // Comes after the balance has been noted, so a free battle has that flag set too but shows no
    // fee.
    if (Shown().IsFreeBattle()) return;
    auto show = [&](RewardType kind, const std::string& currency, Decimal amount) {
        SetVisible(entryFeeIcon, true);
        entryFeeIcon->Initialize(kind, currency, amount, isPoor);
    };
    // Real money goes before virtual, and the first amount above zero wins: a real fee of 0 with
    // virtual ones of 0 and 50 shows the 50.
    if (real && real->AmountValue() > 0) return show(RewardType::DepositCurrency, real->Currency, real->AmountValue());
    for (const gameContent::VirtualEntryFee& part : fee.virtualAmountList)
        if (part.AmountValue() > 0) return show(RewardType::VirtualCurrency, part.CurrencyType, part.AmountValue());
}

void EventModeSelectCard::OnCardClicked() {
    if (IsMultiTouch()) return;
    // The event may have ended since the last tick.
    bool isAnnounced = Shown().GetEventStatus() == beforeStart;
    // Read after the status was asked for: if that raised a change, `ShowStanding` has set the
    // button anew by now.
    if (!playButton->interactable) return;
    isTapped_ = true;
    // Shut until `GiveButtonBack` or the next `SetPlayButton`, so that a second tap can't choose,
    // and pay, again.
    EnablePlayButton(false);
    (*OnModeSelected)(std::shared_ptr(eventModeSelectData_), isAnnounced);
}

void EventModeSelectCard::GiveButtonBack() {
    // Works the button out afresh instead of just enabling it, so an event that has closed since
    // the tap stays shut.
    if (isTapped_) SetPlayButton();
}

void EventModeSelectCard::InfoButtonClicked() {
    // Leaves the play button as it is, and asks for the preview whatever the status. The copied
    // pointer keeps the data alive even if a listener gives the card another event.
    if (!IsMultiTouch() && !lockedByXp_) (*OnModeSelected)(std::shared_ptr(eventModeSelectData_), true);
}

void EventModeSelectCard::OnDisableCardClicked(Ref<EventLockedView> lockedView) {
    if (eventState_ == EventState::Locked && lockedEventClickedCallback_) lockedEventClickedCallback_(this, lockedView);
}

// ---- movement

void EventModeSelectCard::CreateIconAnimator(const Ref<SceneObject>& iconTemplate) {
    // A reused card may need the icon of another mode, so the old copy goes first.
    if (iconAnimator_) Destroy(iconAnimator_->SceneObject());
    Ref<SceneObject> icon = Clone(iconTemplate, iconParent);
    // The copy of a hidden template is hidden too, and has to be switched on before it can play.
    icon->SetActive(true);
    iconAnimator_ = icon->Get<ISelectModeIconAnimator>();
    PlayFinalAnimations();
}

void EventModeSelectCard::PlayFinalAnimations() {
    // Does nothing on a hidden card. `OnDisabled` stops the routine, so this has to be called
    // again once the card is back.
    if (!iconAnimator_ || !Owner().ActiveInHierarchy()) return;
    iconAnimator_->Initialize();
    StartRoutine(iconAnimRoutine_, CallEvery(DURATION_BETWEEN_ANIMATIONS, [this] { iconAnimator_->Animate(); }, 0));
}

void EventModeSelectCard::InitializeAnimation() {
    // The small size from which the pop-in starts; the list calls this just before it asks for the
    // card's sequence.
    Place().SetLocalScale({ANIMATION_INITIAL_SCALE, ANIMATION_INITIAL_SCALE, 1});
    if (iconAnimator_) iconAnimator_->Initialize();
}

void EventModeSelectCard::BringToFront(bool bringToFront) {
    // Put back first in both cases, so that raising a raised card doesn't take the lifted place
    // for its normal one.
    lift_.PutBack();
    if (bringToFront) lift_.Raise(&Owner(), FrontOrder);
}

void EventModeSelectCard::OnDisabled() {
    countdown_.Stop();
    iconAnimRoutine_.Stop();
}

// ---- new events

void EventModeSelectCard::ShowBanner() {
    // The banner is keyed by event id, and a closed event isn't announced as new.
    if (newEventBannerInfo) newEventBannerInfo->Initialize(ToText(Shown().id), eventState_ != EventState::Closed);
}

void EventModeSelectCard::OnCardSeen() {
    // A locked event that was merely seen stays new until it opens.
    if (eventState_ == EventState::Open && newEventBannerInfo) newEventBannerInfo->MarkSeen();
}

void EventModeSelectCard::ShowCard(bool status) {
    if (!status || !newEventBannerInfo) return;
    MakeModeData(BattleEvent());
    ShowBanner();
}

}
