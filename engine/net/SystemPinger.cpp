/*
 * Times round trips to a host, each series on its own thread, from which the listener is called.
 * The name is looked up once; then a ping goes out over ICMP or, where no such socket can be had,
 * as a TCP connect. The pauses and the waits for answers are spent in poll, which also watches an
 * eventfd, so that a stop cuts them short.
 */
#include "engine/net/SystemPinger.h"

#include <netdb.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <unistd.h>

namespace engine {

Global<std::shared_ptr<Pinger>> Pinger::Current{
    []() -> std::shared_ptr<Pinger> { return std::make_shared<SystemPinger>(); }};

namespace {

constexpr const char* KnockedPort = "443";

struct Descriptor {
    explicit Descriptor(int number) : number(number) {}
    Descriptor(const Descriptor&) = delete;
    ~Descriptor() {
        if (number >= 0) close(number);
    }
    const int number;
};

/// One series. Every wait ends early when its thread is told to stop.
class Run {
public:
    // Keeps only a reference to the series, which must outlive it; in Start that is the copy in
    // the thread's function.
    Run(const Pinger::Series& series, std::stop_token stop) : series_(series), stop_(std::move(stop)) {}

    void ReportTo(PingListener& listener) {
        addrinfo hints{.ai_socktype = SOCK_STREAM}, *found = nullptr;
        if (int failure = getaddrinfo(series_.host.c_str(), KnockedPort, &hints, &found))
            return listener.onPingException(gai_strerror(failure), 0);
        std::unique_ptr<addrinfo, decltype(&freeaddrinfo)> host(found, &freeaddrinfo);
        // Nobody reads the eventfd, so once written it stays readable and every later wait ends at
        // once too.
        std::stop_callback wake(stop_, [this] { eventfd_write(stopped_.number, 1); });
        for (int index = 0; index < series_.count; ++index) {
            // poll ignores a negative descriptor, which makes this a pause that only a stop can
            // shorten.
            if (index > 0) Await(-1, 0, series_.delayMs);
            auto began = std::chrono::steady_clock::now();
            bool answered = Ping(*host);
            int64_t took = (std::chrono::steady_clock::now() - began) / std::chrono::milliseconds(1);
            // A stop ends the wait early, which would otherwise be reported as a missing answer.
            if (stop_.stop_requested()) return;
            listener.onPing(answered ? std::max<int64_t>(took, 1) : -1, index);
        }
    }

private:
    // True when the descriptor has something to tell, an error included; false after the time or a
    // stop. A negative time would let poll wait forever, hence at least 0.
    bool Await(int descriptor, short events, int milliseconds) const {
        pollfd watched[] = {{descriptor, events}, {stopped_.number, POLLIN}};
        poll(watched, std::size(watched), std::max(milliseconds, 0));
        return watched[0].revents != 0;
    }

    // On such a socket the system fills in the checksum and the id, and passes on only the answer.
    bool Ping(const addrinfo& host) const {
        bool isV4 = host.ai_family == AF_INET;
        Descriptor icmp(socket(host.ai_family, SOCK_DGRAM | SOCK_NONBLOCK | SOCK_CLOEXEC,
                               isV4 ? int{IPPROTO_ICMP} : int{IPPROTO_ICMPV6}));
        if (icmp.number < 0) return Knock(host);
        constexpr uint8_t EchoRequest4 = 8, EchoRequest6 = 128;
        uint8_t packet[8] = {isV4 ? EchoRequest4 : EchoRequest6};
        return sendto(icmp.number, packet, sizeof packet, 0, host.ai_addr, host.ai_addrlen) > 0 &&
               Await(icmp.number, POLLIN, series_.timeoutMs) && recv(icmp.number, packet, sizeof packet, 0) > 0;
    }

    bool Knock(const addrinfo& host) const {
        Descriptor tcp(socket(host.ai_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0));
        int failure = connect(tcp.number, host.ai_addr, host.ai_addrlen) == 0 ? 0 : errno;
        socklen_t size = sizeof failure;
        // A connect under way shows its outcome in SO_ERROR once the socket is writable. After a
        // time-out the failure stays EINPROGRESS, which counts as no answer.
        if (failure == EINPROGRESS && Await(tcp.number, POLLOUT, series_.timeoutMs))
            getsockopt(tcp.number, SOL_SOCKET, SO_ERROR, &failure, &size);
        return failure == 0 || failure == ECONNREFUSED;
    }

    const Pinger::Series& series_;
    std::stop_token stop_;
    Descriptor stopped_{eventfd(0, EFD_CLOEXEC)};
};

}

// Removing a finished worker joins its thread, which has little left to do after setting the flag.
// The thread keeps a reference to that flag, so workers must not move in memory: a list grants
// that.
void SystemPinger::Start(Series series, std::shared_ptr<PingListener> listener) {
    workers_.remove_if([](const Worker& worker) { return worker.done.load(); });
    Worker& worker = workers_.emplace_back();
    worker.thread = App::Current().StartThread([series, listener, &done = worker.done](std::stop_token stop) {
        Run(series, stop).ReportTo(*listener);
        done = true;
    });
}

}
