#include "game/backend/content/ContentCheck.h"

#include <set>

#include "engine/text/Strings.h"
#include "game/core/content/BuiltIn.h"

namespace backend {

namespace {

Global<std::set<std::string>> currencies{[] {
    std::set<std::string> listed;
    Json catalogue = BuiltIn::Table<Json>("settings/rewards").value_or(Json());
    for (const Json& reward : catalogue["rewards"].Items()) listed.insert(reward["currencyType"].AsText());
    return listed;
}};

std::string MistakeAt(std::string_view name, const Json& value) {
    std::string lower = ToLower(name);
    if (lower.ends_with("amount") && value.AsDouble() < 0) return " is below 0";
    // Remote settings may add collectibles.
    if (lower == "currencytype" && !currencies->contains(value.AsText()) && !value.AsText().starts_with("COLLECT_"))
        return fmt::format(": there is no currency \"{}\"", value.AsText());
    return FindMistake(value);
}

}

std::string FindMistake(const Json& document) {
    for (const auto& [name, value] : document.Members())
        if (std::string mistake = MistakeAt(name, value); !mistake.empty()) return "." + name + mistake;
    std::set<std::string> ids;
    for (size_t i = 0; i < document.Items().size(); ++i) {
        const Json& item = document[i];
        std::string mistake = FindMistake(item);
        if (!item["id"].IsNull() && !ids.insert(item["id"].AsText()).second)
            mistake = fmt::format(": the id {} comes twice", item["id"].AsText());
        if (!mistake.empty()) return fmt::format("[{}]{}", i, mistake);
    }
    return "";
}

}
