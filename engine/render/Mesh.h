#pragma once

#include <string>

namespace engine {

/// A shape of the app's content, known by its name.
struct Mesh {
    std::string name;
};

}
