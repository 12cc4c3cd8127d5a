#include "game/api/CustomCertificateHandler.h"

#include "engine/crypto/Rsa.h"
#include "game/api/AppModule.h"

namespace api {

namespace {

std::string KeyOf(std::span<const uint8_t> certificate) {
    try {
        return CertificatePublicKey(certificate);
    } catch (const CryptoError&) {
        return "";
    }
}

}

CustomCertificateHandler::CustomCertificateHandler() : pinnedKeys_(AppModule::Settings->pinnedKeys) {}

bool CustomCertificateHandler::ValidateCertificate(std::span<const uint8_t> certificateData) const {
    std::string key = KeyOf(certificateData);
    CustomLogger::Log("Certificate Key Is : " + key);
    bool isPinned = !key.empty() && std::ranges::find(pinnedKeys_, key) != pinnedKeys_.end();
    CustomLogger::Log(
        fmt::format("CustomCertificateHandler :: Validation {} {}", isPinned ? "Successful" : "Failed", key));
    return isPinned;
}

}
