#pragma once

#include <string>

namespace engine {

/// The path of the file that a request names without the web: a file:// address, or the name of a packaged file with
/// or without the packaged folder before it. Empty when there is none.
std::string FindLocalFile(const std::string& url, const std::string& packagedFolder);

}
