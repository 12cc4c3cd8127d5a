#pragma once

#include <cstdint>
#include <functional>
#include <span>
#include <string>

#include "engine/web/WebHeaders.h"

namespace engine {

/// Decides whether to talk to the server that owns this certificate (DER). Called on a worker thread.
using CertificateCheck = std::function<bool(std::span<const uint8_t> certificate)>;
using FileCheck = std::function<bool(std::span<const uint8_t> bytes)>;

/// True for http and https.
bool IsWebAddress(std::string_view url);

struct WebRequest {
    std::string method = "GET";
    std::string url; // http, https or file; without a scheme: a file shipped with the app
    WebHeaders headers;
    std::string body;
    double timeout = 0; // seconds; 0 waits as long as the connection lives

    /// Takes the place of the ordinary certificate validation, before anything is sent. Without a certificate
    /// (plain http) the request is refused.
    CertificateCheck checkCertificate;

    /// A successful answer's body goes into this file, which appears only when it is complete.
    std::string saveTo;
    /// May refuse the file by its bytes before it appears. Called on a worker thread.
    FileCheck checkFile;
};

}
