/*
 * Shows why an event is locked, in a bubble that points at the event's widget or card. Both
 * `ShowPopupAt` overloads put back a widget still borrowed, then describe their target to `Open`.
 * `Open` fills both bubbles unseen, and `ShowRoutine` waits for the layout before it picks one,
 * places it and fades it in. A tap returns the widget at once, fades the bubble out and then
 * switches the object off. `currentEvent_` marks a borrowed widget: while it is set, the card's
 * layout group is off and the widget hangs under this object.
 */
#include "game/launchpad/events/lock/EventLockInfoPopup.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Widgets.h"
#include "game/core/text/StringExtensions.h"
#include "game/launchpad/events/select/EventModeSelectPanel.h"
#include "game/launchpad/spare/modes/SelectModePanel.h"
#include "game/ui/build/Build.h"
#include "game/ui/widgets/OpenTextHyperlink.h"

namespace launchpad {

namespace {

constexpr double FADE_DURATION = 0.15;

/// `side` is 1 above the target and -1 below it.
EventLockInfoPopup::Orientation MakeBubble(SceneObject& parent, float side) {
    constexpr float Width = 500, TipSize = 32;
    // The turned square reaches about 22.6 from its centre, so at 24 its point ends just short of
    // the target. The bubble is pinned to the same spot, which leaves half of the square showing
    // as an arrow.
    const Vec2 edge{0, side * TipSize * 0.75f};
    auto root = MakeWidget<CanvasGroup>(side > 0 ? "Up" : "Down", parent, {0, 0});
    // Taps must pass through the bubble to the blocker behind it, which does the closing.
    root->blocksTouches = false;

    auto tip = MakeWidget<Image>("Tip", root->Owner(), Vec2(TipSize));
    tip->color = Tone::Text();
    tip->GetRect().anchoredPosition = edge;
    tip->Place().SetLocalEuler({0, 0, 45});

    SceneObject& bubble = Column(root->Owner(), {.gap = 0, .inset = 24, .color = Tone::Text()});
    FitHeight(Pin(bubble, {0.5f, side > 0 ? 0.0f : 1.0f}, {Width, 0}, edge));
    SceneObject& heading = Row(bubble, {.align = Align::UpperLeft});
    Icon(heading, "lock", 36);
    auto conditions = Grow(Write(heading, "", Normal, Tone::Ink()));
    conditions->bold = true;
    return {root, bubble.Get<Rect>(), tip->Get<Rect>(), conditions, Write(bubble, "", Small, Tone::Ink())};
}

// The corners run from the bottom left through the top left and top right to the bottom right.
float TopOf(const Rect& rect) { return rect.WorldCorners()[1].y; }

}

Ref<EventLockInfoPopup> EventLockInfoPopup::Make(SceneObject& sheet) {
    SceneObject& root = Stretch(MakeWidget<Rect>("LockInfo", sheet)->Owner());
    root.SetActive(false);
    return root.Add<EventLockInfoPopup>([&](EventLockInfoPopup& popup) {
        popup.blockerButton = Cover(root, Tone::Shade)->Owner().Add<Button>();
        popup.contentRoot = MakeWidget<Rect>("Bubble", root, {0, 0});
        popup.up = MakeBubble(popup.contentRoot->Owner(), 1);
        popup.down = MakeBubble(popup.contentRoot->Owner(), -1);
    });
}

// ---- the texts

std::string EventLockInfoPopup::ApplyHighlightStyle(std::string text) const {
    if (colorHighlightedText) text = StringExtensions::ToColor(text, highlightedTextColor);
    return boldHighlightedText ? StringExtensions::ToBold(text) : text;
}

void EventLockInfoPopup::PopulateData(gameContent::BattleEvent& battleEvent) {
    auto texts = LockExplanation::Of(battleEvent, tips_,
                                     [this](std::string text) { return ApplyHighlightStyle(std::move(text)); });
    // The side is chosen later, from the height that these texts give the bubble, so both get
    // them.
    for (Orientation* bubble : {&up, &down}) {
        bubble->lockConditionsText->text = texts.conditions;
        bubble->descriptionText->text = texts.description;
        if (texts.hasLink) bubble->descriptionText->Owner().GetOrAdd<OpenTextHyperlink>();
    }
}

// ---- opening

void EventLockInfoPopup::ShowPopupAt(Ref<SelectModeEvent> selectModeEvent, Ref<SelectModePanel> selectModePanel) {
    // Must come before the fields are overwritten, or an earlier widget would never find its way
    // back to its card.
    PutWidgetBack();
    currentEvent_ = selectModeEvent;
    currentCard_ = selectModePanel->GetModeCard(selectModeEvent->SelectModeData()->ModeType);
    // Off before the widget leaves, so the card's other widgets don't close the gap.
    currentCard_->SetLayoutGroupEnabled(false);
    currentEvent_->SwitchToOpenViewHideTimer();

    SceneObject& widget = currentEvent_->Owner();
    // Has to be read before the change of parent, which gives the widget a new index.
    currEventSiblingIndexInCardLayout_ = widget.SiblingIndex();
    widget.SetParent(&Owner(), SceneObject::Keep::World);
    // The shade was made first and the bubbles after it, so index 1 lies between them.
    widget.SetSiblingIndex(1);
    // It only looks open: its button mustn't start the event.
    widget.GetOrAdd<CanvasGroup>()->blocksTouches = false;
    Open(*currentEvent_->CurrentBattleEvent(),
         {widget.Get<Rect>(), selectModePanel->Get<Rect>(), selectModePanel->PanelScrollRect, true});
}

void EventLockInfoPopup::ShowPopupAt(Ref<EventModeSelectCard> selectModeCard,
                                     Ref<EventModeSelectPanel> eventModeSelectPanel) {
    PutWidgetBack();
    Open(*selectModeCard->BattleEvent(),
         {selectModeCard->tooltipPivot, eventModeSelectPanel->Get<Rect>(), eventModeSelectPanel->ScrollRect()});
}

void EventLockInfoPopup::Open(gameContent::BattleEvent& battleEvent, Target target) {
    // A fade-out still under way would end in `CloseImmediately` and shut the popup that is being
    // opened.
    fade_.Kill();
    // Comes before `PopulateData`, because `OnEnabled` reads the tips that the texts are built
    // from.
    Owner().SetActive(true);
    taps_ = blockerButton->onClick.Add([this] { OnPopupTapped(); });
    PopulateData(battleEvent);
    // Both are active but clear: they can be measured without being seen.
    for (Orientation* bubble : {&down, &up}) {
        bubble->root->Owner().SetActive(true);
        bubble->root->alpha = 0;
        ForceRebuild(bubble->content);
    }
    StartRoutine(showing_, ShowRoutine(std::move(target)));
}

Routine EventLockInfoPopup::ShowRoutine(Target target) {
    co_await EndOfFrame();
    ChooseOrientation(target);
    PlaceAt(target);
    co_await EndOfFrame();
    fade_ = Tween::Fade(Shown().root, 1, FADE_DURATION).Ease(Ease::OutBack);
}

// World distances are divided by the canvas scale to compare with the bubble's own height. With
// tops at 1000 and 600 and a scale of 2 there is room for 200; a bubble of 180 with a tip of 32
// needs 212, so it goes below.
void EventLockInfoPopup::ChooseOrientation(const Target& target) {
    float room = (TopOf(target.list->GetRect()) - TopOf(*target.rect)) / blockerButton->GetCanvas()->ScaleFactor();
    if (target.absoluteRoom) room = std::abs(room);
    isDownOriented_ = room <= up.content->Height() + up.cloudBaseTip->Height();
    up.root->Owner().SetActive(!isDownOriented_);
    down.root->Owner().SetActive(isDownOriented_);
}

// At a scale of 1, a target 300 left of the middle exceeds a margin of 200, so the bubble moves
// 150 inwards while the tip stays at the target.
void EventLockInfoPopup::PlaceAt(const Target& target) {
    auto corners = target.rect->WorldCorners();
    Vec3 edge = isDownOriented_ ? (corners[0] + corners[3]) / 2.0f : (corners[1] + corners[2]) / 2.0f;
    float toMiddle = target.panel->Place().Position().x - edge.x;
    bool isAtSide = std::abs(toMiddle) / blockerButton->GetCanvas()->ScaleFactor() > xMargin;
    contentRoot->Place().SetPosition({edge.x + (isAtSide ? toMiddle / 2 : 0), edge.y, 0});
    // The tip hangs under `contentRoot` and moves with it, so it is set afterwards.
    Transform& tip = Shown().cloudBaseTip->Place();
    tip.SetPosition({edge.x, tip.Position().y, 0});
}

// ---- closing

void EventLockInfoPopup::PutWidgetBack() {
    // Emptying the field first makes further calls do nothing, so each way of opening or closing
    // can call this.
    Ref<SelectModeEvent> widget = std::exchange(currentEvent_, {});
    if (!widget) return;
    // The card has gone, so there is no place left to return the widget to.
    if (!currentCard_) return Destroy(&widget->Owner());
    if (widget->State() == EventState::Open) widget->SwitchToLockedView();
    widget->Get<CanvasGroup>()->blocksTouches = true;
    widget->Owner().SetParent(currentCard_->scrollContent, SceneObject::Keep::World);
    // The old index is restored before the layout group comes back on and arranges the card by it.
    widget->Owner().SetSiblingIndex(currEventSiblingIndexInCardLayout_);
    currentCard_->SetLayoutGroupEnabled(true);
}

void EventLockInfoPopup::OnPopupTapped() {
    PutWidgetBack();
    taps_ = {};
    // A tap can come before the bubble has appeared; the routine would then start a fade-in over
    // the fade-out.
    showing_.Stop();
    CustomLogger::Log("OnEventLockedPopupTapped()");
    auto links = Shown().descriptionText->Get<OpenTextHyperlink>();
    if (links) links->OpenIfMouseOverTextLink();
    fade_.Kill();
    fade_ = Tween::Fade(Shown().root, 0, FADE_DURATION).OnComplete(WhileAlive(this, [this] { CloseImmediately(); }));
}

void EventLockInfoPopup::CloseImmediately() {
    PutWidgetBack();
    Owner().SetActive(false);
}

}
