// How the spinner's screen is put together.

#include "engine/ui/Widgets.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/spinner/LoadSpinner.h"
#include "game/spinner/models/SpinnerDriver.h"
#include "game/spinner/popups/RewardAnimSelector.h"
#include "game/spinner/popups/RewardsInfoPopup.h"
#include "game/spinner/popups/SpinnerRewardPopup.h"
#include "game/spinner/presenters/FreeSpinButtonPresenter.h"
#include "game/spinner/presenters/FreeSpinCounterPresenter.h"
#include "game/spinner/presenters/PaidSpinButtonPresenter.h"
#include "game/spinner/presenters/ProgressBarPresenter.h"
#include "game/spinner/presenters/RemainingDaysCounterPresenter.h"
#include "game/spinner/screen/SpinnerBalances.h"
#include "game/spinner/screen/SpinnerPanel.h"
#include "game/spinner/wheel/SpinWheelManager.h"
#include "game/ui/badges/BadgeHooks.h"
#include "game/ui/build/Build.h"
#include "game/ui/lobby/HomeHooks.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace spinner {

namespace {

// Being in _buttons is what lets SetInteraction lock a button, so one wired up without this step
// would stay live during a spin.
void AddButton(SpinnerPanel& panel, const Ref<Button>& button, void (SpinnerPanel::*action)()) {
    button->onClick.Add(&panel, action);
    panel._buttons.push_back(button);
}

void AddCampaign(SpinnerPanel& panel, SceneObject& body) {
    SceneObject& card = Column(body, {.gap = 12, .inset = 20, .color = Tone::Card()});
    SceneObject& prize = Row(card);
    Grow(WriteLine(prize, "Mega Reward"));
    panel.finalRewardIcon = Icon(prize, "gift");
    panel.finalRewardText = WriteLine(prize, "", Normal, Tone::Gold());
    panel.spinProgressBar = ProgressBarPresenter::Make(card);
    // Increment hangs on the panel's own event, so the bar advances when that is raised and not as
    // soon as Credit succeeds.
    panel._onRewardCollectionAniamtionCompleted.Add(panel.spinProgressBar, &ProgressBarPresenter::Increment);
}

void AddSpinButtons(SpinnerPanel& panel, SceneObject& row) {
    panel.freeSpinButtonPresenter = FreeSpinButtonPresenter::Make(row);
    Ref<Button> free = panel.freeSpinButtonPresenter->m_FreeSpinButton;
    panel.freeSpinButton = &free->Owner();
    panel.freeSpinButtonText = LabelOf(free);
    AddButton(panel, free, &SpinnerPanel::OnFreeSpinClicked);

    panel.paidSpinButtonPresenter = PaidSpinButtonPresenter::Make(row);
    panel.paidSpinButton = &panel.paidSpinButtonPresenter->Owner();
    AddButton(panel, panel.paidSpinButton->Get<Button>(), &SpinnerPanel::OnPaidSpinClicked);
}

/// The flight stands on the popup, so each showing arms it anew.
void AddRewardPopup(SpinnerPanel& panel, SceneObject& root, const SpinnerBalances& balances) {
    panel.spinnerRewardPopup = SpinnerRewardPopup::Make(root);
    SceneObject& popup = panel.spinnerRewardPopup->Owner();
    // The start point is a child of the popup, and the one object carries all three parts of the
    // animation added below.
    SceneObject& start = Pin(MakeWidget<Rect>("FlyFrom", popup)->Owner(), {0.5f, 0.5f}, Vec2(0));
    // The parts are built in the order of their needs: UI_Reward, then the destinations, then the
    // selector that takes them. The setup functions hold locals by reference, so they must not be
    // kept beyond this function.
    auto destinations = start.Add<RewardAnimDestinationSelector>([&](RewardAnimDestinationSelector& selector) {
        selector._ui_Reward = start.Add<UI_Reward>([&](UI_Reward& flight) { flight.parent = &popup; });
        selector.rewardCurrencyDestinations = balances.Destinations();
    });
    panel.rewardAnimSelector = start.Add<RewardAnimSelector>(
        [&](RewardAnimSelector& selector) { selector.rewardAnimDestinationSelector = destinations; });
    // Both events start the same animation, so a final reward flies like an ordinary one.
    for (auto* collected : {&panel.m_OnRewardCollected, &panel.m_OnFinalRewardCollected})
        collected->Add(panel.rewardAnimSelector, &RewardAnimSelector::Animate);
}

// InitializeConfig runs first, so that it can't overwrite the fields set after it. The yes
// callback is left open, and the panel's two methods that show these popups set it at each
// showing.
PopUpConfig Shortage(std::string title, std::string message) {
    PopUpConfig popup;
    popup.InitializeConfig();
    popup.type = PopUpTypes::YES;
    popup.title = std::move(title);
    popup.message = std::move(message);
    popup.yesString = "Go to Profile";
    return popup;
}

void FillPanel(SpinnerPanel& panel, Page& page) {
    page.root.Add<ModelLocator>();
    panel._rewardsConfig = RewardsConfig::Shared();
    // The message stays empty here because ShowOutOfCoinsPopup writes it from the fee's currency
    // each time.
    panel._outOfCoins = Shortage("Not enough funds", "");
    panel._outOfTickets = Shortage("Out of tickets", "Tickets come back by themselves over time.");
    panel.spinnerDisplayName = page.title;
    panel.backButton = page.back;
    // The back button is listed without an action being added here, so that a spin locks it too.
    // LetGo frees it early when the server is slow.
    panel._buttons.push_back(page.back);
    AddButton(panel, SignButton(page.header, "i", Tone::Quiet()), &SpinnerPanel::OnInfoClicked);
    AddButton(panel, IconButton(page.header, "home", Tone::Quiet()), &SpinnerPanel::OnHomeButtonPressed);

    SceneObject& status = Row(page.body);
    Present<RemainingDaysCounterPresenter>(WriteLine(status, "Days left: {VALUE}", Normal, Tone::Dim()));
    Spacer(status);
    // The balances are kept in a local because AddRewardPopup needs their destinations at the end.
    Ref<SpinnerBalances> balances = SpinnerBalances::Make(status);
    AddCampaign(panel, page.body);
    Spacer(page.body);
    panel.spinWheelManager = SpinWheelManager::Make(page.body, 680);
    Spacer(page.body);
    Present<FreeSpinCounterPresenter>(WriteLine(Centered(page.body), "Free spins today: {VALUE}", Normal, Tone::Dim()));
    AddSpinButtons(panel, page.footer);

    // This must follow AddSpinButtons, which makes the presenter that the driver takes over here.
    page.root.Add<SpinnerDriver>(
        [&](SpinnerDriver& driver) { driver.paidSpinButtonPresenter = panel.paidSpinButtonPresenter; });
    // OnSpinButtonClick asks this popup whether it is showing, so it has to exist before the first
    // tap.
    panel.m_RewardInfoPopup = RewardsInfoPopup::Make(page.root);
    AddRewardPopup(panel, page.root, *balances);
}

}

void SpinnerPanel::Register() {
    RegisterPanel<SpinnerPanel>(PanelType::FortuneWheelPanel, "panels/spinner",
                                {.title = "Daily Spinner", .back = true}, FillPanel);
    // The functions added here and below capture nothing, so they hold no panel and don't depend
    // on one being alive.
    launchpad::BadgeHooks::HasFreeSpins->Add(+[] { return PanelManager::CanOpen(PanelType::FortuneWheelPanel); });
    isClosed->Add(+[] {
        (*LoadSpinner::OnSpinnerClosed)();
        (*launchpad::HomeHooks::OnSpinnerClosed)();
    });
    authentication::UserService::OnUserChanged->Add(+[](const std::string&) {
        using Keys = std::initializer_list<std::string_view>;
        // StoreWait writes the first two keys. If they stayed, the next user would inherit the
        // last one's countdown. The wheel's stored slice colours have keys of their own and are
        // left alone.
        for (auto key : Keys{Constant::SPINNER_TIMER, Constant::SPINNER_TIME_ELAPSED, Constant::SPIN_COUNT})
            ReaderWriter::DeleteData(key);
    });
}

}
