#pragma once

#include <span>

#include "engine/storage/FolderReader.h"

namespace engine {

/// The app's own folder for files that stay between runs. A file is written whole: a reader, a kill or a full disk
/// finds the old content or the new one, never a part. Only the owner may read them.
class DataFolder : public FolderReader {
public:
    explicit DataFolder(const std::string& path);

    /// Makes the folders on the way.
    void Write(std::string_view name, std::string_view text);
    void Write(std::string_view name, std::span<const uint8_t> bytes);
    void MakeFolder(std::string_view name);

    /// A file, or a folder with everything in it; false when there was none.
    bool Delete(std::string_view name);
    /// Deletes everything below the folder and keeps the folder. Throws when that could hit more than the app's own
    /// files: for an empty path, a link, the root and a folder that holds the user's home.
    void Clear();

private:
    FileHandle OpenOrMake(std::string_view folder);
};

}
