#pragma once

namespace story {

/// Gives the story its turn in the start-up, and answers what the lobby, the battle flow and analytics ask of it.
void Register();

}
