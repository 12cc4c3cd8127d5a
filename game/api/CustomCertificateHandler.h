#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "engine/web/WebRequest.h"
#include "game/Namespaces.h"

namespace api {

/// Accepts a server only when it owns one of the pinned keys. Made on the main thread, asked on any.
class CustomCertificateHandler {
public:
    CustomCertificateHandler();

    /// None for a server that takes the ordinary validation.
    static CertificateCheck CheckFor(const std::string& url);

    /// The certificate is in DER form.
    bool ValidateCertificate(std::span<const uint8_t> certificateData) const;

private:
    std::vector<std::string> pinnedKeys_;
};

}
