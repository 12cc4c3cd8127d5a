/*
 * Keeps a given folder as it is; without a path it makes a temporary one and removes that on
 * destruction.
 */
#include "apps/phone/Folder.h"

#include <cstdlib>
#include <filesystem>

Folder::Folder(std::string kept) : path_(std::move(kept)), isTemporary_(path_.empty()) {
    if (!isTemporary_) return;
    path_ = std::filesystem::temp_directory_path() / "darize-XXXXXX";
    if (!mkdtemp(path_.data())) throw std::runtime_error("There is no room for a temporary folder.");
}

Folder::~Folder() {
    if (isTemporary_) std::filesystem::remove_all(path_);
}
