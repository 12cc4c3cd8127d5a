#pragma once

namespace match {

/// A champ to dress, to turn and to move.
void FillChampDemo();

}
