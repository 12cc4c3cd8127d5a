/*
 * Connects the story mode to the app by putting its functions into hooks of the start-up, the home
 * screen, the battle flow and the reporting. The small functions fit StoryMissionService to what
 * those hooks expect, and ask for the instance at each call instead of keeping it. Register has to
 * run before the start-up tasks, since one of them calls LoadStoryMissionData.
 */
#include "game/story/Register.h"

#include "game/authentication/UserService.h"
#include "game/battle/bi/BattleBi.h"
#include "game/battle/bi/MatchFacts.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/core/startup/StartupHooks.h"
#include "game/story/StoryMissionService.h"
#include "game/story/StoryViewModel.h"
#include "game/story/bi/StoryBi.h"
#include "game/story/bi/StoryBiExtension.h"
#include "game/story/dialog/MatchDialog.h"
#include "game/story/dialog/StoryDialogPanel.h"
#include "game/story/map/StoryPanel.h"
#include "game/ui/lobby/HomeHooks.h"

namespace story {

using namespace battle;

namespace {

StoryMissionService& Service() { return *StoryMissionService::Instance(); }

// The old progression goes before the request is sent, so that it isn't taken for the new one
// while the answer is on its way.
void FetchProgression() {
    Service().ForgetProgression();
    Service().GetUserProgression();
}

bool HasChapters() { return Service().HasChapters(); }

void ReportButton(const std::string& view) { StoryBi(view).SendPgClickBi(); }

// Without a current place there is no story match to make, and the answer is null.
std::shared_ptr<Object> LoadGame(std::shared_ptr<BattleSession> session, Ref<IMatchmakingClosure> closure) {
    if (!Service().Place()) return nullptr;
    return std::make_shared<StoryViewModel>(session, session->gameData, closure);
}

gameInteraction::UserInfo Opponent() { return Service().GetGameSpecificParams().OpponentModel.GetUserInfo(); }

// Needs the service to have its story data, which is dereferenced straight away; Facts needs the
// same.
BiSlots Slots(Text visibleButtons) {
    const StoryBiData& data = *Service().GetStoryBiData();
    return {StoryBiExtension::GetCommonBiStrings(data, visibleButtons), StoryBiExtension::GetCommonBiInts(data),
            StoryBiExtension::GetCommonBiFloats(data)};
}

MatchFacts Facts() {
    const StoryBiData& data = *Service().GetStoryBiData();
    return {.eventId = data.GetEventId(),
            .requestId = data.MatchRequestId(),
            .name = data.GetEventName(),
            .battleType = data.GetEventTypeName(),
            .gameMode = data.GetGameMode(),
            .rewardCurrency = data.GetPrizeCurrency(),
            .rewardFlag = data.GetMoneyPrizeFlag(),
            .reward = data.GetMoneyPrizeAmount()};
}

}

void Register() {
    StoryPanel::Register();
    StoryDialogPanel::Register();
    MatchDialog::Register();
    // Assigned and not added, unlike the hooks below. Its onAnswer is one of the seven answers
    // that StaticDataFetchTask counts.
    splash::StartupHooks::LoadStoryMissionData = [](auto onAnswer) { Service().LoadStoryMissionData(onAnswer); };
    splash::StartupHooks::FetchStoryProgression->Add(&FetchProgression);
    // The new user's id is ignored: any change drops the win, so the next player doesn't inherit
    // it. The plus sign turns the lambda into a plain function pointer.
    authentication::UserService::OnUserChanged->Add(+[](const std::string&) { StoryMissionService::ForgetWin(); });
    launchpad::HomeHooks::HasStoryChapters->Add(&HasChapters);
    launchpad::HomeHooks::OnStoryButtonClicked->Add(&ReportButton);
    BattleFlowCoordinator::LoadStoryModeGame->Add(&LoadGame);
    BattleSession::StoryOpponent->Add(&Opponent);
    BattleBi::StorySlots->Add(&Slots);
    MatchFacts::OfStory->Add(&Facts);
    // Takes the service itself and not a function, so the instance is already asked for during
    // registration.
    ResultNeighbours::Story = Ref<IStoryMission>(&Service());
}

}
