/*
 * Fits the anchors of the listed panels to the safe area of the screen. OnEnabled records the
 * anchors as they were laid out, and each Fit starts from those records, so repeated fits don't
 * add up. Fit adjusts the area by the flags, and UpdateSafeArea turns it into anchors for each
 * panel.
 */
#include "game/match/stage/SafeAreaManager.h"

namespace match {

void SafeAreaManager::OnEnabled() {
    for (const auto& target : targetRectTransfromList) {
        if (!target) CustomLogger::LogError("RT IS NULL " + Owner().name);
        // A null target is recorded too, to keep the indices in step with the target list.
        originalAnchorMins.push_back(target ? target->anchorMin : Vec2(0));
        originalAnchorMaxs.push_back(target ? target->anchorMax : Vec2(0));
    }
    Fit();
}

void SafeAreaManager::HandleOrientationChange(Orientation orientation) {
    if (orientation == Orientation::LandscapeLeft || orientation == Orientation::LandscapeRight) Fit();
}

void SafeAreaManager::Fit() {
    if (originalAnchorMins.empty()) return;
    Vec2 screen = Screen::Current->Size();
    Area safe = Screen::Current->SafeArea();
    // Drops the lower limit and keeps the upper edge: y 100 and height 2000 become 0 and 2100.
    if (onlyHorizontal) safe = {safe.x, 0, safe.width, safe.y + safe.height};
    if (onlyVertical) safe = {0, safe.y, safe.x + safe.width, safe.height};
    bool upright = Upright();
    // Upright, the screen's height stands in for the width, so the right edge doesn't limit.
    if (respectOnlyTopSide)
        safe = upright ? Area{safe.x, safe.y, screen.y - safe.x, safe.height}
                       : Area{0, safe.y, safe.width + safe.x, safe.height};
    UpdateSafeArea(safe, screen);
}

bool SafeAreaManager::Upright() {
    Orientation now = Screen::Current->device;
    // Other orientations leave the last upright one in force.
    if (now == Orientation::Portrait || now == Orientation::PortraitUpsideDown) previousDeviceOrientation = now;
    return previousDeviceOrientation != Orientation::PortraitUpsideDown;
}

void SafeAreaManager::UpdateSafeArea(Area safeArea, Vec2 screen) {
    if (screen.x <= 0) return;
    size_t recorded = std::min(targetRectTransfromList.size(), originalAnchorMins.size());
    for (size_t i = 0; i < recorded; ++i) {
        const auto& target = targetRectTransfromList[i];
        if (!target || target->Owner().tag == "NotSafeArea") continue;
        // Dividing by the screen turns pixels into anchors from 0 to 1.
        FitAnchors(*target, originalAnchorMins[i], originalAnchorMaxs[i], safeArea.Min() / screen,
                   safeArea.Max() / screen);
    }
}

/// The anchor that is fitted first takes the other along: a panel is shifted before it is squeezed.
void SafeAreaManager::FitAnchors(Rect& target, Vec2 min, Vec2 max, Vec2 safeMin, Vec2 safeMax) const {
    auto fitMin = [&] {
        if (!updateMinAnchor) return;
        // With min 0, max 0.2 and safeMin 0.05, the panel moves to 0.05 and its max to 0.25, so it
        // keeps its size unless fitMax then cuts it.
        target.anchorMin = glm::max(min, safeMin);
        max += target.anchorMin - min;
    };
    auto fitMax = [&] {
        if (!updateMaxAnchor) return;
        target.anchorMax = glm::min(max, safeMax);
        min -= max - target.anchorMax;
    };
    if (updateMaxAnchorFirst)
        fitMax(), fitMin();
    else
        fitMin(), fitMax();
}

}
