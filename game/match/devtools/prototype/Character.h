#pragma once

#include <string>

namespace match {

/// A player that the mannequin shop sells.
struct Character {
    std::string name;
    /// In diamonds.
    int price = 0;
};

}
