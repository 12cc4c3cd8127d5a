#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/content/ContentReference.h"
#include "engine/data/Record.h"
#include "engine/text/Strings.h"
#include "game/Namespaces.h"

namespace character {

struct NFTProp {
    std::string Id;
    ContentReference<> ModelAsset;
};
RECORD(NFTProp, Id, ModelAsset)

/// The rackets, crowns and other things that champs hold or wear.
struct NFTProps {
    std::vector<NFTProp> PropList;

    /// In any case and with blanks around it; an empty reference when there is none.
    ContentReference<> GetProp(std::string_view id) const {
        for (const NFTProp& prop : PropList)
            if (EqualsIgnoreCase(prop.Id, TrimView(id))) return prop.ModelAsset;
        return {};
    }
};
RECORD(NFTProps, PropList)

}
