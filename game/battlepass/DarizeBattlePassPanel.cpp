/*
 * Builds the battle pass screen with its season banner, milestone track and footer, and adds the
 * guide steps that run on it. Register() also connects the offer of the pass and a refresh after
 * store purchases to global events. The footer buttons travel by deeplink and report their label's
 * text to analytics. While the panel is shown it listens for the end of the season, and then
 * offers the way home once no other popup is in the way.
 */
#include "game/battlepass/DarizeBattlePassPanel.h"

#include "game/battlepass/bi/BattlePassBI.h"
#include "game/battlepass/guide/FueBattlePass.h"
#include "game/battlepass/guide/FueBattlePassShopPurchase.h"
#include "game/battlepass/purchase/PassSale.h"
#include "game/battlepass/track/MilestoneHandler.h"
#include "game/challenges/UserChallengeUseCase.h"
#include "game/challenges/screens/QuestHooks.h"
#include "game/challenges/screens/SeasonUiInfo.h"
#include "game/shop/IStorePurchases.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/badges/Badge.h"
#include "game/ui/badges/ShopBadges.h"
#include "game/ui/build/Build.h"
#include "game/ui/lobby/DeeplinkHooks.h"
#include "game/ui/lobby/DestinationGate.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"

namespace battlepass {

using namespace launchpad;

namespace {

void Follow(std::string link, DeeplinkNavigationDependencies::Completion completion = nullptr) {
    (*DeeplinkHooks::OnLink)({std::move(link), {}, BattlePassBI::ViewName, std::move(completion)});
}

void FillPanel(DarizeBattlePassPanel& panel, Page& page) {
    auto banner = Grow(SeasonUiInfo::Make(page.header, SeasonBannerPlacement::BattlePass));
    SetVisible(banner->button, false);
    // The banner's reference is emptied as well as the bar hidden, so the banner has no progress
    // bar left to work with.
    SetVisible(std::exchange(banner->seasonProgressbar, nullptr), false);
    panel.milestoneHandler = MilestoneHandler::Make(page.body);

    // Makes one footer button and returns its label, which the panel keeps because the click
    // reports read their text from it. The destination is generic, since quests and events lead to
    // a PanelType but the shop to a UiPage.
    auto way = [&](const char* picture, const char* text, auto destination, void (DarizeBattlePassPanel::*go)()) {
        Ref<Button> button = Tab(page.footer, picture, text);
        button->onClick.Add(&panel, go);
        LeadsTo(button, destination);
        return LabelOf(button);
    };
    panel.questButtonText = way("target", "Quests", PanelType::ChallengeLobbyPanel, &DarizeBattlePassPanel::GoToQuests);
    panel.eventsButtonText =
        way("events", "Events", PanelType::EventModeSelectPanel, &DarizeBattlePassPanel::GoToEvents);
    panel.shopButtonText = way("shop", "Shop", UiPage::SeasonalShop, &DarizeBattlePassPanel::GoToShop);
    // The badge hangs on the parent of the shop label, the same object whose Rect the shop guide
    // step gets below. Moving the label to another parent moves both.
    AddBadge<BattlePassSeasonalShopCtaNotification>(*panel.shopButtonText->Owner().Parent(),
                                                    NewNotificationId::BATTLE_PASS_SEASONAL_SHOP_CTA, true);
    // This step offers the pass through the panel's own handler, so the track must have been made
    // before the step is set up.
    page.root.Add<fue::FueBattlePass>(
        [&](fue::FueBattlePass& step) { step.milestoneHandler = panel.milestoneHandler; });
    page.root.Add<fue::FueBattlePassShopPurchase>([&](fue::FueBattlePassShopPurchase& step) {
        step.wayToShop = panel.shopButtonText->Owner().Parent()->Get<Rect>();
    });
}

void OfferPass(const std::string& trigger, int milestone) { PassSale::ShowBattlePassBuyPopup(trigger, milestone); }

/// The push that tells of a bought pass is lost while the channel is down, as at the app's start.
void FetchPass(const std::string&, int64_t) { challenges::UserChallengeUseCase::Instance()->GetUserChallengeData(); }

}

void DarizeBattlePassPanel::Register() {
    RegisterPanel<DarizeBattlePassPanel>(PanelType::BattlePassPanel, "panels/battle_pass",
                                         {.back = true, .hue = AreaHue::Pass, .emblem = "medal"}, FillPanel);
    // Both handlers go onto global events and aren't taken off again, which is why registration
    // belongs in the app's start and not in a showing.
    challenges::QuestHooks::OnBattlePassBuyPopupWanted->Add(&OfferPass);
    shop::IStorePurchases::OnPurchased->Add(&FetchPass);
}

void DarizeBattlePassPanel::Show() {
    // The lock is global and outlives a showing. If it was left off when the panel was last
    // closed, it would stay off in this one without the reset.
    IsTransitionAllowed = true;
    BattlePassPanel::Show();
    seasonEnd_ = SeasonUiInfo::OnSeasonTimerEnded->Add([this] { OnSeasonTimerEnded(); });
}

void DarizeBattlePassPanel::Hide() {
    BattlePassPanel::Hide();
    // Names this view as the source for the analytics of whatever comes next. A source that
    // contains "insufficient_balance" is kept, so that the reason for the player's move isn't
    // overwritten. The base Hide() has run by then, so listeners of OnBattlePassHide still see the
    // old source.
    if (!Contains((*UiManager::TriggerSource).Str(), "insufficient_balance"))
        *UiManager::TriggerSource = BattlePassBI::ViewName;
    seasonEnd_ = {};
}

/// The quests panel hides this one when it has loaded.
void DarizeBattlePassPanel::GoToQuests() {
    if (!IsShowing) return;
    // The click is reported only when the link has been completed, unlike those for events and
    // shop, which are reported at once. The completion may come late, so it is bound to the life
    // of the panel whose label it reads.
    Follow("/Quests/SeasonalQuest", WhileAlive(this, [this](bool isCompleted) {
               if (!isCompleted) return CustomLogger::Log("[DarizeBattlePassPanel] ChallengeCardTypes.COMING_SOON");
               BattlePassBI().Click(questButtonText->text);
           }));
}

void DarizeBattlePassPanel::GoToEvents() {
    if (!IsShowing) return;
    Follow("/EventSelection");
    BattlePassBI().Click(eventsButtonText->text);
}

void DarizeBattlePassPanel::GoToShop() {
    if (!IsShowing) return;
    Follow("/SeasonalShop/SeasonShop");
    BattlePassBI().Click(shopButtonText->text);
}

void DarizeBattlePassPanel::OnSeasonTimerEnded() {
    // Dropping the subscription first keeps a further timer event from queueing a second farewell
    // during the same showing.
    seasonEnd_ = {};
    PopUp::WhenFree(WhileAlive(this, [this] {
        // Checked only when the popup's turn comes, because the player may have left the panel
        // while another popup was open.
        if (!IsShowing) return;
        CommonPopUps::ShowGenericPopup("Season Has Ended", "Your unclaimed rewards will be sent to your inventory",
                                       "Go to Home", WhileAlive(this, &DarizeBattlePassPanel::TakeUserToPlayground));
    }));
}

void DarizeBattlePassPanel::TakeUserToPlayground() {
    // Goes back only if this panel is still on top, or else the button would close whatever has
    // been opened over it.
    if (PanelManager::TopPanel() == type) PanelManager::PrevPanel(false, false);
}

}
