#include "engine/web/LocalFile.h"

#include <curl/curl.h>

#include <cstring>
#include <filesystem>

#include "engine/text/Strings.h"

namespace engine {

static std::string Unescape(const char* address) {
    int length = 0;
    char* text = curl_easy_unescape(nullptr, address, 0, &length);
    // The explicit length keeps a decoded zero byte from cutting the text short.
    std::string path(text, static_cast<size_t>(length));
    curl_free(text);
    return path;
}

/// Empty when the name leads out of the folder.
static std::string PackagedPath(const std::string& folder, std::string_view name) {
    if (folder.empty()) return "";
    // With the folder "app", both "app/a.txt" and "a.txt" give "app/a.txt".
    if (name.starts_with(folder + "/")) name.remove_prefix(folder.size() + 1);
    auto path = (std::filesystem::path(folder) / name).lexically_normal();
    // For "../x" in "app" this is "../x", whose first part gives it away.
    auto inside = path.lexically_relative(std::filesystem::path(folder).lexically_normal());
    return inside.empty() || *inside.begin() == ".." ? "" : path.string();
}

std::string FindLocalFile(const std::string& url, const std::string& packagedFolder) {
    bool isFile = StartsWithIgnoreCase(url, "file://");
    std::string path = isFile ? Unescape(url.c_str() + std::strlen("file://")) : PackagedPath(packagedFolder, url);
    std::error_code error;
    return std::filesystem::is_regular_file(path, error) ? std::filesystem::absolute(path, error).string() : "";
}

}
