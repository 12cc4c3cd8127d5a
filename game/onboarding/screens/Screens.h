#pragma once
// The templates of the log-in screens, and what their looks have in common.

#include <string>

#include "game/ui/build/Build.h"

namespace onboarding {

void RegisterOverlay();
void RegisterWelcomeScreen();
void RegisterNumberScreen();
/// The one-time code and the invite code.
void RegisterCodeScreens();
/// The player's details and the user name.
void RegisterProfileScreens();

/// A picture on a glowing disc, in the middle of a column.
Ref<Image> Emblem(SceneObject& column, const std::string& picture, float size);
/// A column below an emblem and a title, which moves up a little when the keyboard opens.
SceneObject& Form(const Page& page, const std::string& picture, std::string title);
/// Makes way for the keyboard as far as a form does.
void FollowKeyboardWithForm(SceneObject& object);

}
