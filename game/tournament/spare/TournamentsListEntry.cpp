/*
 * Builds and fills the card of one tournament: name, players, questions, fee and prize pool. Make
 * creates the parts for cash and for virtual currency side by side, and Initialize stores the
 * event, takes the kind of currency from its entry fee and shows the matching parts. That flag has
 * to be set before ShowCost and ShowPrizePool, which both read it. While the tutorial runs, a
 * routine dims or raises the card, and SelectEvent decides whether a tap hands the event on or
 * opens an offer.
 */
#include "game/tournament/spare/TournamentsListEntry.h"

#include "engine/animation/Animator.h"
#include "engine/ui/Layout.h"
#include "game/api/AppModule.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/utilities/Utility.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/tournament/prizes/PrizeSums.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/cash/ProductCashUseCase.h"

namespace tournament {

namespace {

constexpr float WidestVirtualPool = 135;

struct QuizParams {
    std::optional<int32_t> questionCount;
};
RECORD(QuizParams, questionCount)

/// Empty for a game without questions.
std::string QuestionCountText(const gameContent::BattleEvent& event) {
    const auto* game = event.gameIdToGameDataMap.Find(api::AppModule::GetGameId());
    if (!game || game->gameSpecificParams.IsEmpty()) return "";
    // Assigned only once the parameters have been read, so a failure before that leaves it empty
    // and the card without question text. A count of 1 gives "1 Question", 5 gives "5 Questions".
    std::optional<int32_t> count;
    Guarded("TournamentsListEntry",
            [&] { count = FromJson<QuizParams>(game->gameSpecificParams.Str()).questionCount; });
    return count ? ToText(*count) + (*count > 1 ? " Questions" : " Question") : "";
}

// Returns the label alone. To hide the coin along with the number, callers have to hide the
// label's parent.
Ref<Label> CoinAmount(SceneObject& parent, float size, Color color) {
    SceneObject& row = Row(parent, {.gap = 6, .align = Align::Center});
    Icon(row, "coin", size);
    return WriteLine(row, "", size, color);
}

}

Ref<TournamentsListEntry> TournamentsListEntry::Make(SceneObject& column) {
    SceneObject& box = Row(column, {.gap = 16, .inset = 20, .color = Tone::Card()});
    box.name = "Tournament";
    box.SetActive(false);
    auto card = box.Add<TournamentsListEntry>([&](TournamentsListEntry& made) {
        made.canvasGroup = box.Add<CanvasGroup>();
        Icon(box, "trophy", 84);
        SceneObject& texts = Share(Column(box, {.gap = 4}));
        made.title = WriteLine(texts, "", 34);
        made.title->bold = true;
        SceneObject& pool = Row(texts, {.gap = 8});
        WriteLine(pool, "Prize Pool", Small, Tone::Dim());
        made.prizePool = WriteLine(pool, "", Normal, Tone::Gold());
        made.virtualPrizePool = CoinAmount(pool, Normal, Tone::Gold());
        made.virtualPrizePoolLayout = made.virtualPrizePool->Owner().Parent();
        made.bonusPrize = WriteLine(texts, "Including bonus cash", Small, Tone::Gold());
        SceneObject& facts = Row(texts, {.gap = 20});
        made.playerCount = WriteLine(facts, "", Small, Tone::Dim());
        made.questionCount = WriteLine(facts, "", Small, Tone::Dim());

        SceneObject& entry = FixSize(Column(box, {.gap = 6, .align = Align::Center}), {170, -1});
        SceneObject& fee = Column(entry, {.gap = 0, .inset = 12, .color = Tone::Good(), .align = Align::Center});
        WriteLine(fee, "PLAY")->bold = true;
        made.cost = WriteLine(fee, "");
        made.virtualCost = CoinAmount(fee, Normal, Tone::Text());
        made.bonusCash = &WriteLine(entry, "Bonus Cash", Small, Tone::Gold())->Owner();
    });
    MakeTappable(box)->onClick.Bind(card, &TournamentsListEntry::SelectEvent);
    return card;
}

void TournamentsListEntry::Initialize(Tournament event, std::function<void(Tournament)> selected) {
    tournamentEvent = std::move(event);
    onSelected = std::move(selected);
    isRealCashTournament = tournamentEvent->IsRealCurrencyEntry();
    title->text = tournamentEvent->displayName;
    const auto& players = tournamentEvent->forcedAsyncPlayerCount;
    playerCount->text = Fill("{0} Players", players ? ToText(*players) : "");
    questionCount->text = QuestionCountText(*tournamentEvent);
    ShowCost();
    ShowPrizePool();
    Owner().SetActive(true);
    // A card under a hidden parent is active itself but not in the hierarchy; it starts no routine
    // and so keeps its normal look.
    if (Owner().ActiveInHierarchy()) StartRoutine(CheckForTutorial());
}

// entryFee is read only for a cash tournament. Of several virtual fees the first is shown, and
// with no fee of either kind both amounts are hidden.
void TournamentsListEntry::ShowCost() {
    const auto& virtualFees = tournamentEvent->virtualEntryFees();
    bool isVirtual = !isRealCashTournament && !virtualFees.empty();
    if (isRealCashTournament) cost->text = tournamentEvent->entryFee()->GetFormattedAmount();
    if (isVirtual) virtualCost->text = ToText(virtualFees.front().AmountValue());
    SetVisible(cost, isRealCashTournament);
    SetVisible(virtualCost->Owner().Parent(), isVirtual);
    // Both bonus notes need a limit of at least 100 percent: at 50 they stay hidden.
    bool takesBonusCash = isRealCashTournament && tournamentEvent->entryFee()->MaxBonusCutPercentage >= 100;
    SetVisible(bonusCash, takesBonusCash);
    SetVisible(bonusPrize, takesBonusCash);
}

void TournamentsListEntry::ShowPrizePool() {
    // The pool is the sum over all places, not the first prize. Cash and bonus make one amount,
    // and so do coins and tickets: 100 coins and 5 tickets read as 105.
    PrizeSums pool = PrizeSums::AllPlaces(tournamentEvent->RewardList());
    bool hasPrizes = !tournamentEvent->RewardList().empty();
    if (isRealCashTournament)
        prizePool->text = CurrencyUtility::GetCurrencyFormattedString(pool.cash + pool.bonus, pool.currency, true);
    else
        virtualPrizePool->text = ToText(pool.coins + pool.tickets);
    SetVisible(prizePool, hasPrizes && isRealCashTournament);
    SetVisible(virtualPrizePoolLayout, hasPrizes && !isRealCashTournament);
}

void TournamentsListEntry::OnStart() {
    // Runs once the texts are there to be measured. A label that wants 150 is cut to 135, one that
    // wants 90 keeps its width. The rebuild then lets the row take up the new size.
    if (WishOf(virtualPrizePool->Owner(), 0).preferred > WidestVirtualPool)
        FixSize(virtualPrizePool, {WidestVirtualPool, -1});
    ForceRebuild(virtualPrizePoolLayout);
}

// Does nothing if the tutorial is switched off or completed. Otherwise the configuration names one
// event for each stage: the coin match until a first match is completed, the cash match after it.
// The card whose display name equals that text is raised, and others fade to half.
Routine TournamentsListEntry::CheckForTutorial() {
    if (!GameServices::RemoteConfig().GetBool(RemoteConfig::FUE_ENABLED) || Utility::IsFueCompleted()) co_return;
    co_await Seconds(0.2);
    const char* key = Utility::IsFirstMatchCompleted() ? RemoteConfig::FUE_FIRST_CASH_MATCH_NAME
                                                       : RemoteConfig::FUE_FIRST_COIN_MATCH_NAME;
    bool isWanted = tournamentEvent->displayName == GameServices::RemoteConfig().GetString(key);
    canvasGroup->alpha = isWanted ? 1 : 0.5f;
    if (isWanted) SetUIForTutorial(true);
}

void TournamentsListEntry::SetUIForTutorial(bool shouldEnable) {
    // Put back first, so a repeated call starts from the card's normal place instead of raising it
    // twice.
    highlight_.PutBack();
    if (shouldEnable) highlight_.Raise(&Owner());
    SetPartEnabled(animator, shouldEnable);
}

void TournamentsListEntry::SelectEvent() {
    // The event is handed on before the first match and again once the tutorial is completed. In
    // between, a tap opens the starter pack while its offer timer runs, and does nothing after
    // that.
    if (Utility::IsFueCompleted() || !Utility::IsFirstMatchCompleted()) {
        // The callback is copied because it may refill or remove this card, which would otherwise
        // destroy the function while it runs.
        if (auto select = onSelected) select(tournamentEvent);
    } else if (wallet_and_xp::ProductCashUseCase::Instance()->GetOfferTimerValue() > 0) {
        // The highlight goes first, so the raised card doesn't compete with the popup.
        SetUIForTutorial(false);
        PanelManager::ShowContentPanel(PanelType::StarterPackPopup, false);
    }
}

}
