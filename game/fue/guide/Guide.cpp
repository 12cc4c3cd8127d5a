/*
 * Builds the one shared guide and keeps it fitted around a widget. `Show` fills in the words and
 * remembers the widget; from then on `Place` runs in every late frame and lays four shades, a
 * frame, the finger and the card around it. Going on is reported through `OnContinue`, from the
 * button or from a tap elsewhere once such taps count. `ShowFinger` has to follow `Show`, which
 * hides the finger.
 */
#include "game/fue/guide/Guide.h"

#include "engine/app/Global.h"
#include "engine/input/Screen.h"
#include "engine/tween/Tween.h"
#include "engine/ui/HitTest.h"
#include "engine/ui/Widgets.h"
#include "game/ui/build/Build.h"

namespace fue {

namespace {

/// Around the free widget, and between the frame and the words.
constexpr float Rim = 10, Gap = 34, Margin = 40;

Global<Ref<Guide>> shared;

/// A square with round corners: what lies outside of them, or the line along them.
std::shared_ptr<Sprite> Frame(bool line) {
    constexpr int Size = 72;
    constexpr float Radius = Size / 2.0f, Width = 7;
    Bitmap picture(Size, Size);
    for (int y = 0; y < Size; ++y)
        for (int x = 0; x < Size; ++x) {
            // The distance from a circle of radius 36, negative inside. The line covers radius 29
            // to 36; the corners begin at 32.5, under the line's middle, so no gap shows between
            // them.
            float outside = glm::length(Vec2(x, y) + 0.5f - Radius) - Radius + (line ? 0 : Width / 2);
            float alpha = line ? std::min(-outside, Width + outside) : outside;
            // Adding a half softens the edge over one pixel: a pixel centred right on it gets
            // alpha 127.
            picture.At(x, y) = {255, 255, 255, static_cast<uint8_t>(255 * Clamp01(alpha + 0.5f))};
        }
    auto sprite = std::make_shared<Sprite>(std::make_shared<Texture>(std::move(picture), line ? "Frame" : "Corners"));
    sprite->texture->builtIn = true;
    // A border of 35 on each side leaves 2 of the 72 pixels to stretch, so the corners stay round
    // at any size.
    sprite->border = Radius - 1;
    return sprite;
}

Ref<Image> MakeFrame(SceneObject& parent, bool line, Color color) {
    auto frame = MakeWidget<Image>(line ? "Line" : "Corners", parent);
    frame->sprite = Frame(line);
    frame->type = Image::Type::Sliced;
    frame->color = color;
    // The frame lies over the free widget and would otherwise take the touches meant for it.
    frame->catchesTouches = false;
    Stretch(frame->Owner());
    return frame;
}

/// In the units of a canvas whose lower left corner is the screen's.
void Put(Rect& rect, Vec2 min, Vec2 max) {
    rect.anchorMin = rect.anchorMax = {0, 0};
    // A maximum below the minimum gives an empty rectangle, not one of negative size.
    rect.SetOffsets(min, glm::max(min, max));
}

}

class Guide::Builder {
public:
    explicit Builder(Guide& guide) : guide_(guide), root_(guide.Owner()) {}

    void Build() {
        for (Ref<Rect>& shade : guide_.shades_) shade = Cover(root_, Tone::Shade)->Get<Rect>();
        guide_.frame_ = MakeWidget<Rect>("Frame", root_);
        // The shades leave a hole with square corners; this fills them in the same tone.
        MakeFrame(guide_.frame_->Owner(), false, Tone::Shade);
        Ref<Image> line = MakeFrame(guide_.frame_->Owner(), true, Tone::Gold());
        Tween::Fade(line, 0.35f, 0.6).BackAndForth();
        BuildCard();

        Ref<Image> hand = Icon(root_, "hand", 120);
        guide_.finger_ = hand->Get<Rect>();
        // The pivot is at the top centre, so `Place` positions the fingertip, and mirroring the
        // finger leaves the tip where it is.
        guide_.finger_->pivot = {0.5f, 1};
        guide_.finger_->Owner().SetActive(false);
    }

private:
    void BuildCard() {
        SceneObject& card = Column(root_, {.gap = 16, .inset = 30, .color = Tone::Card(), .align = Align::UpperCenter});
        card.name = "Words";
        FitHeight(Pin(card, {0, 0}, {640, 0}));
        guide_.card_ = card.Get<Rect>();
        guide_.title_ = Write(card, "", Large, Tone::Gold());
        guide_.text_ = Write(card, "", Normal + 4);
        guide_.button_ = Tappable(card, "", Tone::Good());
        guide_.button_->onClick.Add(&guide_, &Guide::Continue);
        guide_.hint_ = Write(card, "", Small, Tone::Dim());
    }

    Guide& guide_;
    SceneObject& root_;
};

Guide& Guide::Shared() {
    if (!*shared) {
        SceneObject& root = MakeLayer("Guide", SortingOrder::Guide);
        root.SetActive(false);
        shared = root.Add<Guide>([](Guide& guide) { Builder(guide).Build(); });
    }
    return **shared;
}

void Guide::Show(const Words& words, const Ref<Rect>& free) {
    free_ = free;
    auto write = [](const Ref<Label>& label, const std::string& text) {
        label->text = text;
        label->Owner().SetActive(!text.empty());
    };
    write(title_, words.title);
    write(text_, words.text);
    write(hint_, words.goesOnAtAnyTap && words.button.empty() ? words.hint : "");
    listensFrom_.reset();
    // With `deafSeconds` 2, a guide shown at 100 counts taps from 102 on. The button doesn't wait
    // for this.
    if (words.goesOnAtAnyTap) listensFrom_ = Time().realTime + words.deafSeconds;
    LabelOf(button_)->text = words.button;
    button_->Owner().SetActive(!words.button.empty());
    button_->interactable = words.canPressButton;
    card_->Owner().SetActive(!words.title.empty() || !words.text.empty());
    finger_->Owner().SetActive(false);
    Owner().SetActive(true);
    // Placed at once, so that the parts don't first appear where the previous call left them.
    Place();
}

void Guide::ShowFinger(float delay) { StartRoutine(fingerComes_, BringFinger(delay)); }

Routine Guide::BringFinger(float delay) {
    co_await Seconds(delay);
    // Looked at after the wait, because the widget may have gone in the meantime.
    finger_->Owner().SetActive(static_cast<bool>(free_));
}

void Guide::Hide() {
    free_ = nullptr;
    Owner().SetActive(false);
}

Ref<SceneObject> Guide::Below(Vec2 point) {
    for (const TouchHit& hit : HitsAt(point))
        if (!hit.object->GetInParents<Guide>()) return hit.object;
    return nullptr;
}

std::optional<Vec2> Guide::WantedTap() {
    // Asks `shared` directly, as `Shared` would build a guide just to answer.
    if (!*shared || !(*shared)->Owner().ActiveInHierarchy()) return std::nullopt;
    const Guide& guide = **shared;
    Ref<Rect> place = guide.free_;
    // Without a free widget the button is wanted, and without a button the card, where a tap can
    // go on too.
    if (!place) place = guide.button_->Owner().ActiveSelf() ? guide.button_->Get<Rect>() : guide.card_;
    auto corners = place->WorldCorners();
    return Vec2(corners[0] + corners[2]) / 2.0f;
}

void Guide::OnPointerClick(const PointerEvent&) {
    if (listensFrom_ && Time().realTime >= *listensFrom_) OnContinue();
}

// Late in the frame, so that the hole follows a widget that has moved during it.
void Guide::OnLateFrame() { Place(); }

void Guide::Place() {
    const float scale = Get<Canvas>()->ScaleFactor();
    const Vec2 screen = Vec2(Screen::Current->Size()) / scale;
    // Without a free widget both stay zero: the second shade then covers the whole screen and the
    // other three are empty.
    Vec2 min{0, 0}, max{0, 0};
    if (free_) {
        auto corners = free_->WorldCorners();
        // World corners are divided by the scale to get canvas units. At scale 2, corners at 200
        // and 400 become 90 and 210 with the rim. Clamping keeps the shades on the screen.
        min = glm::clamp(Vec2(corners[0]) / scale - Rim, Vec2(0), screen);
        max = glm::clamp(Vec2(corners[2]) / scale + Rim, Vec2(0), screen);
    }
    // The lower and upper shades take the full width, the other two only the height between them,
    // so none overlap.
    Put(*shades_[0], {0, 0}, {screen.x, min.y});
    Put(*shades_[1], {0, max.y}, screen);
    Put(*shades_[2], {0, min.y}, {min.x, max.y});
    Put(*shades_[3], {max.x, min.y}, {screen.x, max.y});
    Put(*frame_, min, max);
    frame_->Owner().SetActive(static_cast<bool>(free_));
    // It taps the place's middle again and again, from above where there is no room below.
    const Vec2 middle = (min + max) * 0.5f;
    const float side = HasFingerAbove(middle) ? -1 : 1;
    const float nod = 14 * std::abs(std::sin(static_cast<float>(Time().realTime) * 4));
    finger_->anchorMin = finger_->anchorMax = {0, 0};
    // The nod runs from 0 to 14, so the tip moves between 10 short of the middle and 4 past it.
    finger_->anchoredPosition = middle + Vec2(0, side * (10 - nod));
    finger_->Owner().transform.SetLocalScale({1, side, 1});
    PlaceCard(min, max, screen);
}

bool Guide::HasFingerAbove(Vec2 middle) const { return middle.y < finger_->Height(); }

/// Above the free widget or below it, where there is more room.
void Guide::PlaceCard(Vec2 min, Vec2 max, Vec2 screen) {
    const float half = card_->Height() / 2;
    float middle = screen.y * 0.45f;
    const float above = Gap + half + (HasFingerAbove((min + max) * 0.5f) ? finger_->Height() / 2 : 0);
    // Half the finger's height is kept free as well, since the finger hangs down from the widget's
    // middle.
    const float below = Gap + half + finger_->Height() / 2;
    // On a screen 1000 high, a hole from 600 to 700 has 300 above and 600 below, so the card goes
    // below. With a half height of 100 and a finger of 120 its middle is 600 - 194 = 406.
    if (free_) middle = screen.y - max.y > min.y ? max.y + above : min.y - below;
    card_->anchorMin = card_->anchorMax = {0, 0};
    card_->pivot = Vec2(0.5f);
    // The clamp keeps the card on the screen even beside a widget near the edge, with twice the
    // margin at the top.
    card_->anchoredPosition = {screen.x / 2, std::clamp(middle, half + Margin, screen.y - half - 2 * Margin)};
}

}
