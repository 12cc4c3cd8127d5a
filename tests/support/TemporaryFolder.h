#pragma once

#include <filesystem>
#include <string>

/// An empty folder for one test, deleted with this.
class TemporaryFolder {
public:
    TemporaryFolder();
    TemporaryFolder(const TemporaryFolder&) = delete;
    ~TemporaryFolder();

    const std::filesystem::path path;

    std::string operator/(const std::string& name) const { return path / name; }
};
