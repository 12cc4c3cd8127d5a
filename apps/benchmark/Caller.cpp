/*
 * Drives one client of a match server inside an App of its own, which keeps its session apart from
 * those of other callers in the process. The constructor starts the connection to a room. After
 * that each Step first plays and then advances the app, and a step counter alone decides what is
 * sent.
 */
#include "apps/benchmark/Caller.h"

#include "engine/net/NetworkPeer.h"
#include "game/authentication/MicroGearModel.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/network/Server.h"

using namespace engine;
using match::NetworkManager;

// Lets callers with different offsets act in different steps: with an offset of 80, the count
// starts at 30.
Caller::Caller(const std::string& room, uint16_t port, int offset) : steps_(offset % 50) {
    app_.log.echo = false;
    app_([&] {
        NetworkManager::Register();
        NetworkManager::ConnectionToken->roomName = room;
        Network().port = port;
        NetworkManager::StartClient();
    });
}

void Caller::Step(double seconds) {
    app_([&] { Play(); });
    app_.Step(seconds);
    ++steps_;
}

void Caller::Play() {
    // Until there is a session nothing is sent, though the steps go on counting.
    NetworkManager* session = (*NetworkManager::Instance).Get();
    if (!session) return;
    // Character and gear go out once, ahead of any readiness or hit.
    if (!joined_) {
        character::CharacterModelInfoData champ;
        std::vector<character::MicroGearModel> gear;
        for (const char* name : {"owl_hood", "owl_coat", "owl_boots", "owl_racket"})
            gear.push_back({.templateName = name, .grade = 2});
        champ.SetGameplayGear(gear);
        session->SetConfig(match::GameplayCharacterInfo(champ));
        session->SetGear(champ);
        joined_ = true;
    }
    int turn = steps_ % 100;
    // Asked again every 100 steps until the owner of this object sets isReady; nothing here sets
    // it.
    if (turn == 25 && !isReady) session->PlayerReady(true);
    // The first player hits at turn 0 and the other at turn 50, so their hits alternate as long as
    // both count in step.
    if (turn != (session->FirstPlayer() ? 0 : 50)) return;
    Vec3 stand(-2, 0, 11), ball(-2, 1.2f, 10);
    session->HitBallNew(stand, ball, {ball, {0, 0, -8}}, 0.3f, 1, true, 0.5f, 0.1f, false);
    ++hits;
}
