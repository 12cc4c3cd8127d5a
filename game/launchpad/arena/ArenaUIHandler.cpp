/*
 * Builds a row of cards and moves it by finger, indicator, arrow or code. Where it stands is held
 * by the strip's own transform: a drag, a slider and AnimateScroll each move that strip, and
 * OnGalleryPositionChange then asks layout_ which cards show and where. OnStart fixes the layout
 * from the cards and settings present at that moment, so cards are to be added and sizes fitted
 * before it. A touch is kept in press_ from its start to its release, which ends in a tap, a snap
 * or nothing. isScrollAnimating_ marks a scroll that is not finished, even one that a touch or a
 * disable has cut short.
 */
#include "game/launchpad/arena/ArenaUIHandler.h"

#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/physics/TouchArea.h"
#include "engine/ui/CanvasGroup.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/launchpad/arena/ArenaFlowCordinator.h"
#include "game/launchpad/arena/ArenaItemView.h"
#include "game/launchpad/bi/ArenaBi.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/lobby/ILaunchpadPanel.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/PopUp.h"

namespace launchpad {

using challenges::SeasonRewardTypes;
using gameContent::RewardType;

namespace {

constexpr const char* Tag = "Arena";
/// The screen's width over its height at which the gap between the cards is as it was set.
constexpr float UsualAspect = 0.46f;

bool Touches(const Ref<TouchArea>& area, Vec2 point) {
    return area && area->ActiveAndEnabled() && area->Contains(point);
}

}

// ---- life

void ArenaUIHandler::OnCreated() {
    UpdateRealRewardIcon();
    StretchItems();
}

void ArenaUIHandler::OnEnabled() {
    DeviceBackManager::RegisterListener(this);
    // AnimateScroll clears the flag at its end, so a flag still set here means that the gallery
    // went away in mid-scroll and may stand between two cards. An empty shown_ means that nothing
    // was laid out yet, and OnStart does that.
    if (!shown_.empty() && isScrollAnimating_) SnapScrollIndex();
}

// A drag that is cut short is finished, like a scroll, when the gallery comes back.
void ArenaUIHandler::OnDisabled() {
    DeviceBackManager::UnregisterListener(this);
    if (std::exchange(press_, {}).isOnGallery && snapItems) isScrollAnimating_ = true;
}

void ArenaUIHandler::OnStart() {
    // Comes before the pagination's Setup because it is what hands the pagination this gallery.
    Initialize();
    if (pagination) pagination->Setup();
}

void ArenaUIHandler::StretchItems() {
    // The gap below is scaled from its own value, so a second pass would widen it again.
    if (std::exchange(isStretched_, true)) return;
    Vec2 screen = Screen::Current->Size();
    float highest = HScaleLimit * screen.y;
    Ref<Rect> card = itemTemplate->Get<Rect>(), own = Get<Rect>();
    card->SetSize({card->Width(), std::min(card->Height(), highest)});
    CustomLogger::Log(Tag, Fill("itemsHeight. {0}   HScaleL>> {1}", itemsHeight, highest));
    CustomLogger::Log(Tag, Fill("scaledPixelHeight. {0}   height {0}  pixelHeight {0}", screen.y));
    itemsHeight = std::min(itemsHeight, highest);
    // A third of the relative change in aspect goes into the gap. A screen of 690 by 1000 has
    // 0.69, which is 1.5 times the usual, so a gap of 30 becomes 35; a narrower screen shrinks it.
    spaceBetweenItems += (screen.x / screen.y / UsualAspect - 1) / 3 * spaceBetweenItems;
    own->SetSize({own->Width(), itemsHeight});
}

void ArenaUIHandler::Initialize() {
    itemsWidth = std::abs(itemsWidth);
    itemsHeight = std::abs(itemsHeight);
    if (items.empty()) return;
    // The layout takes its own copy of the settings and the count. Changing a size or the gap
    // later has no effect on it until it is built again, and the cards below need its pivot and
    // scale.
    layout_ = GalleryLayout(*this, ItemCount());
    if (infiniteLoop && !layout_.IsEndless()) CustomLogger::LogError("Can't support loop with less than 4 items.");

    Ref<TouchArea> area = Get<TouchArea>();
    area->SetEnabled(true);
    if (!freeSwipeColliderSize) area->size = layout_.SwipeArea().size, area->offset = layout_.SwipeArea().offset;
    ConnectIndicator();
    for (const auto& card : items) PrepareCard(card->Owner());
    // The upper bound is at least 0 here, since an empty gallery has already returned.
    start_level = std::clamp(start_level, 0, ItemCount() - 1);
    // Also makes the first cards visible: PrepareCard has just switched all of them off.
    ShowItem(start_level, false);
}

void ArenaUIHandler::ConnectIndicator() {
    auto takeArea = [this](const Ref<Slider>& indicator, const char* name) {
        sliderCollider_ = indicator->Get<TouchArea>();
        if (!sliderCollider_) CustomLogger::LogError(Fill("The {0} has no Collider!!!", name));
    };
    if (indicatorType == IndicatorType::Slider && slider) takeArea(slider, "slider");
    if (indicatorType == IndicatorType::Scrollbar && scrollbar) takeArea(scrollbar, "scrollbar");
    if (indicatorType != IndicatorType::Pagination || !pagination) return;
    pagination->hasGalleryManager = true;
    pagination->galleryManager = this;
}

void ArenaUIHandler::PrepareCard(SceneObject& card) const {
    Ref<TouchArea> area = card.GetOrAdd<TouchArea>();
    area->size = {itemsWidth, itemsHeight};
    // Keeps the touch area over the card's picture wherever the pivot is. With the pivot at 1
    // across a height of 200, the offset is (0.5 - 1) * 200 = -100, half a card below the pivot.
    area->offset = (Vec2(0.5f) - layout_.Pivot()) * area->size;
    card.GetOrAdd<Rect>()->pivot = layout_.Pivot();
    card.transform.SetLocalScale({Vec2(layout_.SmallestScale()), 1});
    card.transform.SetLocalEuler({0, 0, 0});
    card.SetActive(false);
}

// ---- the cards

void ArenaUIHandler::AddItem(SharedEvent battleEvent, std::shared_ptr<ArenaCardData> data, int index) {
    Ref<ArenaItemView> card = Clone(itemTemplate, itemsContainer)->Get<ArenaItemView>();
    card->manager = this;
    card->levelName = Fill("item {0}", index);
    card->Initialize(std::move(battleEvent), std::move(data));
    card->Owner().SetActive(true);
    items.push_back(card);
}

// Finds the card by the event's id and refreshes the first match. An id that no card has is
// ignored.
void ArenaUIHandler::UpdateItem(std::shared_ptr<ArenaCardData> data) {
    auto card = std::ranges::find_if(items, [&](const auto& one) { return one->itemId == data->eventId; });
    if (card != items.end()) (*card)->UpdateWidgets(data);
}

void ArenaUIHandler::SetManager(Ref<ArenaFlowCordinator> manager) {
    arenaManager_ = manager;
    // Looked up once, among the cards that are there now, so cards added or unlocked later don't
    // change what GetFueMatchID returns. Call it after the cards are added.
    fueArenaMatchID_ = FindAndGetFueMatchID();
}

int ArenaUIHandler::FindAndGetFueMatchID() const {
    for (const auto& card : items)
        if (!card->GetBattleEvent()->IsCryptoEntry() && !card->IsLocked()) return card->GetBattleEvent()->id;
    return -1;
}

void ArenaUIHandler::SetCollider(bool enable) { SetPartEnabled(Get<TouchArea>(), enable); }

std::string ArenaUIHandler::ItemName(int index) const { return items.at(index)->levelName; }

ArenaUIHandler::SharedEvent ArenaUIHandler::GetBattleEventForAcademy(int index) const {
    return items.at(index)->GetBattleEvent();
}

ArenaUIHandler::SharedEvent ArenaUIHandler::CenterEvent() const {
    // The index is looped before the lookup because an endless gallery can be centred on the index
    // after its last card, for which items.at would throw.
    return items.empty() ? nullptr : GetBattleEventForAcademy(layout_.LoopIndex(GetCenterItemIndex(false)));
}

void ArenaUIHandler::OnEventClicked(SharedEvent battleEvent) {
    arenaManager_->HandleEventClicked(battleEvent);
    ArenaOpenEvent("click", "game_selected", "arena", battleEvent.get()).Send();
}

// ---- the pictures of rewards

const SeasonRewardTypes* ArenaUIHandler::getSeasonRewardType(RewardType rewardType, const Text& currencyType) const {
    // A virtual currency has no entry of its own: it counts as tickets if its code equals the
    // configured ticket currency, and as coins otherwise. The pointer returned points into
    // seasonRewardTypes, so it is good until that list changes.
    if (rewardType == RewardType::VirtualCurrency) {
        bool isTicket = currencyType.Str() == GameConfigManager::Instance->GetTicketCurrency();
        rewardType = isTicket ? RewardType::Ticket : RewardType::Coin;
    }
    auto found = std::ranges::find(seasonRewardTypes, rewardType, &SeasonRewardTypes::rewardType);
    return found == seasonRewardTypes.end() ? nullptr : &*found;
}

std::shared_ptr<Sprite> ArenaUIHandler::getSprite(RewardType rewardType, const Text& currencyType) const {
    const SeasonRewardTypes* entry = getSeasonRewardType(rewardType, currencyType);
    return entry ? entry->rewardImage : nullptr;
}

float ArenaUIHandler::getIconScale(float iconWidth) const {
    const SeasonRewardTypes* coin = getSeasonRewardType(RewardType::Coin, {});
    // With a coin 60 wide, an icon 120 wide gets 0.5. Without a coin entry, or with a width of
    // zero or less, the icon keeps its size.
    return coin && iconWidth > 0 ? coin->iconSize.x / iconWidth : 1;
}

void ArenaUIHandler::UpdateRealRewardIcon() {
    auto real = std::ranges::find(seasonRewardTypes, RewardType::DepositCurrency, &SeasonRewardTypes::rewardType);
    if (real != seasonRewardTypes.end()) real->rewardImage = GameConfigManager::Instance->GetRealCurrencyIcon();
}

// ---- layout

void ArenaUIHandler::OnGalleryPositionChange() {
    if (items.empty()) return;
    // Must come before the slots are worked out, because it may move the strip to the other end.
    if (layout_.IsEndless()) Wrap();
    std::vector<GalleryLayout::Slot> before = std::exchange(shown_, layout_.SlotsAt(Strip()));
    // Cards that were shown and have dropped out of the new window are hidden here; the rest of
    // the hidden ones need no work.
    for (const auto& slot : before)
        if (!std::ranges::count(shown_, slot.card, &GalleryLayout::Slot::card)) SetVisible(items[slot.card], false);

    // Makes up for the width that shrunken cards lose, so that the card at the centre stays in the
    // middle of the strip.
    itemsContainer->transform.SetLocalPosition({layout_.ContainerAt(Position()), 0});
    for (const auto& slot : shown_) {
        ArenaItemView& card = *items[slot.card];
        card.Place().SetLocalScale({slot.scale, slot.scale, 1});
        card.Place().SetLocalPosition({slot.place, 0});
        card.Place().SetLocalEuler({0, 0, slot.rotation});
        card.UpdateProgress(slot.ratio, slot.linear);
        // A tap on a card at the side fetches it, and must not buy an entry.
        card.Owner().GetOrAdd<CanvasGroup>()->blocksTouches = slot.linear < 0.5f;
        card.Owner().SetActive(true);
    }
    if (spaceBetweenItems < 0) StackOverlapping();
    if (levelTitleFormat != LevelTitleFormat::None && txtLevelTitle) UpdateTextIndicator();
    UpdateGalleryStateOnIndicator();
}

// A whole step beyond one end is the other end, and a drag goes on from there.
void ArenaUIHandler::Wrap() {
    // With 5 cards a step is 0.25. Position 1.25 gives 5, the place after the last card, and
    // becomes 0; position -0.25 gives -1 and becomes 1, the last card. At 1.1 the result is 4 and
    // nothing moves.
    int whole = int(Position() / layout_.Step());
    if (whole >= 0 && whole < ItemCount()) return;
    SetPosition(whole < 0 ? 1 : 0);
    // OnTouchMove measures from these two, so both start afresh at the new end. With the old ones
    // the next move would throw the strip back beyond the end it has just left.
    press_.strip = Strip();
    press_.dragOrigin = Input::Current->Position();
}

// The nearer to the centre, the further in front.
void ArenaUIHandler::StackOverlapping() {
    int center = GetCenterItemIndex(true);
    std::vector<GalleryLayout::Slot> order = shown_;
    // Sorted from the furthest to the nearest, and each is then made the last sibling, so the
    // centre card ends up last. Around card 2, cards 0 to 4 are handled as 0, 4, 1, 3, 2.
    std::ranges::stable_sort(order, std::greater(), [&](const auto& slot) { return std::abs(slot.index - center); });
    for (const auto& slot : order) items[slot.card]->Owner().SetAsLastSibling();
}

// ---- indicators

// The title fades out within a third of a step.
void ArenaUIHandler::UpdateTextIndicator() {
    float nearest = std::ranges::min(shown_, {}, &GalleryLayout::Slot::linear).linear;
    txtLevelTitle->SetAlpha(1 - 3 * nearest);
    int card = GetCurrentNearestItemIndex(), count = ItemCount();
    if (levelTitleFormat != LevelTitleFormat::NumberAndCount) {
        txtLevelTitle->text = levelTitleFormat == LevelTitleFormat::Number ? ToText(card + 1) : ItemName(card);
        return;
    }
    txtLevelTitle->text = Fill("{0}/{1}", card + 1, count);
    // Before the first card of an endless gallery the arrows stay as they were.
    if (GetCenterItemIndex(true) < 0) return;
    SetVisible(leftArrowImage, card > 0);
    SetVisible(rightArrowImage, card < count - 1);
}

void ArenaUIHandler::UpdateGalleryStateOnIndicator() {
    if (indicatorType == IndicatorType::Slider && slider) slider->SetSilently(GetGalleryProgress());
    if (indicatorType == IndicatorType::Scrollbar && scrollbar) scrollbar->SetSilently(GetGalleryProgress());
    if (indicatorType == IndicatorType::Pagination && pagination)
        pagination->SetSelectedIndex(GetCurrentNearestItemIndex());
}

// Half a step beyond one end of an endless gallery it shows the other end.
float ArenaUIHandler::GetGalleryProgress() const {
    int center = GetCenterItemIndex(true);
    float progress = Clamp01(Position());
    // With 5 cards, position -0.15 is nearest to index -1, so the clamped 0 turns into 1, and 1.15
    // is nearest to index 5, so the clamped 1 turns into 0.
    return center < 0 || center >= ItemCount() ? 1 - progress : progress;
}

void ArenaUIHandler::FollowIndicator(const Ref<Slider>& indicator) {
    SetPosition(indicator->Value());
    // A scroll under way lays the cards out at its own next step.
    if (!isScrollAnimating_) OnGalleryPositionChange();
}

// ---- touches

bool ArenaUIHandler::IsScrollAllowed() const {
    PanelType top = PanelManager::LastShownPanelType();
    return top != PanelType::DeductionBreakupPopup && top != PanelType::DateSelectorPanel && !PopUp::IsPopUpShowing() &&
           Owner().ActiveSelf();
}

void ArenaUIHandler::OnFrame() {
    if (items.empty() || !IsScrollAllowed()) return;
    const Input& input = *Input::Current;
    if (input.Pressed())
        OnTouchDown(input.Position());
    else if (input.Held())
        OnTouchMove(input.Position());
    else if (input.Released())
        OnTouchUp(input.Position());
}

void ArenaUIHandler::OnTouchDown(Vec2 point) {
    // Taken whole at the first contact, since later moves and the release are judged against where
    // the touch and the strip began.
    press_ = {.isOnGallery = Touches(Get<TouchArea>(), point),
              .isOnIndicator = Touches(sliderCollider_, point),
              .point = point,
              .position = Position(),
              .strip = Strip(),
              .dragOrigin = point,
              .card = CardAt(point)};
    if (!press_.isOnGallery) return;
    // The flag isScrollAnimating_ stays set on purpose of the release: OnTouchUp reads it to tell
    // a halted scroll from a gallery at rest.
    animateScrollRoutine_.Stop();
    // Arms one sound for this touch; PlaySwipeSound uses it up at the first real movement.
    if (isScrollable) playSwipeSound_ = true;
}

// Of cards that overlap, the one nearest to the centre.
std::optional<int> ArenaUIHandler::CardAt(Vec2 point) const {
    const GalleryLayout::Slot* best = nullptr;
    for (const auto& slot : shown_)
        if (Touches(items[slot.card]->Get<TouchArea>(), point) && (!best || slot.ratio < best->ratio)) best = &slot;
    // Gives the slot's index, not the card's number. In an endless gallery the last card may stand
    // at -1, and scrolling to -1 goes the short way.
    return best ? std::optional(best->index) : std::nullopt;
}

void ArenaUIHandler::OnTouchMove(Vec2 point) {
    if (!isScrollable || !press_.isOnGallery || press_.isOnIndicator) return;
    if (glm::distance(point, press_.point) < moveThreshold) return;
    // The whole movement since the start is added to the strip as it was then, so frames don't add
    // up errors and a finger that returns from beyond an end picks the strip up where it should.
    MoveStrip(layout_.Dragged(press_.strip, point - press_.dragOrigin));
    OnGalleryPositionChange();
    PlaySwipeSound();
}

void ArenaUIHandler::OnTouchUp(Vec2 point) {
    OnTouchMove(point); // a flick may lie between two frames
    // Cleared first, so that the touch no longer counts as held in anything that follows.
    Press press = std::exchange(press_, {});
    if (!press.isOnIndicator && !press.isOnGallery) return;
    float position = Position();
    // First case: the indicator was used, or a drag ended between the first and last card. A strip
    // pulled beyond an end is not equal to its clamped position and falls through to the last
    // case.
    if (press.isOnIndicator || (position == Clamp01(position) && position != press.position)) {
        if (snapItems) SnapScrollIndex();
    } else if (press.card && glm::distance(point, press.point) < moveThreshold) {
        int card = layout_.LoopIndex(*press.card);
        // While a scroll is halted even the middle card doesn't count as centred, so a tap on it
        // finishes the scroll instead.
        bool isCenter = !isScrollAnimating_ && card == GetCenterItemIndex(false);
        OnItemsClicked(isCenter ? card : *press.card, isCenter);
    } else if (snapItems || !layout_.IsEndless()) {
        // Reached when the strip was pulled beyond an end or the drag came back to its start. A
        // bounded gallery returns to a card here even with snapItems off.
        SnapScrollIndex();
    }
}

void ArenaUIHandler::OnItemsClicked(int index, bool isCenter) {
    CustomLogger::Log(Tag, Fill("Item {0} clicked", index));
    if (!isCenter && navigateToClickedItems) {
        PlaySwipeSound();
        ScrollTo(index);
    }
    CustomLogger::Log(Tag, Fill("idex---{0}   isCenter- {1}", index, isCenter));
}

void ArenaUIHandler::PlaySwipeSound() {
    if (audioClipName.empty() || !std::exchange(playSwipeSound_, false)) return;
    if (AudioManager::HasInstance()) AudioManager::Instance()->PlaySFX(audioClipName, 1, 1, false);
}

bool ArenaUIHandler::OnDeviceBack() {
    if (!IsScrollAllowed() || (fueHandler && fueHandler->Owner().ActiveSelf())) return false;
    if (auto lobby = ILaunchpadPanel::Registered()) lobby->NavigateToTab(UiPage::Playground, "Arena", true);
    // The answer is the same when no lobby panel is registered and nothing was opened.
    return true;
}

// ---- scrolling

int ArenaUIHandler::GetCenterFixedItemIndex() const {
    return isScrollAnimating_ || press_.isOnGallery || press_.isOnIndicator ? -1 : GetCurrentNearestItemIndex();
}

void ArenaUIHandler::ShowItem(int number, bool animate) {
    if (!animate) {
        SetPosition(layout_.Step() * float(number));
        UpdateGalleryStateOnIndicator();
        // Setting the position moves just the strip. The cards are laid out by the scroll this
        // starts, even though it has no way to go.
        SnapScrollIndex();
    } else if (layout_.IsEndless() || (number >= 0 && number < ItemCount())) {
        // An endless gallery may be asked for -1 or for the count, which leads across the end; a
        // bounded one ignores such numbers.
        ScrollTo(number);
    }
}

void ArenaUIHandler::OnNavigationButtonsClick(int value) {
    if (value != 0) ShowItem(GetCenterItemIndex(false) + value, true);
}

void ArenaUIHandler::ScrollTo(int index) {
    if (!items.empty() && ActiveAndEnabled()) StartRoutine(animateScrollRoutine_, AnimateScroll(index));
}

Routine ArenaUIHandler::AnimateScroll(int index) {
    isScrollAnimating_ = true;
    float way = layout_.Step() * float(index) - Position();
    // A way of half a step or less, as after most snaps, takes half the frames: 15 rather than 30.
    int frames = int(normalAnimateSpeed) / (std::abs(way) <= layout_.Step() / 2 ? 2 : 1);
    for (int frame = 0; frame < frames; ++frame) {
        // Adds an equal share to wherever the strip is now, so the scroll carries on when Wrap has
        // moved it to the other end in between.
        SetPosition(Position() + way / float(frames));
        OnGalleryPositionChange();
        co_await NextFrame();
    }
    // Lands exactly, without the rounding of the shares. From card 4 of 5 a scroll to index 5 ends
    // at index 0, position 0.
    SetPosition(layout_.Step() * float(layout_.LoopIndex(index)));
    OnGalleryPositionChange();
    isScrollAnimating_ = false;
    ReportScroll();
}

void ArenaUIHandler::ReportScroll() {
    int center = GetCenterItemIndex(false), before = std::exchange(lastCenteredIndex_, center);
    // A snap back to the same card is not reported.
    if (center != before)
        ArenaOpenEvent("scroll", before < center ? "to_right" : "to_left", "arena", CenterEvent().get()).Send();
}

}
