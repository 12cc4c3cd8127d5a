#pragma once

namespace engine {

/// Escape is the phone's back key.
enum class Key { Escape, Return, Space, Left, Right, Up, Down };

}
