#pragma once

#include "engine/crypto/Certificate.h"
#include "game/Namespaces.h"

namespace backend {

/// The back end's secrets: made at its first start and kept in its `Vault()`.
struct Keys {
    /// Of the certificate. Phones pin its public half.
    PrivateKey server;
    Certificate certificate;
    /// Phones wrap their shared keys under its public half.
    PrivateKey wrapping;
    Bytes signing;

    /// The certificate is for this host. RSA keys that it doesn't have yet come from the shared folder, when one is
    /// named. Throws when it can't keep them.
    static Keys Load(const std::string& host, const std::string& sharedFolder);

    /// A text that only this back end can make of the given one, and that doesn't give it away.
    std::string Sign(std::string_view purpose, std::string_view text) const;
};

}
