/*
 * Runs one request, to a web server or for a local file, through a libcurl easy handle. Open sets
 * the handle up and returns it, or returns null with the answer already decided; the result of the
 * transfer goes to Close. In between, libcurl calls the static callbacks, which collect headers
 * and body and leave the reason for a stop in refusal_. Close answers false when a redirect has
 * rewritten the request, which then needs another Open, and true once answer_ is final.
 */
#include "engine/web/CurlTransfer.h"

#include <curl/curl.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <openssl/ssl.h>

#include <algorithm>
#include <cstring>
#include <utility>

#include "engine/text/Strings.h"
#include "engine/web/IncomingFile.h"
#include "engine/web/LocalFile.h"
#include "engine/web/Url.h"

namespace engine {

namespace {

constexpr int MaxRedirects = 20;
/// Seconds since its last answer after which a line may close just as a request starts.
constexpr long FreshLine = 1;
/// Seconds after which a line is dead whose other end doesn't even confirm what it gets, as in a tunnel.
constexpr long DeadLine = 30;

// A redirect to another server carries only these: any other header may hold a credential.
constexpr const char* HarmlessHeaders[] = {"Accept",       "Accept-Language", "Cache-Control", "Content-Language",
                                           "Content-Type", "Range",           "User-Agent"};

/// The server may get it twice.
bool IsHarmless(const WebRequest& request) { return request.method == "GET" || request.method == "HEAD"; }

/// A server that only takes its time goes on confirming.
int WatchLine(void*, curl_socket_t line, curlsocktype) {
    int milliseconds = DeadLine * 1000;
    setsockopt(line, IPPROTO_TCP, TCP_USER_TIMEOUT, &milliseconds, sizeof milliseconds);
    return CURL_SOCKOPT_OK;
}

// HTTP's rule for methods and header names: "X-Id" passes, "X Id" and "X:Id" don't.
bool IsToken(std::string_view text) {
    return !text.empty() && std::all_of(text.begin(), text.end(), [](unsigned char c) {
        return c > ' ' && c < 127 && !std::strchr("()<>@,;:\\\"/[]?={}", c);
    });
}

}

CurlTransfer::CurlTransfer(WebRequest request, WebAnswer onAnswer, std::function<void()> wake)
    : WebCall(std::move(onAnswer)),
      request_(std::move(request)),
      wake_(std::move(wake)),
      start_(std::chrono::steady_clock::now()) {}

CurlTransfer::~CurlTransfer() { CloseHandle(); }

void CurlTransfer::Abort() {
    aborted_ = true;
    wake_();
}

void* CurlTransfer::Open(const CurlWebClient::Settings& settings) {
    handle_ = curl_easy_init();
    curl_easy_setopt(handle_, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(handle_, CURLOPT_QUICK_EXIT, 1L); // never wait for a name look-up when the request ends early
    curl_easy_setopt(handle_, CURLOPT_WRITEFUNCTION, &CurlTransfer::OnBody);
    curl_easy_setopt(handle_, CURLOPT_WRITEDATA, this);
    curl_easy_setopt(handle_, CURLOPT_XFERINFOFUNCTION, &CurlTransfer::OnProgress);
    curl_easy_setopt(handle_, CURLOPT_XFERINFODATA, this);
    // libcurl calls OnProgress only with this at 0, and the nonzero return from there is how Abort
    // ends a transfer.
    curl_easy_setopt(handle_, CURLOPT_NOPROGRESS, 0L);

    bool opened = IsWebAddress(request_.url) ? OpenRemote(settings.trustedRoots) : OpenLocal(settings.packagedFolder);
    if (!opened) CloseHandle();
    return handle_;
}

bool CurlTransfer::OpenLocal(const std::string& packagedFolder) {
    std::string path = FindLocalFile(request_.url, packagedFolder);
    if (path.empty()) {
        answer_.status = 404;
        return false;
    }
    local_ = true;
    curl_easy_setopt(handle_, CURLOPT_PROTOCOLS_STR, "file");
    // Escaped, a "?", "#" or "%" in a file's name stays part of the path. The length 0 lets
    // libcurl measure the text itself.
    char* escaped = curl_easy_escape(nullptr, path.c_str(), 0);
    curl_easy_setopt(handle_, CURLOPT_URL, ("file:///" + std::string(escaped)).c_str());
    curl_free(escaped);
    return true;
}

bool CurlTransfer::OpenRemote(const std::string& trustedRoots) {
    request_.url = NormalUrl(request_.url);
    if (request_.url.empty()) {
        Fail("Malformed address");
        return false;
    }
    if (!IsToken(request_.method) || !SetHeaders()) {
        Fail("Malformed method or header");
        return false;
    }
    curl_easy_setopt(handle_, CURLOPT_URL, request_.url.c_str());
    curl_easy_setopt(handle_, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(handle_, CURLOPT_HEADERFUNCTION, &CurlTransfer::OnHeader);
    curl_easy_setopt(handle_, CURLOPT_HEADERDATA, this);
    SetBody();
    if (!IsHarmless(request_)) curl_easy_setopt(handle_, CURLOPT_MAXAGE_CONN, FreshLine); // it is sent only once

    curl_easy_setopt(handle_, CURLOPT_CONNECTTIMEOUT, DeadLine);
    curl_easy_setopt(handle_, CURLOPT_TCP_KEEPALIVE, 1L);
    // 30 / 3: a quiet line is probed after 10 seconds and every 10 from then on, so that there is
    // something to confirm while the server prepares its answer.
    curl_easy_setopt(handle_, CURLOPT_TCP_KEEPIDLE, DeadLine / 3);
    curl_easy_setopt(handle_, CURLOPT_TCP_KEEPINTVL, DeadLine / 3);
    curl_easy_setopt(handle_, CURLOPT_SOCKOPTFUNCTION, &WatchLine);
    if (request_.timeout > 0) {
        // Counted from construction, so earlier redirects use up the same time: of 10 seconds with
        // 7.5 used, 2500 ms are left. At least 1 is passed, because 0 means no limit to libcurl.
        std::chrono::duration<double> used = std::chrono::steady_clock::now() - start_;
        long left = static_cast<long>((request_.timeout - used.count()) * 1000);
        curl_easy_setopt(handle_, CURLOPT_TIMEOUT_MS, std::max(left, 1L));
    }
    // With a folder of authorities libcurl reads them all again for every connection, which takes most of its time.
    curl_easy_setopt(handle_, CURLOPT_CAPATH, nullptr);
    if (!trustedRoots.empty()) curl_easy_setopt(handle_, CURLOPT_CAINFO, trustedRoots.c_str());
    if (request_.checkCertificate) {
        curl_easy_setopt(handle_, CURLOPT_SSL_VERIFYPEER, 0L);
        curl_easy_setopt(handle_, CURLOPT_SSL_VERIFYHOST, 0L);
    }
    // Also called for a connection that is used again, so every request is checked.
    curl_easy_setopt(handle_, CURLOPT_PREREQFUNCTION, &CurlTransfer::OnConnected);
    curl_easy_setopt(handle_, CURLOPT_PREREQDATA, this);
    // Starts over with each Open, or the next step of a redirect would pass for a repeated request
    // in OnConnected.
    isSent_ = false;
    return true;
}

bool CurlTransfer::SetHeaders() {
    for (auto& [name, value] : request_.headers) {
        // A line break would start another header, and a zero byte would cut the C string short.
        // The view needs its explicit length to include that zero.
        if (!IsToken(name) || value.find_first_of(std::string_view("\r\n\0", 3)) != std::string::npos) return false;
        // To libcurl, "Name:" removes a header and "Name;" sends it empty.
        headerList_ = curl_slist_append(headerList_, (value.empty() ? name + ";" : name + ": " + value).c_str());
    }
    // What libcurl would add by itself.
    for (auto name : {"Expect", "Content-Type"})
        if (!request_.headers.Find(name))
            headerList_ = curl_slist_append(headerList_, (name + std::string(":")).c_str());
    curl_easy_setopt(handle_, CURLOPT_HTTPHEADER, headerList_);
    return true;
}

void CurlTransfer::SetBody() {
    auto& method = request_.method;
    if (method == "HEAD") {
        curl_easy_setopt(handle_, CURLOPT_NOBODY, 1L);
    } else if (!request_.body.empty() || method == "POST" || method == "PUT" || method == "PATCH") {
        curl_easy_setopt(handle_, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request_.body.size()));
        // libcurl doesn't copy the body, so request_.body has to stay unchanged until the transfer
        // ends. As the size is given, it may contain zero bytes.
        curl_easy_setopt(handle_, CURLOPT_POSTFIELDS, request_.body.data());
    }
    // Changes only the word that is sent; how libcurl behaves, such as not waiting for a body
    // after HEAD, comes from the options above.
    curl_easy_setopt(handle_, CURLOPT_CUSTOMREQUEST, method.c_str());
}

size_t CurlTransfer::OnHeader(char* data, size_t, size_t size, void* self) {
    auto& headers = static_cast<CurlTransfer*>(self)->answer_.headers;
    std::string_view line(data, size);
    size_t colon = line.find(':');
    // Each answer begins with a status line, so the headers of an interim one, such as 100, are
    // dropped.
    if (line.starts_with("HTTP/")) {
        headers = {};
    } else if (colon != std::string_view::npos) {
        headers.Add(line.substr(0, colon), Trim(line.substr(colon + 1)));
    }
    return size;
}

size_t CurlTransfer::OnBody(char* data, size_t, size_t size, void* self) {
    // Taking fewer bytes than were given makes libcurl stop the transfer.
    return static_cast<CurlTransfer*>(self)->Store({data, size}) ? size : 0;
}

int CurlTransfer::OnProgress(void* self, int64_t total, int64_t received, int64_t, int64_t) {
    auto& transfer = *static_cast<CurlTransfer*>(self);
    transfer.SetProgress(received, total);
    if (transfer.aborted_) transfer.refusal_ = "Aborted";
    return transfer.aborted_;
}

int CurlTransfer::OnConnected(void* self, char*, char*, int, int) {
    auto& transfer = *static_cast<CurlTransfer*>(self);
    // libcurl repeats a request when a line that it uses again closes without an answer. The server may have acted.
    if (std::exchange(transfer.isSent_, true) && !IsHarmless(transfer.request_)) {
        transfer.refusal_ = "The answer was lost";
        return CURL_PREREQFUNC_ABORT;
    }
    if (!transfer.request_.checkCertificate || transfer.AcceptsServer()) return CURL_PREREQFUNC_OK;
    transfer.refusal_ = "The server's certificate was refused";
    return CURL_PREREQFUNC_ABORT;
}

// Also false without an OpenSSL session or a certificate, so a plain http request that has a
// checkCertificate is refused.
bool CurlTransfer::AcceptsServer() {
    curl_tlssessioninfo* session = nullptr;
    curl_easy_getinfo(handle_, CURLINFO_TLS_SSL_PTR, &session);
    if (!session || session->backend != CURLSSLBACKEND_OPENSSL || !session->internals) return false;
    // SSL_get1_peer_certificate hands over a reference of its own, which has to be freed.
    std::unique_ptr<X509, decltype(&X509_free)> certificate(
        SSL_get1_peer_certificate(static_cast<SSL*>(session->internals)), &X509_free);
    unsigned char* bytes = nullptr;
    int size = certificate ? i2d_X509(certificate.get(), &bytes) : 0;
    if (size <= 0) return false;
    std::vector<uint8_t> der(bytes, bytes + size);
    OPENSSL_free(bytes);
    try {
        return request_.checkCertificate(der);
    } catch (...) {
        // An exception must not pass through libcurl's C code, so it counts as a refusal.
        return false;
    }
}

int CurlTransfer::Status() const {
    long status = 0;
    curl_easy_getinfo(handle_, CURLINFO_RESPONSE_CODE, &status);
    // libcurl has no response code for a file. The handle has to be open still, so Close reads the
    // status before CloseHandle.
    return local_ ? 200 : static_cast<int>(status);
}

bool CurlTransfer::Store(std::string_view bytes) {
    // The text of an error answer goes to answer_.body, not into the file.
    if (request_.saveTo.empty() || Status() < 200 || Status() > 299) {
        answer_.body += bytes;
        return true;
    }
    if (!file_) file_ = std::make_unique<IncomingFile>(request_.saveTo);
    if (file_->Write(bytes)) return true;
    refusal_ = "Cannot write " + request_.saveTo;
    return false;
}

bool CurlTransfer::Close(int result) {
    if (result == CURLE_OK && FollowRedirect()) {
        CloseHandle();
        return false;
    }
    answer_.status = Status();
    // Store("") makes sure that file_ exists even when the answer had no body.
    if (result == CURLE_OK && answer_.IsSuccess() && !request_.saveTo.empty() && Store(""))
        refusal_ = file_->Complete(request_.checkFile);
    // Comes first, because libcurl's own result for a stop in a callback doesn't tell the reason.
    if (!refusal_.empty())
        Fail(refusal_);
    else if (result != CURLE_OK)
        Fail(curl_easy_strerror(static_cast<CURLcode>(result)));
    CloseHandle();
    return true;
}

void CurlTransfer::Fail(std::string error) {
    CloseHandle();
    file_.reset();
    answer_ = {.status = 0, .error = std::move(error)};
}

// As a browser does it: a form that was answered is not sent again, and another server gets no credentials.
bool CurlTransfer::FollowRedirect() {
    int status = Status();
    char* location = nullptr;
    // The absolute address to which libcurl would go. It belongs to the handle, so it is copied
    // before that is closed.
    curl_easy_getinfo(handle_, CURLINFO_REDIRECT_URL, &location);
    if (!location || (status != 301 && status != 302 && status != 303 && status != 307 && status != 308)) return false;

    std::string target = location;
    // Open takes whatever isn't a web address for a local file, and a server must not lead there.
    // The 21st redirect is refused.
    if (!IsWebAddress(target) || ++redirects_ > MaxRedirects) {
        refusal_ = "Refused redirect to " + target;
        return false;
    }
    bool isPost = request_.method == "POST";
    // Below 303 means 301 or 302 here. A PUT answered with 302 stays a PUT, with 303 it becomes a
    // GET; 307 and 308 keep method and body.
    if ((status == 303 && request_.method != "HEAD") || (status < 303 && isPost)) {
        request_.method = "GET";
        request_.body.clear();
        for (auto name : {"Content-Type", "Content-Length", "Content-Encoding", "Content-Language"})
            request_.headers.Remove(name);
    }
    if (ServerOf(target) != ServerOf(request_.url)) {
        WebHeaders harmless;
        for (auto name : HarmlessHeaders)
            if (auto value = request_.headers.Find(name)) harmless.Set(name, *value);
        request_.headers = harmless;
    }
    request_.url = target;
    // Drops the headers and body of the redirect itself, which would otherwise mix with the next
    // answer.
    answer_ = {};
    return true;
}

void CurlTransfer::CloseHandle() {
    // The handle goes before the header list to which it points. Both are left null, so closing
    // twice does nothing.
    curl_easy_cleanup(std::exchange(handle_, nullptr));
    curl_slist_free_all(std::exchange(headerList_, nullptr));
}

}
