#pragma once

#include <cstdint>
#include <string>

namespace match {

/// The dedicated match server as a whole. It runs in the current app, which steps it: a program of its own, or beside
/// two phones in one process.
///
///     App server;
///     uint16_t port = server([] { return MatchServer::Start({.port = 0}); });
///
/// Two phones that name the same room play one match:
///
///     NetworkManager::ConnectionToken->roomName = "court 1";
///     Network().port = port;
///     Server::ConnectToPvPServer("127.0.0.1");
struct MatchServer {
    /// 0: any free one.
    uint16_t port = 7777;
    /// Where match servers are listed; none when empty.
    std::string registry;
    /// Has the gear that the character service doesn't give, in three files.
    std::string gearFolder = ".";

    /// The port, or 0 when it is taken.
    static uint16_t Start(MatchServer settings);
};

}
