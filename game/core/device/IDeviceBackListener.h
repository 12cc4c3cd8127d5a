#pragma once

namespace core {

/// Wants to hear of the phone's back key while it is shown.
class IDeviceBackListener {
public:
    virtual ~IDeviceBackListener() = default;
    /// True when it has used the key; otherwise the listener below is asked.
    virtual bool OnDeviceBack() = 0;
};

}
