/*
 * Measures two lists of 100 players. The first is the leaderboard that a whole scripted phone
 * opens from a tournament with 100 rivals on its back end. The second is a results' list that is
 * built by hand in a bare app, filled with made-up lines and then moved a little in each of 300
 * frames. The bare app has no launch behind it, so the managers that the list relies on are made
 * first.
 */
#include "apps/benchmark/Standings.h"

#include "apps/benchmark/Figures.h"
#include "apps/phone/Folder.h"
#include "apps/phone/Steps.h"
#include "engine/app/App.h"
#include "engine/device/Device.h"
#include "engine/scene/World.h"
#include "game/backend/games/Events.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/tournament/lobby/TournamentLobbyLeaderboardInfo.h"
#include "game/tournament/spare/TournamentScroller.h"
#include "game/ui/build/Page.h"
#include "game/ui/theme/ThemeManager.h"

using namespace tournament;

namespace {

constexpr int Players = 100, Frames = 300;

std::vector<AsyncTournamentResult> Lines() {
    std::vector<AsyncTournamentResult> lines(Players);
    // The rank goes up inside the score's initializer, and braces are evaluated from left to
    // right, so the fields after it see the new value. The first line gets score 999, rank 1 and
    // 10000 coins; the third gets 997, 3 and 3333.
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
    // Must run inside the app that is passed in, since the objects made here belong to its scene.
    SceneObject::Make()->Add<GameConfigManager>();
    FirebaseManager::Instance()->Initialize();
    GameServices::Init();
    SceneObject::Make()->Add<ThemeManager>();
    auto list = TournamentScroller::Make(MakePage("Standings").body);
    auto lines = Lines();
    // One step before the clock starts keeps the first frame of the new page out of the figure for
    // filling it.
    phone.Step(1.0 / 60);

    double began = Milliseconds();
    // The step that follows is timed along with this call, so layout work left for the next frame
    // is counted too.
    list->PopulateData(lines, Players, false);
    phone.Step(1.0 / 60);
    Print(Milliseconds() - began, "ms", "the frame that fills the results' list of 100 players");

    std::vector<double> frames;
    for (int frame = 0; frame < Frames; ++frame) {
        began = Milliseconds();
        // Position 1 is the top and 0 the bottom. The 300 frames go down evenly, from 1 to 1/300.
        list->scrollView->SetVerticalPosition(1 - static_cast<float>(frame) / Frames);
        phone.Step(1.0 / 60);
        frames.push_back(Milliseconds() - began);
    }
    std::ranges::sort(frames);
    // Sorting has put the frames in order of cost, so the middle one is the median and the last
    // the longest.
    Print(frames[Frames / 2], "ms", "a frame while it scrolls, median");
    Print(frames.back(), "ms", "the longest");
}

/// The one that players see, on the screen before a match.
void MeasureTable() {
    ScriptedPhone phone({}, false);
    phone.Server()([](backend::Backend& backend) {
        Json document = backend::Backend::ReadContent("backend/Events.json");
        // The cup is copied out of the document, which must contain an event of this name. The
        // projection compares each event by its display name alone.
        Json cup = *std::ranges::find(document["events"].Items(), Json("Ace Chase"),
                                      [](const Json& event) { return event["displayName"]; });
        // The count is one more than the rivals, which leaves a place for the player who signs in.
        cup.Set("repetitions", document["every"]["repetitions"]).Set("forcedAsyncPlayerCount", Players + 1);
        // All 100 rivals are set as early and none as late. The object is copied, changed and put
        // back, so its other settings stay.
        cup.Set("rivals", Json(cup["rivals"]).Set("early", Players).Set("late", 0));
        // The cup becomes the only event, so the taps below can't land on another one.
        backend.Get<backend::Events>().Replace(document.Set("events", Json().Add(cup)));
    });
    phone.Use([&] {
        SignInQuietly(phone);
        phone.Tap("Events");
        phone.Tap("i");
        phone.WaitForButton("Leaderboard");
        phone.Rest(1);
        Print(phone.LongestFrameOf([&] { phone.Tap("Leaderboard"), phone.Rest(2); }), "ms",
              "the longest frame while a tournament's table of 100 players opens");
        auto view = FindAll<TournamentLobbyLeaderboardInfo>().at(0)->list->scroll;
        auto scrollThrough = [&] {
            while (view->VerticalPosition() > 0.001f) phone.Scroll(*view, view->ViewSize().y);
        };
        Print(phone.LongestFrameOf(scrollThrough), "ms", "the same while it is scrolled to its end");
    });
}

}

void MeasureStandings() {
    MeasureTable();
    // Declared before the app, so it is destroyed after it and the app's home lasts as long as the
    // app.
    Folder home;
    App phone;
    phone.log.echo = false;
    phone([&] {
        // A relative path: the program has to be started in the folder that holds the content.
        Device::Current->packaged = "content";
        Device::Current->home = home.Path();
        Measure(phone);
    });
}
