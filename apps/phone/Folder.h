#pragma once

#include <string>

/// Where a phone or a back end has its files.
class Folder {
public:
    /// Without a path it is a new one, which goes with this object.
    explicit Folder(std::string kept = "");
    Folder(const Folder&) = delete;
    ~Folder();

    const std::string& Path() const { return path_; }

private:
    std::string path_;
    bool isTemporary_;
};
