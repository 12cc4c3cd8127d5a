#pragma once

#include "engine/data/Json.h"
#include "game/Namespaces.h"

namespace backend {

/// Finds what no reader of a document would notice, and what players would pay for: an amount below 0, a currency that
/// doesn't exist, and a list in which an id comes twice. Empty, or the place and what is wrong there.
std::string FindMistake(const Json& document);

/// What a document names and the content lacks, each with its place: pictures, and the skins of champs. The game goes
/// on without them, so only the log tells.
std::vector<std::string> FindGaps(const Json& document, std::string_view name = "");

}
