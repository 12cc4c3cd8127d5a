/*
 * Turns the screen's safe area into limits between 0 and 1 and fits the targets' anchors into
 * them. Enabling records the targets and fits them; a changed rect or a turn to landscape fits
 * them again. A fit reads the recorded anchors and writes the targets' current ones, so repeated
 * fits don't add up.
 */
#include "game/ui/layout/SafeAreaManager.h"

#include <algorithm>

namespace ui {

void SafeAreaManager::OnEnabled() {
    for (const auto& target : targetRectTransfromList) {
        if (target)
            Record(target);
        else
            LogError("RT IS NULL {}", Owner().name);
    }
    Fit();
}

size_t SafeAreaManager::PlaceOf(const Ref<Rect>& target) const {
    return static_cast<size_t>(std::find(recorded_.begin(), recorded_.end(), target) - recorded_.begin());
}

void SafeAreaManager::Record(const Ref<Rect>& target) {
    // Enabling again must not record anchors that a fit has already moved.
    if (PlaceOf(target) < recorded_.size()) return;
    recorded_.push_back(target);
    originalAnchorMins.push_back(target->anchorMin);
    originalAnchorMaxs.push_back(target->anchorMax);
}

void SafeAreaManager::HandleOrientationChange(Orientation orientation) {
    if (orientation == Orientation::LandscapeLeft || orientation == Orientation::LandscapeRight) Fit();
}

void SafeAreaManager::Fit() {
    if (recorded_.empty()) return;
    Vec2 screen = Screen::Current->Size();
    Area safe = Screen::Current->SafeArea();
    // The top edge stays while the bottom drops to 0: y 100 with height 2000 becomes y 0 with
    // height 2100.
    if (onlyHorizontal) safe = {safe.x, 0, safe.width, safe.y + safe.height};
    if (onlyVertical) safe = {0, safe.y, safe.x + safe.width, safe.height};
    bool upright = Upright();
    // Upright the right edge doesn't limit, upside down the left one.
    if (respectOnlyTopSide)
        safe = upright ? Area{safe.x, safe.y, screen.x - safe.x, safe.height}
                       : Area{0, safe.y, safe.width + safe.x, safe.height};
    UpdateSafeArea(safe, screen);
}

bool SafeAreaManager::Upright() {
    Orientation now = Screen::Current->device;
    // Other orientations, landscape among them, keep the last upright one. Until there is one, the
    // device counts as upright.
    if (now == Orientation::Portrait || now == Orientation::PortraitUpsideDown) previousDeviceOrientation = now;
    return previousDeviceOrientation != Orientation::PortraitUpsideDown;
}

void SafeAreaManager::UpdateSafeArea(Area safeArea, Vec2 screen) {
    if (screen.x <= 0 || screen.y <= 0) return;
    Vec2 safeMin = safeArea.Min() / screen, safeMax = safeArea.Max() / screen;
    for (const auto& target : targetRectTransfromList) {
        if (!target || target->Owner().tag == "NotSafeArea") continue;
        // Absent and repeated targets aren't recorded, so the places differ: in {A, none, B} B's
        // anchors are at 1.
        size_t i = PlaceOf(target);
        if (i == recorded_.size()) continue;
        auto fit = updateMaxAnchorFirst ? &SafeAreaManager::FitMaxFirst : &SafeAreaManager::FitMinFirst;
        (this->*fit)(*target, originalAnchorMins[i], originalAnchorMaxs[i], safeMin, safeMax);
    }
}

void SafeAreaManager::FitMinFirst(Rect& target, Vec2 min, Vec2 max, Vec2 safeMin, Vec2 safeMax) const {
    Vec2 newMin = glm::max(min, safeMin);
    if (updateMinAnchor) {
        target.anchorMin = newMin;
        // Keeps the widget's size: anchors 0 to 0.5 with a safe minimum of 0.1 become 0.1 to 0.6,
        // before the maximum is capped.
        max += newMin - min;
    }
    if (updateMaxAnchor) target.anchorMax = glm::min(max, safeMax);
    Fill(newMin.y, max.y);
}

void SafeAreaManager::FitMaxFirst(Rect& target, Vec2 min, Vec2 max, Vec2 safeMin, Vec2 safeMax) const {
    Vec2 newMax = glm::min(max, safeMax);
    if (updateMaxAnchor) {
        target.anchorMax = newMax;
        // The mirror case: 0.5 to 1 with a safe maximum of 0.9 becomes 0.4 to 0.9.
        min -= max - newMax;
    }
    if (updateMinAnchor) target.anchorMin = glm::max(min, safeMin);
    Fill(min.y, newMax.y);
}

void SafeAreaManager::Fill(float contentBottom, float contentTop) const {
    if (!fillerRT) return;
    if (fillBottom)
        fillerRT->anchorMax.y = contentBottom;
    else
        fillerRT->anchorMin.y = contentTop;
}

}
