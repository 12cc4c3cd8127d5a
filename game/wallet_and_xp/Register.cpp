/*
 * Ties the wallet, XP, ratings and energy to the rest of the program through hooks and events.
 * JoinStartUp sets what is fetched at start-up and what happens when a user changes or signs in.
 * AnswerQuestions supplies figures and services that other features ask for. Most hooks look up
 * their singleton when they are called, so they give its state at that moment.
 */
#include "game/wallet_and_xp/Register.h"

#include "game/authentication/UserService.h"
#include "game/bi/DepositsBi.h"
#include "game/bi/engagement/MoEngageHelper.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/startup/StartupHooks.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/utilities/Utility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/messaging/GlobalMessageReceiver.h"
#include "game/wallet_and_xp/GlobalResource.h"
#include "game/wallet_and_xp/TrueSkill.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"
#include "game/wallet_and_xp/UserXpSummaryUseCase.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/XP.h"
#include "game/wallet_and_xp/boosters/StoredBoost.h"
#include "game/wallet_and_xp/cash/ProductCashUseCase.h"
#include "game/wallet_and_xp/cash/StripeUIManager.h"
#include "game/wallet_and_xp/energy/EnergyService.h"
#include "game/wallet_and_xp/fees/UserWalletService.h"
#include "game/wallet_and_xp/screens/Screens.h"

namespace wallet_and_xp {

using authentication::UserService;
using gameContent::StaticDataUseCase;
using splash::StartupHooks;

namespace {

template <class T>
std::shared_ptr<T> Shared() {
    // Shares the ownership the singleton already has; a new shared_ptr made from the bare pointer
    // would delete it a second time. The instance must already be held by a shared_ptr, or
    // shared_from_this throws. The cast leads back from the base type to T.
    return std::static_pointer_cast<T>(T::Instance()->shared_from_this());
}

// Until a wallet has come, a default one stands in, so the figures can be asked for at any time.
RealWallet Money() { return Wallet::Instance()->GetWallet().value_or(RealWallet()); }
int Coins() { return Wallet::Instance()->GetVirtualWallet().value_or(VirtualWallet()).Amount; }

MoengageAmounts Amounts() {
    // One copy serves all three money figures, so they belong to the same state of the wallet.
    RealWallet money = Money();
    return {money.depositAmount, money.Balance(), money.winningsAmount, Coins()};
}

// Runs when the user changes, so that the wallet, ratings, energy and boosts of the last one don't
// show up for the next. The argument isn't needed.
void ForgetUser(const std::string&) {
    UserWalletUseCase::Instance()->ForgetWallet();
    UserXpSummaryUseCase::Instance()->UserStatistics.reset();
    TrueSkill::Instance()->Forget();
    EnergyService::Instance()->SetRegenInfo(std::nullopt);
    for (auto type : {gameContent::RewardType::XPMultiplier, gameContent::RewardType::VirtualCurrencyMultiplier})
        StoredBoost::Of(type).Forget();
    ReaderWriter::DeleteData(Constant::REDEEMED_STARTER_OFFER);
}

// Either part may be absent, and its store then keeps what it has.
void KeepFromSignIn(const std::optional<WalletSummaryResponse>& summary, const std::optional<UserXPResponse>& xp) {
    if (xp) XP::Instance()->Set(*xp);
    if (summary) UserWalletUseCase::Instance()->SaveToWallet(*summary);
}

// The fetches that are assigned get a function to call when they are done, so start-up can wait
// for them. Those added to an event are started without one.
void JoinStartUp() {
    StartupHooks::FetchUserXpSummary = [](auto done) { UserXpSummaryUseCase::Instance()->FetchUserXpSummary(done); };
    StartupHooks::FetchUserWalletSummary = [](auto done) {
        UserWalletUseCase::Instance()->FetchUserWalletSummary(done);
    };
    StartupHooks::FetchUserTrueSkill = &TrueSkill::FetchUserTrueSkill;
    StartupHooks::FetchCharacterFeeRewardConfigs = [](auto done) {
        UserWalletUseCase::Instance()->FetchCharacterFeeRewardConfigs(done);
    };
    // The plus turns a lambda without captures into a plain function pointer, like &ForgetUser
    // below; with a capture it wouldn't compile.
    StartupHooks::FetchUserStats->Add(+[] { UserXpSummaryUseCase::Instance()->FetchUserStats(); });
    StaticDataUseCase::OnCashProductsWanted->Add(+[] { ProductCashUseCase::Instance()->FetchCashProducts(); });
    UserService::OnUserChanged->Add(&ForgetUser);
    UserWalletUseCase::OnWalletAndXpReceived->Add(&KeepFromSignIn);
}

void AnswerQuestions() {
    // These two singletons are fetched while Register runs, the ones in the lambdas below only
    // when somebody asks.
    character::ItemFees::Current = Shared<UserWalletUseCase>();
    CashDeposit::Current = Shared<StripeUIManager>();
    messaging::GlobalMessageReceiver::GlobalResource->Add(
        +[] { return Ref<messaging::IGlobalResourceListener>(GlobalResource::Instance()); });
    UserService::WalletJsonLogicData->Add(&UserWalletUseCase::GetWalletJsonLogicData);
    UserService::UserRealCurrencyCode->Add(&UserWalletService::GetUserRealCurrencyCode);
    StaticDataUseCase::UserTrueSkills->Add(
        +[](bool isCash) { return TrueSkill::Instance()->GetUserTrueSkills(isCash); });
    Utility::GetOfferTimerValue->Add(+[] { return ProductCashUseCase::Instance()->GetOfferTimerValue(); });
    DepositsBi::StarterPackValue->Add(+[] { return ProductCashUseCase::Instance()->GetStarterPackValue(); });
    DepositsBi::WalletFigures->Add(+[] { return Money().GetBiData(); });
    DepositsBi::Coins->Add(&Coins);
    MoEngageHelper::Amounts->Add(&Amounts);
}

}

// Must run before start-up uses the hooks, and just once, since a second call would add the event
// handlers again.
void Register() {
    JoinStartUp();
    AnswerQuestions();
    RegisterPanels();
}

}
