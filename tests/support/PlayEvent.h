#pragma once

#include <string>

#include "tests/support/TestPhone.h"

// A player's way through an event. Matches need a phone whose channel reaches the back end.

/// Before the launch: the back end serves its events so changed. Matches of the usual kind then end at two points.
void ShortenMatches(TestPhone& phone, const std::function<void(engine::Json& event)>& change = nullptr);
/// Signs in as one who is past his first match, which has rules of its own.
void LaunchAsRegular(TestPhone& phone, const std::string& number = TestPhone::Number);
/// In the lobby: opens the contests, scrolls to the event of this name, and taps it.
void OpenEvent(TestPhone& phone, const std::string& name);
/// The same, and Play on the page of a tournament or a run for one.
void TapEvent(TestPhone& phone, const std::string& name);
/// Until the search has made room for the match.
void WaitForCourt(TestPhone& phone);
/// The same, then lets the `AutoPlayer` play until the result shows.
void PlayUntilResult(TestPhone& phone);
/// From now on the player misses every ball and every serve. A first match would never end so.
void PlayBadly();
/// Until the match is over and the result's intro, too. The prizes of a new level are collected.
void WaitForResult(TestPhone& phone);
/// From the result back to the lobby.
void LeaveResult(TestPhone& phone);
