/*
 * Runs a home page with a carousel on top and a list of events below. Fill builds the empty frame,
 * and the first ShowTab calls InitView, which makes the buttons and cards. Both report taps by
 * index: a list button is looked up in bottomEvents_, a carousel card through GetItemAt. Event
 * taps meet in StartBattle, while the other cards send a click event, open the invitation or lead
 * to the deposit page.
 */
#include "game/launchpad/spare/home/PlayGroundTab.h"

#include "engine/ui/Mask.h"
#include "engine/ui/Widgets.h"
#include "game/battle/bi/PlaygroundBi.h"
#include "game/battle/flow/StartLobbyBattle.h"
#include "game/bi/DepositsBi.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/bi/ClickEvent.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/launchpad/bi/GameEventClickEvent.h"
#include "game/launchpad/spare/home/PlayGroundEvent.h"
#include "game/settings/InviteFriend.h"
#include "game/ui/build/Build.h"
#include "game/ui/lobby/ILaunchpadPanel.h"
#include "game/ui/lobby/LobbyPage.h"
#include "game/ui/panel/UiManager.h"

namespace launchpad::platform {

using gameContent::PlacementLocation;
using gameContent::StaticDataUseCase;

namespace {

constexpr const char* ViewName = "launchpad_view";

void Invite() { settings::InviteFriend("top_menu"); }

void AddMoney() {
    ClickEvent("purchase").Send();
    // Without a registered lobby no page change happens, but the view event below is still sent.
    if (auto lobby = ILaunchpadPanel::Registered()) lobby->NavigateToTab(UiPage::Profile, ViewName, true);
    DepositsBi::Instance->SendViewOpenEvent("add_money_view", ViewName);
}

}

void PlayGroundTab::Fill(LobbyPage& page) {
    page.root.Add<PlayGroundTab>([&](PlayGroundTab& tab) {
        tab.topContent = &FixSize(Row(page.body, {.color = Tone::Back()}), {-1, 320});
        tab.topContent->Add<Mask>();
        tab.topCarousel = tab.topContent->Add<PGTopCarousel>(
            [&](PGTopCarousel& carousel) { carousel.swipeDetector = tab.topContent->Add<SwipeDetector>(); });
        SceneObject& lower = Grow(Column(page.body));
        // The height of 0 is only a start; OnFrame sets it.
        tab.bottomBackground = Pin(MakeWidget<Rect>("Background", lower)->Owner(), {0.5f, 0}, {702, 0}).Get<Rect>();
        RoundGround(tab.bottomBackground->Owner(), Tone::Card());
        tab.topReference = &Pin(MakeWidget<Rect>("Top", lower)->Owner(), {0.5f, 1}, {0, 0});
        tab.bottomReference = &Pin(MakeWidget<Rect>("Bottom", lower)->Owner(), {0.5f, 0}, {0, 0});
        tab.bottomContent = &List(lower, {.inset = 16});
    });
}

void PlayGroundTab::ShowTab(const std::string& triggerSource) {
    UiManager::SetUiPage(UiPage::Playground);
    LaunchpadtabBase::ShowTab(triggerSource);
    PlaygroundOrContestOpenEvent(ViewName).Send();
    if (!std::exchange(isInitialised_, true)) InitView();
}

void PlayGroundTab::OnFrame() {
    // Both markers are brought into the space of the background's parent, so the difference of
    // their heights fits sizeDelta even if that parent is scaled. Doing it each frame lets the
    // background follow changes of layout.
    Transform& parent = bottomBackground->Owner().Parent()->transform;
    bottomBackground->sizeDelta.y =
        parent.ToLocal(topReference->transform.Position()).y - parent.ToLocal(bottomReference->transform.Position()).y;
}

void PlayGroundTab::InitView() {
    using enum PGTopType;
    topCarousel->Initialize();
    // The list is kept because OnEventClick finds the event by its button's index, so buttons must
    // be made in this same order.
    bottomEvents_ = StaticDataUseCase::Instance()->GetGameEventsFor(PlacementLocation::PGBottom);
    for (int index = 0; const auto& event : bottomEvents_) {
        Ref<PlayGroundEvent> button = PlayGroundEvent::Make(*bottomContent);
        button->Initialize(index++, event);
        button->OnClicked.Add(this, &PlayGroundTab::OnEventClick);
    }

    // The using enum in this function makes these names the enumerators; they hide the free
    // functions AddMoney and Invite.
    for (PGTopType type : {Ad, AddMoney, Invite}) AddTopElement(type);
    for (const auto& event : StaticDataUseCase::Instance()->GetGameEventsFor(PlacementLocation::PGTop))
        AddTopElement(event->IsCashEntryBattle() ? FeaturedCash : FeaturedVirtual, event);
    // These two lines fill the ring up to five cards, and their order matters. With no featured
    // event the count goes from 3 to 4 here and to 5 below; with one, only the second line
    // applies; with two or more, neither does.
    if (topCarousel->Count() == 3) AddTopElement(AddMoney);
    if (topCarousel->Count() == 4) AddTopElement(Invite);
    // This comes last because only cards already in the ring are arranged.
    topCarousel->Highlight(Ad, false);
}

void PlayGroundTab::AddTopElement(PGTopType type, std::shared_ptr<gameContent::BattleEvent> event) {
    Ref<PlayGroundTopElement> element = PlayGroundTopElement::Make(*topContent);
    // The count before AddElement is the position the new card is about to take, so the index it
    // reports on a tap fits GetItemAt.
    element->Initialize(topCarousel->Count(), type, std::move(event));
    element->OnClicked.Add(this, &PlayGroundTab::OnTopElementClicked);
    topCarousel->AddElement(element);
}

void PlayGroundTab::OnTopElementClicked(int index) {
    topCarousel->HighlightIndex(index, true);
    Ref<PlayGroundTopElement> element = topCarousel->GetItemAt(index);
    switch (element->Type()) {
        case PGTopType::Ad:
            return ClickEvent("watch_ad").Send();
        case PGTopType::Invite:
            return Invite();
        case PGTopType::AddMoney:
            return AddMoney();
        case PGTopType::FeaturedCash:
        case PGTopType::FeaturedVirtual:
            return StartBattle(element->EventData(), 0);
    }
}

void PlayGroundTab::StartBattle(const std::shared_ptr<gameContent::BattleEvent>& event, int index) {
    // CurrentUiPage is dereferenced, so a page must have been set by now; ShowTab sets one.
    GameEventClickEvent(*event, "battle", "regular", index, std::string(EnumText(*UiManager::CurrentUiPage))).Send();
    battle::StartLobbyBattle(event, ViewName);
}

}
