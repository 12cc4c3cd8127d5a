/*
 * Runs a back end in the current process and, once StartMatchServer is called, a match server as a
 * second app beside it. The port ties them together: the match server reports it, matchPort_ keeps
 * it, and Connect hands it to the phone that is current. Step moves the back end first and then
 * the match server, if there is one.
 */
#include "apps/phone/Servers.h"

#include "apps/phone/Commentator.h"
#include "engine/net/NetworkPeer.h"
#include "game/backend/games/Referee.h"
#include "game/backend/store/StandInReceipts.h"
#include "game/backend/store/StorePurchases.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/match/network/MatchServer.h"

using namespace core;

Servers::Servers(std::string folder, bool showLog, std::function<void(const backend::Sms&)> sendSms)
    : LocalBackend(std::move(folder), {.keyFolder = "build/keys",
                                       .rules = {.asksForUserName = true, .believesVideos = true, .hasTraders = true},
                                       .sendSms = std::move(sendSms)}) {
    (*this)([](backend::Backend& server) {
        server.Get<backend::StorePurchases>().CheckReceiptsWith(std::make_unique<backend::StandInReceipts>());
    });
    GetApp().log.echo = showLog;
    if (showLog) return;
    // With the echo off, this handler is what still prints entries of other types than plain logs.
    listening_ = GetApp().log.OnEntry.Add([](const LogEntry& entry) {
        if (entry.type != LogType::Log) fmt::print(stderr, "{}\n", entry.text);
    });
}

void Servers::StartMatchServer() {
    matchServer_.emplace().log.echo = GetApp().log.echo;
    matchPort_ = (*matchServer_)([] {
        FirebaseManager::Instance()->Initialize();
        GameServices::Init();
        GameServices::RemoteConfig().LoadRemoteConfig("", "");
        SceneObject::Make("Commentator")->Add<Commentator>();
        return match::MatchServer::Start({.port = 0, .gearFolder = "content/server"});
    });
    // A port of 0 in the options leaves the choice open, so 0 as the answer can only mean failure.
    if (matchPort_ == 0) throw std::runtime_error("The match server finds no port.");
    (*this)([this](backend::Backend& server) {
        Network().port = matchPort_;
        server.Get<backend::Referee>().address = server.GetRules().matchServer;
    });
}

void Servers::Connect() const {
    LocalBackend::Connect();
    // A phone that connects before StartMatchServer is not told the match port and has to connect
    // again.
    if (matchServer_) Network().port = matchPort_;
}

void Servers::Step(double seconds) {
    LocalBackend::Step(seconds);
    if (matchServer_) matchServer_->Step(seconds);
}
