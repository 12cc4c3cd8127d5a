/*
 * Make builds the row of counters and enters their icons in the panel's destination selector, so
 * rewards fly to the very counters shown here. From then on OnLateFrame reads everything anew:
 * balances from Wallet, experience from XP, and through UnderWay what the panel's rewards still
 * have in the air. No amount is kept between frames, so no event is needed when an icon lands. The
 * panel must have its selector before Make is called.
 */
#include "game/battle/results/screen/ResultCounters.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/ui/build/Build.h"
#include "game/ui/widgets/TokenIconUpdate.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/WalletUtility.h"
#include "game/wallet_and_xp/XP.h"

namespace battle {

using gameContent::RewardType;
using wallet_and_xp::WalletUtility;

namespace {

// Returns the counter for its text, and gives out the icon's object through `destination`, because
// the rewards aim at the icon and not at the whole counter.
SceneObject& Counter(SceneObject& row, const std::string& picture, Ref<SceneObject>& destination) {
    SceneObject& counter = Share(Row(row, {.gap = 6, .inset = 8, .color = Tone::Shade}));
    destination = &Icon(counter, picture, 38)->Owner();
    return FixSize(counter, {-1, 64});
}

Ref<Label> Amount(SceneObject& parent) {
    auto amount = Grow(WriteLine(parent, "", 26));
    amount->bold = true;
    amount->alignment = Align::Center;
    return amount;
}

std::string Written(Decimal amount, bool isReal) {
    // More can be under way than the wallet holds so far: 50 in the wallet and 80 in the air would
    // read -30, and shows as 0.
    amount = std::max(amount, Decimal(0));
    return WalletUtility::ConvertPrizeToString(amount, isReal, WalletUtility::USD_CURRENCY, false, amount >= 100'000);
}

}

void ResultCounters::Make(SceneObject& row, ResultScreenPanelBase& panel) {
    RewardCurrencyDestinations& to = panel.rewardAnimDestinationSelector->rewardCurrencyDestinations;
    row.Add<ResultCounters>([&](ResultCounters& made) {
        made.panel = &panel;
        SceneObject& progress = Grow(Column(Counter(row, "star", to.XpDestinationSceneObject), {.gap = 2}));
        made.level = Amount(progress);
        made.levelBar = ProgressBar(progress, Tone::Gold(), 10);
        made.coins = Amount(Counter(row, "coin", to.VirtualCurrencyDestinationSceneObject));
        made.tickets = Amount(Counter(row, "ticket", to.TicketDestinationSceneObject));
        made.cash = Amount(Counter(row, "cash", to.RealCurrencyDestinationSceneObject));
        // Has to follow the line above, where Counter sets this destination.
        to.RealCurrencyDestinationSceneObject->Add<TokenIconUpdate>();
    });
}

// The prizes of a tournament are paid when it is over.
float ResultCounters::UnderWay(RewardType type, std::string_view currency) const {
    // Reads the view model without a test, so callers must have made sure that there is one;
    // OnLateFrame does.
    const ResultViewModelBase& result = *panel->gameResultViewModel;
    // A past result holds nothing back. With a battleSessionResult only the experience passes, and
    // balances show as the wallet has them.
    if (result.IsResultOnlyView() || (result.battleSessionResult && type != RewardType::AbsoluteXP)) return 0;
    float amount = 0;
    for (const auto& reward : panel->currentRewards)
        if (reward->RewardType == type && EqualsIgnoreCase(reward->CurrencyType, currency))
            amount += reward->AmountUnderWay();
    // Rewards of the same kind add up: 30 and 20 still in the air hold back 50.
    return amount;
}

void ResultCounters::OnLateFrame() {
    if (!panel->gameResultViewModel) return;
    const wallet_and_xp::Wallet& wallet = *wallet_and_xp::Wallet::Instance();
    const GameConfigManager& config = **GameConfigManager::Instance;
    auto landed = [&](const std::string& currency) {
        // Rounded to whole units: with 120 in the wallet and 19.6 under way the counter shows 100.
        return Written(wallet.AmountOf(currency) - std::lround(UnderWay(RewardType::VirtualCurrency, currency)), false);
    };
    coins->text = landed(config.GetVirtualCurrency());
    tickets->text = landed(config.GetTicketCurrency());
    // Goes through whole cents, so that the error of a float does not reach the text: 2.35 becomes
    // 235, and the division by 100 is done in Decimal.
    Decimal cents = static_cast<int64_t>(std::llround(100 * UnderWay(RewardType::DepositCurrency)));
    cash->text = Written(wallet.RealBalance() - cents / 100, true);
    ShowLevel();
}

void ResultCounters::ShowLevel() {
    wallet_and_xp::UserXPResponse xp = wallet_and_xp::XP::Instance()->Get().value_or(wallet_and_xp::UserXPResponse());
    // `xp` is a local copy, so holding points back here leaves the stored experience as it is.
    xp.points -= static_cast<int>(std::lround(UnderWay(RewardType::AbsoluteXP)));
    // Points below prevTarget mean that the level-up has not landed yet. With a prevTarget of
    // 1000, 1040 points and 60 under way give 980 and the old level; when only 40 are left it is
    // 1000, and the new level shows. Until then the bar stands at 0.9.
    bool isBelowLevel = xp.oldLevel && xp.points < xp.prevTarget.value_or(0);
    level->text = Fill("Lv {0}", isBelowLevel ? *xp.oldLevel : xp.level);
    levelBar->Set(isBelowLevel ? 0.9f : xp.CurrentLevelProgressDisplay());
}

}
