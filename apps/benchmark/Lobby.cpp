/*
 * Measures the longest frame while the lobby opens, three times on one phone: for a new player,
 * for the same player on his return, and with 50 contests on offer. The last round goes on to the
 * contest page and prints its longest frame while building and the cost of a frame afterwards.
 */
#include "apps/benchmark/Lobby.h"

#include "apps/benchmark/Figures.h"
#include "apps/benchmark/ManyEvents.h"
#include "apps/phone/Steps.h"
#include "engine/scene/World.h"
#include "game/launchpad/contest/ContestTab.h"
#include "game/ui/panel/PanelManager.h"

using namespace launchpad;

namespace {

constexpr int Contests = 50;

/// From the frame in which it is made.
void MeasureOpening(ScriptedPhone& phone, const char* what) {
    phone.WaitFor("the lobby", [] { return PanelManager::CheckAvailability(PanelType::LaunchpadPanel); });
    // The frame that made the lobby is already over when WaitFor returns, and LongestFrameOf sees
    // only those that follow. Its cost is therefore read at once, before another frame replaces
    // it.
    double first = phone.LastFrameCost();
    Print(std::max(first, phone.LongestFrameOf([&] { WaitForLobby(phone), phone.Rest(3); })), "ms", what);
}

}

void MeasureLobby() {
    ScriptedPhone phone({}, false);
    phone.Use([&] {
        SignInQuietly(phone);
        MeasureOpening(phone, "the longest frame while a new player's lobby opens, which paints his portraits");
    });
    phone.Use([&] { MeasureOpening(phone, "the same for a returning player, without painting"); });
    // Served after the second round, so that the returning player's figure is still one without
    // these contests.
    ServeManyEvents(phone, Contests, {"ContestPvp", "Tournament"});
    phone.Use([&] {
        MeasureOpening(phone, "the same with 50 contests");
        double longest = phone.LongestFrameOf([&] { phone.Tap("Contests"), phone.Rest(3); });
        // Counts the cards that the page has really made, which needn't be as many as the contests
        // served.
        size_t cards = FindAll<ContestTab>().at(0)->Owner().GetAllInChildren<ContestTabEvent>(true).size();
        Print(longest, "ms", fmt::format("the longest frame while the contest page builds {} cards", cards));
        Print(phone.LastFrameCost(), "ms", "a frame of that page afterwards");
    });
}
