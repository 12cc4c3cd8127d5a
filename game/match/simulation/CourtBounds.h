#pragma once

namespace match {

/// The court's edges in metres: x across, z along it, the net at z = 0 and the near side at z > 0.
struct CourtBounds {
    static constexpr float courtInnerZEdge = 0;
    static constexpr float courtOuterZEdge = 11.995f;
    static constexpr float courtLeftXEdge = -4.315f;
    static constexpr float courtRightXEdge = 4.315f;
    /// Width of the strips along the lines in which a shot is a risky affair.
    static constexpr float courtLineEdge = 1;
    static constexpr float netHeight = 0.875f;
    static constexpr float courtLength = courtOuterZEdge - courtInnerZEdge;
    static constexpr float courtWidth = courtRightXEdge - courtLeftXEdge;
    static constexpr float serveBoxInnerZEdge = 0;
    static constexpr float serveBoxOuterZEdge = 6.605f;
    static constexpr float serveBoxInnerXEdge = -0.145f;
    static constexpr float serveBoxOuterXEdge = 4.315f;
    static constexpr float serveBoxLength = serveBoxOuterZEdge - serveBoxInnerZEdge;
    static constexpr float serveBoxWidth = serveBoxOuterXEdge - serveBoxInnerXEdge;
};

}
