/*
 * Turns what the story's screens do into analytics events: the senders gather text, integer and
 * float slots from a StoryBiData and pass them with this event to SendWith. The events about a
 * spoken line share LineSlots, and the brief's popup and its play button share BriefSlots, so a
 * change in either helper reaches both of its events. No sender checks the event name given to the
 * constructor, so the caller has to pair name and method.
 */
#include "game/story/bi/StoryBi.h"

#include "game/bi/StrellBiConstants.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/bi/LaunchpadBi.h"
#include "game/gameContent/data/GameData.h"
#include "game/story/bi/StoryBiExtension.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/XP.h"

namespace story {

namespace {

constexpr const char* Click = StrellBiConstants::BI_CLICK;

// Read anew at each call, so an event carries the trigger as it stands when the event is sent.
Text Trigger() { return *UiManager::TriggerSource; }

StrParams StageTexts(const StoryBiData& data) { return {{Str8, data.GetEventId()}, {Str15, data.GetEventName()}}; }

IntParams MapIntegers(const StoryBiData& data) {
    return {{Int0, data.GetStageLevel()}, {Int1, data.GetMaxStageLevel()}, {Int2, data.GetChapterId()}};
}

Text Speaker(const StoryBiData& data, const Dialogue& line) {
    return line.IsSelf ? Text(StoryBi::PlayerChamp) : data.GetOpponentName();
}

// Goes by the stage's own list, so a line after the match that equals one before it is also
// flagged "1".
const char* PreMatchFlag(const StoryBiData& data, const Dialogue& line) { return data.IsPreMatch(line) ? "1" : "0"; }

BiSlots LineSlots(const StoryBiData& data, const Dialogue& line, const StrParams& words) {
    // The stage level goes out twice, in Int0 and Int4. The second line before the match of stage
    // 3 gives Int0 = 3, Int3 = 1 and Int4 = 3.
    return {Merged(Merged(words, {{Str3, Trigger()}, {Str4, line.DialogueText}}), StageTexts(data)),
            Merged(MapIntegers(data), {{Int3, data.DialogueIndex(line)}, {Int4, data.GetStageLevel()}})};
}

// Adds stage, match and prize to the caller's own slots; the only floats among these events come
// from here.
BiSlots BriefSlots(const StoryBiData& data, const StrParams& words, const IntParams& integers) {
    StrParams match = {
        {Str13, data.GetGameMode()}, {Str16, data.GetEventTypeName()}, {Str19, "-1"}, {Str20, data.GetPrizeCurrency()}};
    return {Merged(Merged(words, StageTexts(data)), match),
            Merged(integers, {{Int17, 0}, {Int18, data.GetMoneyPrizeFlag()}}),
            StoryBiExtension::GetCommonBiFloats(data)};
}

}

void StoryBi::SendPgClickBi() {
    // Needs no StoryBiData, so it can be sent before any stage is known. The event's own name is
    // repeated in Str2.
    SendWith(*this, {{{Str0, Click}, {Str1, "story_mode"}, {Str2, eventName}, {Str3, Trigger()}},
                     launchpad::LaunchpadBi::ChampOwnership()});
}

void StoryBi::SendMapViewBi(const StoryBiData& data) {
    SendWith(*this, {{{Str0, StrellBiConstants::BI_VIEW_OPEN}, {Str3, Trigger()}}, MapIntegers(data)});
}

void StoryBi::SendMapClickBi(const StoryBiData& data) {
    SendWith(*this,
             {Merged(StrParams{{Str0, Click}, {Str1, "node"}, {Str3, Trigger()}, {Str5, "unlocked"}}, StageTexts(data)),
              Merged(MapIntegers(data), {{Int4, data.GetStageLevel()}})});
}

void StoryBi::SendDialogViewBi(const StoryBiData& data, const Dialogue& line) {
    // The speaker is in Str1 and the flag in Str6 here, but in Str2 and Str5 for a click, where
    // Str1 holds the button's name.
    SendWith(*this,
             LineSlots(data, line, {{Str0, "tooltip"}, {Str1, Speaker(data, line)}, {Str6, PreMatchFlag(data, line)}}));
}

void StoryBi::SendDialogClickBi(const StoryBiData& data, const Dialogue& line, const std::string& ctaName) {
    StrParams words = {{Str0, Click}, {Str1, ctaName}, {Str2, Speaker(data, line)}, {Str5, PreMatchFlag(data, line)}};
    SendWith(*this, LineSlots(data, line, words));
}

void StoryBi::SendMissionInfoPopupBi(const StoryBiData& data) {
    StrParams words = {{Str0, StrellBiConstants::BI_POPUP}, {Str1, "battle_info"}, {Str2, Trigger()}, {Str3, "-1"}};
    SendWith(*this, BriefSlots(data, words, {{Int2, wallet_and_xp::XP::Level()}}));
}

void StoryBi::SendPlayClickBi(const StoryBiData& data) {
    auto game = gameContent::StaticDataUseCase::Instance()->GameData();
    // Without game data the event still goes out, with an empty Str11.
    StrParams words = {{Str0, Click},
                       {Str1, "play"},
                       {Str2, "event_selection_view"},
                       {Str4, Trigger()},
                       {Str5, "game_settings"},
                       {Str11, game ? Text(game->gameID) : Text()},
                       {Str14, data.GetMatchType()},
                       {Str22, data.GetNftCriteria()}};
    SendWith(*this, BriefSlots(data, words, {{Int4, 0}, {Int5, 0}}));
}

}
