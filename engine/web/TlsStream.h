#pragma once

#include "engine/web/Asio.h"
//
#include <boost/asio/buffer.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/beast/core/role.hpp>
#include <functional>
#include <memory>
#include <vector>

namespace boost::asio::ssl {
class context;
}

namespace engine {

/// A TLS connection over TCP, as the network library's HTTP and WebSocket want their streams. They are templates that
/// make everything below them anew for each of their steps; here all steps end in one kind of function.
class TlsStream {
public:
    using Failure = boost::system::error_code;
    using Done = std::function<void(Failure, size_t)>;
    using Tcp = boost::asio::ip::tcp;
    using executor_type = boost::asio::io_context::executor_type;

    TlsStream(boost::asio::io_context& io, boost::asio::ssl::context& tls, Tcp::socket socket);
    ~TlsStream();

    Tcp::socket& Socket();
    /// Its `SSL`.
    void* Native();
    void Handshake(boost::beast::role_type role, Done done);
    void Shutdown(Done done);
    void Close();

    // What the library asks for, in its own words.

    executor_type get_executor() { return io_.get_executor(); }
    template <class Buffers, class Handler>
    void async_read_some(const Buffers& buffers, Handler&& handler) {
        auto begin = boost::asio::buffer_sequence_begin(buffers), end = boost::asio::buffer_sequence_end(buffers);
        Read({begin, end}, Shared(std::forward<Handler>(handler)));
    }
    template <class Buffers, class Handler>
    void async_write_some(const Buffers& buffers, Handler&& handler) {
        auto begin = boost::asio::buffer_sequence_begin(buffers), end = boost::asio::buffer_sequence_end(buffers);
        Write({begin, end}, Shared(std::forward<Handler>(handler)));
    }
    template <class Handler>
    friend void async_teardown(boost::beast::role_type, TlsStream& stream, Handler&& handler) {
        auto shared = std::make_shared<std::decay_t<Handler>>(std::forward<Handler>(handler));
        stream.Shutdown([shared](Failure failure, size_t) { (*shared)(failure); });
    }
    friend void beast_close_socket(TlsStream& stream) { stream.Close(); }

private:
    struct Layers;

    /// The library's handlers can't be copied.
    template <class Handler>
    static Done Shared(Handler&& handler) {
        return [shared = std::make_shared<std::decay_t<Handler>>(std::forward<Handler>(handler))](
                   Failure failure, size_t size) { (*shared)(failure, size); };
    }
    void Read(const std::vector<boost::asio::mutable_buffer>& buffers, Done done);
    void Write(const std::vector<boost::asio::const_buffer>& buffers, Done done);

    boost::asio::io_context& io_;
    std::unique_ptr<Layers> layers_;
};

}
