#include "engine/web/IncomingFile.h"

#include <unistd.h>

#include <cstdlib>
#include <utility>

namespace engine {

IncomingFile::IncomingFile(std::string path) : path_(std::move(path)), temporary_(path_ + ".XXXXXX.part") {
    int descriptor = mkstemps(temporary_.data(), 5);
    file_ = descriptor < 0 ? nullptr : fdopen(descriptor, "wb");
}

IncomingFile::~IncomingFile() {
    if (!file_) return;
    std::fclose(file_);
    unlink(temporary_.c_str());
}

bool IncomingFile::Write(std::string_view bytes) {
    return file_ && std::fwrite(bytes.data(), 1, bytes.size(), file_) == bytes.size();
}

bool IncomingFile::Complete() {
    if (!file_) return false;
    bool written = std::fclose(std::exchange(file_, nullptr)) == 0;
    if (written && std::rename(temporary_.c_str(), path_.c_str()) == 0) return true;
    unlink(temporary_.c_str());
    return false;
}

}
