/*
 * Creates the device's storage and web objects on first request and keeps them for later calls.
 * The paths must be set before that, because a later change doesn't reach an object that already
 * exists.
 */
#include "engine/device/Device.h"

#include <unistd.h>

#include <stdexcept>

#include "engine/app/ErrorLog.h"
#include "engine/storage/DataFolder.h"
#include "engine/storage/PackagedFiles.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Secrets.h"
#include "engine/web/CurlWebClient.h"

namespace engine {

/// Where there is no room for it, the app runs all the same. Whatever it saves later tries again.
static void MakeFolder(const std::string& home, std::string_view name) {
    Guarded("device", [&] { DataFolder(home).MakeFolder(name); });
}

// Dividing the page count first keeps the product small. 2,097,152 pages of 4,096 bytes give 8,192
// megabytes.
Device::Device() : memory(static_cast<int>(sysconf(_SC_PHYS_PAGES) / 1024 * sysconf(_SC_PAGESIZE) / 1024)) {}
Device::~Device() = default;

const std::string& Device::Home() const {
    if (home.empty()) throw std::logic_error("the device has no home folder: set Device::Current->home first");
    return home;
}

Preferences& Device::GetPreferences() {
    if (!preferences_) {
        // Home() throws when no folder is set, so the path built below never starts from an empty
        // one.
        MakeFolder(Home(), "settings");
        preferences_ = std::make_unique<Preferences>(home + "/settings/preferences");
    }
    return *preferences_;
}

void Device::Save() {
    // Preferences that nobody asked for have nothing to save, and are not created for it.
    if (preferences_) preferences_->Save();
}

DataFolder& Device::GetData() {
    if (!data_) {
        MakeFolder(Home(), "data");
        data_ = std::make_unique<DataFolder>(home + "/data");
    }
    return *data_;
}

Secrets& Device::GetSecrets() {
    if (!secrets_) secrets_ = std::make_unique<Secrets>(Home() + "/secrets");
    return *secrets_;
}

PackagedFiles& Device::GetPackaged() {
    if (!packagedFiles_) packagedFiles_ = std::make_unique<PackagedFiles>(packaged);
    return *packagedFiles_;
}

WebClient& Device::GetWeb() {
    if (!web_) web_ = std::make_unique<CurlWebClient>(CurlWebClient::Settings{.packagedFolder = packaged});
    return *web_;
}

// Set before the first GetWeb, this keeps the curl client from being created. Set later, it
// destroys the former client, and references to that one become invalid.
void Device::SetWeb(std::unique_ptr<WebClient> web) { web_ = std::move(web); }

}
