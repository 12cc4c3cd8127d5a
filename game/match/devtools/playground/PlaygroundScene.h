#pragma once

namespace match {

/// A court with one champ, a ball, and the figures of a shot.
void FillPlayground();

}
