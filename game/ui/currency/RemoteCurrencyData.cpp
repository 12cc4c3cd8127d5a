/*
 * Searches the list for a type, by a part of it or by the whole.
 */
#include "game/ui/currency/RemoteCurrencyData.h"

#include "engine/text/Strings.h"

namespace ui {

bool RemoteCurrencyData::IsCurrencyInList(std::string_view type) const {
    return std::ranges::any_of(CurrencyDtoList,
                               [&](const auto& entry) { return ContainsIgnoreCase(entry.type, type); });
}

// Answers a copy of the first match. An unlisted type gives an entry of empty texts, so the
// getters need no check.
RemoteCurrencyDto RemoteCurrencyData::Find(std::string_view type) const {
    for (const RemoteCurrencyDto& entry : CurrencyDtoList)
        if (EqualsIgnoreCase(entry.type, type)) return entry;
    return {};
}

}
