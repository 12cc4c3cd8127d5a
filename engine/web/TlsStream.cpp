/*
 * Carries out the TLS operations with an ssl::stream over a TCP socket. The header's templates
 * wrap the library's handlers into a Done and call Read, Write or Shutdown here.
 */
#include "engine/web/TlsStream.h"

#include <boost/asio/ssl.hpp>

namespace engine {

namespace ssl = boost::asio::ssl;

// Defined here so that the header needs no ssl::stream.
struct TlsStream::Layers {
    ssl::stream<Tcp::socket> stream;
};

TlsStream::TlsStream(boost::asio::io_context& io, ssl::context& tls, Tcp::socket socket)
    : io_(io), layers_(new Layers{{std::move(socket), tls}}) {}

// Has to stand where Layers is complete, as unique_ptr deletes it.
TlsStream::~TlsStream() = default;

TlsStream::Tcp::socket& TlsStream::Socket() { return layers_->stream.next_layer(); }
void* TlsStream::Native() { return layers_->stream.native_handle(); }

void TlsStream::Handshake(boost::beast::role_type role, Done done) {
    bool isClient = role == boost::beast::role_type::client;
    layers_->stream.async_handshake(isClient ? ssl::stream_base::client : ssl::stream_base::server,
                                    [done = std::move(done)](Failure failure) { done(failure, 0); });
}

void TlsStream::Shutdown(Done done) {
    layers_->stream.async_shutdown([done = std::move(done)](Failure failure) { done(failure, 0); });
}

void TlsStream::Close() {
    // Taking the error code keeps close from throwing.
    Failure ignored;
    Socket().close(ignored);
}

void TlsStream::Read(const std::vector<boost::asio::mutable_buffer>& buffers, Done done) {
    // May complete with fewer bytes than the buffers hold; Done gets the actual count.
    layers_->stream.async_read_some(buffers, std::move(done));
}

void TlsStream::Write(const std::vector<boost::asio::const_buffer>& buffers, Done done) {
    layers_->stream.async_write_some(buffers, std::move(done));
}

}
