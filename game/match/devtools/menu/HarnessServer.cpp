/*
 * Starts the match server when the component starts, and turns the result into the sign's text;
 * port 0 means failure.
 */
#include "game/match/devtools/menu/HarnessServer.h"

#include "game/match/network/MatchServer.h"

namespace match {

void HarnessServer::OnStart() {
    uint16_t port = MatchServer::Start({.gearFolder = "content/server"});
    sign->text = port ? Fill("Phones are welcome at port {0}. Two that come play each other.", port)
                      : "The port is taken: another match server runs on this machine.";
}

}
