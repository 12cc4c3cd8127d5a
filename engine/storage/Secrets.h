#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/storage/DataFolder.h"
#include "engine/storage/Preferences.h"

namespace engine {

/// Texts that must not lie open on the device. They are encrypted with a random key that only the owner of the app can
/// read; when the key is lost, they read as absent.
class Secrets {
public:
    /// Keeps the key and the named values in this folder. It lies outside the data folder, which the game clears.
    explicit Secrets(const std::string& folder);

    /// The device's key store: gives "cipher,iv" with exactly one comma, which opens under the same alias only. Empty
    /// when the key can't be read or written.
    std::optional<std::string> Encrypt(std::string_view alias, std::string_view text);
    std::optional<std::string> Decrypt(std::string_view alias, std::string_view cipher, std::string_view iv) const;

    /// False when the value could not be written.
    bool Set(std::string_view name, std::string_view value);
    std::optional<std::string> Get(std::string_view name) const;
    void Delete(std::string_view name);

private:
    DataFolder folder_;
    Preferences values_;
};

}
