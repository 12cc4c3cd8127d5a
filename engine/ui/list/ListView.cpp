/*
 * Keeps items just around the visible stretch of a scrolled content and has the provider fill them
 * again as the view moves. The work goes by lines of lanes items, and lengths_ holds each line's
 * length with its spacing. Update measures what is shown, fits the content, recycles far items,
 * builds near ones and places them, in that order. Meanwhile busy_ is set, and changes that go
 * through Postpone wait for the next OnLateFrame, which also drives glides and snapping.
 */
#include "engine/ui/list/ListView.h"

#include <algorithm>
#include <cmath>

#include "engine/app/Clock.h"
#include "engine/app/ErrorLog.h"
#include "engine/scene/Clone.h"
#include "engine/scene/Templates.h"

namespace engine {

void ListView::OnAdded() {
    Widget::OnAdded();
    scroll = Owner().GetOrAdd<ScrollView>();
}

// Answers busy_: a caller that gets true has to return at once, as its call now waits in the
// queue.
bool ListView::Postpone(std::function<void()> call) {
    if (busy_) postponed_.push_back(std::move(call));
    return busy_;
}

void ListView::Init(int count, Provider provider) {
    if (Postpone([=, this] { Init(count, provider); })) return;
    ClearShown();
    provider_ = std::move(provider);
    measured_ = itemLength > 0;
    if (measured_) usualLength_ = itemLength;
    // Resize keeps old lengths, so those of the former list have to go first.
    lengths_ = {};
    count_ = selected_ = 0;
    scroll->SetOffset(Axis(), 0);
    SetCount(count);
}

void ListView::SetCount(int count) {
    if (Postpone([=, this] { SetCount(count); })) return;
    count_ = std::max(0, count);
    selected_ = std::clamp(selected_, 0, std::max(0, count_ - 1));
    for (auto past = shown_.lower_bound(count_); past != shown_.end(); past = shown_.erase(past)) Recycle(past->second);
    // Rounds up to whole lines: 10 items in 3 lanes give (10 + 2) / 3 = 4.
    lengths_.Resize((count_ + lanes - 1) / lanes, usualLength_ + spacing[Axis()]);
    cleared_ = false;
    Update();
}

void ListView::Refresh() {
    refreshWanted_ = busy_;
    if (busy_) return;
    // Keeps the provider's calls from changing shown_ during the loop. Each item is freed just
    // before its index is asked for, and NewItem searches free_ from the back, so an index gets
    // its own item again if the kind is the same.
    busy_ = true;
    for (auto& [index, item] : shown_) {
        Recycle(item);
        item = Ask(index);
    }
    busy_ = cleared_ = false;
    Update();
}

void ListView::ClearShown() {
    if (Postpone([this] { ClearShown(); })) return;
    for (auto& [index, item] : shown_) Recycle(item);
    shown_.clear();
    glide_.reset();
    cleared_ = true;
    PutAway();
}

// What it returns is still in free_; Ask takes it out once the provider answers it. The index is
// set here already, so that Index() is right while the item is being filled.
Ref<ListItem> ListView::NewItem(std::string_view name) {
    auto isKind = [&](const Ref<ListItem>& item) { return item && item->template_ == name; };
    auto found = std::find_if(free_.rbegin(), free_.rend(), isKind);
    if (found != free_.rend()) {
        Ref<ListItem> item = *found;
        item->index_ = asked_;
        item->Owner().SetActive(true);
        return item;
    }
    auto prepare = [&](SceneObject& object) {
        auto item = object.GetOrAdd<ListItem>();
        item->template_ = name;
        item->index_ = asked_;
    };
    auto own = std::find_if(templates.begin(), templates.end(),
                            [&](const Ref<SceneObject>& made) { return made && made->name == name; });
    Ref<SceneObject> parent = &scroll->content->Owner();
    auto object = own != templates.end() ? Clone(*own, parent, prepare) : Instantiate(name, parent, prepare);
    if (!object) return {};
    auto item = object->Get<ListItem>();
    free_.push_back(item);
    object->SetActive(true);
    return item;
}

Ref<ListItem> ListView::ShownItem(int index) const {
    auto found = shown_.find(index);
    return found != shown_.end() ? found->second : Ref<ListItem>();
}

// Counted from the beginning, but y points up: without padding and with lines of 110, item 2 of a
// vertical list lies at y = -220.
Vec2 ListView::PlaceOf(int index) const {
    index = std::clamp(index, 0, count_);
    Vec2 place(0);
    place[Axis()] = RoomBefore() + static_cast<float>(lengths_.StartOf(index / lanes));
    if (lanes > 1) place[1 - Axis()] = static_cast<float>(index % lanes) * (breadth_ + spacing[1 - Axis()]);
    return {place.x, -place.y};
}

// A wheel needs empty room for its first item to stand aligned at offset 0: a view of 400, an item
// of 100 and alignment 0.5 give 0.5 * 300 = 150.
float ListView::RoomBefore() const {
    if (!snaps || count_ == 0) return paddingStart;
    return std::max(paddingStart, alignment * (ViewLength() - LengthOf(0)));
}

float ListView::RoomAfter() const {
    if (!snaps || count_ == 0) return paddingEnd;
    return std::max(paddingEnd, (1 - alignment) * (ViewLength() - LengthOf(lengths_.Count() - 1)));
}

// The offset at which the item's line stands aligned. With a room of 150, lines of 100 without
// spacing, a view of 400 and alignment 0.5, item 2 gets 150 + 200 - 150 = 200.
float ListView::OffsetFor(int index) const {
    if (count_ == 0) return 0;
    int line = std::clamp(index, 0, count_ - 1) / lanes;
    return RoomBefore() + static_cast<float>(lengths_.StartOf(line)) - alignment * (ViewLength() - LengthOf(line));
}

// Where lengths differ, the line at the aligned point needn't be the nearest by offset, so its
// neighbours are compared too.
int ListView::Nearest() const {
    float offset = scroll->Offset(Axis());
    int middle = lengths_.At(static_cast<double>(Hidden() + alignment * ViewLength()));
    int nearest = middle;
    for (int line : {middle - 1, middle + 1}) {
        if (line < 0 || line >= lengths_.Count()) continue;
        if (std::abs(OffsetFor(line * lanes) - offset) < std::abs(OffsetFor(nearest * lanes) - offset)) nearest = line;
    }
    return nearest * lanes;
}

void ListView::MoveTo(int index, float offset) {
    if (Postpone([=, this] { MoveTo(index, offset); })) return;
    if (!provider_) return;
    cleared_ = loose_ = false;
    glide_.reset();
    scroll->StopMovement();
    // What is built there may turn out longer than thought, so that the place has moved.
    for (int tries = 0; tries < 20; ++tries) {
        Fit();
        float before = scroll->Offset(Axis());
        scroll->SetOffset(Axis(), OffsetFor(index) - offset);
        // Not on the first pass: Update has to build the items at the goal even if the offset
        // stays the same.
        if (tries > 0 && scroll->Offset(Axis()) == before) break;
        Update();
    }
    Select(index);
}

void ListView::ScrollTo(int index, double seconds, Ease ease) {
    if (!provider_ || count_ == 0) return;
    if (seconds <= 0) return MoveTo(index);
    scroll->StopMovement();
    loose_ = false;
    glide_ = Glide{index, scroll->Offset(Axis()), seconds, ease};
    Select(index);
}

void ListView::FinishSnap() {
    if (loose_) Settle();
    if (glide_) MoveTo(glide_->index);
}

void ListView::Select(int index) {
    index = std::clamp(index, 0, std::max(0, count_ - 1));
    // selected_ changes before the event, so a listener already reads the new one from Selected().
    if (snaps && index != std::exchange(selected_, index)) onSelected(index);
}

void ListView::Advance(Glide& glide) {
    glide.passed += static_cast<double>(Time().UnscaledFrameTime());
    // FinishSnap resets glide_, to which glide refers, so nothing may use it afterwards.
    if (glide.passed >= glide.seconds) return FinishSnap();
    float part = Eased(glide.ease, static_cast<float>(glide.passed / glide.seconds));
    // The goal is worked out anew each frame, since items measured on the way can move it.
    scroll->SetOffset(Axis(), Lerp(glide.from, OffsetFor(glide.index), part));
}

void ListView::Settle() {
    loose_ = false;
    ScrollTo(Nearest(), static_cast<double>(snapSeconds));
}

/// What changes around the selected item doesn't move it.
void ListView::Rest() {
    float place = OffsetFor(selected_);
    if (std::abs(scroll->Offset(Axis()) - place) > 0.01f) scroll->SetOffset(Axis(), place);
}

void ListView::OnLateFrame() {
    // The queue is swapped out first: a call that postpones again lands in a fresh one for the
    // next frame.
    for (auto& call : std::exchange(postponed_, {})) call();
    if (refreshWanted_) Refresh();
    if (!provider_ || cleared_ || !scroll || !scroll->content) return;
    if (scroll->Dragging()) glide_.reset();
    // loose_ outlasts the movement: until Settle or a move picks a new item, it keeps Rest from
    // pulling the list back to the old one.
    if (scroll->Dragging() || scroll->Velocity() != Vec2(0)) loose_ = snaps;
    if (glide_) {
        Advance(*glide_);
    } else if (snaps && !loose_) {
        Rest();
    } else if (loose_ && !scroll->Dragging() && glm::length(scroll->Velocity()) < snapSpeed) {
        Settle();
    }
    Update();
    TellPositions();
}

void ListView::Update() {
    if (!provider_ || !scroll || !scroll->content) return;
    busy_ = true;
    for (auto& [index, item] : shown_)
        if (index % lanes == 0) Measure(index / lanes);
    Fit();
    RecycleFar();
    BuildNear();
    for (auto& [index, item] : shown_)
        if (item) Place(*item);
    PutAway();
    busy_ = false;
}

/// Makes the content as long as its lines. What the player sees stays, or moves by `shift`.
void ListView::Fit(float shift) {
    int axis = Axis();
    float offset = scroll->Offset(axis);
    float lines = static_cast<float>(lengths_.StartOf(lengths_.Count())) - (count_ > 0 ? spacing[axis] : 0);
    Rect& content = *scroll->content;
    // Adding the difference to sizeDelta gives the right size whatever the anchors contribute.
    content.sizeDelta[axis] += RoomBefore() + lines + RoomAfter() - content.Size()[axis];
    scroll->SetOffset(axis, offset + shift);
    if (glide_) glide_->from += shift;
}

/// A line that begins above the view grows upwards, so that what follows stays in its place.
void ListView::Measure(int line) {
    int axis = Axis();
    float length = 0;
    for (auto place = shown_.lower_bound(line * lanes); place != shown_.end() && place->first / lanes == line; ++place)
        if (place->second) length = std::max(length, place->second->GetRect().Size()[axis]);
    if (length <= 0) return;
    length += spacing[axis];
    // The first real length replaces the guess for all lines, not just for this one.
    if (!std::exchange(measured_, true)) {
        usualLength_ = length - spacing[axis];
        int count = lengths_.Count();
        lengths_ = {};
        lengths_.Resize(count, length);
        return Fit();
    }
    float change = length - lengths_[line];
    if (change == 0) return;
    // If 350 is hidden and the line that starts at 300 grows from 100 to 120, the offset moves by
    // 20.
    bool above = lengths_.StartOf(line) < static_cast<double>(Hidden());
    lengths_.Set(line, length);
    Fit(above ? change : 0);
}

void ListView::RecycleFar() {
    // A recycleDistance below buildDistance doesn't count, or items would be taken away and built
    // again every frame.
    float distance = std::max(buildDistance, recycleDistance);
    auto begin = static_cast<double>(Hidden() - distance),
         end = static_cast<double>(Hidden() + ViewLength() + distance);
    std::erase_if(shown_, [&](const auto& entry) {
        int line = entry.first / lanes;
        bool far = lengths_.StartOf(line + 1) <= begin || lengths_.StartOf(line) >= end;
        if (far) Recycle(entry.second);
        return far;
    });
}

void ListView::BuildNear() {
    int line = lengths_.At(static_cast<double>(Hidden() - buildDistance));
    // Worked out anew for each line, because Measure can change the offset.
    auto end = [&] { return static_cast<double>(Hidden() + ViewLength() + buildDistance); };
    for (; line < lengths_.Count() && lengths_.StartOf(line) < end(); ++line) {
        bool built = false;
        for (int index = line * lanes; index < std::min(count_, (line + 1) * lanes); ++index) {
            if (shown_.contains(index)) continue;
            // An empty answer is stored too, so that the provider isn't asked for it again every
            // frame.
            shown_[index] = Ask(index);
            built = true;
        }
        if (built) Measure(line);
    }
}

/// What the provider took and didn't answer stays free.
Ref<ListItem> ListView::Ask(int index) {
    Ref<ListItem> item;
    asked_ = index;
    Guarded("list item", [&] { item = provider_(index); });
    if (!item) return {};
    std::erase(free_, item);
    item->index_ = index;
    item->firstUse_ = false;
    // Makes Place set the item even where its place is the same as before, as after Refresh.
    item->place_.reset();
    if (lanes > 1) breadth_ = item->GetRect().Size()[1 - Axis()];
    return item;
}

void ListView::Place(ListItem& item) {
    Vec2 place = PlaceOf(item.index_);
    if (item.place_ == place) return;
    item.place_ = place;
    Rect& rect = item.GetRect();
    // Read before the anchors move, since that changes the size; SetSize restores it.
    Vec2 size = rect.Size();
    for (int axis : {0, 1}) {
        if (axis != Axis() && lanes == 1) continue;
        float edge = static_cast<float>(axis);
        rect.anchorMin[axis] = rect.anchorMax[axis] = rect.pivot[axis] = edge;
        rect.anchoredPosition[axis] = place[axis];
    }
    rect.SetSize(size);
}

void ListView::Recycle(const Ref<ListItem>& item) {
    if (item) free_.push_back(item);
}

/// Items that were used again meanwhile never went to sleep. The list keeps only those that it made.
void ListView::PutAway() {
    // Goes by index, so that items which a hook adds to free_ during SetActive don't break the
    // loop.
    for (size_t i = 0; i < free_.size(); ++i)
        if (Ref<ListItem> item = free_[i]; item && item->Owner().ActiveSelf()) item->Owner().SetActive(false);
    std::erase_if(free_, [](const Ref<ListItem>& item) { return !item || item->template_.empty(); });
}

void ListView::TellPositions() {
    float length = ViewLength();
    if (length <= 0) return;
    // busy_ is off here and listeners may change the list at once, so the loop runs over a copy
    // and checks count_ for each item.
    auto shown = shown_;
    for (auto& [index, item] : shown) {
        if (!item || index >= count_) continue;
        float middle = Hidden() - static_cast<float>(lengths_.StartOf(index / lanes)) - LengthOf(index / lanes) / 2;
        // With 100 hidden, a view of 400 and a line of 100 that starts at 200: -(100 - 200 - 50) /
        // 400 = 0.375.
        float position = -middle / length;
        if (position != std::exchange(item->position_, position)) item->onMoved(position);
    }
}

}
