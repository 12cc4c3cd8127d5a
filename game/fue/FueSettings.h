#pragma once

namespace fue {

/// How a guided step points at its target.
struct FueSettings {
    bool pointUpSide = false;
};

}
