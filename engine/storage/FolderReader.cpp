/*
 * Reads files and lists folders below one folder. Each access checks the name, then `Open` walks
 * it step by step, each step relative to the handle before and without following links. What is
 * absent gives an empty handle, which the other methods turn into "no" or nothing; other failures
 * to open throw.
 */
#include "engine/storage/FolderReader.h"

#include <dirent.h>
#include <fcntl.h>
#include <fmt/format.h>
#include <sys/stat.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <memory>

#include "engine/storage/FileHandle.h"
#include "engine/storage/StorageError.h"

namespace engine {

namespace {

// ELOOP is what a link gives when it may not be followed, so links count as absent, as does a path
// that leads through a file.
bool MeansAbsent(int error) { return error == ENOENT || error == ENOTDIR || error == ELOOP || error == ENAMETOOLONG; }

// Without a file the status is all zeros, which is neither a regular file nor a folder, so callers
// needn't check the handle.
struct stat Status(const FileHandle& file) {
    struct stat status{};
    if (file) fstat(file.Number(), &status);
    return status;
}

template <class Buffer>
std::optional<Buffer> ReadAll(const FileHandle& file, std::string_view name) {
    struct stat status = Status(file);
    if (!S_ISREG(status.st_mode)) return {};
    Buffer buffer(static_cast<size_t>(status.st_size), 0);
    size_t filled = 0;
    while (filled < buffer.size()) {
        ssize_t count = read(file.Number(), buffer.data() + filled, buffer.size() - filled);
        if (count < 0 && errno == EINTR) continue;
        if (count < 0) throw StorageError(fmt::format("can't read \"{}\": {}", name, std::strerror(errno)));
        // The file got shorter since its size was asked; the buffer is cut to what came. What was
        // added since then isn't read.
        if (count == 0) break;
        filled += static_cast<size_t>(count);
    }
    buffer.resize(filled);
    return buffer;
}

}

FolderReader::FolderReader(std::string path) : path_(std::move(path)) {
    while (path_.size() > 1 && path_.back() == '/') path_.pop_back();
}

/// Leading dots are kept for "..", "." and the temporary files of `DataFolder`.
bool FolderReader::IsAllowed(std::string_view name) {
    if (name.find('\0') != name.npos) return false;
    // The loop also runs with start at the very end, which finds an empty last step: "" and "a/"
    // are refused, as is "a//b". "a/b" passes, with start going 0, 2, 4.
    for (size_t start = 0; start <= name.size();) {
        size_t end = std::min(name.find('/', start), name.size());
        if (end == start || name[start] == '.') return false;
        start = end + 1;
    }
    return true;
}

std::string FolderReader::PathOf(std::string_view name) const {
    if (!IsAllowed(name)) throw StorageError(fmt::format("\"{}\" is no name for a file of the app", name));
    return fmt::format("{}/{}", path_, name);
}

// "a/b" gives "a" and leaves "b"; the next call gives "b" and leaves nothing, which ends the loops
// of the callers.
std::string FolderReader::TakeStep(std::string_view& name) {
    size_t end = std::min(name.find('/'), name.size());
    std::string step(name.substr(0, end));
    name.remove_prefix(std::min(end + 1, name.size()));
    return step;
}

FileHandle FolderReader::Open(std::string_view name) const {
    if (!name.empty() && !IsAllowed(name)) return {};
    FileHandle at(open(path_.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC));
    while (at && !name.empty()) {
        std::string step = TakeStep(name);
        // The old folder is closed only after the new one was opened relative to it.
        at = FileHandle(openat(at.Number(), step.c_str(), O_RDONLY | O_NOFOLLOW | O_CLOEXEC));
    }
    if (!at && !MeansAbsent(errno))
        throw StorageError(fmt::format("can't open \"{}\" in {}: {}", name, path_, std::strerror(errno)));
    return at;
}

bool FolderReader::HasFile(std::string_view name) const { return S_ISREG(Status(Open(name)).st_mode); }
bool FolderReader::HasFolder(std::string_view name) const { return S_ISDIR(Status(Open(name)).st_mode); }

std::optional<std::string> FolderReader::ReadText(std::string_view name) const {
    return ReadAll<std::string>(Open(name), name);
}

std::optional<std::vector<uint8_t>> FolderReader::ReadBytes(std::string_view name) const {
    return ReadAll<std::vector<uint8_t>>(Open(name), name);
}

uint64_t FolderReader::Size(std::string_view name) const {
    struct stat status = Status(Open(name));
    return S_ISREG(status.st_mode) ? static_cast<uint64_t>(status.st_size) : 0;
}

std::vector<std::string> FolderReader::List(std::string_view folder) const {
    std::vector<std::string> names;
    FileHandle handle = Open(folder);
    if (!handle) return names;
    // `closedir` closes the number it was given, and the handle closes its own, hence the copy.
    std::unique_ptr<DIR, int (*)(DIR*)> entries(fdopendir(dup(handle.Number())), closedir);
    if (!entries) return names;
    while (dirent* entry = readdir(entries.get()))
        if (IsAllowed(entry->d_name)) names.emplace_back(entry->d_name);
    // The system lists entries in no certain order.
    std::sort(names.begin(), names.end());
    return names;
}

}
