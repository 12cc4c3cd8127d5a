#pragma once

#include <string>

#include "engine/data/Record.h"
#include "engine/data/Text.h"

namespace character {

/// The names, pictures and model of an item.
struct CharacterDisplay {
    engine::Text Name;
    engine::Text Description;
    /// May come wrapped in further quotes.
    engine::Text thumbnail;
    engine::Text iconId;
    engine::Text modelId;
    engine::Text textureId;
    engine::Text vfxId;

    /// The cards of default champs, and of those whose thumbnail names none.
    static std::string DefaultCardBgUrl();
    static std::string DefaultTransparentCardBgUrl();

    /// The address of the card's picture, made from the thumbnail.
    std::string GetNFTCardUrl(bool useTransparentImage) const;
    /// The address of the profile picture; empty when the thumbnail holds none.
    std::string profile_url() const;
};
RECORD(CharacterDisplay, Name, Description, thumbnail, iconId, modelId, textureId, vfxId)

}
