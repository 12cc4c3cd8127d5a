#pragma once

#include <vector>

#include "engine/tween/Ease.h"
#include "game/launchpad/spare/home/PlayGroundTopElement.h"
#include "game/ui/tabs/SwipeDetector.h"

namespace launchpad::platform {

/// A ring of cards of which one stands in the middle. Swipes and the arrow keys turn it.
class PGTopCarousel : public Component {
public:
    Ref<SwipeDetector> swipeDetector;
    int paddingX = 450;
    float animTime = 0.5f;
    Ease easeType = Ease::OutQuart;

    void Initialize() { swipeDetector->OnSwipe.Add(this, &PGTopCarousel::HandleSwipe); }
    void AddElement(Ref<PlayGroundTopElement> element) { items_.push_back(element); }
    int Count() const { return static_cast<int>(items_.size()); }
    Ref<PlayGroundTopElement> GetItemAt(int index) const { return items_.at(index); }

    /// The first of this type, else the last card.
    void Highlight(PGTopType type, bool animate);
    void HighlightIndex(int index, bool animate);
    void MoveLeft() { HighlightIndex(currentIndex_ + 1, true); }
    void MoveRight() { HighlightIndex(currentIndex_ - 1, true); }

    void OnFrame() override;

private:
    void HandleSwipe(SwipeData data);
    /// So many places to the right of the middle.
    void Arrange(int offset, bool animate);

    std::vector<Ref<PlayGroundTopElement>> items_;
    int currentIndex_ = 0;
    bool isAnimating_ = false;
};

}
