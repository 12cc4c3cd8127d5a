/*
 * Writes and deletes below one folder. A write checks the name, makes the folders on the way one
 * by one, fills a locked temporary file beside the target and renames it over the target. The path
 * from the top is walked by handles that don't follow links, so a link inside the folder doesn't
 * lead a write out of it. Failures leave as a `StorageError`, most with the text of errno, which
 * the helpers therefore keep intact.
 */
#include "engine/storage/DataFolder.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <pwd.h>
#include <sys/file.h>
#include <sys/stat.h>

#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <initializer_list>

#include "engine/storage/FileHandle.h"
#include "engine/storage/StorageError.h"

namespace engine {

namespace {

namespace fs = std::filesystem;

/// The temporary file that two writers of one file share: whoever holds its lock may fill it. After a kill the next
/// write takes it over.
FileHandle LockTemporary(const FileHandle& folder, const std::string& name) {
    // While this writer waits for the lock, the holder may rename the file to its final name. The
    // lock then belongs to the finished file, which must not be truncated. So the number of the
    // locked file is compared with what the name stands for now, and if they differ, all begins
    // anew.
    while (true) {
        FileHandle file(openat(folder.Number(), name.c_str(), O_WRONLY | O_CREAT | O_NOFOLLOW | O_CLOEXEC, 0600));
        if (!file || flock(file.Number(), LOCK_EX) != 0) return {};
        struct stat locked{}, named{};
        fstat(file.Number(), &locked);
        bool isStillThere = fstatat(folder.Number(), name.c_str(), &named, AT_SYMLINK_NOFOLLOW) == 0;
        if (isStillThere && locked.st_ino == named.st_ino) return file;
    }
}

bool WriteAll(const FileHandle& file, std::string_view bytes) {
    while (!bytes.empty()) {
        ssize_t count = write(file.Number(), bytes.data(), bytes.size());
        if (count < 0 && errno == EINTR) continue;
        if (count <= 0) return false;
        bytes.remove_prefix(static_cast<size_t>(count));
    }
    return true;
}

// For "a.txt" the temporary file is ".a.txt~". The leading dot keeps it out of the names that
// `IsAllowed` accepts, so it can't collide with a file of the app.
bool WriteWhole(const FileHandle& folder, const std::string& name, std::string_view bytes) {
    std::string temporary = "." + name + "~";
    FileHandle file = LockTemporary(folder, temporary);
    if (!file) return false;
    // The order matters: what a killed writer left is cut off first, and the bytes reach the disk
    // before the rename, or a power cut could leave the name with a part of them. The lock is held
    // until after the rename.
    if (ftruncate(file.Number(), 0) == 0 && WriteAll(file, bytes) && fsync(file.Number()) == 0 &&
        renameat(folder.Number(), temporary.c_str(), folder.Number(), name.c_str()) == 0) {
        fsync(folder.Number());
        return true;
    }
    // `unlinkat` may change errno, which the caller reports.
    int error = errno;
    unlinkat(folder.Number(), temporary.c_str(), 0);
    errno = error;
    return false;
}

bool HoldsHome(const fs::path& folder) {
    const passwd* user = getpwuid(getuid());
    for (const char* home : std::initializer_list<const char*>{std::getenv("HOME"), user ? user->pw_dir : nullptr}) {
        if (!home || !*home) continue;
        std::error_code error;
        // With the folder "/home", the home "/home/me" gives "me" and is inside; with
        // "/home/me/app" it gives ".." and isn't. The home itself gives "." and counts as inside.
        // The folder has to come with its links resolved.
        fs::path inside = fs::weakly_canonical(home, error).lexically_relative(folder);
        if (!error && !inside.empty() && *inside.begin() != "..") return true;
    }
    return false;
}

void DeleteTree(const fs::path& path) {
    std::error_code error;
    fs::remove_all(path, error);
    if (error) throw StorageError(fmt::format("can't delete {}: {}", path.string(), error.message()));
}

std::pair<std::string_view, std::string> SplitName(std::string_view name) {
    size_t slash = name.rfind('/');
    if (slash == name.npos) return {{}, std::string(name)};
    return {name.substr(0, slash), std::string(name.substr(slash + 1))};
}

}

// An absolute path holds even if the working directory changes. An empty one stays empty, so that
// `Clear` can refuse it.
DataFolder::DataFolder(const std::string& path) : FolderReader(path.empty() ? path : fs::absolute(path).string()) {}

FileHandle DataFolder::OpenOrMake(std::string_view folder) {
    std::error_code error;
    fs::create_directories(Path(), error);
    if (error) throw StorageError(fmt::format("can't make the folder \"{}\": {}", Path(), error.message()));
    FileHandle at = Open({});
    while (at && !folder.empty()) {
        std::string step = TakeStep(folder);
        // A folder that is there already is fine. If the name belongs to a file or a link instead,
        // the open below fails.
        if (mkdirat(at.Number(), step.c_str(), 0700) != 0 && errno != EEXIST) return {};
        at = FileHandle(openat(at.Number(), step.c_str(), O_RDONLY | O_DIRECTORY | O_NOFOLLOW | O_CLOEXEC));
    }
    return at;
}

void DataFolder::Write(std::string_view name, std::string_view text) {
    // Called only because it throws for a name that isn't allowed.
    PathOf(name);
    auto [folder, file] = SplitName(name);
    FileHandle handle = OpenOrMake(folder);
    if (!handle || !WriteWhole(handle, file, text))
        throw StorageError(fmt::format("can't write \"{}\" in {}: {}", name, Path(), std::strerror(errno)));
}

void DataFolder::Write(std::string_view name, std::span<const uint8_t> bytes) {
    Write(name, std::string_view(reinterpret_cast<const char*>(bytes.data()), bytes.size()));
}

void DataFolder::MakeFolder(std::string_view name) {
    PathOf(name);
    if (!OpenOrMake(name))
        throw StorageError(fmt::format("can't make \"{}\" in {}: {}", name, Path(), std::strerror(errno)));
}

bool DataFolder::Delete(std::string_view name) {
    if (!IsAllowed(name) || !Open(SplitName(name).first)) return false;
    fs::path path = PathOf(name);
    // The status is that of a link itself, so a link is deleted and its target stays.
    if (!fs::exists(fs::symlink_status(path))) return false;
    DeleteTree(path);
    return true;
}

void DataFolder::Clear() {
    std::error_code error;
    fs::path folder = fs::canonical(Path(), error);
    if (error == std::errc::no_such_file_or_directory && !Path().empty()) return;
    if (error || fs::is_symlink(Path()) || folder == folder.root_path() || HoldsHome(folder))
        throw StorageError(fmt::format("won't clear \"{}\": it isn't the app's own folder", Path()));
    for (const fs::directory_entry& entry : fs::directory_iterator(folder)) DeleteTree(entry.path());
}

}
