#include "game/launchpad/LaunchpadPanel.h"

#include "game/authentication/UserService.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/launchpad/BotMatch.h"
#include "game/ui/build/Build.h"

namespace launchpad {

using authentication::UserService;
using character::CharacterDataHandler;

namespace {

void FillPanel(LaunchpadPanel& panel, Page& page) {
    panel.isBackAllowed = false;
    Icon(page.header, "player", 72);
    panel.userName = Grow(WriteLine(page.header, "", Large));
    panel.logOut = Tappable(page.header, "Log out", Tone::Quiet());
    panel.logOut->onClick.Add(&UserService::LogOutUser);

    SceneObject& stage = Grow(Column(page.body, {.gap = 24, .align = Align::Center}));
    Spacer(stage);
    Icon(Centered(stage), "champs", 320);
    panel.champName = Write(stage, "", Title);
    Spacer(stage);

    panel.play = FixSize(Grow(Tappable(page.footer, "Play", Tone::Good())), {-1, 128});
    panel.play->onClick.Add(&BotMatch::Play);
}

}

void LaunchpadPanel::Register() {
    RegisterPanel<LaunchpadPanel>(PanelType::LaunchpadPanel, "panels/launchpad", {}, &FillPanel);
}

void LaunchpadPanel::OnEnabled() {
    Panel::OnEnabled();
    userName->text = UserService::GetUserName();
    StartRoutine(ShowChamp());
}

Routine LaunchpadPanel::ShowChamp() {
    play->interactable = false;
    co_await CharacterDataHandler::Initialize();
    character::Item champ = CharacterDataHandler::GetActiveCharacterData();
    CharacterDataHandler::CharacterSelectionChanged(champ);
    champName->text = champ->GetCharacterDisplayName(false);
    play->interactable = true;
}

}
