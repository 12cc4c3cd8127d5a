#pragma once

#include <vector>

#include "engine/input/Screen.h"
#include "engine/ui/Rect.h"
#include "game/Namespaces.h"

namespace ui {

/// Keeps widgets clear of notches and rounded corners by moving their anchors, and can stretch a filler into the strip
/// that they leave. Widgets tagged "NotSafeArea" stay.
class SafeAreaManager : public Component {
public:
    std::vector<Ref<Rect>> targetRectTransfromList;
    /// The targets' own anchors, from which every fit starts.
    std::vector<Vec2> originalAnchorMins, originalAnchorMaxs;
    bool updateMinAnchor = true, updateMaxAnchor = true;
    bool onlyVertical = false, onlyHorizontal = false;
    bool respectOnlyTopSide = false;
    /// The anchor that is fitted first takes the other along.
    bool updateMaxAnchorFirst = false;
    Ref<Rect> fillerRT;
    bool fillBottom = false;
    /// The last upright one, on its feet or on its head.
    Orientation previousDeviceOrientation = Orientation::Unknown;

    void HandleOrientationChange(Orientation orientation);
    /// Both in pixels.
    void UpdateSafeArea(Area safeArea, Vec2 screen);

    void OnEnabled() override;
    void OnRectChanged() override { Fit(); }

private:
    /// Among the recorded ones; past their end when it isn't there.
    size_t PlaceOf(const Ref<Rect>& target) const;
    void Record(const Ref<Rect>& target);
    void Fit();
    bool Upright();
    void FitMinFirst(Rect& target, Vec2 min, Vec2 max, Vec2 safeMin, Vec2 safeMax) const;
    void FitMaxFirst(Rect& target, Vec2 min, Vec2 max, Vec2 safeMin, Vec2 safeMax) const;
    void Fill(float contentBottom, float contentTop) const;

    /// Whose anchors stand at the same place of the lists above.
    std::vector<Ref<Rect>> recorded_;
};

}
