/*
 * Packs what happens on the battle pass into numbered text, integer and float fields and sends it.
 * The public methods choose the fields of their event, the helpers add season times and milestone
 * levels, and SendWith() completes and sends the result. Season data is read from
 * ChallengeFlowCoordinator at the moment of the call, so an event describes the state at sending.
 */
#include "game/battlepass/bi/BattlePassBI.h"

#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/gameContent/data/ShopItemDto.h"
#include "game/shop/IStorePurchases.h"
#include "game/ui/panel/UiManager.h"

namespace battlepass {

using challenges::ChallengeFlowCoordinator;

IntParams BattlePassBI::SeasonTimes() {
    // Both times are 0 without an active season. They are narrowed to 32 bits, so values beyond
    // the range of int32_t would not survive.
    const auto& season = ChallengeFlowCoordinator::Instance()->GetCurrentActiveChallengeData();
    return {{Int15, season ? static_cast<int32_t>(season->nextStartAt) : 0},
            {Int16, season ? static_cast<int32_t>(season->GetEndAt()) : 0}};
}

IntParams BattlePassBI::Levels(int level) {
    auto seasons = ChallengeFlowCoordinator::Instance();
    // Int1 is the milestone the event is about and Int2 the one the player has reached, or 0 if
    // there is none. An event for level 7 with current milestone 5 out of 30 carries 7, 5 and 30.
    return {{Int1, level},
            {Int2, seasons->CurrentMilestoneData ? seasons->CurrentMilestoneData->milestone : 0},
            {Int3, seasons->GetMaxMileStones()}};
}

IntParams BattlePassBI::LevelsAndTimes(int level) {
    IntParams all = Levels(level);
    // The levels use Int1 to Int3 and the times Int15 and Int16, so the merge overwrites nothing.
    // A new field in either helper must keep the two sets apart.
    for (const auto& [field, time] : SeasonTimes()) all[field] = time;
    return all;
}

void BattlePassBI::SendWith(StrParams texts, IntParams integers, FloatParams floats) {
    // The three sets are replaced as a whole, so nothing from an earlier event of the same object
    // is sent again. Str4 and Str5 are written afterwards and win over values a caller has put
    // there.
    strParams = std::move(texts);
    strParams[Str4] = *UiManager::TriggerSource;
    strParams[Str5] = ViewName;
    intParams = std::move(integers);
    floatParams = std::move(floats);
    Send();
}

void BattlePassBI::Event(const std::string& action, const std::string& state, const std::string& seasonState,
                         int level) {
    bool hasUnclaimed = ChallengeFlowCoordinator::Instance()->UnclaimedMilestoneData.has_value();
    SendWith({{Str0, action}, {Str1, state}, {Str2, seasonState}, {Str6, ToText(hasUnclaimed)}}, LevelsAndTimes(level));
}

void BattlePassBI::Click(const std::string& ctaText) { SendWith({{Str0, "click"}, {Str1, ctaText}}, SeasonTimes()); }

void BattlePassBI::ClaimReward(int level, bool isPremiumReward) {
    SendWith({{Str0, "click"}, {Str1, "claim_milestone_reward"}, {Str15, ToText(isPremiumReward)}},
             LevelsAndTimes(level));
}

void SkipMilestone::SendUserClicks(const std::string& actionName, int skippedLevel, int requiredSP, float amount) {
    SendSkip({{Str0, actionName}, {Str1, "skip_milestone"}}, skippedLevel, requiredSP, amount);
}

void SkipMilestone::Popup(const std::string& status, int skippedLevel, int requiredSP, float amount) {
    SendSkip({{Str0, "popup"}, {Str1, status}, {Str2, "skip_milestone_popup"}}, skippedLevel, requiredSP, amount);
}

void SkipMilestone::SendSkip(StrParams texts, int skippedLevel, int requiredSP, float amount) {
    // Here Str10 holds the currency of the challenge points, while PassBuyFlow::Popup() puts the
    // store's currency code in it. The season times are not part of skip events.
    texts[Str10] = ChallengeFlowCoordinator::Instance()->GetChallengePointCostCurrency();
    IntParams integers = Levels(skippedLevel);
    integers[Int4] = requiredSP;
    SendWith(std::move(texts), std::move(integers), {{Float0, amount}});
}

void PassBuyFlow::SendUserClicks(const std::string& state, int level) {
    StrParams texts{{Str0, "click"}, {Str1, state}};
    if (state == "milestone_reward_card")
        for (StrField field : {Str8, Str15}) texts[field] = ToText(true);
    SendWith(std::move(texts), LevelsAndTimes(level));
}

void PassBuyFlow::Popup(const std::string& action, const std::string& state, const std::string& triggerCTA,
                        const gameContent::ShopItemDto& item, int level, const std::string& challenge_id,
                        const std::string& requestId) {
    StrParams texts{{Str0, action},     {Str1, state},        {Str2, "buy_season_pass_popup"},
                    {Str3, triggerCTA}, {Str8, challenge_id}, {Str9, WriteJson(item)}};
    if (!requestId.empty()) texts[Str7] = requestId;
    FloatParams floats;
    const auto& store = *shop::IStorePurchases::Current;
    // With no store set the product is also empty. Str10 and Float0 are then missing from the
    // event instead of reading as an empty currency and a price of 0.
    if (auto product = store ? store->GetProduct(item.StoreId()) : std::nullopt) {
        texts[Str10] = product->isoCurrencyCode;
        floats[Float0] = product->localizedPrice.ToFloat();
    }
    SendWith(std::move(texts), LevelsAndTimes(level), std::move(floats));
}

}
