#pragma once

#include <cstdio>
#include <string>
#include <string_view>

namespace engine {

/// A file that appears under its name only when it is complete; otherwise nothing of it stays.
class IncomingFile {
public:
    explicit IncomingFile(std::string path);
    ~IncomingFile();
    IncomingFile(const IncomingFile&) = delete;
    IncomingFile& operator=(const IncomingFile&) = delete;

    bool Write(std::string_view bytes);
    bool Complete();

private:
    std::string path_;
    std::string temporary_;
    std::FILE* file_;
};

}
