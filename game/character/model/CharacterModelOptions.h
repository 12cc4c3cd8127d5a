#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/content/ContentReference.h"
#include "engine/data/Record.h"
#include "engine/text/Strings.h"
#include "game/Namespaces.h"

namespace character {

struct CharacterModelOption {
    std::string Name;
    int CharacterIndex = 0;
    ContentReference<> ModelAsset;
};
RECORD(CharacterModelOption, Name, CharacterIndex, ModelAsset)

/// The 3D models of champs.
struct CharacterModelOptions {
    std::vector<CharacterModelOption> ModelOptions;

    /// In any case; null when there is none.
    const CharacterModelOption* Find(std::string_view name) const {
        for (const CharacterModelOption& option : ModelOptions)
            if (EqualsIgnoreCase(option.Name, name)) return &option;
        return nullptr;
    }
    /// An empty reference when there is none.
    ContentReference<> GetModel(std::string_view name) const {
        const CharacterModelOption* option = Find(name);
        return option ? option->ModelAsset : ContentReference<>();
    }
};
RECORD(CharacterModelOptions, ModelOptions)

}
