#pragma once

namespace inventory {

/// The hues of champs and gear and of the market, as `AreaHue` takes them.
struct CollectionHue {
    static constexpr float Champs = 165, Market = -140;
};

}
