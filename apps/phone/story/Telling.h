#pragma once

#include "apps/phone/Steps.h"

// What several chapters tell.

/// One line.
template <class... Values>
void Tell(fmt::format_string<Values...> sentence, Values&&... values) {
    fmt::print("{}\n", fmt::format(sentence, std::forward<Values>(values)...));
}

std::string PlayerName();
std::string ChampName();
/// Whom he has won or bought last.
std::string NewestChamp();
int Coins();
int Tickets();
/// What a label reads, on one line and without its icons.
std::string Read(const engine::Ref<engine::Label>& label);
/// For a button whose text doesn't tell it from the others, on a screen that has come to rest.
void Press(ScriptedPhone& phone, const engine::Ref<engine::Button>& button);
/// The coins that these steps cost.
int Pay(ScriptedPhone& phone, const std::function<void()>& steps);

/// From the tap that starts a search until its bot has come.
void MeetABot(ScriptedPhone& phone);
/// From the way onto the court to the last point.
void PlayMatch(ScriptedPhone& phone, Form form = Form::Usual);
/// With its rewards and a new level. It stays on the screen. True for a win.
bool ReadTheResult(ScriptedPhone& phone);
/// From the chest that waits to be opened to its last prize.
void OpenAChest(ScriptedPhone& phone);
/// Calls `play` until it says true. Throws when the player keeps losing.
void UntilWon(const std::function<bool()>& play);

/// On the home page; he may stay with the one that he has.
void ChooseChamp(ScriptedPhone& phone, const std::string& name);
