/*
 * Fills and logs the events of a challenge's leaderboard. Each constructor collects the slots
 * peculiar to its event and calls Describe, which merges them with those taken from the challenge,
 * sets the amounts and then logs the result. The constructors use Str0 to Str8, Str20 and Int1,
 * and Describe uses other numbers, so neither side overwrites the other. A new slot has to keep to
 * that division.
 */
#include "game/leaderboard/bi/SocialLeaderboardBI.h"

#include "game/bi/BiTables.h"
#include "game/bi/StrellBiConstants.h"
#include "game/core/configuration/GameConfigManager.h"

namespace leaderboard {

void SocialLeaderboardBI::Describe(const char* name, const ChallengeContext& challenge, const StrParams& texts,
                                   const IntParams& integers) {
    // An empty optional compares as less than any number, so a missing pool and a pool of 0 both
    // yield Text::None(). A pool of 5 yields the currency, and the amount itself goes out
    // separately in the float slots.
    auto ifAny = [](std::optional<float> pool, const Text& currency) { return pool > 0.f ? currency : Text::None(); };
    strParams =
        Merged(texts, {{Str10, "-1"},
                       {Str11, challenge.challengeTask},
                       {Str12, challenge.cashFlag},
                       {Str13, "-1"},
                       {Str15, "-1"},
                       {Str16, challenge.groupType},
                       {Str19, challenge.entryCurrency},
                       {Str21, ifAny(challenge.poolAmount2, GameConfigManager::Instance->GetVirtualCurrency())},
                       {Str22, ifAny(challenge.poolAmount3, GameConfigManager::Instance->GetTicketCurrency())}});
    // The int64 times are cast to 32 bits, so they fit only up to 2147483647.
    intParams = Merged(integers, {{Int4, challenge.userRank.value_or(0)},
                                  {Int5, challenge.slotsFilled.value_or(0)},
                                  {Int6, challenge.maxSlots.value_or(0)},
                                  {Int7, challenge.minSlots.value_or(0)},
                                  {Int13, static_cast<int32_t>(challenge.startTime.value_or(0))},
                                  {Int14, static_cast<int32_t>(challenge.endTime.value_or(0))},
                                  {Int15, 1},
                                  {Int16, 1},
                                  {Int17, challenge.rmgFlag.value_or(0)}});
    floatParams = {{Float9, challenge.entryAmount.value_or(0)},
                   {Float10, challenge.poolAmount1.value_or(0)},
                   {Float11, challenge.poolAmount2.value_or(0)},
                   {Float12, challenge.poolAmount3.value_or(0)}};
    // Comes last because it logs this object, whose three slot tables must be set by then.
    LogParams(name, name, *this);
}

// Here Str6 and Str7 are flags and the leaderboard's id is in Str8; the other two events put the
// id in Str6. No integers are passed, so Int1 stays out of this event.
SocialLeaderboardTabOpenEvent::SocialLeaderboardTabOpenEvent(const Text& triggerSource, bool isUserRanked,
                                                             bool isEventLocked, const ChallengeContext& challenge) {
    Describe("leaderboard_tab", challenge,
             {{Str0, StrellBiConstants::BI_VIEW_OPEN},
              {Str1, "leaderboard_view"},
              {Str3, triggerSource},
              {Str6, ToText(isUserRanked)},
              {Str7, ToText(isEventLocked)},
              {Str8, ToText(challenge.leaderboardID)},
              {Str20, GameConfigManager::Instance->GetRealCurrency().Id}});
}

// The same Name is both the Str2 value and the name under which the event is logged.
SocialLeaderboardClaimClickEvent::SocialLeaderboardClaimClickEvent(const Text& triggerSource, const Text& title,
                                                                   const Text& description, int32_t metricValue,
                                                                   const ChallengeContext& challenge) {
    constexpr const char* Name = "claim_reward/ ok/ dismiss";
    Describe(Name, challenge,
             {{Str0, StrellBiConstants::BI_CLICK},
              {Str2, Name},
              {Str3, triggerSource},
              {Str4, title},
              {Str5, description},
              {Str6, ToText(challenge.leaderboardID)},
              {Str20, GameConfigManager::Instance->GetRealCurrencyCode()}},
             {{Int1, metricValue}});
}

// Has no description, so unlike the claim click it leaves Str5 out.
SocialLeaderboardLastRoundResultsPopupEvent::SocialLeaderboardLastRoundResultsPopupEvent(
    const Text& triggerSource, const Text& title, int32_t metricValue, const ChallengeContext& challenge) {
    constexpr const char* Name = "leaderboard_result";
    Describe(Name, challenge,
             {{Str0, StrellBiConstants::BI_POPUP},
              {Str2, Name},
              {Str3, triggerSource},
              {Str4, title},
              {Str6, ToText(challenge.leaderboardID)},
              {Str20, GameConfigManager::Instance->GetRealCurrencyCode()}},
             {{Int1, metricValue}});
}

}
