#pragma once

#include <string>

namespace engine {

/// An http, https or file address with its host in lower case, and with blanks and letters beyond ASCII encoded as a
/// browser would. Empty when the text is none.
std::string NormalUrl(const std::string& text);

/// Scheme, host and port.
std::string ServerOf(const std::string& url);

struct UrlParts {
    std::string scheme, host, port;
    /// The path with the query.
    std::string target;
};
/// All empty when the text is no address.
UrlParts SplitUrl(const std::string& url);

}
