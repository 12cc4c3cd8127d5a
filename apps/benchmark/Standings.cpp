#include "apps/benchmark/Standings.h"

#include "apps/benchmark/Figures.h"
#include "apps/phone/Folder.h"
#include "engine/app/App.h"
#include "engine/device/Device.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/tournament/lists/TournamentScroller.h"
#include "game/ui/build/Page.h"
#include "game/ui/theme/ThemeManager.h"

using namespace tournament;

namespace {

constexpr int Players = 100, Frames = 300;

std::vector<AsyncTournamentResult> Lines() {
    std::vector<AsyncTournamentResult> lines(Players);
    for (int rank = 0; AsyncTournamentResult & line : lines) {
        line = {.UserModel = authentication::LeanUser(),
                .Score = 1000 - ++rank,
                .State = battle::PlayerState::ENDED,
                .Rank = rank,
                .VirtualRewards = {{10'000 / rank, "COINS"}}};
        line.UserModel->UserId = line.UserModel->UserName = fmt::format("Player {}", rank);
    }
    return lines;
}

void Measure(App& phone) {
    SceneObject::Make()->Add<GameConfigManager>();
    FirebaseManager::Instance()->Initialize();
    GameServices::Init();
    SceneObject::Make()->Add<ThemeManager>();
    auto list = TournamentScroller::Make(MakePage("Standings").body);
    auto lines = Lines();
    phone.Step(1.0 / 60);

    double began = Milliseconds();
    list->PopulateData(lines, Players, false);
    phone.Step(1.0 / 60);
    Print(Milliseconds() - began, "ms", "the frame that fills a list of 100 players");

    std::vector<double> frames;
    for (int frame = 0; frame < Frames; ++frame) {
        began = Milliseconds();
        list->scrollView->SetVerticalPosition(1 - static_cast<float>(frame) / Frames);
        phone.Step(1.0 / 60);
        frames.push_back(Milliseconds() - began);
    }
    std::ranges::sort(frames);
    Print(frames[Frames / 2], "ms", "a frame while it scrolls, median");
    Print(frames.back(), "ms", "the longest");
}

}

void MeasureStandings() {
    Folder home;
    App phone;
    phone.log.echo = false;
    phone([&] {
        Device::Current->packaged = "content";
        Device::Current->home = home.Path();
        Measure(phone);
    });
}
