/*
 * Opens and closes a card with animations of its size, scale, details and glow. A tap only raises
 * events; the state changes in ShowCardExpanded, which Initialize calls once and listeners can
 * call in answer to a tap. The new state is stored before the animations start, because they all
 * read it. Each animation first stops its own predecessor, so a card can be turned round halfway.
 */
#include "game/inventory/champ/cards/ExpandableInfoCard.h"

#include "engine/tween/Tween.h"
#include "game/ui/OptionalParts.h"

namespace character {

void ExpandableInfoCard::Initialize(const Item& record) {
    CharacterInfoData = record;
    initialized_ = true;
    currentlyExpanded_ = false;
    if (cardRootRect) {
        // Height and scale are measured before the opening below alters them. Closing returns to
        // this height, and each bounce ends at this scale.
        initialCardHeight_ = cardRootRect->Height();
        initialScale_ = Vec2(cardRootRect->Place().LocalScale());
        // It opens from the size that it was given.
        ShowCardExpanded(true);
    }
    RegisterEvents();
}

void ExpandableInfoCard::Reset() {
    // With initialized_ cleared, a later ShowCardExpanded sets the details directly instead of
    // animating size and scale.
    initialized_ = currentlyExpanded_ = false;
    UnregisterEvents();
}

void ExpandableInfoCard::RegisterEvents() {
    if (transitionButton) transitionButton->onClick.Add(this, &ExpandableInfoCard::OnCardButtonClicked);
}

void ExpandableInfoCard::UnregisterEvents() {
    if (transitionButton) transitionButton->onClick.Remove(this, &ExpandableInfoCard::OnCardButtonClicked);
}

void ExpandableInfoCard::OnCardButtonClicked() {
    // The state is still the old one here, so an open card announces a collapse. A card that isn't
    // expandable skips this and raises just OnCardClicked.
    if (expandable) (currentlyExpanded_ ? *OnCardCollapseStart : *OnCardExpandStart)(CharacterInfoData, SiblingIndex());
    (*OnCardClicked)(CharacterInfoData, expandable);
}

void ExpandableInfoCard::SetTransitionButtonInteractability(bool enabled) {
    SetInteractable(transitionButton, enabled);
}

int ExpandableInfoCard::SiblingIndex() const { return Owner().SiblingIndex(); }

// ---- opening and closing

void ExpandableInfoCard::ShowCardExpanded(bool expanded) {
    // Stores the new state and tells whether it differs from the old one. Asking for the present
    // state again starts no animation and raises no completion event; it just sets the details'
    // canvas.
    bool changes = std::exchange(currentlyExpanded_, expanded) != expanded;
    if (initialized_ && changes) {
        AnimateSize();
        Bounce();
    } else {
        UpdateExpandedCanvas(initialized_ && expanded ? 1 : 0);
    }
    if (changes) AnimateGlow();
}

void ExpandableInfoCard::UpdateExpandedCanvas(float alpha) {
    if (!expandedCanvas) return;
    expandedCanvas->alpha = alpha;
    // Touches follow the state, not the alpha, so details that are fading out needn't take any.
    expandedCanvas->interactable = expandedCanvas->blocksTouches = currentlyExpanded_;
}

void ExpandableInfoCard::AnimateSize() {
    // The stopped sequence's OnKill puts the canvas at the alpha it was heading for, so this has
    // to happen before the new fade is set up.
    expandCollapseSequence_.Kill();
    bool expanded = currentlyExpanded_;
    float alpha = expanded ? 1 : 0;
    double seconds = cardTransitionDuration, hidden = seconds * percentOfDurationToRevealExpandedInfo;
    TweenSequence sequence;
    if (cardRootRect) {
        Vec2 size = cardRootRect->sizeDelta;
        // Adds the missing height to sizeDelta, as the two can differ with the anchors. With a
        // height of 200, a sizeDelta of -40 and a goal of 500, it becomes -40 + 300 = 260. A
        // half-open card goes on from its current height.
        size.y += (expanded ? cardExpandedHeight : initialCardHeight_) - cardRootRect->Height();
        sequence.Append(Tween::Size(cardRootRect, size, seconds));
    }
    // On opening the details wait until the card has grown a little; on closing they go first.
    // With 0.4 seconds and a share of 0.25 the fade runs from 0.1 to 0.4 when opening and from 0
    // to 0.3 when closing.
    sequence.Insert(expanded ? hidden : 0, Tween::Fade(expandedCanvas, alpha, seconds - hidden));
    sequence.OnKill(WhileAlive(this, [this, alpha] { UpdateExpandedCanvas(alpha); }));
    sequence.OnComplete(WhileAlive(this, [this, expanded] {
        (expanded ? *OnCardExpandComplete : *OnCardCollapseComplete)(CharacterInfoData, SiblingIndex());
    }));
    expandCollapseSequence_ = sequence;
}

void ExpandableInfoCard::Bounce() {
    if (!cardRootRect) return;
    bounceSequence_.Kill();
    auto scaled = [this](float factor) { return Vec3(initialScale_ * factor, 1); };
    // With a step of 0.1 an opening card goes to 0.9, then 1.1, then 1; a closing one to 1.1, 0.9
    // and 1. The three parts last 4/3 of cardTransitionDuration, so the bounce outlasts the change
    // of size.
    float first = currentlyExpanded_ ? 1 - animatingBounceStep : 1 + animatingBounceStep;
    bounceSequence_ =
        TweenSequence()
            .Append(Tween::Scale(cardRootRect, scaled(first), cardTransitionDuration * 0.5))
            .Append(Tween::Scale(cardRootRect, scaled(2 - first), cardTransitionDuration * 0.5))
            .Append(Tween::Scale(cardRootRect, scaled(1), cardTransitionDuration / 3))
            .OnKill(WhileAlive(this, [this] { cardRootRect->Place().SetLocalScale(Vec3(initialScale_, 1)); }));
}

void ExpandableInfoCard::AnimateGlow() {
    if (!expandedCardGlow) return;
    bool expanded = currentlyExpanded_;
    Tween::Kill(expandedCardGlow);
    // The glow must be active for its fade to be seen, even when closing; it is hidden only once
    // that fade completes.
    expandedCardGlow->Owner().SetActive(true);
    expandedCardGlow->SetAlpha(expanded ? 0 : 1);
    Tween::Fade(expandedCardGlow, expanded ? 1 : 0, cardTransitionDuration)
        .OnComplete(WhileAlive(this, [this, expanded] { SetVisible(expandedCardGlow, expanded); }));
}

}
