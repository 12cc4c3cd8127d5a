#include "apps/phone/Matches.h"

#include "engine/net/NetworkPeer.h"
#include "game/launchpad/BotMatch.h"

using namespace engine;
using gameInteraction::MatchInfo;

MatchInfo AgainstBot(int level) {
    return launchpad::BotMatch::AgainstBot({.userId = "player", .userName = "Robin"}, level);
}

MatchInfo AgainstPerson(uint16_t port, const char* name, const char* opponent) {
    Network().port = port;
    MatchInfo match;
    match.roomName = "court 1";
    match.gameServerAddress = "127.0.0.1";
    match.myInfo = gameInteraction::UserInfo{.userId = name, .userName = name};
    match.opponentArray = {{.userId = opponent, .userName = opponent, .position = 1}};
    return match;
}
