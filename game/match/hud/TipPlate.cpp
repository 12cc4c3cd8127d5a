/*
 * Each late frame styles the label as a sentence or a single word, notes whether the player's
 * plate shows a text, turns the texts with the camera, and shifts them sideways to stay within the
 * safe area. Style and note come before the camera check, so they are kept up without a camera.
 * The pill's mesh is rebuilt only when the measured size changes.
 */
#include "game/match/hud/TipPlate.h"

#include "engine/input/Screen.h"
#include "engine/render/Camera.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Shadow.h"

namespace match {

// Clears the shared reference only while it points here, so a plate that falls silent can't erase
// another's claim.
void TipPlate::NoteSpeaking(bool speaks) {
    if (speaks)
        *Speaking = this;
    else if (*Speaking == Ref(this))
        *Speaking = nullptr;
}

void TipPlate::OnLateFrame() {
    constexpr float widest = 800, edge = 30, sentenceSize = 60;
    auto camera = Camera::Main();
    bool isSentence = label->text.find(' ') != std::string::npos;
    pill->SetEnabled(isSentence && Get<CanvasGroup>()->alpha > 0);
    auto isSeen = [](const Ref<Label>& text) { return GroupState::Of(text->Owner()).alpha > 0; };
    NoteSpeaking(isPlayer && (isSeen(label) || std::ranges::any_of(others, isSeen)));
    if (isSentence) label->color = {}, label->fontSize = sentenceSize;
    label->Get<Shadow>()->color = isSentence ? Color{0, 0, 0} : Color();
    if (!camera) return;
    Transform& texts = Owner().ParentObject()->transform;
    texts.SetEuler({0, camera->Place().Euler().y, 0}); // he turns when he runs, his words don't
    auto onScreen = [&](float x) { return camera->WorldToScreen(texts.ToWorld({x, 0, 0})).x; };
    float middle = onScreen(0), pixelsPerUnit = onScreen(1) - middle;
    if (pixelsPerUnit <= 0) return;
    Area screen = Screen::Current->SafeArea();
    Vec2 size = label->Measure(std::min(widest, screen.width / pixelsPerUnit) - 2 * edge) + 2 * edge;
    auto withinScreen = [&](float width) {
        float left = (screen.x - middle) / pixelsPerUnit + width / 2;
        float right = (screen.x + screen.width - middle) / pixelsPerUnit - width / 2;
        // Zero, the middle above the champ, is kept if it fits. For a text wider than the screen,
        // left exceeds right; the max keeps the clamp's bounds in order.
        return std::clamp(0.0f, left, std::max(left, right));
    };
    for (const auto& other : others)
        other->GetRect().anchoredPosition.x = withinScreen(other->Measure(widest).x + 2 * edge);

    Rect& rect = *Place().GetRect();
    rect.anchoredPosition = {withinScreen(size.x), size.y / 2 - edge};
    if (rect.Size() == size) return;
    rect.SetSize(size);
    float round = size.y / 2, straight = size.x / 2 - round;
    // For a size of 400 by 120, round is 60 and straight 140: the caps' centres lie at 140 either
    // side, and their edges at 200.
    Solid end{.kind = Solid::Kind::Tube, .center = {straight, 0, 0}, .size = {size.y, 1, size.y}, .turn = {90, 0, 0}};
    Solid other = end;
    other.center.x = -straight;
    pill->mesh = std::make_shared<Mesh>("Pill", std::vector<Solid>{{.size = {2 * straight, size.y, 1}}, end, other});
}

}
