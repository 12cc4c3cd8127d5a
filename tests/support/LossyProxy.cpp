/*
 * Carries UDP datagrams between a client and a server on the loopback address, with one socket
 * towards each. Nothing moves until `Pump`, which takes what has arrived on both sides and then
 * counts down the delayed datagrams. The chances come from a generator with a fixed seed, so the
 * same traffic in the same order meets the same fate.
 */
#include "tests/support/LossyProxy.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <stdexcept>
#include <utility>

namespace {

sockaddr_in Local(uint16_t port) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    address.sin_port = htons(port);
    return address;
}

}

LossyProxy::LossyProxy(uint16_t serverPort)
    : clientSide_(socket(AF_INET, SOCK_DGRAM | SOCK_NONBLOCK, 0)), serverPort_(serverPort) {
    // With port 0 the system picks a free one, and `getsockname` then tells which.
    auto any = Local(0);
    socklen_t size = sizeof any;
    if (bind(clientSide_, (sockaddr*)&any, size) != 0 || getsockname(clientSide_, (sockaddr*)&any, &size) != 0)
        throw std::runtime_error("no socket for the proxy");
    port_ = ntohs(any.sin_port);
    ChangeNetwork();
}

void LossyProxy::ChangeNetwork() {
    // The first call comes from the constructor, when `serverSide_` is still -1 and there is
    // nothing to close.
    int old = std::exchange(serverSide_, socket(AF_INET, SOCK_DGRAM | SOCK_NONBLOCK, 0));
    auto server = Local(serverPort_);
    if (connect(serverSide_, (sockaddr*)&server, sizeof server) != 0) throw std::runtime_error("no way to the server");
    // Delayed datagrams on their way to the server must leave by the new socket, as the old number
    // is about to be closed.
    for (Delayed& late : delayed_)
        if (late.socket == old) late.socket = serverSide_;
    if (old >= 0) close(old); // last, or the new one could have its number
}

LossyProxy::~LossyProxy() {
    close(clientSide_);
    close(serverSide_);
}

void LossyProxy::Pump() {
    Forward(clientSide_, serverSide_);
    Forward(serverSide_, clientSide_);
    // Runs after both `Forward` calls, so a datagram that was just delayed by 1 still leaves in
    // this `Pump`, behind the others; one delayed by 20 leaves 19 pumps later.
    for (auto& late : delayed_)
        if (--late.pumps == 0) Send(late.socket, late.datagram);
    std::erase_if(delayed_, [](const Delayed& late) { return late.pumps <= 0; });
}

void LossyProxy::Forward(int from, int to) {
    // Larger than any UDP datagram, so none is cut short.
    std::vector<uint8_t> datagram(65536);
    sockaddr_in sender{};
    socklen_t size = sizeof sender;
    ssize_t length;
    // The sockets don't block: -1 means that nothing is waiting and ends the loop. A length of 0
    // is an empty datagram and passes on.
    while ((length = recvfrom(from, datagram.data(), datagram.size(), 0, (sockaddr*)&sender, &size)) >= 0) {
        // Connecting also gives `send` its destination for the way back to the client.
        if (from == clientSide_) connect(clientSide_, (sockaddr*)&sender, size); // the first one to speak stays
        std::vector<uint8_t> copy(datagram.begin(), datagram.begin() + length);
        if (change) change(copy);
        // Loss is decided first, so a lost datagram is in none of the other counts.
        if (Chance(lostPercent)) {
            ++lost;
            continue;
        }
        if (Chance(damagedPercent) && length > 0) {
            ++damaged;
            for (int i = 0; i < 3; ++i) copy[random_() % length] = uint8_t(random_());
            if (Chance(30)) copy.resize(random_() % length);
        }
        // The extra copy leaves at once, while the other one may still be delayed.
        if (Chance(doubledPercent)) {
            ++doubled;
            Send(to, copy);
        }
        if (Chance(delayedPercent)) {
            ++delayed;
            delayed_.push_back({to, 1 + int(random_() % 20), copy});
        } else {
            Send(to, copy);
        }
    }
}

void LossyProxy::Send(int to, const std::vector<uint8_t>& datagram) { send(to, datagram.data(), datagram.size(), 0); }
