#pragma once

namespace engine {

/// Components that implement this hear of taps on the collider of their object: pressed and released over it. Widgets
/// above it don't hold them off: ask `PointerOverUi`.
class ITapped {
public:
    virtual ~ITapped() = default;
    virtual void OnTapped() = 0;
};

}
