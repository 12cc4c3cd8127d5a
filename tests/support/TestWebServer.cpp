/*
 * Answers HTTPS requests on a loopback port, with one thread that accepts and one for each
 * connection. `Serve` reads requests in turn, `Answer` records each and looks up its handler, and
 * `SendAnswer` writes the result in two halves. `mutex_` guards the open sockets and the recorded
 * requests, which several threads touch. The destructor wakes the blocked threads by shutting
 * their sockets down, and frees the shared context only after all have been joined.
 */
#include "tests/support/TestWebServer.h"

#include <netinet/in.h>
#include <openssl/ssl.h>
#include <signal.h>
#include <sys/socket.h>
#include <unistd.h>

#include <stdexcept>

#include "engine/crypto/Certificate.h"

using engine::WebRequest;
using engine::WebResponse;

TestWebServer::TestWebServer()
    : context_(SSL_CTX_new(TLS_server_method())), listener_(socket(AF_INET, SOCK_STREAM, 0)) {
    // Writing to a connection that the client has dropped would otherwise end the whole process.
    // This holds for the process, not just for this server.
    signal(SIGPIPE, SIG_IGN);
    MakeCertificate();
    sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    auto raw = reinterpret_cast<sockaddr*>(&address);
    // Port 0 lets the system pick a free one; `getsockname` then writes the choice back into
    // `address`.
    if (bind(listener_, raw, size) != 0 || listen(listener_, 1024) != 0 || getsockname(listener_, raw, &size) != 0)
        throw std::runtime_error("The test server cannot listen");
    port_ = ntohs(address.sin_port);
    accepting_ = std::thread([this] { Accept(); });
}

TestWebServer::~TestWebServer() {
    // This makes the blocked `accept` fail, which ends its loop. Joining that thread first means
    // that no connection is added while the rest are being ended.
    shutdown(listener_, SHUT_RDWR);
    accepting_.join();
    {
        std::lock_guard lock(mutex_);
        for (int socket : sockets_) shutdown(socket, SHUT_RDWR);
    }
    // The lock must be free by now, since each `Serve` takes it before it returns.
    for (auto& connection : connections_) connection.join();
    close(listener_);
    unlink(trustFile_.c_str());
    SSL_CTX_free(context_);
}

std::string TestWebServer::Url(const std::string& path) const {
    return "https://localhost:" + std::to_string(port_) + path;
}

std::vector<WebRequest> TestWebServer::Requests() const {
    std::lock_guard lock(mutex_);
    return requests_;
}

void TestWebServer::MakeCertificate() {
    auto key = engine::PrivateKey::NewEllipticCurve();
    auto [der, pem] = engine::MakeCertificate(key, "localhost");
    certificate_ = der;

    trustFile_ = "/tmp/test-server.XXXXXX";
    FILE* file = fdopen(mkstemp(trustFile_.data()), "w");
    fputs(pem.c_str(), file);
    fclose(file);

    SSL_CTX_use_certificate_ASN1(context_, static_cast<int>(der.size()), der.data());
    SSL_CTX_use_PrivateKey(context_, key.Native());
}

void TestWebServer::Accept() {
    for (int socket; (socket = accept(listener_, nullptr, nullptr)) >= 0;) {
        std::lock_guard lock(mutex_);
        sockets_.insert(socket);
        connections_.emplace_back([this, socket] { Serve(socket); });
    }
}

void TestWebServer::Serve(int socket) {
    SSL* connection = SSL_new(context_);
    SSL_set_fd(connection, socket);
    if (SSL_accept(connection) == 1) {
        std::string buffer;
        // The buffer outlives a single request because a read may already hold the start of the
        // next. The request is emptied each time, or headers would pile up.
        for (WebRequest request; ReadRequest(connection, buffer, request); request = {})
            if (!SendAnswer(connection, request, Answer(request))) break;
    }
    SSL_free(connection);
    std::lock_guard lock(mutex_);
    // Erased and closed under one lock, so the destructor cannot shut down a number that the
    // system has given to another socket.
    sockets_.erase(socket);
    close(socket);
}

bool TestWebServer::ReadRequest(SSL* connection, std::string& buffer, WebRequest& request) {
    auto readMore = [&] {
        char part[16384];
        int size = SSL_read(connection, part, sizeof part);
        if (size > 0) buffer.append(part, size);
        return size > 0;
    };
    size_t end;
    while ((end = buffer.find("\r\n\r\n")) == std::string::npos)
        if (!readMore()) return false;

    size_t line = buffer.find("\r\n"), space = buffer.find(' ');
    request.method = buffer.substr(0, space);
    request.url = buffer.substr(space + 1, buffer.find(' ', space + 1) - space - 1);
    // `line` is the line break before the next header. The last header's break is where the blank
    // line was found, at `end`, so the loop stops there, and does not start if there are no
    // headers.
    while (line < end) {
        size_t start = line + 2, colon = buffer.find(':', start), value = buffer.find_first_not_of(' ', colon + 1);
        line = buffer.find("\r\n", start);
        request.headers.Add(buffer.substr(start, colon - start), buffer.substr(value, line - value));
    }
    auto length = request.headers.Find("Content-Length");
    size_t size = length ? std::stoul(*length) : 0;
    // Only now, as the positions above count from the buffer's start. What remains is the body,
    // perhaps with a part of the next request.
    buffer.erase(0, end + 4);
    while (buffer.size() < size)
        if (!readMore()) return false;
    request.body = buffer.substr(0, size);
    buffer.erase(0, size);
    return true;
}

WebResponse TestWebServer::Answer(const WebRequest& request) {
    {
        std::lock_guard lock(mutex_);
        requests_.push_back(request);
    }
    // "/a?b=1" finds the handler for "/a". It runs without the lock, so it may call `Requests()`
    // or take its time without holding up other connections.
    auto handler = handlers_.find(request.url.substr(0, request.url.find('?')));
    return handler == handlers_.end() ? WebResponse{.status = 404} : handler->second(request);
}

bool TestWebServer::SendAnswer(SSL* connection, const WebRequest& request, const WebResponse& answer) {
    auto send = [&](std::string_view bytes) {
        // An empty piece counts as sent, because `SSL_write` has no defined result for zero bytes.
        return bytes.empty() || SSL_write(connection, bytes.data(), static_cast<int>(bytes.size())) > 0;
    };
    std::string head = "HTTP/1.1 " + std::to_string(answer.status) + " Answer\r\n";
    for (auto& [name, value] : answer.headers) head += name + ": " + value + "\r\n";
    head += "Content-Length: " + std::to_string(answer.body.size()) + "\r\n\r\n";
    if (request.method == "HEAD") return send(head);

    std::string_view body = answer.body;
    // Five bytes go out as two and three. The header has already promised all five, so `halfway`
    // finds the client still waiting for the rest.
    if (!send(head) || !send(body.substr(0, body.size() / 2))) return false;
    if (halfway) halfway();
    return send(body.substr(body.size() / 2));
}
