#pragma once

#include "engine/crypto/PrivateKey.h"

namespace engine {

/// An X.509 certificate in its two forms.
struct Certificate {
    Bytes der;
    std::string pem;
};

/// For the host and, if given, its IP address; signed by the key itself and good for ten years. Throws CryptoError.
Certificate MakeCertificate(const PrivateKey& key, const std::string& host, const std::string& address = "");

}
