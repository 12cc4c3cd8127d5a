#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/web/WebClient.h"

namespace engine {

/// The real network, on a thread of its own. Requests still running when the client goes are answered as failures.
class CurlWebClient : public WebClient {
public:
    struct Settings {
        std::string packagedFolder; // the files shipped with the app
        std::string trustedRoots;   // PEM file of certificate authorities; empty: those of the system
    };

    explicit CurlWebClient(Settings settings = {});
    ~CurlWebClient() override;

    std::shared_ptr<WebCall> Send(WebRequest request, WebAnswer onAnswer = {}) override;
    /// A request waits for its answer.
    bool IsBusy() const;

private:
    class Worker;
    std::shared_ptr<Worker> worker_;
    std::vector<std::weak_ptr<WebCall>> calls_;
};

}
