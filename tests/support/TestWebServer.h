#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <mutex>
#include <set>
#include <string>
#include <thread>
#include <vector>

#include "engine/web/WebRequest.h"
#include "engine/web/WebResponse.h"

struct ssl_ctx_st;
struct ssl_st;

// An HTTPS server on this machine, with a key and a certificate (for "localhost") made for the occasion.
class TestWebServer {
public:
    // Runs on the connection's thread. The request's url is the path with its query.
    using Handler = std::function<engine::WebResponse(const engine::WebRequest&)>;

    TestWebServer();
    ~TestWebServer();

    // Set handlers before the first request; every other path answers 404.
    void On(std::string path, Handler handler) { handlers_[std::move(path)] = std::move(handler); }
    // Called when half of an answer's body has been sent.
    std::function<void()> halfway;

    std::string Url(const std::string& path) const;
    const std::vector<uint8_t>& Certificate() const { return certificate_; } // DER
    const std::string& TrustFile() const { return trustFile_; }              // PEM, for clients that shall trust it
    std::vector<engine::WebRequest> Requests() const;

private:
    void MakeCertificate();
    void Accept();
    void Serve(int socket);
    bool ReadRequest(ssl_st* connection, std::string& buffer, engine::WebRequest& request);
    bool SendAnswer(ssl_st* connection, const engine::WebRequest& request, const engine::WebResponse& answer);
    engine::WebResponse Answer(const engine::WebRequest& request);

    ssl_ctx_st* context_;
    int listener_;
    int port_ = 0;
    std::vector<uint8_t> certificate_;
    std::string trustFile_;
    std::map<std::string, Handler> handlers_;
    mutable std::mutex mutex_;
    std::vector<engine::WebRequest> requests_;
    std::set<int> sockets_;
    std::vector<std::thread> connections_;
    std::thread accepting_;
};
