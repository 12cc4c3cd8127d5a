#include "apps/phone/story/Chapters.h"
#include "apps/phone/story/Telling.h"
#include "game/battle/results/ResultScreenPanelBase.h"
#include "game/core/utilities/Utility.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/XP.h"

using namespace engine;

void MeetOnline(ScriptedPhone& phone, App& first, App& second) {
    constexpr const char* Event = "Club Match";
    auto onBoth = [&](const std::function<void()>& step) { first(step), second(step); };
    onBoth([&] { WaitForLobby(phone); });
    onBoth(&core::Utility::SetFueMatchCompleted); // a first match has its own, longer rules
    Tell("{} and {} have signed in, each on a phone of his own and with {} coins.", first(PlayerName),
         second(PlayerName), first(Coins));
    onBoth([&] { TapContest(phone, Event); });
    onBoth([&] {
        phone.WaitFor("an opponent", [] { return ui::PanelManager::TopPanel() == ui::PanelType::GamePlayPanel; });
    });
    Tell("Both tap \"{}\". The back end pairs them, takes the fee, and sends them to the match server.", Event);
    onBoth([&] { phone.Picture("opponent", 0.7); });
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
