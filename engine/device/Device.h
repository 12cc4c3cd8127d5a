#pragma once

#include <memory>
#include <string>

#include "engine/app/Global.h"

namespace engine {

class DataFolder;
class PackagedFiles;
class Preferences;
class Secrets;
class WebClient;

/// Whether there is a network at all, and which.
enum class Reachability { NotReachable, MobileData, LocalNetwork };

/// What the phone or server gives its app: a place for its files, and the web. Tests put stand-ins in.
class Device {
public:
    Device();
    ~Device();

    /// Everything that the app keeps lies below. Set it before the first use.
    std::string home;
    /// What ships with the app.
    std::string packaged = "content";
    /// Whoever stands for the device sets it.
    Reachability reachability = Reachability::LocalNetwork;

    /// In megabytes.
    int memory;
    std::string model = "Linux";

    Preferences& GetPreferences();
    DataFolder& GetData();
    Secrets& GetSecrets();
    PackagedFiles& GetPackaged();
    WebClient& GetWeb();
    void SetWeb(std::unique_ptr<WebClient> web);

    /// Writes the settings that only the memory has.
    void Save();

    static inline Global<Device> Current;

    /// `home`; throws when nobody has set it.
    const std::string& Home() const;

private:
    std::unique_ptr<Preferences> preferences_;
    std::unique_ptr<DataFolder> data_;
    std::unique_ptr<Secrets> secrets_;
    std::unique_ptr<PackagedFiles> packagedFiles_;
    std::unique_ptr<WebClient> web_;
};

/// The current app's small settings. They lie outside its data folder, which the game clears.
inline Preferences& Prefs() { return Device::Current->GetPreferences(); }
/// Its own files.
inline DataFolder& Data() { return Device::Current->GetData(); }
/// What must not lie open.
inline Secrets& Vault() { return Device::Current->GetSecrets(); }
/// What came with it.
inline PackagedFiles& Packaged() { return Device::Current->GetPackaged(); }
inline WebClient& Web() { return Device::Current->GetWeb(); }

}
