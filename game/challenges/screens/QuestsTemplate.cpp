// How the quest screen is put together.

#include "engine/ui/Widgets.h"
#include "game/challenges/guide/FueChallenges.h"
#include "game/challenges/guide/FueQuestBackTappyFinger.h"
#include "game/challenges/guide/FueQuestClaimTappyFinger.h"
#include "game/challenges/guide/FueQuestShopPurchase.h"
#include "game/challenges/screens/ChallengeLobbyPanel.h"
#include "game/challenges/screens/QuestBadges.h"
#include "game/challenges/screens/QuestUiHandler.h"
#include "game/challenges/screens/popups/ChallengeHeroPopup.h"
#include "game/challenges/screens/popups/ChallengeProgressPopup.h"
#include "game/challenges/screens/tabs/DailyQuestUiView.h"
#include "game/challenges/screens/tabs/KickOffQuestUiView.h"
#include "game/challenges/screens/tabs/SeasonalQuestUiView.h"
#include "game/challenges/screens/tabs/SpecialQuestUiView.h"
#include "game/ui/badges/Badge.h"
#include "game/ui/build/Build.h"
#include "game/ui/tabs/TabController.h"
#include "game/ui/tabs/TabItem.h"

namespace challenges {

using launchpad::NewNotificationId;

namespace {

// Fills in the fields of a QuestUiHandler while it creates the objects they refer to. It holds
// plain references to the page and the handler, so it must not outlive the call that builds the
// screen.
class QuestsBuilder {
public:
    QuestsBuilder(Page& page, QuestUiHandler& handler) : page_(page), handler_(handler) {}

    // The order matters. AddPage needs the tab bar and the tooltip for its tab, and the shared
    // card and section for its list; AddSteps reads the finished views. So those parts are made
    // first and the steps are added last.
    void Build() {
        auto totals = ChallengeProgressPopup::Make(page_.root);
        IconButton(page_.header, "gift")->onClick.Add(totals, &ChallengeProgressPopup::Initialize);
        handler_.tabController = TabBar(page_.body);
        handler_.questToolTip = QuestToolTip::Make(handler_.tabController->Owner());
        // One card and one section are made here and handed to the four pages as their templates,
        // so a change to either shows on every tab.
        card_ = ChallengeCardView::Make(page_.sheet, page_.sheet, ChallengeHeroPopup::Make(page_.root));
        section_ = QuestSection::Make(page_.sheet);

        AddPage<KickOffQuestUiView, launchpad::KickOffQuestRewardNotification>(NewNotificationId::KICKOFF_QUESTS);
        AddPage<DailyQuestUiView, launchpad::DailyQuestRewardNotification>(NewNotificationId::DAILY_QUESTS);
        AddPage<SeasonalQuestUiView, launchpad::SeasonalQuestRewardNotification>(NewNotificationId::SEASONAL_QUESTS);
        AddPage<SpecialQuestUiView, launchpad::SpecialQuestRewardNotification>(NewNotificationId::SPECIAL_QUESTS);
        AddSteps();
    }

private:
    // Creates a page together with its tab and badge. The column starts inactive, so no page is
    // seen until one is opened.
    template <class View, class Badge>
    void AddPage(NewNotificationId badge) {
        SceneObject& column = Grow(Column(page_.body));
        column.SetActive(false);
        Ref<QuestUiView> page = column.Add<View>([&](View& view) {
            // The check has to be made at compile time, since AddSeason accepts no other view
            // type. It stands before AddList so that the season's card comes above the quests.
            if constexpr (std::is_same_v<View, SeasonalQuestUiView>) AddSeason(view, column);
            AddList(view, column);
        });
        column.name = QuestTabs::ToUIString(page->Tab());
        // The enum's value is the index, which lets AddSteps find a view by its tab. A fifth
        // QuestTab value would make at() throw until the handler's array grows.
        handler_.views.at(static_cast<size_t>(page->Tab())) = page;
        launchpad::AddBadge<Badge>(AddTabOf(page->Tab()), badge, true);
    }

    SceneObject& AddTabOf(QuestTab tab) {
        Ref<TabItem> item = AddTab(handler_.tabController, QuestTabs::ToUIString(tab));
        // A tap must not select the tab by itself: QuestUiHandler::Open checks the lock first and
        // then selects, so a locked tab never looks open.
        item->selectOnClick = false;
        SceneObject& lock = Pin(Icon(item->Owner(), "lock")->Owner(), {0, 1}, Vec2(36), {14, 12});
        // The tooltip needs the lock icon to switch it on and off, and the tab's rect to aim its
        // arrow.
        handler_.questToolTip->tooltipData.push_back({tab, &lock, item->Get<Rect>()});
        return item->Owner();
    }

    // The progress bar and the timer share a card. Both start without content and are filled in
    // later, the bar by its own UpdateSeasonProgress.
    static void AddSeason(SeasonalQuestUiView& view, SceneObject& column) {
        SceneObject& card = Column(column, {.gap = 0, .inset = 12, .color = Tone::Card()});
        view.questSeasonProgressBar = QuestSeasonProgressBar::Make(card);
        view.seasonalTimerText = WriteLine(card, "", Small + 2, Tone::Dim());
        view.seasonalTimerText->alignment = Align::Center;
    }

    void AddList(QuestUiView& view, SceneObject& column) {
        view.questCardView = card_;
        view.questSectionTemplate = section_;
        SceneObject& list = List(column, {.gap = 16});
        // The scroll view is looked up in the column, so this has to follow the call that creates
        // the list. The column is still inactive at this point.
        view.questScrollRect = column.GetInChildren<ScrollView>(true);
        view.questBanner = FixSize(MakeWidget<Image>("Banner", list), {-1, 160});
        view.questBanner->preserveAspect = true;
        view.questBanner->color = Tone::Card();
        // The quests get a column of their own between the banner and the empty note, so its
        // children can be replaced without touching either of those.
        view.contentTransform = &Column(list, {.gap = 16});

        view.emptyNote = &Column(list, {.gap = 16, .inset = 80, .align = Align::Center});
        Icon(Centered(*view.emptyNote), "empty", 120);
        Write(*view.emptyNote, "No quests right now", Large);
        Write(*view.emptyNote, "Come back soon for new ones.", Normal, Tone::Dim());
    }

    /// What a new player is shown here.
    void AddSteps() {
        SceneObject& root = page_.root;
        const Ref<Rect> back = page_.back->Get<Rect>();
        // The same step is added twice, once for the daily tab and once for the seasonal one, as
        // each instance introduces a single tab.
        root.Add<fue::FueChallenges>([](fue::FueChallenges& step) { step.Introduce(QuestTab::DailyQuest); });
        root.Add<fue::FueChallenges>([](fue::FueChallenges& step) { step.Introduce(QuestTab::SeasonalQuest); });
        root.Add<fue::FueQuestClaimTappyFinger>([&](fue::FueQuestClaimTappyFinger& step) {
            // Reads the kick-off view from the handler, which is null until AddPage has run for
            // it.
            step.kickoffContentHolder = handler_.views[static_cast<size_t>(QuestTab::KickOffQuest)]->contentTransform;
        });
        root.Add<fue::FueQuestBackTappyFinger>([&](fue::FueQuestBackTappyFinger& step) { step.backButton = back; });
        // The way to the shop starts with leaving this screen, so this step points at the same
        // back button as the one before.
        root.Add<fue::FueQuestShopPurchase>([&](fue::FueQuestShopPurchase& step) { step.wayToShop = back; });
    }

    Page& page_;
    QuestUiHandler& handler_;
    Ref<ChallengeCardView> card_;
    Ref<QuestSection> section_;
};

}

void ChallengeLobbyPanel::Register() {
    RegisterPanel<ChallengeLobbyPanel>(PanelType::ChallengeLobbyPanel, "panels/quests",
                                       {.title = "Quests", .back = true, .hue = AreaHue::Quests, .emblem = "target"},
                                       [](ChallengeLobbyPanel& panel, Page& page) {
                                           // The builder is a temporary that is gone when the
                                           // callback ends; what remains is what it stored in the
                                           // handler and the views.
                                           panel.uiHandler = page.body.Add<QuestUiHandler>(
                                               [&](QuestUiHandler& handler) { QuestsBuilder(page, handler).Build(); });
                                       });
}

}
