#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "game/Namespaces.h"

namespace gameContent {
struct SaleEvent;
}

namespace launchpad {

/// The sale event that brings a season's pictures; null when there is none.
std::shared_ptr<gameContent::SaleEvent> CustomImagesEvent();
/// The path of its picture of this name; empty when there is none.
std::string CustomImage(std::string_view name);

}
