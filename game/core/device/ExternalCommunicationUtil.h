/*
 * Builds a mailto address and hands it to UrlOpener. Subject and body are escaped, because a bare
 * & in them would start a new field.
 */
#pragma once

#include <string>
#include <string_view>

#include "engine/text/Query.h"
#include "game/core/device/UrlOpener.h"

namespace core {

/// Opens the device's mail program.
class ExternalCommunicationUtil {
public:
    static void SendEmail(const std::string& email, std::string_view subject, std::string_view body) {
        UrlOpener::Open("mailto:" + email + "?subject=" + MyEscapeURL(subject) + "&body=" + MyEscapeURL(body));
    }
    static std::string MyEscapeURL(std::string_view text) { return EncodeQuery(text); }
};

}
