/*
 * Tells two chapters that begin on the contest page and end at home: a contest paid with tickets,
 * and the first level of the arena. Both play in the AutoPlayer's best form, but only the arena
 * repeats its match until it is won.
 */
#include "apps/phone/story/Chapters.h"
#include "apps/phone/story/Telling.h"
#include "game/launchpad/arena/ArenaFlowCordinator.h"
#include "game/launchpad/arena/ArenaItemView.h"
#include "game/launchpad/arena/ArenaUIHandler.h"

using namespace engine;

void PlayAContest(ScriptedPhone& phone) {
    constexpr const char* Contest = "Centre Court";
    phone.Tap("Contests");
    WaitForLobby(phone);
    phone.Picture("contests");
    // Counted before he enters, as the entry is paid with them.
    int tickets = Tickets();
    Tell("On the contest page he picks \"{}\", which is paid with tickets. He has {}.", Contest, tickets);
    TapContest(phone, Contest);
    MeetABot(phone);
    PlayMatch(phone, Form::Best);
    ReadTheResult(phone);
    LeaveResult(phone);
    GoHome(phone);
}

void WinAnArenaLevel(ScriptedPhone& phone) {
    phone.Tap("Contests");
    phone.Tap("Arena");
    phone.WaitForText("Harbour Open");
    Ref<launchpad::ArenaItemView> card = launchpad::ArenaFlowCordinator::Instance->arenaUIHandler->items.front();
    // Copied now, because the card may show the next level's reward after the win.
    std::string reward = card->rewardAmount->text;
    Tell("Its first level, in the \"{}\", pays {} coins for one win.", card->text->text, reward);
    UntilWon([&] {
        phone.Picture("arena", 2);
        phone.TapAt(MiddleOf(card->entryButtonParent));
        PlayMatch(phone, Form::Best);
        // The answer is kept while the result is still shown. Each try then ends back at the
        // arena, where the next one taps the same card.
        bool hasWon = ReadTheResult(phone);
        LeaveResult(phone);
        WaitForLobby(phone);
        return hasWon;
    });
    // The win alone doesn't mean that the reward has been paid, so the card's data is asked for
    // it.
    phone.WaitFor("the reward", [&] { return card->GetCardData()->progressChallengeData->lastRedeemedLevel > 0; });
    phone.Picture("arena-won", 2);
    Tell("The arena pays its {} coins, and its next level stands at {}.", reward, card->progressCount->text);
    GoHome(phone);
}
