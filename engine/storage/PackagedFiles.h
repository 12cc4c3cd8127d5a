#pragma once

#include "engine/storage/FolderReader.h"

namespace engine {

/// What ships with the app, read only.
class PackagedFiles : public FolderReader {
public:
    using FolderReader::FolderReader;
};

}
