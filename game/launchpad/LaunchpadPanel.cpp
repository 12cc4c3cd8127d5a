#include "game/launchpad/LaunchpadPanel.h"

#include "engine/ui/Widgets.h"
#include "game/authentication/UserService.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/carousel/ChampStage.h"
#include "game/launchpad/BotMatch.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace launchpad {

using authentication::UserService;
using character::CharacterDataHandler;
using character::CharacterSpawner;
using character::Item;

namespace {

void FillPanel(LaunchpadPanel& panel, Page& page) {
    panel.isBackAllowed = false;
    Icon(page.header, "player", 72);
    panel.userName = Grow(WriteLine(page.header, "", Large));
    panel.logOut = Tappable(page.header, "Log out", Tone::Quiet());
    panel.logOut->onClick.Add(&UserService::LogOutUser);

    panel.champArea = MakeWidget<Rect>("ChampArea", page.sheet);
    panel.champArea->anchorMin = {0, 0.25f};
    panel.champArea->anchorMax = {1, 0.85f};
    panel.champArea->SetOffsets({0, 0}, {0, 0});

    Spacer(page.body);
    SceneObject& choice = Row(page.body, {.gap = 16, .inset = 24, .align = Align::Center});
    panel.previous = SignButton(choice, "‹", Tone::Accent());
    panel.champName = Grow(WriteLine(choice, "", Title));
    panel.champName->alignment = Align::Center;
    panel.next = SignButton(choice, "›", Tone::Accent());

    panel.play = FixSize(Grow(Tappable(page.footer, "Play", Tone::Good())), {-1, 128});
    LabelOf(panel.play)->fontSize = Title;
    panel.play->onClick.Add(&BotMatch::Play);
}

}

void LaunchpadPanel::Register() {
    RegisterPanel<LaunchpadPanel>(PanelType::LaunchpadPanel, "panels/launchpad", {.ground = false}, &FillPanel);
}

void LaunchpadPanel::OnCreated() {
    Panel::OnCreated();
    previous->onClick.Add(this, &LaunchpadPanel::ShowPrevious);
    next->onClick.Add(this, &LaunchpadPanel::ShowNext);
    spawner_ = character::MakeChampStage(champArea);
    spawner_->OnCharactersSpawned.Add(this, &LaunchpadPanel::ShowChamp);
    spawner_->OnNewCharactersAdded.Add(spawner_, &CharacterSpawner::MoveToSelectedCharacter);
    spawner_->OnNewCharactersAdded.Add(this, &LaunchpadPanel::ShowChamp);
    spawner_->OnCharacterTap.Add(this, &LaunchpadPanel::WakeChamp);
    selection_ = spawner_->OnCharacterSelection.Add([this](const Item&, bool, bool) { ShowChamp(); });
}

void LaunchpadPanel::OnEnabled() {
    Panel::OnEnabled();
    userName->text = UserService::GetUserName();
    spawner_->Owner().SetActive(true);
    ShowChamp();
}

void LaunchpadPanel::OnDisabled() { SetVisible(spawner_, false); }

void LaunchpadPanel::OnDestroyed() {
    Panel::OnDestroyed();
    if (spawner_) Destroy(spawner_->Owner().Root());
}

/// Selected before it comes, the champ is awake and stands in the very middle.
void LaunchpadPanel::Step(bool forward) {
    Item champ = spawner_->ChampAt(spawner_->carousel->IndexAfterStep(forward));
    spawner_->OnCharacterSelected(champ, false, false, true);
    spawner_->carousel->MoveToItem(forward);
}

void LaunchpadPanel::WakeChamp() { spawner_->carousel->CurrentItem()->Activate(); }

void LaunchpadPanel::ShowChamp() {
    Item champ = spawner_->CarouselInitialized ? *CharacterDataHandler::SelectedCharacter : nullptr;
    champName->text = champ ? champ->GetCharacterDisplayName(false).Str() : "";
    play->interactable = champ != nullptr;
    previous->interactable = spawner_->carousel->GetItemIndex(champName->text) > 0;
    next->interactable = spawner_->carousel->GetItemCount() > 1;
}

}
