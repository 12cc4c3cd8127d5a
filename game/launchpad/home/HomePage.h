#pragma once

namespace launchpad {

struct LobbyPage;

/// The champ in the middle, his name and quick play below him.
void FillHomePage(LobbyPage& page);

}
