#pragma once

namespace engine {

/// How a motion runs through its time.
enum class Ease {
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InElastic,
    OutElastic,
    InOutElastic,
    InBack,
    OutBack,
    InOutBack,
    InBounce,
    OutBounce,
    InOutBounce,
    /// There, most of the way back, and at last there at once.
    InFlash,
    OutFlash,
    InOutFlash,
};

/// How far the motion has come when the part `t` of its time has passed; exactly 0 at 0 and 1 at 1.
float Eased(Ease ease, float t);

}
