#pragma once

#include <atomic>
#include <chrono>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/web/CurlWebClient.h"

struct curl_slist;

namespace engine {

class IncomingFile;

/// One request of CurlWebClient with all its redirects. Everything but Abort runs on the web thread.
class CurlTransfer : public WebCall {
public:
    CurlTransfer(WebRequest request, WebAnswer onAnswer, std::function<void()> wake);
    ~CurlTransfer() override;

    void Abort() override;

    /// The libcurl handle to run next; none when the request cannot be sent.
    void* Open(const CurlWebClient::Settings& settings);
    /// Takes the handle's result. False when a redirect asks for another round.
    bool Close(int result);
    void Fail(std::string error);

    /// On the main thread, once the web thread has let go.
    void Deliver() { Finish(std::move(answer_)); }

private:
    static size_t OnHeader(char* data, size_t, size_t size, void* self);
    static size_t OnBody(char* data, size_t, size_t size, void* self);
    static int OnProgress(void* self, int64_t total, int64_t received, int64_t, int64_t);
    static int OnConnected(void* self, char*, char*, int, int);

    bool OpenLocal(const std::string& packagedFolder);
    bool OpenRemote(const std::string& trustedRoots);
    bool SetHeaders();
    void SetBody();
    bool AcceptsServer();
    bool Store(std::string_view bytes);
    bool FollowRedirect();
    int Status() const;
    void CloseHandle();

    WebRequest request_;
    WebResponse answer_;
    std::function<void()> wake_;
    std::atomic<bool> aborted_ = false;
    std::chrono::steady_clock::time_point start_;
    void* handle_ = nullptr;
    curl_slist* headerList_ = nullptr;
    std::unique_ptr<IncomingFile> file_;
    std::string refusal_; // why we ended it ourselves
    bool local_ = false;
    bool isSent_ = false;
    int redirects_ = 0;
};

}
