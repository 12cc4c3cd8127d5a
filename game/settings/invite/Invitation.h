#pragma once

#include <string>

namespace settings {

/// The text with which the player invites a friend from his settings, and what analytics hears of it.
struct Invitation {
    explicit Invitation(const std::string& accessCode = "");

    std::string text;

    void ReportStart(const std::string& medium) const;
    void ReportEnd(bool shared, const std::string& medium) const;
};

}
