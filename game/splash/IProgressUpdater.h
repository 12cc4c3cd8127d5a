#pragma once

namespace splash {

/// Shows how far the start-up is.
class IProgressUpdater {
public:
    virtual ~IProgressUpdater() = default;
    /// 0 to 1; -1 for nothing to show.
    virtual void UpdateProgress(float value) = 0;
};

}
