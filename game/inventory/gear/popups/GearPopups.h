#pragma once

namespace inventory {

/// The popups of a piece of gear: its details, which answer `GearEvents::ShowDetails`, its abilities, its upgrade, and
/// the news that the player was given one.
void RegisterGearPopups();

}
