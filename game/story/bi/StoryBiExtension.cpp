/*
 * Builds the text, integer and float slots shared by the events of a story match from one
 * StoryBiData. Scores and times are copied as they stand, so they must be set in the data before
 * these calls.
 */
#include "game/story/bi/StoryBiExtension.h"

#include "game/wallet_and_xp/XP.h"

namespace story {

StrParams StoryBiExtension::GetCommonBiStrings(const StoryBiData& data, const Text& viewButtons) {
    // Fetched once, so that the three slots which carry it agree.
    std::string request = data.MatchRequestId();
    return {{Str6, viewButtons.Str()},
            {Str8, data.GetEventId()},
            {Str9, request},
            {Str10, request},
            {Str12, request},
            {Str13, data.GetGameMode()},
            {Str14, data.GetMatchType()},
            {Str15, data.GetEventName()},
            {Str16, data.GetEventTypeName()},
            {Str19, "0"},
            {Str20, data.GetPrizeCurrency()},
            {Str22, data.GetNftCriteria()},
            {Str24, "-1"}};
}

IntParams StoryBiExtension::GetCommonBiInts(const StoryBiData& data) {
    // Experience points are read at the time of the call, while the score is the one stored in the
    // data.
    return {{Int0, -1},
            {Int1, data.MyScore},
            {Int2, wallet_and_xp::XP::Points()},
            {Int3, 0},
            {Int7, 2},
            {Int9, data.RequestTime},
            {Int10, data.MatchedTime},
            {Int11, data.StartTime},
            {Int17, 0},
            {Int18, data.GetMoneyPrizeFlag()}};
}

FloatParams StoryBiExtension::GetCommonBiFloats(const StoryBiData& data) {
    return {{Float9, 0}, {Float10, data.GetMoneyPrizeAmount()}};
}

}
