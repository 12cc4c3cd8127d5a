/*
 * Lets the player step through his champs with two arrows and shows the name of the selected one.
 * Fill lays out the arrows and the area for the champ, and ShowTab and HideTab show and hide the
 * lobby's stage. The arrows call Step, which selects a champ and then moves the carousel. OnFrame
 * reads name and arrow states afresh, so Step needn't update them.
 */
#include "game/launchpad/plain/PlainHomeTab.h"

#include "engine/ui/Widgets.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/carousel/CharacterSpawner.h"
#include "game/launchpad/lobby/LaunchpadHandler.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/UiManager.h"

namespace launchpad {

namespace {

character::CharacterSpawner& Champs() { return *LaunchpadHandler::Instance->characterScroller; }

}

void PlainHomeTab::Fill(LobbyPage& page) {
    page.ground->color.a = 0;
    page.champArea = MakeWidget<Rect>("ChampArea", page.root);
    // The area takes the full width and the height from 25% to 80% of the page, leaving room above
    // and below.
    page.champArea->anchorMin = {0, 0.25f};
    page.champArea->anchorMax = {1, 0.8f};
    page.root.Add<PlainHomeTab>([&](PlainHomeTab& tab) {
        Spacer(page.body);
        SceneObject& choice = Row(page.body, {.gap = 16, .inset = 24, .align = Align::Center});
        tab.previous = SignButton(choice, "‹", Tone::Accent());
        tab.champName = Grow(WriteLine(choice, "", Title));
        tab.champName->alignment = Align::Center;
        tab.next = SignButton(choice, "›", Tone::Accent());
    });
}

void PlainHomeTab::OnCreated() {
    previous->onClick.Add(this, &PlainHomeTab::ShowPrevious);
    next->onClick.Add(this, &PlainHomeTab::ShowNext);
}

void PlainHomeTab::ShowTab(const std::string& triggerSource) {
    UiManager::SetUiPage(UiPage::Playground);
    LaunchpadtabBase::ShowTab(triggerSource);
    LaunchpadHandler::Instance->Show();
}

void PlainHomeTab::HideTab() { LaunchpadHandler::Instance->Hide(); }

void PlainHomeTab::OnFrame() {
    // Until the carousel is initialized no champ is taken, and the name stays empty.
    character::Item champ =
        Champs().CarouselInitialized ? *character::CharacterDataHandler::SelectedCharacter : nullptr;
    champName->text = champ ? champ->GetCharacterDisplayName(false).Str() : "";
    // The carousel is searched by the displayed name, so its items must go by the same names. With
    // three champs and the first one selected, the index is 0: previous is off and next is on.
    previous->interactable = Champs().carousel->GetItemIndex(champName->text) > 0;
    next->interactable = Champs().carousel->GetItemCount() > 1;
}

/// Selected before it comes, the champ is awake and stands in the very middle.
void PlainHomeTab::Step(bool forward) {
    // The target is worked out from where the carousel stands now, so this has to come before
    // MoveToItem.
    Champs().OnCharacterSelected(Champs().ChampAt(Champs().carousel->IndexAfterStep(forward)), false, false, true);
    Champs().carousel->MoveToItem(forward);
}

}
