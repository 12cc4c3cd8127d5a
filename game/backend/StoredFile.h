#pragma once

#include "engine/data/Record.h"
#include "engine/device/Device.h"
#include "engine/storage/DataFolder.h"
#include "engine/storage/StorageError.h"
#include "game/Namespaces.h"

namespace backend {

/// A service's state: one JSON file in the data folder. Change it, `Save` it, and only then answer.
template <class T>
class StoredFile {
public:
    /// Throws for a file that can't be read: starting empty would write over it.
    explicit StoredFile(std::string file) : file_(std::move(file)) {
        saved_ = Data().ReadText(file_).value_or("");
        try {
            if (Data().HasFile(file_)) value_ = Read();
        } catch (const JsonError&) {
            throw StorageError(Data().PathOf(file_) + " can't be read");
        }
    }

    T& operator*() { return value_; }
    T* operator->() { return &value_; }
    const T& operator*() const { return value_; }
    const T* operator->() const { return &value_; }

    /// When the disk refuses, it goes back to what was saved last and throws.
    void Save() {
        try {
            std::string text = WriteJson(value_);
            Data().Write(file_, text);
            saved_ = std::move(text);
        } catch (...) {
            value_ = saved_.empty() ? T() : Read();
            throw;
        }
    }

private:
    /// Its own file may be as large as it likes.
    T Read() const { return FromJson<T>(Json::Parse(saved_, {.bytes = saved_.size()})); }

    std::string file_, saved_;
    T value_{};
};

}
