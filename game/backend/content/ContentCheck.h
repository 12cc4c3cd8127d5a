#pragma once

#include "engine/data/JsonType.h"
#include "game/Namespaces.h"

namespace backend {

/// What a back end says of a file with which it can't start.
std::runtime_error ContentError(std::string_view file, std::string_view mistake);

/// A file of the content folder. Throws when there is none, and names file and line of what isn't JSON.
Json ParseContent(std::string_view file);

/// Finds what no reader of a document would notice, and what players would pay for: an amount below 0, a currency that
/// doesn't exist, and a list in which an id or a quest comes twice. Empty, or the place and what is wrong there.
std::string FindMistake(const Json& document);

/// What a document names and the content lacks, each with its place: pictures, and the skins of champs. The game goes
/// on without them, so only the log tells.
std::vector<std::string> FindGaps(const Json& document, std::string_view name = "");

/// Tells the log of members that aren't in the same document as its record writes it again. The place is that of the
/// document in its file.
void TellOfUnread(std::string_view file, const std::string& place, const Json& document, const Json& read);

/// A misspelt member counts as left out: an event whose fee has another name is free.
template <class T>
void CheckMembers(std::string_view file, const std::string& place, const Json& document) {
    TellOfUnread(file, place, document, ToJson(FromJson<T>(document)));
}

}
