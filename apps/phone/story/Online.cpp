/*
 * Plays one match between two apps that are driven in turn through one script. Calling first or
 * second with a function runs it for that app and hands back its answer, so PlayerName, Coins and
 * Score each speak for the app they are called in. After a double fault, the second side is left
 * to an AutoPlayer while the first is played with PlayMatch.
 */
#include "apps/phone/story/Chapters.h"
#include "apps/phone/story/Telling.h"
#include "game/battle/results/ResultScreenPanelBase.h"
#include "game/core/utilities/Utility.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/XP.h"

using namespace engine;

namespace {

/// The own points first.
std::pair<int, int> Score() {
    auto match = match::GameManager::CurrentGame();
    // Without a match or a player yet, it is 0 : 0, which the wait for the first point relies on.
    return match && match->player ? std::pair(match->player->points(), match->opponent->points()) : std::pair(0, 0);
}
std::string ScoreText() { return fmt::format("{} : {}", Score().first, Score().second); }

}

void MeetOnline(ScriptedPhone& phone, App& first, App& second) {
    constexpr const char* Event = "Club Match";
    auto onBoth = [&](const std::function<void()>& step) { first(step), second(step); };
    onBoth([&] { WaitForLobby(phone); });
    onBoth(&core::Utility::SetFueMatchCompleted); // a first match has its own, longer rules
    Tell("{} and {} have signed in, each on a phone of his own and with {} coins.", first(PlayerName),
         second(PlayerName), first(Coins));
    onBoth([&] { TapContest(phone, Event); });
    // Both must have tapped before either waits. If the first waited right after its own tap, the
    // second would never get its turn and no opponent would come.
    onBoth([&] {
        phone.WaitFor("an opponent", [] { return ui::PanelManager::TopPanel() == ui::PanelType::GamePlayPanel; });
    });
    Tell("Both tap \"{}\". The back end pairs them, takes the fee, and sends them to the match server.", Event);
    onBoth([&] { phone.Picture("opponent", 0.7); });
    second([&] { phone.WaitFor("a double fault", [] { return Score() != std::pair(0, 0); }, 90); });
    second([&] { phone.Run(1); });
    Tell("Nobody touches his phone, so both serves are faults. {}'s phone says {}, {}'s {}.", first(PlayerName),
         first(&ScoreText), second(PlayerName), second(&ScoreText));
    // The second side must play by itself before PlayMatch starts, for that call drives only the
    // first.
    second([] { SceneObject::Make("AutoPlayer")->Add<match::AutoPlayer>(); });
    first([&] { PlayMatch(phone); });
    onBoth([&] {
        WaitForResult(phone);
        Tell("\"{}\", {} reads, and has {} coins and {} points of experience.",
             ShownResult()->gameResultViewModel->ResultText(), PlayerName(), Coins(), wallet_and_xp::XP::Points());
        phone.Picture("result");
        LeaveResult(phone);
        GoHome(phone);
    });
}
