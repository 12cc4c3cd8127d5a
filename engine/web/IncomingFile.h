#pragma once

#include <cstdio>
#include <string>
#include <string_view>

#include "engine/web/WebRequest.h"

namespace engine {

/// A file that appears under its name only when it is complete; otherwise nothing of it stays.
class IncomingFile {
public:
    explicit IncomingFile(std::string path);
    ~IncomingFile();
    IncomingFile(const IncomingFile&) = delete;
    IncomingFile& operator=(const IncomingFile&) = delete;

    bool Write(std::string_view bytes);
    /// Gives the file its name. Answers why that failed; an empty text when it didn't.
    std::string Complete(const FileCheck& check = nullptr);

private:
    bool Passes(const FileCheck& check) const;

    std::string path_;
    std::string temporary_;
    std::FILE* file_;
};

}
