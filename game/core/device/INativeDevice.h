#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/app/Global.h"
#include "game/Namespaces.h"

namespace core {

/// What only the phone's own system knows or does.
class INativeDevice {
public:
    enum class Permission { Granted, Denied, DeniedForGood };

    virtual ~INativeDevice() = default;
    virtual std::string AppVersion() = 0;
    /// The same for all apps of one maker on this device; empty when it has none.
    virtual std::string VendorId() = 0;
    virtual int SdkLevel() = 0;
    /// Two letters; none without telephony.
    virtual std::optional<std::string> SimCountry() = 0;
    /// "en_US"
    virtual std::optional<std::string> Locale() = 0;
    /// Two letters: where the system's formats are from.
    virtual std::string Region() = 0;

    virtual void OpenAppSettings() = 0;
    virtual bool AreNotificationsEnabled() = 0;
    virtual bool HasPermission(const std::string& permission) = 0;
    /// Asks the player.
    virtual void RequestPermission(const std::string& permission, std::function<void(Permission)> onAnswer) = 0;

    /// "cipher,iv", made with a key that the device keeps under the alias; none when that fails.
    virtual std::optional<std::string> Encrypt(std::string_view text, std::string_view keyAlias) = 0;
    virtual std::optional<std::string> Decrypt(std::string_view cipher, std::string_view keyAlias,
                                               std::string_view iv) = 0;

    /// A stand-in unless the program puts the real one here.
    static Global<std::shared_ptr<INativeDevice>> Current;
};

}
