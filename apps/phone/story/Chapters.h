#pragma once

#include "apps/phone/Steps.h"

// Each chapter begins and ends on the home page, but for the first and the last.

void SignUp(ScriptedPhone& phone);
/// And his first match after it.
void TakeTheLesson(ScriptedPhone& phone);
void PlayQuickly(ScriptedPhone& phone);
void PlayAContest(ScriptedPhone& phone);
void WinAnArenaLevel(ScriptedPhone& phone);
void MeetARequirement(ScriptedPhone& phone);
void PlayATournament(ScriptedPhone& phone);
void PlayAStage(ScriptedPhone& phone);
void ClimbTheLeaderboard(ScriptedPhone& phone);
void CollectAndLookBack(ScriptedPhone& phone);
void TakeWhatIsFree(ScriptedPhone& phone);
void VisitTheShop(ScriptedPhone& phone);
void DressAndRaiseAChamp(ScriptedPhone& phone);
/// While the app is closed: all but the last stage of the first chapter.
void PlayTheStoryOn(ScriptedPhone& phone, const std::string& userId);
/// After a new launch.
void ComeBack(ScriptedPhone& phone);
void WinAChest(ScriptedPhone& phone);
void TradeChamps(ScriptedPhone& phone);
/// A friend with a phone of his own.
void RecruitAChamp(ScriptedPhone& phone);
/// While the app is closed.
void PlayForWeeks(ScriptedPhone& phone, const std::string& userId);
/// After a new launch.
void TakeAnOffer(ScriptedPhone& phone);

/// A new player with a phone of his own.
void FollowTheHints(ScriptedPhone& phone);

void MeetOnline(ScriptedPhone& phone, engine::App& first, engine::App& second);
void ShareATournament(ScriptedPhone& phone, engine::App& first, engine::App& second);
void MeetOnTheMarket(ScriptedPhone& phone, engine::App& first, engine::App& second);
