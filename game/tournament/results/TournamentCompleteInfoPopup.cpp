/*
 * Builds and fills the card that tells a player how a finished tournament ended for him. Make lays
 * out the card with empty labels and leaves it inactive. One of the two Initialise overloads then
 * writes rank and score, adds an item per prize and ends in Present, which writes the names and
 * shows the card. These steps write to the labels and clone the template that FillCard has set, so
 * layout has to come first. Prize items are added and not cleared, and hiding ends in Close, so a
 * popup serves one result.
 */
#include "game/tournament/results/TournamentCompleteInfoPopup.h"

#include "engine/scene/Clone.h"
#include "game/authentication/UserService.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/battle/flow/UserMatchHistoryResponse.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/utilities/Utility.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/tournament/Standings.h"
#include "game/tournament/prizes/PrizeSums.h"
#include "game/ui/build/Build.h"
#include "game/ui/popup/CommonPopUps.h"

namespace tournament {

using battle::BattleUtility;
using gameContent::RewardType;
using Popup = TournamentCompleteInfoPopup;

namespace {

void AddFigure(SceneObject& row, Ref<Label>& title, Ref<Label>& value) {
    SceneObject& box = Share(Column(row, {.gap = 4, .inset = 16, .color = Tone::Back(), .align = Align::Center}));
    title = WriteLine(box, "", Small, Tone::Dim());
    value = WriteLine(box, "", Title, Tone::Gold());
}

void FillCard(Popup& popup, PopupCard& card) {
    card.root.SetActive(false);
    if (*CommonPopUps::instance) card.root.SetParent(&CommonPopUps::instance->Owner());
    Icon(Centered(card.body), "trophy", 130);
    popup.eventName = Write(card.body, "", Large);
    popup.playerName = WriteLine(card.body, "", Normal, Tone::Dim());
    SceneObject& figures = Row(card.body);
    // This caption can be local because its text is fixed here. The score's caption is a field, as
    // it depends on the event and is written later.
    Ref<Label> rankHeader;
    AddFigure(figures, rankHeader, popup.rank);
    rankHeader->text = "Your Rank";
    AddFigure(figures, popup.scoreHeader, popup.score);
    popup.rewardItemRoot = &Centered(card.body);
    popup.rewardItemTemplate = TournamentLobbyPrizeRewardItem::Make(*popup.rewardItemRoot, {136, 110});
    // The note lives beside the prize items under the same root, and Present shows it when no item
    // was added.
    popup.emptyRewardItem = &Write(*popup.rewardItemRoot, "No prize this time", Normal, Tone::Dim())->Owner();
    Share(Tappable(card.buttons, "OKAY", Tone::Good()))->onClick.Add(&popup, &Popup::OnOkayClicked);
}

}

Ref<Popup> Popup::Make() {
    return MakeFeaturePopup<Popup>("TournamentComplete", {.title = "Tournament over"}, &FillCard);
}

// A missing rank becomes 0, which SetRank shows as "-", and a missing score leaves its label
// empty. The bonus is read only beside a real reward, whose currency it takes: a reward of 5 with
// a bonus of 2 gives one item of 7.
void Popup::Initialise(const battle::UserPvpSessionSummary& userSummary,
                       const profile::UserMatchHistoryResponse& userMatchHistoryResponse) {
    SetRank(userSummary.Rank.value_or(0));
    SetScore(userSummary.FinalScore ? ToText(*userSummary.FinalScore) : "");
    if (const auto& real = userSummary.RealReward) {
        Decimal bonus = userSummary.BonusReward ? userSummary.BonusReward->AmountValue() : 0;
        AddPrize(real->AmountValue() + bonus, RewardType::DepositCurrency, real->Currency);
    }
    for (const gameContent::VirtualEntryFee& prize : userSummary.VirtualRewards)
        AddPrize(prize.AmountValue(), RewardType::VirtualCurrency, prize.CurrencyType);
    auto event = BattleUtility::GetBattleData(ToText(userMatchHistoryResponse.EventId));
    // The history's own summary goes first for the score logic; the passed one stands in when
    // there is none.
    const auto* own = userMatchHistoryResponse.SelfSummary();
    Present(event ? event->displayName.Str() : "", (own ? *own : userSummary).WinScoreLogic);
}

void Popup::Initialise(const TournamentSessionResponse& sessionResponse, const gameContent::BattleEvent& battleEvent) {
    if (const AsyncTournamentResult* own = OwnLine(sessionResponse.BattleSessionResult.get())) {
        SetRank(own->Rank);
        SetScore(ScoreText(*own));
        AddPrizesOf(*own, battleEvent);
    } else {
        // Without an own line there is no place, score or prize, so Present will show the empty
        // note.
        SetRank(0);
        SetScore("-");
    }
    Present(battleEvent.displayName, battleEvent.winScoreLogic);
}

void Popup::AddPrizesOf(const AsyncTournamentResult& own, const gameContent::BattleEvent& battleEvent) {
    PrizeSums won = PrizeSums::Of(own.RealReward, own.VirtualRewards);
    const gameContent::RangedReward* range = PrizesFor(battleEvent, own.Rank);
    // The event's table counts only if the line carries neither a real nor a virtual reward. One
    // reward of either kind is enough to keep the table out.
    if (range && !own.RealReward && own.VirtualRewards.empty())
        won = PrizeSums::Of(range->realReward, range->virtualRewards);
    const GameConfigManager& config = **GameConfigManager::Instance;
    if (!won.currency.IsEmpty()) AddPrize(won.cash + won.bonus, RewardType::DepositCurrency, won.currency);
    AddPrize(won.coins, RewardType::Coin, config.GetVirtualCurrency());
    AddPrize(won.tickets, RewardType::Ticket, config.GetTicketCurrency());
    AddPrize(won.seasonal, RewardType::VirtualCurrency, config.GetSeasonalCurrencyKey());
}

// Amounts below 0 are dropped too, so callers can pass each sum unchecked.
void Popup::AddPrize(Decimal amount, RewardType type, const std::string& currency) {
    if (amount > 0) AddRewardItem(ToText(amount), type, currency, "");
}

void Popup::AddRewardItem(const std::string& rewardValue, RewardType type, const std::string& currencyType,
                          const std::string& lootBoxName) {
    prizeRewardItems.emplace_back(Clone(rewardItemTemplate, rewardItemRoot))
        ->Initialize(rewardValue, type, currencyType, lootBoxName);
}

// Has to run after the prizes are added, because it reads prizeRewardItems to decide on the empty
// note.
void Popup::Present(const std::string& name, const std::string& winScoreLogic) {
    auto user = authentication::UserService::RetrieveUser();
    SetUserName(user ? user->userName.Str() : "");
    SetEventName(name);
    SetScoreHeaderText(winScoreLogic);
    emptyRewardItem->SetActive(prizeRewardItems.empty());
    Owner().SetActive(true);
    Show(0);
}

void Popup::SetRank(int32_t userRank) {
    // NoRank is tested apart from the lower bound, so it gives "-" whatever its value is.
    bool isPlace = userRank >= 1 && userRank != AsyncTournamentResult::NoRank;
    rank->text = isPlace ? Utility::GetOrdinalString(userRank) : "-";
}

void Popup::SetScoreHeaderText(const std::string& winScoreLogic) {
    scoreHeader->text = BattleUtility::GetWinScoreLogicLabelText(winScoreLogic);
}

void Popup::OnHideCompleted() {
    // The base finishes hiding first, since Close ends the popup.
    PopupBase::OnHideCompleted();
    Close();
}

}
