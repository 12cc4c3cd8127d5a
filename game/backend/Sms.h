#pragma once

#include <string>

namespace backend {

/// A message with a one-time code.
struct Sms {
    std::string phone;
    std::string code;
    /// As the player reads it.
    std::string text;
    /// He asked to have it read out in a call.
    bool isSpoken = false;

    std::string ToText() const { return (isSpoken ? "Call to " : "SMS to ") + phone + ": " + text; }
};

}
