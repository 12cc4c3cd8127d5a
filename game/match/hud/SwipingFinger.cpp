/*
 * Builds dots and a hand under a parent and places them for a given moment; the caller keeps the
 * clock, so no progress is stored here.
 */
#include "game/match/hud/SwipingFinger.h"

#include "game/match/hud/HudKit.h"

namespace match {

namespace {

constexpr int dotCount = 7;
constexpr float swipeSeconds = 0.45f, repeatSeconds = 1.1f;

}

SwipingFinger::SwipingFinger(SceneObject& parent) {
    for (int dot = 0; dot < dotCount; ++dot)
        dots_.push_back(Picture("Dot", parent, {.size = Vec2(12 + 3 * dot)}, Rounded()));
    hand_ = Picture("Hand", parent, {.size = Vec2(100)}, NamedPicture("hand"));
    hand_->GetRect().pivot = {0.42f, 0.95f}; // the tip of its finger
}

void SwipingFinger::Show(Vec2 from, Vec2 to, float seconds) const {
    // The hand moves for 0.45 s, then rests at the end until 1.1 s: at 1.325 s the remainder 0.225
    // gives 0.5, halfway.
    float done = Clamp01(std::fmod(seconds, repeatSeconds) / swipeSeconds);
    hand_->GetRect().anchoredPosition = Lerp(from, to, done);
    for (size_t dot = 0; dot < dots_.size(); ++dot) {
        float along = static_cast<float>(dot) / (dotCount - 1);
        dots_[dot]->GetRect().anchoredPosition = Lerp(from, to, along);
        dots_[dot]->SetAlpha(along <= done ? 0.95f : 0.35f);
    }
}

}
