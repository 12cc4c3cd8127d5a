#pragma once

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "engine/tween/TweenHandle.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "game/Namespaces.h"
#include "game/character/ItemList.h"

namespace character {

/// Base of the cards of champs, gear and passes. A tap only tells that the card wants to open or close; the grid that
/// it lies in decides. Any of its parts may be absent.
class ExpandableInfoCard : public Component {
public:
    /// Whether the card can open at all.
    static inline Global<Event<const Item&, bool>> OnCardClicked;
    // With the card's place among its siblings.
    static inline Global<Event<const Item&, int>> OnCardExpandStart, OnCardCollapseStart;
    static inline Global<Event<const Item&, int>> OnCardExpandComplete, OnCardCollapseComplete;

    Item CharacterInfoData;
    /// What changes its size.
    Ref<Rect> cardRootRect;
    float cardTransitionDuration = 0.2f;
    float percentOfDurationToRevealExpandedInfo = 0.8f;
    float cardExpandedHeight = 600;
    float animatingBounceStep = 0.05f;
    /// What only an open card shows.
    Ref<CanvasGroup> expandedCanvas;
    Ref<Button> transitionButton;
    Ref<Image> expandedCardGlow;
    bool expandable = true;

    bool Expandable() const { return expandable; }
    bool CurrentlyExpanded() const { return currentlyExpanded_; }

    virtual void Initialize(const Item& record);
    virtual void Reset();
    virtual void RegisterEvents();
    virtual void UnregisterEvents();
    virtual void OnCardButtonClicked();

    void ShowCardExpanded(bool expanded);
    void ExpandCard() { ShowCardExpanded(true); }
    void CollapseCard() { ShowCardExpanded(false); }
    void ResetExpansion() { ShowCardExpanded(false); }
    void SetTransitionButtonInteractability(bool enabled);

protected:
    int SiblingIndex() const;

private:
    void UpdateExpandedCanvas(float alpha);
    void AnimateSize();
    void Bounce();
    void AnimateGlow();

    Vec2 initialScale_{1, 1};
    float initialCardHeight_ = 0;
    bool initialized_ = false, currentlyExpanded_ = false;
    TweenHandle expandCollapseSequence_, bounceSequence_;
};

}
