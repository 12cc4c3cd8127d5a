/*
 * Writes a download to a temporary file beside its target and renames it once it is complete and
 * the optional check has accepted it. Until then the destructor deletes the temporary file.
 */
#include "engine/web/IncomingFile.h"

#include <sys/mman.h>
#include <unistd.h>

#include <cstdlib>
#include <utility>

namespace engine {

IncomingFile::IncomingFile(std::string path) : path_(std::move(path)), temporary_(path_ + ".XXXXXX.part") {
    // 5 is the length of ".part", which follows the six X that mkstemps replaces.
    int descriptor = mkstemps(temporary_.data(), 5);
    file_ = descriptor < 0 ? nullptr : fdopen(descriptor, "w+b");
}

IncomingFile::~IncomingFile() {
    if (!file_) return;
    std::fclose(file_);
    unlink(temporary_.c_str());
}

bool IncomingFile::Write(std::string_view bytes) {
    return file_ && std::fwrite(bytes.data(), 1, bytes.size(), file_) == bytes.size();
}

std::string IncomingFile::Complete(const FileCheck& check) {
    std::string failure = "Cannot write " + path_;
    // Flushed first, because the check maps the file and would miss bytes still in the buffer.
    if (!file_ || std::fflush(file_) != 0 || std::ferror(file_)) return failure;
    if (check && !Passes(check)) return "Unexpected content for " + path_;
    if (std::rename(temporary_.c_str(), path_.c_str()) != 0) return failure;
    // A null file_ tells the destructor that there is nothing left to delete.
    std::fclose(std::exchange(file_, nullptr));
    return "";
}

bool IncomingFile::Passes(const FileCheck& check) const {
    auto size = static_cast<size_t>(std::ftell(file_));
    // mmap refuses a length of 0, so an empty file reaches the check as null with size 0.
    void* bytes = size > 0 ? mmap(nullptr, size, PROT_READ, MAP_PRIVATE, fileno(file_), 0) : nullptr;
    if (bytes == MAP_FAILED) return false;
    bool passes = false;
    try {
        passes = check({static_cast<const uint8_t*>(bytes), size});
    } catch (...) { // counts as a refusal
    }
    if (bytes) munmap(bytes, size);
    return passes;
}

}
