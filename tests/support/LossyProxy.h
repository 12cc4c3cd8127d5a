#pragma once
// A bad road between one UDP client and its server: it loses, doubles, delays and damages datagrams.

#include <cstdint>
#include <functional>
#include <random>
#include <vector>

class LossyProxy {
public:
    explicit LossyProxy(uint16_t serverPort);
    ~LossyProxy();

    uint16_t Port() const { return port_; }
    void Pump();
    /// The client's network changes: from now on the server sees another address, and the old one is silent.
    void ChangeNetwork();

    int lostPercent = 0, doubledPercent = 0, delayedPercent = 0, damagedPercent = 0;
    /// Is shown every datagram that passes, and may alter it.
    std::function<void(std::vector<uint8_t>&)> change;
    int lost = 0, doubled = 0, delayed = 0, damaged = 0;

private:
    struct Delayed {
        int socket;
        int pumps;
        std::vector<uint8_t> datagram;
    };

    bool Chance(int percent) { return int(random_() % 100) < percent; }
    void Forward(int from, int to);
    void Send(int to, const std::vector<uint8_t>& datagram);

    int clientSide_, serverSide_ = -1;
    uint16_t serverPort_, port_ = 0;
    std::minstd_rand random_{7};
    std::vector<Delayed> delayed_;
};
