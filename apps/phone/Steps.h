#pragma once

#include "apps/phone/ScriptedPhone.h"

namespace battle {
class ResultScreenPanelBase;
}

// What a player does again and again, without words: for the stories and the benchmark.

constexpr const char *FirstNumber = "2025550143", *SignInButton = "Continue with phone number";
constexpr const char* NameSuggested = "Suggested Username";
constexpr double LongestMatch = 3600;

/// Before the launch: the back end's events of the usual kind end at so many points.
void ShortenMatches(ScriptedPhone& phone, int points);
/// A new player takes the name that is suggested to him.
void SignInQuietly(ScriptedPhone& phone, const std::string& number = FirstNumber);
/// Starts a match server, and leaves both phones signed in and closed.
void SignInTwo(ScriptedPhone& phone);

void WaitForLobby(ScriptedPhone& phone);
/// From any screen with a way back, and from any page of the lobby.
void GoHome(ScriptedPhone& phone);
/// Page by page, until the last one has flown to its counter.
void CollectPrizes(ScriptedPhone& phone);
/// From any page of the lobby.
void TapContest(ScriptedPhone& phone, const std::string& name);

/// How the `AutoPlayer` plays. Against his best form a bot misses most balls, so that a win is all but certain.
enum class Form { Usual, Best, Worst };
bool IsPlaying();
/// The `AutoPlayer` then plays this match.
void WaitForFirstServe(ScriptedPhone& phone, Form form = Form::Usual);
void WaitForLastPoint(ScriptedPhone& phone);

/// Also below a popup; null while none shows.
engine::Ref<battle::ResultScreenPanelBase> ShownResult();
/// Until its rewards have flown and its buttons can be reached. A new level's popup is collected after `onNewLevel`.
void WaitForResult(ScriptedPhone& phone, const std::function<void()>& onNewLevel = nullptr);
/// Taps its way on, whatever that reads.
void LeaveResult(ScriptedPhone& phone);
