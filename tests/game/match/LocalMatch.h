/*
 * Starts a host, server and client in one process, so that tests of the simulation need no second
 * machine. Services and scene objects come first, then the setup of both champs, then the host;
 * the game is taken from the session after a short run.
 */
#pragma once

#include <memory>

#include "engine/net/NetworkPeer.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/gear/GearAbilityManager.h"
#include "game/match/network/MatchSetup.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/network/Server.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "tests/support/Test.h"

/// A match on one phone, prepared and not yet started, without a scene.
struct LocalMatch {
    // Declared before the game, so it is destroyed after it: this reference to the game is dropped
    // while the app still exists.
    engine::TestApp app;
    std::shared_ptr<match::GameInstance> game;

    LocalMatch() {
        core::GameServices::Init();
        match::NetworkManager::Register();
        engine::SceneObject::Make()->Add<match::Server>();
        engine::SceneObject::Make()->Add<gear::GearAbilityManager>();
        auto champ = [] { return std::make_shared<character::CharacterModelInfoData>(); };
        *match::MatchSetup::Current = {champ(), champ(), true, nullptr};
        EXPECT_TRUE(match::NetworkManager::StartHost());
        app.Run(0.1);
        game = (*match::NetworkManager::Instance)->game;
    }
};
