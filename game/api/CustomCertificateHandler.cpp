/*
 * Checks a server's certificate by comparing its public key with the pinned ones. CheckFor gives
 * the web request a check that owns its handler, whose keys were copied from the settings when it
 * was made, so the check doesn't go back to the settings later.
 */
#include "game/api/CustomCertificateHandler.h"

#include "engine/crypto/Rsa.h"
#include "game/api/AppModule.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"

namespace api {

namespace {

// A certificate that can't be read gives an empty key, which ValidateCertificate refuses, instead
// of letting the CryptoError out of the check.
std::string KeyOf(std::span<const uint8_t> certificate) {
    try {
        return CertificatePublicKey(certificate);
    } catch (const CryptoError&) {
        return "";
    }
}

}

CustomCertificateHandler::CustomCertificateHandler() : pinnedKeys_(AppModule::Settings->pinnedKeys) {}

CertificateCheck CustomCertificateHandler::CheckFor(const std::string& url) {
    if (!Contains(url, AppModule::Settings->pinnedDomain) ||
        GameServices::RemoteConfig().GetBool(RemoteConfig::DEBUG_PROXY_ENABLED))
        return nullptr;
    return [handler = CustomCertificateHandler()](ByteView certificate) {
        return handler.ValidateCertificate(certificate);
    };
}

bool CustomCertificateHandler::ValidateCertificate(std::span<const uint8_t> certificateData) const {
    std::string key = KeyOf(certificateData);
    CustomLogger::Log("Certificate Key Is : " + key);
    bool isPinned = !key.empty() && std::ranges::find(pinnedKeys_, key) != pinnedKeys_.end();
    CustomLogger::Log(
        fmt::format("CustomCertificateHandler :: Validation {} {}", isPinned ? "Successful" : "Failed", key));
    return isPinned;
}

}
