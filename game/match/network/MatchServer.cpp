/*
 * Starts the match server within the running app. The template, the gear folder, the port and the
 * limits are set before the network starts, and the registry is told only once that has worked.
 */
#include "game/match/network/MatchServer.h"

#include "game/character/CharacterDataHandler.h"
#include "game/gear/ServerGearLoader.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/network/Server.h"

namespace match {

uint16_t MatchServer::Start(MatchServer settings) {
    NetworkManager::Register();
    character::CharacterDataHandler::SetCharacterOptions(std::make_shared<character::ItemList::element_type>());
    gear::ServerGearLoader::Instance()->folder = settings.gearFolder;
    auto server = SceneObject::Make("Server")->Add<Server>([](Server& made) { made.version.address = "version"; });
    Network().port = settings.port;
    TransportSettings& limits = Network().transport->settings;
    limits.timeout = Server::SecondsUntilGone;
    limits.maxUnconfirmed = 1500; // more than its opponent's phone may say meanwhile
    if (!Network().StartServer()) return 0;
    CustomLogger::Log("Server", Fill("Phones are welcome at port {0}", Network().port));
    if (!settings.registry.empty()) server->StartRoutine(server->ServerPing(settings.registry));
    // Read back from the network instead of the settings, because with port 0 the real number is
    // known only after the start.
    return Network().port;
}

}
