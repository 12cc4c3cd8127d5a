/*
 * Owns a file descriptor, with -1 for none. A move leaves the source without one or, when
 * assigned, with the target's old one.
 */
#pragma once

#include <unistd.h>

#include <utility>

namespace engine {

/// An open file or folder of the system; closes itself.
class FileHandle {
public:
    FileHandle() = default;
    explicit FileHandle(int number) : number_(number) {}
    FileHandle(FileHandle&& other) noexcept : number_(std::exchange(other.number_, -1)) {}
    // The old number is closed when `other` goes, for a temporary at the end of the statement.
    FileHandle& operator=(FileHandle&& other) noexcept {
        std::swap(number_, other.number_);
        return *this;
    }
    ~FileHandle() {
        if (number_ >= 0) close(number_);
    }

    explicit operator bool() const { return number_ >= 0; }
    int Number() const { return number_; }

private:
    int number_ = -1;
};

}
