#pragma once

#include <string>

#include "engine/crypto/PrivateKey.h"

/// The server's side of the session key.
class ServerKey {
public:
    /// As the server announces it.
    std::string PublicKey() const;
    /// The session key that the app wrapped.
    std::string Unwrap(const std::string& key, const std::string& keyId) const;

private:
    engine::PrivateKey key_ = engine::PrivateKey::NewRsa();
};
