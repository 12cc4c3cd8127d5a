#pragma once

namespace ui {

/// What lies above what: the sorting orders of all canvases. Of two with the same order the later one is on top.
struct SortingOrder {
    /// Pages and panels; a match's displays take 0 to 9.
    static constexpr int Screen = 0;
    /// What stays while the screens below it change, such as a header or a continue button.
    static constexpr int Overlay = 20;
    /// The popups of single features.
    static constexpr int FeaturePopup = 50;
    /// Chests and the popups that announce rewards; the pages of a chest take 61.
    static constexpr int Rewards = 60;
    /// The shade of a guided step. What the step points at is lifted to 101 to 110.
    static constexpr int Guide = 100;
    static constexpr int Transition = 150;
    static constexpr int Loading = 200;
    /// The popup service: a failure is told above the loader that waited for it.
    static constexpr int PopUp = 300;
    static constexpr int Toast = 400;
};

}
