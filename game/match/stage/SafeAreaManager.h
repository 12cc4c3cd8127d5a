#pragma once

#include <vector>

#include "engine/input/Screen.h"
#include "engine/ui/Rect.h"

namespace match {

/// Keeps panels clear of notches and rounded corners by moving their anchors. Panels tagged "NotSafeArea" stay.
class SafeAreaManager : public engine::Component {
public:
    std::vector<engine::Ref<engine::Rect>> targetRectTransfromList;
    /// The targets' anchors, added whenever this is enabled; the first ones count.
    std::vector<engine::Vec2> originalAnchorMins, originalAnchorMaxs;
    bool updateMinAnchor = true, updateMaxAnchor = true;
    bool onlyVertical = false, onlyHorizontal = false;
    bool respectOnlyTopSide = false;
    bool updateMaxAnchorFirst = false;
    /// The last upright one, on its feet or on its head.
    engine::Orientation previousDeviceOrientation = engine::Orientation::Unknown;

    void HandleOrientationChange(engine::Orientation orientation);
    /// Both in pixels.
    void UpdateSafeArea(engine::Area safeArea, engine::Vec2 screen);

    void OnEnabled() override;
    void OnRectChanged() override { Fit(); }

private:
    void Fit();
    bool Upright();
    void FitAnchors(engine::Rect& target, engine::Vec2 min, engine::Vec2 max, engine::Vec2 safeMin,
                    engine::Vec2 safeMax) const;
};

}
