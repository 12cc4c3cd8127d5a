// What the champ's screen is made of.

#include "game/inventory/badges/InventoryBadges.h"
#include "game/inventory/champ/cards/Toast.h"
#include "game/inventory/champ/info/CharacterEarnMoreChampPointsPopup.h"
#include "game/inventory/champ/info/InfoTabTemplate.h"
#include "game/inventory/champ/panel/ChampTab.h"
#include "game/inventory/champ/recruit/NewRecruitSlotRewardPopup.h"
#include "game/inventory/champ/recruit/RecruitTabUnavailableTooltip.h"
#include "game/inventory/champ/recruit/RecruitmentInfo.h"
#include "game/inventory/champ/scrap/CharacterScrapInfo.h"
#include "game/inventory/champ/scrap/ScrapTabUnavailableTooltip.h"
#include "game/inventory/gear/CharacterInventoryGearInfo.h"
#include "game/launchpad/champ/DarizeCharacterInfoPanel.h"
#include "game/launchpad/guide/FueCharacterPanelBackTappyFinger.h"
#include "game/launchpad/guide/FueGearEquip.h"
#include "game/launchpad/guide/FueGearManage.h"
#include "game/launchpad/guide/FueGearSlotEquip.h"
#include "game/launchpad/guide/FueGearSlotPostUnlock.h"
#include "game/launchpad/guide/FueGearSlotUnlock.h"
#include "game/launchpad/guide/FueHintGearAbilityUnlock.h"
#include "game/marketplace/sell/SellTab.h"
#include "game/marketplace/sell/SellTabUnavailableTooltip.h"
#include "game/ui/badges/Badge.h"
#include "game/ui/build/Build.h"
#include "game/ui/build/Tooltip.h"
#include "game/ui/popup/TabUnavailableTooltip.h"
#include "game/ui/tabs/TabItem.h"
#include "game/ui/theme/CollectionHue.h"

namespace character {

namespace {

/// A tab beside "Info". Whoever builds one puts in what makes its content, in a column that fills the screen's middle,
/// and the tooltip for champs who can't use it.
struct TabEntry {
    const char *name, *picture;
    // Points to the member of the panel that FillPanel fills for this tab, so that one loop serves
    // the whole table.
    CharacterInfoPanel::Tab CharacterInfoPanel::* place;
    Ref<ChampTab> (*make)(SceneObject& column);
    Ref<TabUnavailableTooltip> (*makeTooltip)(SceneObject& tab);
};

// Gives every tooltip type a function of the same signature, so that its address fits makeTooltip.
template <class T>
Ref<TabUnavailableTooltip> Tooltip(SceneObject& tab) {
    return MakeTabTooltip<T>(tab);
}

// The order here is the order of the tabs after "Info", which is added on its own, since its
// content goes to characterInfo and it gets no tooltip.
constexpr TabEntry Tabs[] = {
    {"Recruit", "recruit_pass", &CharacterInfoPanel::recruitment, &RecruitmentInfo::Make,
     &Tooltip<RecruitTabUnavailableTooltip>},
    {"Sell", "money_bag", &CharacterInfoPanel::sell, &marketplace::SellTab::Make,
     &Tooltip<marketplace::SellTabUnavailableTooltip>},
    {"Scrap", "shard_crystal", &CharacterInfoPanel::scrap, &CharacterScrapInfo::Make,
     &Tooltip<ScrapTabUnavailableTooltip>},
};

/// What a new player is shown here.
void AddSteps(CharacterInfoPanel& panel, Page& page) {
    // A reference into characterInfo, so MakeInfoTab must have run by now.
    const auto& slots = panel.characterInfo->gearSlots;
    // Finds the slot by its gearSubType. One of the slots has to be a Racket, because the result
    // is dereferenced for FueGearSlotEquip below.
    auto racket =
        std::ranges::find(slots, gear::GearSubType::Racket, [](const auto& slot) { return slot->gearSubType; });
    auto list = panel.characterInfo->characterInventoryGearInfo->list;
    page.root.Add<fue::FueGearSlotUnlock>([&](fue::FueGearSlotUnlock& step) {
        step.gearSlots = slots;
        step.gearList = list;
    });
    page.root.Add<fue::FueGearSlotPostUnlock>([&](fue::FueGearSlotPostUnlock& step) { step.gearSlots = slots; });
    page.root.Add<fue::FueGearSlotEquip>([&](fue::FueGearSlotEquip& step) { step.gearSlot = *racket; });
    page.root.Add<fue::FueGearEquip>([&](fue::FueGearEquip& step) { step.racketGearInfo = list; });
    page.root.Add<fue::FueGearManage>([&](fue::FueGearManage& step) { step.racketGearInfo = list; });
    page.root.Add<fue::FueHintGearAbilityUnlock>([&](fue::FueHintGearAbilityUnlock& step) { step.gearList = list; });
    // This step reads page.back, so the page needs its back button, which Register asks for with
    // .back = true.
    page.root.Add<fue::FueCharacterPanelBackTappyFinger>(
        [&](fue::FueCharacterPanelBackTappyFinger& step) { step.backButton = page.back->Get<Rect>(); });
}

// The order matters: the info tab is made early, as AddSteps reads its gear slots and its list at
// the end, and "Info" comes before the table's tabs in the bar. Each tab's content goes into
// page.body, its button into page.footer.
void FillPanel(DarizeCharacterInfoPanel& panel, Page& page) {
    panel.characterInfoCameraPosition = {-0.14f, 0.6f, 4.44f};
    panel.headerText = page.title;
    panel.homeButton = IconButton(page.header, "home", Tone::Quiet());
    launchpad::AddBadge<inventory::CharacterInfoPanelHomeButtonNotification>(
        panel.homeButton->Owner(), launchpad::NewNotificationId::CHARACTER_INFO_HOME_BUTTON, true);
    panel.toastParent = &page.body;
    panel.toast = Toast::MakeTemplate(page.body);

    panel.tabController = Share(TabBar(page.footer));
    AddTab(panel.tabController, "Info", "muscle");
    // This column stays active while the others are switched off, so the panel begins with "Info".
    panel.characterInfo = MakeInfoTab(Grow(Column(page.body, {.gap = 16})), page.sheet);
    for (const TabEntry& entry : Tabs) {
        Ref<TabItem> tab = AddTab(panel.tabController, entry.name, entry.picture);
        // A reference, so that the lines below fill the panel's own member and not a copy.
        CharacterInfoPanel::Tab& made = panel.*entry.place;
        SceneObject& place = Grow(Column(page.body, {.gap = 16}));
        place.name = entry.name;
        // All the columns share the body and grow to fill it, so just one should be active at a
        // time. Switching it off first also means that the content is built in an inactive column.
        place.SetActive(false);
        made.place = &place;
        made.content = entry.make(place);
        // The tooltip hangs on the tab's button and not on the column, so it doesn't depend on the
        // column being active.
        made.tooltip = entry.makeTooltip(tab->Owner());
    }
    AddSteps(panel, page);
}

}

void DarizeCharacterInfoPanel::Register() {
    RegisterPanel<DarizeCharacterInfoPanel>(
        PanelType::CharacterInfoPanel, "panels/champ",
        {.title = "CHAMP INFO", .back = true, .ground = false, .hue = inventory::CollectionHue::Champs}, FillPanel);
    // One call to Register covers the screen and these two popups.
    CharacterEarnMoreChampPointsPopup::Register();
    NewRecruitSlotRewardPopup::Register();
}

}
