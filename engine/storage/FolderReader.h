#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class FileHandle;

/// Reads what lies below one folder by relative names such as "profile_pic/profile.png". A name that could lead
/// elsewhere (absolute, a part with a leading dot, a link on the way) names nothing: it reads as absent.
class FolderReader {
public:
    explicit FolderReader(std::string path);

    const std::string& Path() const { return path_; }
    /// The full path of a name, whether it exists or not; throws when the name is not allowed.
    std::string PathOf(std::string_view name) const;

    bool HasFile(std::string_view name) const;
    bool HasFolder(std::string_view name) const;
    std::optional<std::string> ReadText(std::string_view name) const;
    std::optional<std::vector<uint8_t>> ReadBytes(std::string_view name) const;
    /// Of a file in bytes; 0 when absent.
    uint64_t Size(std::string_view name) const;
    /// The files and folders directly in a folder, sorted.
    std::vector<std::string> List(std::string_view folder = {}) const;

protected:
    static bool IsAllowed(std::string_view name);
    /// Cuts the first part off a name.
    static std::string TakeStep(std::string_view& name);
    /// A file or folder for reading, reached without following a link; empty when absent.
    FileHandle Open(std::string_view name) const;

private:
    std::string path_;
};

}
