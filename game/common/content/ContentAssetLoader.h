#pragma once

#include <string>

#include "engine/app/Global.h"
#include "engine/data/Text.h"

namespace common {

/// Where the files of the loaded content catalogues lie: a web address, or the folder that ships with the app.
class ContentAssetLoader {
public:
    /// Until it is set, the app's own folder. Each look-up is logged.
    static std::string LoadPath();
    static void SetLoadPath(std::string path);

private:
    static inline engine::Global<engine::Text> loadPath_;
};

}
