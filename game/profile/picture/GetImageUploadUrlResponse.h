#pragma once

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace profile {

/// Where a picture is to be put, and under which address it can be had then.
struct GetImageUploadUrlResponse {
    std::string preSignedUrl, imagePath;
};
RECORD(GetImageUploadUrlResponse, preSignedUrl, imagePath)

}
