/*
 * Finds and reads the snapshot that ships with the app, and logs snapshots that can't be parsed.
 */
#include "game/gameContent/VersionedSnapshot.h"

#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"
#include "game/core/configuration/Config.h"
#include "game/core/text/StringExtensions.h"

namespace gameContent {

std::string SnapshotPlace::ReadShipped() const {
    CustomLogger::Log(logTag, "reading started from streaming asset folder");
    std::string environment = StringExtensions::ToFirstLetterUpper(Config::GetEnvironmentName());
    // The folder "Tables", the environment "Prod" and the ending "Items.json" give
    // "Tables/ProdItems.json".
    std::optional<std::string> text =
        Packaged().ReadText(fmt::format("{}/{}{}", shippedFolder, environment, shippedEnding));
    CustomLogger::Log(logTag, "reading completed from streaming asset folder");
    return text.value_or("");
}

// After this call VersionedSnapshot treats the source as missing, and Load goes on to the next
// one.
void SnapshotPlace::LogUnreadable(const std::exception& error) const {
    CustomLogger::LogError(logTag, fmt::format("Unreadable snapshot: {}", error.what()));
}

}
