#pragma once

#include "engine/scene/Clone.h"
#include "engine/tween/Tween.h"
#include "engine/ui/ScrollView.h"
#include "game/ui/OptionalParts.h"

namespace ui {

/// Of a row's two left corners, how many lie in the viewport.
inline int CornersInSight(const Component& row, const Ref<Rect>& viewport) {
    if (!viewport) return 0;
    auto corners = row.Get<Rect>()->WorldCorners();
    return viewport->Contains(Vec2(corners[0])) + viewport->Contains(Vec2(corners[1]));
}

/// A list of players in which a copy of the own row is pinned while that one is out of sight, and whose rows ask for
/// their pictures only when they are seen.
template <class Row>
class PinnedSelfList : public Component {
public:
    Ref<ScrollView> scrollView;
    Ref<SceneObject> holder;
    Ref<Row> userEntryOverlay, entryTemplate;

    void OnCreated() override { scrollView->onChanged.Add(this, &PinnedSelfList::OnScrolled); }

protected:
    /// The own row is out of sight.
    virtual void ShowPinnedRow() = 0;
    /// The row may have come into sight.
    virtual void UpdatePicture(Row& row) = 0;

    /// At the end of the holder.
    Ref<Row> AddRow(bool isSelf) {
        Ref<Row> row = rows_.emplace_back(Clone(entryTemplate, holder));
        SetVisible(row, true);
        // Out of sight until the layout gives it a place: else every row would ask for its picture.
        row->template Get<Rect>()->anchoredPosition.x = -1e5f;
        if (isSelf) selfRow_ = row;
        return row;
    }
    void ClearRows() {
        SetVisible(userEntryOverlay, false);
        for (const auto& row : std::exchange(rows_, {})) DestroyNow(&row->Owner());
        selfRow_ = {};
    }
    /// None while the player isn't listed.
    const Ref<Row>& SelfRow() const { return selfRow_; }
    bool IsSelfInSight() const { return selfRow_ && CornersInSight(*selfRow_, scrollView->viewport) == 2; }

    void OnScrolled(Vec2 = {}) {
        if (!IsSelfInSight()) {
            if (selfRow_) Pin();
        } else if (userEntryOverlay->ActiveAndEnabled() && !unpinning_.Active()) {
            Unpin();
        }
        if (!autoScrolling) UpdatePictures();
    }
    void Pin() {
        if (unpinning_.Active()) SetVisible(userEntryOverlay, false);
        unpinning_.Kill();
        ShowPinnedRow();
    }
    void UpdatePictures() {
        for (const auto& row : rows_) UpdatePicture(*row);
    }
    /// The rows that it passes don't ask for their pictures.
    void ScrollToSelf(Ease ease) {
        if (!selfRow_ || IsSelfInSight()) return;
        autoScrolling = true;
        scrolling_.Kill();
        scrolling_ =
            Tween::To(scrollView, &ScrollView::VerticalPosition, &ScrollView::SetVerticalPosition, PositionOfSelf(), 1);
        scrolling_.Ease(ease).Delay(0.1).OnComplete(WhileAlive(this, [this] {
            autoScrolling = false;
            UpdatePictures();
        }));
    }

    bool autoScrolling = false;

private:
    /// The usual place would lie past him where few rows fit into the view; then one row stays above him.
    float PositionOfSelf() const {
        auto place = static_cast<float>(std::ranges::find(rows_, selfRow_) - rows_.begin());
        auto count = static_cast<float>(rows_.size());
        float hidden = count * (1 - scrollView->ViewSize().y / scrollView->content->Height());
        return 1 - std::min((place + 4) / count, std::max(place - 1, 0.0f) / hidden);
    }
    void Unpin() {
        Tween::Kill(userEntryOverlay);
        unpinning_ = Tween::Scale(userEntryOverlay, 1, 0.15);
        unpinning_.OnComplete(WhileAlive(this, [this] { SetVisible(userEntryOverlay, false); }));
    }

    std::vector<Ref<Row>> rows_;
    Ref<Row> selfRow_;
    TweenHandle scrolling_, unpinning_;
};

}
