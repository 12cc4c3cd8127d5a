/*
 * Writes the stored user's name after a prefix, at each enabling and each time a user is saved;
 * without a user the label keeps its text.
 */
#include "game/ui/widgets/UsernameUpdater.h"

#include "engine/ui/Label.h"
#include "game/authentication/UserService.h"

namespace ui {

void UsernameUpdater::OnCreated() { authentication::UserService::OnUserSaved->Add(this, &UsernameUpdater::ShowName); }

void UsernameUpdater::OnEnabled() { ShowName(); }

void UsernameUpdater::ShowName() {
    if (!userNameText) return LogLine("{} UsernameText is null but has a UsernameUpdater", Owner().name);
    if (auto user = authentication::UserService::RetrieveUser()) userNameText->text = prestring + user->userName.Str();
}

}
