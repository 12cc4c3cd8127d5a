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
int Coins();
int Tickets();
/// What a label reads, on one line and without its icons.
std::string Read(const engine::Ref<engine::Label>& label);

/// From the tap that starts a search until its bot has come.
void MeetABot(ScriptedPhone& phone);
/// From the way onto the court to the last point.
void PlayMatch(ScriptedPhone& phone, Form form = Form::Usual);
/// With its rewards and a new level. It stays on the screen. True for a win.
bool ReadTheResult(ScriptedPhone& phone);
/// Calls `play` until it says true. Throws when the player keeps losing.
void UntilWon(const std::function<bool()>& play);

/// On the home page; he may stay with the one that he has.
void ChooseChamp(ScriptedPhone& phone, const std::string& name);
