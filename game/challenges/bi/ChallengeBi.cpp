/*
 * Turns what happens on the quest screens into analytics events made of numbered text and integer
 * fields. Small helpers build the blocks that several events share, such as a quest's fields or
 * the head of a card click, and Merged joins them with what the event adds itself. Points,
 * milestones and the season are read from the flow coordinator at the moment of the call, so it
 * has to exist by then. Events that go through SendInSeason depend on an active season, while the
 * others call SendWith directly.
 */
#include "game/challenges/bi/ChallengeBi.h"

#include "game/bi/BiTables.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/character/EnumExtensions.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/currency/GetDisplayName.h"

namespace challenges {

using gameContent::ChallengeList;
using gameContent::RewardsList;

namespace {

// A text because it goes into text fields: SendChallengeClaimBi puts it where there is no quest,
// item or record.
constexpr const char* Missing = "-1";

ChallengeFlowCoordinator& Flow() { return *ChallengeFlowCoordinator::Instance(); }
Text QuestView() { return EnumExtensions::ToBiString(UiPage::Quests); }
std::string TabName(QuestTab tab) { return ToLower(QuestTabs::ToUIString(tab)); }

// ShowChallengeViewScreen sets the source and ForgetUser empties it. While it is empty, the
// Playground page is told instead.
Text TriggerSource() {
    const std::string& source = Flow().CurrentTriggerSource;
    return source.empty() ? EnumExtensions::ToBiString(UiPage::Playground) : Text(source);
}

// Fills Str6 to Str12, so an event that merges this in has to keep its own texts out of that
// range.
StrParams QuestBlock(const ChallengeList& quest) {
    return Merged(StrParams{{Str6, quest.challengeName}, {Str7, quest.challengeDescription}},
                  ChallengeBi::QuestKey(quest));
}

StrParams QuestAndPremium(const ChallengeList& quest) {
    return Merged(QuestBlock(quest), {{Str15, ToText(IsPremiumQuest(quest))}});
}

// The tab goes out twice, in Str2 and Str4. Beside the quest's fields this leaves Str3 free for
// the redirection's page, and Str22 and Str24 for the loot box.
StrParams CardClick(const Text& what, QuestTab tab, const ChallengeList& quest) {
    return Merged(
        StrParams{{Str0, "click"}, {Str1, what}, {Str2, TabName(tab)}, {Str4, TabName(tab)}, {Str5, QuestView()}},
        QuestAndPremium(quest));
}

/// Adds where the player stands on the season's track, and the season's start and end.
void SendInSeason(BiEvent& event, StrParams texts, IntParams integers, IntField start = Int15, IntField end = Int16) {
    const auto& season = Flow().GetCurrentActiveChallengeData();
    if (!season) return;
    // The milestone is sent one higher than the coordinator counts it, so 4 goes out as 5. The end
    // is the start plus the duration, without any buffer: 1000 and 500 give 1500.
    SendWith(event,
             {std::move(texts), Merged(std::move(integers), {{Int2, Flow().GetCurrentMileStone() + 1},
                                                             {Int3, Flow().GetMaxMileStones()},
                                                             {start, int32_t(season->nextStartAt)},
                                                             {end, int32_t(season->nextStartAt + season->duration)}})});
}

}

StrParams ChallengeBi::QuestKey(const ChallengeList& quest) {
    // A quest may have no key. Its four fields are then sent empty rather than left out.
    const auto& key = quest.challengeKey;
    return {{Str8, std::to_string(quest.id)},
            {Str9, key ? key->challengeTask : Text()},
            {Str10, key ? key->cashFlag : Text()},
            {Str11, key ? Text(EnumName(key->tournamentType)) : Text()},
            {Str12, key ? key->tournamentNameId : Text()}};
}

void ChallengeBi::SendQuestViewOpenBi() {
    ChallengeFlowCoordinator& flow = Flow();
    // The card's type is first turned into its event name, and then the new season's name alone is
    // replaced by season_started.
    std::string card = flow.GetChallengeCardTypeBiEvent(flow.GetChallengeCardTypeAsString(true));
    SendInSeason(*this,
                 {{Str0, "view_open"},
                  {Str1, QuestView()},
                  {Str2, card == flow.NEW_SEASON_AVAILABLE ? "season_started" : card},
                  {Str3, flow.IsHeroCardAvailable()},
                  {Str4, TriggerSource()},
                  {Str6, ToText(flow.IsSeasonRewardAvailable())},
                  {Str7, ToText(flow.IsDailyRewardAvailable())}},
                 {{Int0, flow.GetCurrentCpPoints()},
                  {Int4, flow.GetAvailableSeasonChallengesCount()},
                  {Int5, flow.GetAvailableDailyChallenges()},
                  {Int6, flow.GetCompletedSeasonChallenges()},
                  {Int7, flow.GetCompletedDailyChallenges()}},
                 Int13, Int14);
}

// Goes out without a season too, so it can arrive with no view_open before it.
void ChallengeBi::SendQuestViewGoneBi() {
    SendWith(*this, {{{Str0, "view_gone"}, {Str1, QuestView()}},
                     {{Int0, Flow().GetCurrentCpPoints()},
                      {Int2, Flow().GetCurrentMileStone()},
                      {Int3, Flow().GetMaxMileStones()}}});
}

void ChallengeBi::SendChangeTab(const Text& currentTab, const Text& targetTab) {
    SendWith(*this, {{{Str0, "click"},
                      {Str1, "change_tab"},
                      {Str2, currentTab},
                      {Str4, TriggerSource()},
                      {Str5, QuestView()},
                      {Str6, targetTab}}});
}

void ChallengeBi::SendClaimRewardBi(QuestTab questTab, const ChallengeList& staticChallenge,
                                    const UserChallengeDetailsDto& userChallenge) {
    // The progress is a float and the cast cuts its fraction, so 7.9 is sent as 7.
    SendInSeason(*this, CardClick("claim_challenge_reward", questTab, staticChallenge),
                 {{Int0, Flow().GetCurrentCpPoints()}, {Int7, int32_t(userChallenge.parameterProgressValue)}});
}

void ChallengeBi::SendChallengeRedirectionBi(QuestTab questTab, const ChallengeList& staticChallenge,
                                             const UserChallengeDetailsDto* userChallenge) {
    // Str3 is the page at the time of the call, so this has to run before the player is taken
    // elsewhere. A quest without progress sends 0.
    SendWith(*this, {Merged(CardClick("challenge_card", questTab, staticChallenge),
                            {{Str3, EnumExtensions::ToBiString(*UiManager::CurrentUiPage)}}),
                     {{Int7, userChallenge ? int32_t(userChallenge->parameterProgressValue) : 0}}});
}

void ChallengeBi::SendChallengeClaimBi(QuestTab questTab, const ChallengeList* staticChallenge,
                                       const RewardsList* rewardData) {
    // Without a quest, a blank one still yields the same set of fields, and the loop then writes
    // -1 over their texts, the premium flag included.
    StrParams quest = QuestAndPremium(staticChallenge ? *staticChallenge : ChallengeList());
    if (!staticChallenge)
        for (auto& [field, text] : quest) text = Missing;
    const auto& record = Flow().currentUserChallengeData;
    // Both the reward and its item may be null, so this has to hold before Str18 and Str22 reach
    // into the item.
    bool hasItem = rewardData && rewardData->Reward;
    StrParams texts{{Str0, "popup"},
                    {Str1, rewardData ? Text(ToLower(EnumName(rewardData->dailyRewardType))) : Text()},
                    {Str2, TabName(questTab)},
                    {Str3, "QUEST REWARD"},
                    {Str4, TabName(questTab)},
                    {Str5, "claim"},
                    {Str13, record ? record->seasonId : Text(Missing)},
                    {Str18, hasItem ? "gear:" + rewardData->Reward->TemplateName : Missing},
                    {Str22, hasItem ? WriteJson(*rewardData->Reward) : Missing}};
    SendInSeason(*this, Merged(std::move(texts), quest), {});
}

void ChallengeBi::SendHeroChallengeClickBi(const ChallengeList& staticChallengeData, QuestTab questTab) {
    SendWith(*this, {Merged(StrParams{{Str0, "click"}, {Str1, "hero_challenge_info"}, {Str2, TabName(questTab)}},
                            QuestKey(staticChallengeData))});
}

// Unlike the click before it, the popup also tells the quest's name and description, in Str6 and
// Str7.
void ChallengeBi::SendHeroChallengePopupBi(const ChallengeList& staticChallengeData, QuestTab questTab) {
    SendWith(*this, {Merged(StrParams{{Str0, "popup"}, {Str1, "hero_challenge_info_popup"}, {Str2, TabName(questTab)}},
                            QuestBlock(staticChallengeData))});
}

void ChallengeBi::SendLootboxTapBi(rewards::LootBoxType lootBoxType, const ChallengeList& staticChallenge,
                                   QuestTab questTab, const RewardsList& rewardData) {
    SendInSeason(*this,
                 Merged(CardClick("lootbox", questTab, staticChallenge),
                        {{Str22, WriteJson(rewardData.Reward)},
                         {Str24, ToLower(wallet_and_xp::GetDisplayName::GetLootBoxDisplayName(lootBoxType))}}),
                 {{Int0, Flow().GetCurrentCpPoints()}});
}

void ChallengeBi::SendChallengeBi(const Text& eventType, const Text& eventValue) {
    SendWith(*this, {{{Str0, eventType}, {Str1, eventValue}}});
}

}
