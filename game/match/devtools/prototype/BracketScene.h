#pragma once

namespace match {

/// What follows a match of the old game. Opened without one, it asks how it ended.
void FillBracket();

}
