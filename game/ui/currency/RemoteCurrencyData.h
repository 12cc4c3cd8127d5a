#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace ui {

struct RemoteCurrencyDto {
    std::string type;
    /// Of its icon.
    std::string url;
    std::string displayName;
};
RECORD(RemoteCurrencyDto, type, url, displayName)

/// The collectible currencies that the remote settings add. Types are compared in any letter case.
struct RemoteCurrencyData {
    std::vector<RemoteCurrencyDto> CurrencyDtoList;

    /// A part of a listed type is enough here, but not for the two below, which answer an empty text then.
    bool IsCurrencyInList(std::string_view type) const;
    std::string GetURL(std::string_view type) const { return Find(type).url; }
    std::string GetDisplayName(std::string_view type) const { return Find(type).displayName; }

private:
    RemoteCurrencyDto Find(std::string_view type) const;
};
RECORD(RemoteCurrencyData, (CurrencyDtoList, "collectibles"))

}
