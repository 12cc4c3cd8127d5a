#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/Namespaces.h"

namespace core {

/// Puts the app's log into the server's file storage.
class UploadLogUseCase {
public:
    /// Hears a message for the player; nothing when the server gave no place for the file.
    using Callback = std::function<void(const std::string& message)>;

    /// The texts make one file, with nothing between them. The category names a failure; it is empty when the player
    /// sends the log.
    static void UploadLog(const std::vector<std::string>& fileContentsList, Callback onComplete,
                          const std::string& category);
};

}
