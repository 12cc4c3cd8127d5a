/*
 * Builds the lobby's home page and hands its parts to the two components that run it: the tab,
 * whose methods answer the taps, and the button container, which is given the buttons it chooses
 * among. FillHomePage adds both through nested callbacks, so the builder has both at hand. Parts
 * are laid out from top to bottom, with references to them stored in the tab, the container or the
 * page; the guided steps come late because they read those references back. Taps wired through
 * Connect are ignored while another screen covers the page.
 */
#include "game/launchpad/home/HomePage.h"

#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Widgets.h"
#include "game/challenges/screens/QuestSeasonProgressBar.h"
#include "game/challenges/screens/SeasonUiInfo.h"
#include "game/character/attributes/CharacterInfoPlayStyleAttributeView.h"
#include "game/launchpad/badges/HomeBadges.h"
#include "game/launchpad/guide/FueAppTracking.h"
#include "game/launchpad/guide/FuePlaygroundGear.h"
#include "game/launchpad/guide/FuePlaygroundGearSlot.h"
#include "game/launchpad/guide/FuePlaygroundQuest.h"
#include "game/launchpad/guide/FuePlaygroundShopPurchase.h"
#include "game/launchpad/guide/FuePlaygroundStoryMode.h"
#include "game/launchpad/guide/FueQuickPlay.h"
#include "game/launchpad/guide/FueSeasonUnlocked.h"
#include "game/launchpad/guide/FueUserSignUp.h"
#include "game/launchpad/home/LockPlaygroundEventCondition.h"
#include "game/launchpad/home/PlayGroundEvents.h"
#include "game/launchpad/home/PlayGroundTab.h"
#include "game/launchpad/home/PlaygroundButtonContainer.h"
#include "game/launchpad/home/QuickPlay.h"
#include "game/launchpad/home/selector/ChampPicker.h"
#include "game/launchpad/home/widgets/HomeWidgetController.h"
#include "game/ui/badges/Badge.h"
#include "game/ui/build/Build.h"
#include "game/ui/lobby/DestinationGate.h"
#include "game/ui/lobby/LobbyPage.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"

namespace launchpad {

namespace {

constexpr float BigButtonHeight = 140, DetailsHeight = 56;
const Vec2 SideButtonSize(112, 104);

/// Points at its place again and again.
class Nods : public Component {
public:
    // Takes the resting height when it starts, so the object must be placed by then; from a height
    // of 0 it moves to -18 and back, with 0.4 as the tween's duration.
    void OnStart() override { Tween::MoveAnchoredY(this, Get<Rect>()->anchoredPosition.y - 18, 0.4).BackAndForth(); }
};

/// A finger still reaches the page's buttons while another screen slides in over it.
bool IsBeingCovered() {
    // A panel counts only while it is showing and the top panel type isn't the lobby's own; the
    // leaderboard counts as a page, with or without a panel.
    Ref<Panel> top = PanelManager::LastShownPanel();
    return *UiManager::CurrentUiPage == UiPage::Leaderboard ||
           (top && top->IsShowing && PanelManager::TopPanel() != PanelType::LaunchpadPanel);
}

/// Builds the page's parts, and tells the tab and the button container of them.
class HomeBuilder {
public:
    HomeBuilder(LobbyPage& page, PlayGroundTab& tab, PlaygroundButtonContainer& buttons)
        : page_(page), tab_(tab), buttons_(buttons) {}

    void Build() {
        // The court lies in the dark where the names and buttons stand.
        Ref<Image> dusk = Fading(page_.root, Tone::Back().WithAlpha(0), Tone::Back(), "Dusk");
        // It's only a backdrop: touches pass it, it ends at 42 percent of the root's height, and
        // index 0 puts it behind the root's other children.
        dusk->catchesTouches = false;
        dusk->GetRect().anchorMax.y = 0.42f;
        dusk->Owner().SetSiblingIndex(0);
        MakeTop(Row(page_.body));
        MakeStage(Grow(MakeWidget<Rect>("Stage", page_.body)->Owner()));
        MakeName(Centered(page_.body));
        // Leaves 56 - 12 = 44 units free over the bottom row, where the quick play details stand
        // out above their button.
        Spacer(page_.body, DetailsHeight - 12);
        MakeBottom(FixSize(Row(page_.body), {-1, BigButtonHeight}));
        ChampPicker::Make(page_.root, page_.body);
        // Needs the buttons, the season banner and the champ area to exist, since it takes their
        // rectangles.
        AddSteps();

        tab_.bgImage = page_.ground;
        tab_.blockPanel = &Cover(page_.root, Tone::None, "Blocker")->Owner();
        tab_.blockPanel->SetActive(false);
    }

private:
    // Links a tap to a method of the tab. The handler captures the tab and not this, because the
    // builder is a temporary and gone by the time a finger comes down. The subscription is kept in
    // the tab's buttonTaps.
    void Connect(const Ref<Button>& button, void (PlayGroundTab::*action)()) {
        tab_.buttonTaps.push_back(button->onClick.Add([&tab = tab_, action] {
            if (!IsBeingCovered()) (tab.*action)();
        }));
    }

    // Besides the link, enters the button in the tab's playgroundButtonsList. The ranks button
    // uses Connect alone and so isn't entered here.
    Ref<Button> Wire(Ref<Button> button, void (PlayGroundTab::*action)()) {
        Connect(button, action);
        tab_.playgroundButtonsList.push_back(button);
        return button;
    }

    // Stacks a picture over a caption, with a spacer at either end to keep them in the middle. The
    // picture takes half the height: 52 of a 104 side button, 70 of a 140 one.
    static Ref<Button> PictureButton(SceneObject& parent, const std::string& picture, std::string text, Vec2 size) {
        SceneObject& box = FixSize(Column(parent, {.gap = 0, .inset = 6, .color = Tone::Card()}), size);
        box.name = "Button " + text;
        Spacer(box);
        Icon(Centered(box), picture, size.y / 2);
        Ref<Label> caption = WriteLine(box, std::move(text), Small);
        caption->alignment = Align::Center;
        caption->bold = true;
        Spacer(box);
        return MakeTappable(box);
    }

    // Hung on the button's top right corner and hidden at first. The caller passes it on to the
    // component that holds the lock.
    static Ref<SceneObject> LockIcon(const Ref<Button>& button) {
        SceneObject& icon = Pin(Icon(button->Owner(), "lock")->Owner(), {1, 1}, Vec2(44), {6, 10});
        icon.SetActive(false);
        return &icon;
    }

    // Adds a hidden pointing hand at the lower right corner and lists it in the page's hintHands,
    // through which it can be found and shown later.
    Ref<Button> BigButton(SceneObject& parent, std::string text) {
        Ref<Button> button = Tappable(parent, std::move(text), Tone::Good());
        LabelOf(button)->fontSize = Title;
        LabelOf(button)->autoSize = true;
        SceneObject& hand = Pin(Icon(button->Owner(), "hand")->Owner(), {1, 0}, Vec2(84), {8, -16});
        hand.SetActive(false);
        hand.Add<Nods>();
        page_.hintHands.push_back(&hand);
        return button;
    }

    // Called twice, for the top row and the bottom row, so each copy has its own badge and lock.
    // It returns the row around the button, and that holder is what the container and the tab's
    // canvas groups get.
    SceneObject& QuestButton(SceneObject& parent, Vec2 size) {
        SceneObject& holder = Row(parent);
        auto button = Wire(PictureButton(holder, "target", "Quests", size), &PlayGroundTab::OnChallengeButtonClicked);
        LeadsTo(button, PanelType::ChallengeLobbyPanel);
        AddBadge<PlaygroundQuestsButtonNotification>(button->Owner(), NewNotificationId::NEW_PLAYGROUND_QUESTS, true);
        holder.Add<LockPlaygroundEventCondition>([&](LockPlaygroundEventCondition& lock) {
            lock.button = button;
            lock.lockIconImage = LockIcon(button);
            lock.tooltip = LockTooltip::Make(page_.root);
        });
        return holder;
    }

    /// Its picture stands beside that of the next opponent.
    static Ref<Button> StoryButton(SceneObject& parent, Vec2 size) {
        SceneObject& box = FixSize(Column(parent, {.color = Tone::Card()}), size);
        box.name = "Button Story";
        // Both pictures hang from the right edge at 60 percent of the height and are measured from
        // their own left side. With a box 132 wide, -66 places the bot from 66 to 120 and -122
        // places the mission from 10 to 64, a gap of 2.
        auto picture = [&](const char* name, float side, float left) {
            Ref<Image> icon = Icon(box, name);
            Pin(icon->Owner(), {1, 0.6f}, Vec2(side), {left, 0}).Get<Rect>()->pivot = {0, 0.5f};
            return icon;
        };
        Ref<Image> bot = picture("opponent", 54, -66), mission = picture("rocket", 54, -122);
        Ref<Label> caption = WriteLine(box, "Story", Small);
        caption->alignment = Align::Center;
        caption->bold = true;
        caption->margins.bottom = 20;
        Pin(caption->Owner(), {0.5f, 0}, {size.x, 50});
        AddBadge<PlaygroundStoryMissionNotification>(box, NewNotificationId::PLAYGROUND_STORY_MISSION, true,
                                                     [&](auto& badge) {
                                                         badge.botIcon = bot;
                                                         badge.missionIcon = mission;
                                                         badge.buttonText = caption;
                                                     });
        return MakeTappable(box);
    }

    // Adds the events lock to a button, and serves both the events button and the play button;
    // isPlayButton tells the lock which it holds. The badge needs the lock and is therefore added
    // after it.
    Ref<PlayGroundEvents> LockByLevel(const Ref<Button>& button, bool isPlayButton) {
        LeadsTo(button, PanelType::EventModeSelectPanel);
        LeadsTo(button, UiPage::EventSelection);
        auto events = button->Owner().Add<PlayGroundEvents>([&](PlayGroundEvents& lock) {
            lock.button = button;
            lock.lockIcon = LockIcon(button);
            lock.tooltip = LockTooltip::Make(page_.root);
            lock.playButton = isPlayButton;
        });
        AddBadge<PlaygroundEventsButtonNotification>(button->Owner(), NewNotificationId::NEW_PLAYGROUND_EVENTS, true,
                                                     [&](auto& badge) { badge.playGroundEvents = events; });
        return events;
    }

    void MakeTop(SceneObject& row) {
        tab_.seasonUIInfo = Grow(SeasonUiInfo::Make(row, SeasonBannerPlacement::Playground));
        tab_.seasonProgressBar = tab_.seasonUIInfo->seasonProgressbar->Get<challenges::QuestSeasonProgressBar>();
        tab_.seasonUIInfo->button->onClick.Add(&tab_, &PlayGroundTab::OnSeasonDetailsButtonClicked);
        LeadsTo(tab_.seasonUIInfo->button, PanelType::BattlePassPanel);
        AddBadge<SeasonBannerNotification>(tab_.seasonUIInfo->button->Owner(), NewNotificationId::SEASON_BANNER, true);
        buttons_.topQuestButton = &QuestButton(row, SideButtonSize);
        tab_.topQuestCanvasGroup = buttons_.topQuestButton->GetOrAdd<CanvasGroup>();
    }

    void MakeStage(SceneObject& room) {
        // From edge to edge of the screen.
        SceneObject& stage = Stretch(MakeWidget<Rect>("Sides", room)->Owner());
        // Widens the stage by 24 on each side of its room: a room 1000 wide gets a stage of 1048.
        stage.Get<Rect>()->SetOffsets({-24, 0}, {24, 0});
        tab_.homeWidgetController = HomeWidgetController::Make(stage);

        auto news =
            Wire(PictureButton(stage, "message", "News", SideButtonSize), &PlayGroundTab::OnAnnouncementButtonClicked);
        LeadsTo(news, PanelType::SeasonNotificationPanel);
        AddBadge<PlaygroundAnnouncementButtonNotification>(news->Owner(),
                                                           NewNotificationId::NEW_PLAYGROUND_ANNOUNCEMENT);
        buttons_.announcementButton = &Pin(news->Owner(), {0, 0.5f}, SideButtonSize);

        auto ranks = PictureButton(stage, "crown", "Ranks", SideButtonSize);
        Connect(ranks, &PlayGroundTab::OnRanksClicked);
        Pin(ranks->Owner(), {0, 0.5f}, SideButtonSize, {30, -150});

        // Hangs from the root, not the stage, so its share is of the whole page: on a root 2000
        // high it reaches from 720 to 1600. AddSteps places the champ's spot inside it.
        page_.champArea = Stretch(MakeWidget<Rect>("ChampArea", page_.root)->Owner()).Get<Rect>();
        page_.champArea->anchorMin = {0, 0.36f};
        page_.champArea->anchorMax = {1, 0.8f};
    }

    void MakeName(SceneObject& row) {
        SceneObject& plate = Column(row, {.gap = 0, .inset = 8, .align = Align::Center});
        plate.name = "Champ";
        tab_.characterName = WriteLine(plate, "", Title);
        SceneObject& details = Centered(plate);
        tab_.playStyleParent = &Row(details);
        tab_.playStyleParent->SetActive(false);
        tab_.playStyleAttributeView =
            character::MakeAttributeRow<character::CharacterInfoPlayStyleAttributeView>(*tab_.playStyleParent);
        WriteLine(details, "Change champ", Small, Tone::Dim());
        Wire(MakeTappable(plate), &PlayGroundTab::OnChampNameClicked);
    }

    // Quests, story and events have a fixed width of 132, while play and quick play share what is
    // left over. All of them are built here, though not all show at once, since the container
    // picks among them.
    void MakeBottom(SceneObject& row) {
        const Vec2 size(132, BigButtonHeight);
        buttons_.holder = &row;

        SceneObject& quests = QuestButton(row, size);
        tab_.questCanvasGroup = quests.GetOrAdd<CanvasGroup>();
        buttons_.bottomQuestButton = &quests;
        buttons_.questText = quests.GetInChildren<Label>(true);

        auto story = Wire(StoryButton(row, size), &PlayGroundTab::OnStoryMissionButtonClicked);
        LeadsTo(story, PanelType::StoryPanel);
        buttons_.storyModeButton = &story->Owner();

        auto events = Wire(PictureButton(row, "events", "Events", size), &PlayGroundTab::OnEventButtonClick);
        buttons_.eventObject = &events->Owner();
        buttons_.eventText = LabelOf(events);

        auto play =
            Wire(Share(FixSize(BigButton(row, "PLAY"), {-1, BigButtonHeight})), &PlayGroundTab::OnPlayButtonClick);
        buttons_.playButton = &play->Owner();
        tab_.playGroundEvents = {LockByLevel(events, false), LockByLevel(play, true)};

        MakeQuickPlay(Share(FixSize(MakeWidget<Rect>("QuickPlay", row)->Owner(), {-1, BigButtonHeight})));
        // Until the container has chosen.
        for (const auto& spare : {buttons_.playButton, buttons_.storyModeButton, buttons_.topQuestButton})
            spare->SetActive(false);
    }

    void MakeQuickPlay(SceneObject& slot) {
        buttons_.quickPlayObject = &slot;
        tab_.quickPlay = slot.Add<QuickPlay>([&](QuickPlay& view) {
            SceneObject& details = Row(slot, {.inset = 8, .color = Tone::Card(), .align = Align::UpperCenter});
            // Pinned to the slot's top edge and raised, 360 wide and 56 + 10 = 66 high, so it
            // takes no room in the bottom row.
            Pin(details, {0.5f, 1}, {360, DetailsHeight + 10}, {0, DetailsHeight});
            view.battleDetailsHolder = view.rectTransformToRebuild = details.Get<Rect>();
            view.battleDetailsText = WriteLine(details, "", Normal + 4);
            view.maxAttemptsSpriteData.spriteIndexOrName = "no_attempts";
            view.entryIconSpriteData.spriteIndexOrName = "purse";
            view.rewardsIconSpriteData.spriteIndexOrName = "trophy";
            view.separatorColor = Tone::Dim();

            Ref<Button> button = Wire(BigButton(slot, "QUICK PLAY"), &PlayGroundTab::OnQuickPlayBtnClicked);
            Stretch(button->Owner());
            buttons_.quickPlayText = LabelOf(button);
            view.lockIcon = LockIcon(button);
            view.tooltip = LockTooltip::Make(page_.root);
        });
    }

    /// What a new player is shown here.
    void AddSteps() {
        SceneObject& root = page_.root;
        // Reads through the reference without a check, so a part has to be stored before a step
        // asks for it.
        auto place = [](const Ref<SceneObject>& object) { return object->Get<Rect>(); };
        root.Add<fue::FueQuickPlay>([&](fue::FueQuickPlay& step) {
            step.quickPlayButton = place(buttons_.quickPlayObject);
            step.playButton = place(buttons_.playButton);
        });
        root.Add<fue::FuePlaygroundQuest>([&](fue::FuePlaygroundQuest& step) {
            // Both quest buttons are passed, since either may be the one on show.
            step.questButtons = {place(buttons_.topQuestButton), place(buttons_.bottomQuestButton)};
        });
        root.Add<fue::FueSeasonUnlocked>(
            [&](fue::FueSeasonUnlocked& step) { step.seasonDetailsButton = tab_.seasonUIInfo->button->Get<Rect>(); });
        root.Add<fue::FuePlaygroundStoryMode>(
            [&](fue::FuePlaygroundStoryMode& step) { step.storyButton = place(buttons_.storyModeButton); });
        SceneObject& champ = Stretch(MakeWidget<Rect>("ChampSpot", page_.champArea->Owner())->Owner());
        // A share of the champ area: 56 percent of its width and 90 percent of its height. On the
        // root that is from 0.36 + 0.02 x 0.44 = 0.369 up to 0.765 of the height.
        champ.Get<Rect>()->anchorMin = {0.22f, 0.02f};
        champ.Get<Rect>()->anchorMax = {0.78f, 0.92f};
        auto pointAtChamp = [&](fue::ChampTapStep& step) { step.champSpot = place(&champ); };
        root.Add<fue::FuePlaygroundGearSlot>(pointAtChamp);
        root.Add<fue::FuePlaygroundGear>(pointAtChamp);
        root.Add<fue::FuePlaygroundShopPurchase>();
        root.Add<fue::FueUserSignUp>();
        root.Add<fue::FueAppTracking>();
    }

    LobbyPage& page_;
    PlayGroundTab& tab_;
    PlaygroundButtonContainer& buttons_;
};

}

// The lambdas borrow page and tab by reference, so they rely on each Add call running them before
// it returns.
void FillHomePage(LobbyPage& page) {
    page.root.Add<PlayGroundTab>([&](PlayGroundTab& tab) {
        page.root.Add<PlaygroundButtonContainer>(
            [&](PlaygroundButtonContainer& buttons) { HomeBuilder(page, tab, buttons).Build(); });
    });
}

}
