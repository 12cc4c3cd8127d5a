/*
 * Seals texts with a key kept in a file, and stores named ones as "cipher,iv" in a `Preferences`
 * file beside it. `Set` and `Get` go through `Encrypt` and `Decrypt` with the name as alias, so a
 * stored value opens only under its own name.
 */
#include "engine/storage/Secrets.h"

#include "engine/app/ErrorLog.h"
#include "engine/crypto/Aes.h"
#include "engine/crypto/SecureRandom.h"
#include "engine/storage/StorageError.h"

namespace engine {

namespace {

constexpr const char* keyFile = "key";
constexpr size_t keySize = 32;

}

Secrets::Secrets(const std::string& folder) : folder_(folder), values_(folder + "/values") {}

std::optional<std::string> Secrets::Encrypt(std::string_view alias, std::string_view text) {
    try {
        Bytes key = folder_.ReadBytes(keyFile).value_or(Bytes());
        // A key of the wrong size is replaced like an absent one; what was sealed with the former
        // key no longer opens. The new key is written before it is used, so no text is sealed with
        // a key that was not stored.
        if (key.size() != keySize) {
            key = SecureBytes(keySize);
            folder_.Write(keyFile, key);
        }
        Bytes sealed = Seal(text, key, alias);
        ByteView all = sealed;
        // `Seal` puts the nonce first, while the result names it last. `Decrypt` joins them in the
        // sealed order again.
        return Base64Encode(all.subspan(SealNonceSize)) + "," + Base64Encode(all.first(SealNonceSize));
    } catch (const StorageError& error) {
        LogError("Nothing was encrypted: {}", error.what());
        return {};
    }
}

std::optional<std::string> Secrets::Decrypt(std::string_view alias, std::string_view cipher,
                                            std::string_view iv) const {
    try {
        std::optional<Bytes> key = folder_.ReadBytes(keyFile);
        if (!key) return {};
        Bytes sealed = Base64Decode(iv), rest = Base64Decode(cipher);
        sealed.insert(sealed.end(), rest.begin(), rest.end());
        return AsText(Open(sealed, *key, alias));
    } catch (const StorageError&) {
        return {};
    } catch (const CryptoError&) {
        return {};
    }
}

bool Secrets::Set(std::string_view name, std::string_view value) {
    std::optional<std::string> encrypted = Encrypt(name, value);
    if (!encrypted) return false;
    values_.SetText(name, *encrypted);
    // After a failed save the value still answers from memory.
    return values_.Save();
}

std::optional<std::string> Secrets::Get(std::string_view name) const {
    std::string encrypted = values_.GetText(name);
    size_t comma = encrypted.find(',');
    // An absent name gives an empty text, which has no comma.
    if (comma == encrypted.npos) return {};
    return Decrypt(name, std::string_view(encrypted).substr(0, comma), std::string_view(encrypted).substr(comma + 1));
}

void Secrets::Delete(std::string_view name) {
    values_.Delete(name);
    values_.Save();
}

}
