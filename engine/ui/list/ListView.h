#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/tween/Ease.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/list/Lengths.h"
#include "engine/ui/list/ListItem.h"

namespace engine {

/// A list or grid of any length that has items only for what is in view and uses them again as it scrolls.
///
///     list->Init(champs.size(), WhileAlive(this, [this](int index) {
///         auto item = list->NewItem("ChampCard");
///         item->Get<ChampCard>()->Show(champs[index]);
///         return item;
///     }));
///
/// Items may differ in length and may change it. With `snaps` it is a wheel: it comes to rest with one item selected.
class ListView : public Widget {
public:
    /// After the ScrollView moved.
    static constexpr int scriptOrder = 1;
    /// Answers a filled item for an index, or none to leave its place empty.
    using Provider = std::function<Ref<ListItem>(int index)>;

    /// On the same object.
    Ref<ScrollView> scroll;
    /// What `NewItem` copies, by the object's name. Other names are those of registered templates.
    std::vector<Ref<SceneObject>> templates;
    bool horizontal = false;
    /// How many items stand side by side: a grid's columns, or the rows of a horizontal one.
    int lanes = 1;
    Vec2 spacing{0, 0};
    float paddingStart = 0;
    float paddingEnd = 0;
    /// What items are taken to measure along the list until they are built; 0: as much as the first one.
    float itemLength = 0;
    /// How far outside the view items are built, and how far out they are taken away.
    float buildDistance = 40;
    float recycleDistance = 50;

    /// Where moves and snaps place an item: 0 at the view's beginning, 0.5 in its middle, 1 at its end.
    float alignment = 0;
    bool snaps = false;
    /// Below this speed, in units a second, a moving list snaps, and it takes so many seconds.
    float snapSpeed = 145;
    float snapSeconds = 0.3f;
    /// As soon as it is certain that the list will rest at another item than before.
    Event<int> onSelected;

    /// Shows so many things from the beginning.
    void Init(int count, Provider provider);
    bool Initialized() const { return provider_ != nullptr; }

    int Count() const { return count_; }
    /// The position is kept; `MoveTo(0)` goes back to the beginning. Items that are shown aren't filled again.
    void SetCount(int count);
    /// Fills all shown items again.
    void Refresh();
    /// Shows none until the next `SetCount`, `Refresh` or move.
    void ClearShown();

    /// For the provider: an item made from a template, or one of that kind that is free again.
    Ref<ListItem> NewItem(std::string_view name);
    /// Empty when it isn't built.
    Ref<ListItem> ShownItem(int index) const;
    /// The anchored position of an item, built or not; for the count, where the next one would be.
    Vec2 PlaceOf(int index) const;

    /// At once, as far as the list's ends allow; `offset` brings the item further into the view.
    void MoveTo(int index, float offset = 0);
    void ScrollTo(int index, double seconds, Ease ease = Ease::OutQuad);
    /// Ends a snap or scroll at its goal.
    void FinishSnap();
    /// The item at which a snapping list rests or will rest.
    int Selected() const { return selected_; }

    void OnLateFrame() override;

protected:
    void OnAdded() override;

private:
    struct Glide {
        int index;
        float from;
        double seconds;
        Ease ease;
        double passed = 0;
    };

    /// A provider or an item's hook may ask for changes while the items are being changed: those wait a frame.
    bool Postpone(std::function<void()> call);

    int Axis() const { return horizontal ? 0 : 1; }
    float ViewLength() const { return scroll->ViewSize()[Axis()]; }
    float LengthOf(int line) const { return lengths_[line] - spacing[Axis()]; }
    /// The room before the first and after the last item. When the list snaps, it lets every item reach its place.
    float RoomBefore() const;
    float RoomAfter() const;
    /// How much of the lines themselves is hidden.
    float Hidden() const { return scroll->Offset(Axis()) - RoomBefore(); }
    float OffsetFor(int index) const;
    int Nearest() const;

    void Update();
    void Fit(float shift = 0);
    void Measure(int line);
    void RecycleFar();
    void BuildNear();
    void Recycle(const Ref<ListItem>& item);
    Ref<ListItem> Ask(int index);
    void Place(ListItem& item);
    void PutAway();
    void TellPositions();

    void Select(int index);
    void Advance(Glide& glide);
    void Settle();
    void Rest();

    Provider provider_;
    int count_ = 0;
    Lengths lengths_;
    /// Whether the lengths are more than a guess, and what new ones are taken to be.
    bool measured_ = false;
    float usualLength_ = 100;
    /// Of a grid's cell, across the list.
    float breadth_ = 0;
    std::map<int, Ref<ListItem>> shown_;
    std::vector<Ref<ListItem>> free_;
    std::vector<std::function<void()>> postponed_;
    std::optional<Glide> glide_;
    int selected_ = 0;
    /// The index for which the provider is being called.
    int asked_ = -1;
    bool busy_ = false;
    /// However many items have asked for it while they were filled.
    bool refreshWanted_ = false;
    bool cleared_ = false;
    /// Moved by the player and not snapped yet.
    bool loose_ = false;
};

}
