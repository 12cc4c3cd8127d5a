// What a match server costs: a flight, a room's step, and how many rooms fit one core. Or what a frame costs, or
// the start of the app, or its matches.

#include <cstdlib>
#include <filesystem>

#include "apps/benchmark/Accounts.h"
#include "apps/benchmark/Battles.h"
#include "apps/benchmark/Caller.h"
#include "apps/benchmark/EventFilter.h"
#include "apps/benchmark/EventList.h"
#include "apps/benchmark/Frames.h"
#include "apps/benchmark/Guidance.h"
#include "apps/benchmark/Inventory.h"
#include "apps/benchmark/Lobby.h"
#include "apps/benchmark/Market.h"
#include "apps/benchmark/Screens.h"
#include "apps/benchmark/Shop.h"
#include "apps/benchmark/Standings.h"
#include "apps/benchmark/StartUp.h"
#include "apps/benchmark/StoryMap.h"
#include "apps/phone/Folder.h"
#include "engine/app/App.h"
#include "engine/device/Device.h"
#include "engine/device/FileHandles.h"
#include "engine/net/NetworkPeer.h"
#include "engine/scene/World.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/match/network/MatchServer.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/Flight.h"
#include "game/match/simulation/GameInstance.h"

using namespace core;

namespace {

// Readings are only ever subtracted from each other here, so the clock's starting point doesn't
// matter.
double CpuSeconds() { return ScriptedPhone::ThreadMilliseconds() / 1000; }

/// In microseconds.
double MeasureFlight() {
    // The sideways value i % 5 runs through 0 to 4, so five different flights are averaged, 4000
    // times each.
    constexpr int flights = 20000;
    size_t steps = 0;
    double before = CpuSeconds();
    for (int i = 0; i < flights; ++i)
        steps +=
            match::ComputeFlight({0, 1, 12}, {static_cast<float>(i % 5), 6, -14}, {.gravity = -10}).positions.size();
    // Seconds become microseconds for one flight: 0.5 s for all 20000 would print as 25 us. The
    // step count beside it is a whole-number division, which drops the fraction.
    double flight = (CpuSeconds() - before) * 1e6 / flights;
    fmt::print("{:8.2f} us  a flight of {} steps\n", flight, steps / flights);
    return flight;
}

// Has to run inside the server's App, as both callers do, because it sets up the current device
// first and the services after that. The content path must be absolute, since main has already
// changed the working directory, which becomes the device's home. Returns the port that the server
// got, for the phones to call.
uint16_t StartServer(const std::string& content) {
    Device::Current->packaged = content;
    Device::Current->home = std::filesystem::current_path();
    FirebaseManager::Instance()->Initialize();
    GameServices::Init();
    GameServices::RemoteConfig().LoadRemoteConfig("", "");
    return match::MatchServer::Start({.port = 0, .gearFolder = content + "/server"});
}

/// The server's work for a phone that names a room of its own, while so many other rooms stand.
void MeasureNewRooms(const std::string& content) {
    constexpr int measured = 200;
    App server;
    server.log.echo = false;
    server([&] { StartServer(content); });
    int rooms = 0;
    // The room counter lives outside this lambda and is never reset, so no room name or peer id
    // comes up twice in the whole measurement.
    auto open = [&](int count) {
        for (int i = 0; i < count; ++i) {
            // Doubled braces are fmt's escape for single ones: room 7 sends {"roomName": "7"}.
            std::string token = fmt::format(R"({{"roomName": "{}"}})", ++rooms);
            Network().OnApproval(static_cast<PeerId>(rooms), Bytes(token.begin(), token.end()));
        }
    };
    for (int others : {0, 2000, 6000}) {
        // Only tops up to the wanted number, outside the timing. The first round leaves 200 rooms,
        // so the second adds 1800 to reach 2000; after its own 200 the third adds 3800 to reach
        // 6000.
        server([&] { open(others - rooms); });
        double before = CpuSeconds();
        server([&] { open(measured); });
        fmt::print("{:8.2f} us  a new room beside {} others\n", (CpuSeconds() - before) * 1e6 / measured, others);
    }
}

int RoomsInPlay() {
    // A session may not have a ball yet, so that is tested before the ball is asked for its state.
    auto inPlay = [](const auto& session) { return session->game->ball && session->game->ball->InPlay(); };
    return static_cast<int>(std::ranges::count_if(FindAll<match::NetworkManager>(), inPlay));
}

/// Every phone is an app of its own with a socket of its own; only the server's time counts.
void MeasureRooms(int rooms, int seconds, const std::string& content, double flight) {
    App server;
    server.log.echo = false;
    uint16_t port = server([&] { return StartServer(content); });
    std::vector<std::unique_ptr<Caller>> phones;
    constexpr double step = 0.02;
    // Steps the server and then each phone by the same 0.02 s, so that both sides stay in step.
    // The clock is read only around the server's step; the phones' work is left out of the sum.
    auto run = [&](int steps) {
        double cpu = 0;
        for (int i = 0; i < steps; ++i) {
            double before = CpuSeconds();
            server.Step(step);
            cpu += CpuSeconds() - before;
            for (auto& phone : phones) phone->Step(step);
        }
        return cpu;
    };
    for (int room = 0; room < rooms; ++room) {
        for (int side = 0; side < 2; ++side)
            phones.push_back(std::make_unique<Caller>(std::to_string(room), port, room));
        // One step after rooms 0, 20, 40 and so on lets the server take in new phones in small
        // groups while the rest are still being made.
        if (room % 20 == 0) run(1);
    }
    // Each round is 50 steps of 0.02 s, one simulated second. Waiting ends early once all rooms
    // play, and after 30 rounds at the latest.
    for (int second = 0; second < 30 && server(RoomsInPlay) < rooms; ++second) run(50);
    // From here on the figures count only rooms that are really in play; at least 1 keeps the
    // divisions below valid.
    rooms = std::max(1, server(RoomsInPlay));
    for (auto& phone : phones) phone->isReady = true;
    int hits = 0;
    // The old totals are subtracted before the run and the new ones added after it, which leaves
    // just the hits of the measured time.
    for (auto& phone : phones) hits -= phone->hits;
    double cpu = run(seconds * 50);
    for (auto& phone : phones) hits += phone->hits;
    // For example, 5 s of server time over 10 simulated seconds is a share of 0.5. With 2000 rooms
    // that is 0.5 * 1e6 / 50 / 2000 = 5 us a room's step, and 2000 / 0.5 = 4000 rooms for one
    // core.
    double share = cpu / seconds, roomStep = share * 1e6 / 50 / rooms;
    fmt::print("{:8.2f} us  a step of a room in play ({:.2f} flights), with {:.2f} hits a second\n", roomStep,
               roomStep / flight, static_cast<double>(hits) / seconds / rooms);
    fmt::print("{:8.1f} %   of a core for {} rooms at 50 steps a second; {:.0f} rooms fit one core\n", share * 100,
               rooms, rooms / share);
}

}

// The try block spans the whole function, so a standard exception from a measurement ends as a
// message on stderr and exit status 1.
int main(int count, char** words) try {
    constexpr std::pair<std::string_view, void (*)()> subjects[] = {
        {"screen", &MeasureFrames},   {"screens", &MeasureScreens},     {"events", &MeasureEventFilter},
        {"list", &MeasureEventList},  {"standings", &MeasureStandings}, {"start", &MeasureStartUp},
        {"matches", &MeasureBattles}, {"map", &MeasureStoryMap},        {"lobby", &MeasureLobby},
        {"tour", &MeasureTour},       {"accounts", &MeasureAccounts},   {"inventory", &MeasureInventory},
        {"market", &MeasureMarket},   {"shop", &MeasureShop},           {"guidance", &MeasureGuidance}};
    // Line buffering makes each figure appear as soon as it is printed, even when the output goes
    // to a pipe or a file.
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    for (auto [name, measure] : subjects)
        if (count == 2 && words[1] == name) return measure(), 0;
    // LaunchInNewProcess starts the program in this form, with the phone's home, the back end's
    // folder and the starting time.
    if (count == 5 && words[1] == std::string_view("launch")) {
        MeasureLaunch(words[2], words[3], words[4]);
        return 0;
    }
    // A word that matched no subject becomes 0 in atoi, so it fails the check below and shows the
    // usage.
    int rooms = count > 1 ? std::atoi(words[1]) : 2000, seconds = count > 2 ? std::atoi(words[2]) : 10;
    if (count > 3 || rooms < 1 || seconds < 1) {
        std::fputs(
            "benchmark [rooms (2000)] [seconds (10)]\nbenchmark "
            "screen|screens|events|list|standings|start|lobby|matches|map|tour|accounts|inventory|market|shop|"
            "guidance\n",
            stderr);
        return 2;
    }
    RaiseFileHandleLimit(); // a socket for each phone, a log for each room

    // Taken before the working directory changes; a relative path would no longer lead to the
    // content afterwards.
    std::string content = std::filesystem::current_path() / "content";
    Folder folder;
    std::filesystem::current_path(folder.Path());
    double flight = MeasureFlight();
    MeasureNewRooms(content);
    MeasureRooms(rooms, seconds, content, flight);
} catch (const std::exception& failure) {
    fmt::print(stderr, "{}\n", failure.what());
    return 1;
}
