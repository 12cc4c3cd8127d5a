#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Record.h"
#include "engine/text/Strings.h"
#include "game/Namespaces.h"

namespace character {

struct NFTMappingEntry {
    std::string id, value;
};
RECORD(NFTMappingEntry, id, value)

struct NFTMappingEntryBoolean {
    std::string id;
    bool value = false;
};
RECORD(NFTMappingEntryBoolean, id, value)

struct NFTColorMappingEntry {
    std::string id;
    std::vector<NFTMappingEntry> value;
};
RECORD(NFTColorMappingEntry, id, value)

/// What the traits of a champ look like: the server sends only their values.
struct NFTAttributeMapping {
    /// "Character" trait to model name.
    std::vector<NFTMappingEntry> CharacterMapping;
    /// Model id of racket gear, or "Racket" trait, to prop id.
    std::vector<NFTMappingEntry> RacketMapping;
    /// "Feels" trait to face expression.
    std::vector<NFTMappingEntry> ExpressionMapping;
    /// "Bling" trait to prop id.
    std::vector<NFTMappingEntry> AccessoryMapping;
    /// "Moves" trait to the trigger and clip of the signature animation.
    std::vector<NFTMappingEntry> AnimationMapping;
    /// Model name and "Mood" trait to material id; these are matched exactly.
    std::vector<NFTColorMappingEntry> CharacterColorMappings;
    /// "Character" trait: speaks with a male voice.
    std::vector<NFTMappingEntryBoolean> CharacterMaleVoiceMapping;

    /// The first entry for a trait's value, in any case; null when there is none.
    template <class Entry>
    static const Entry* Find(const std::vector<Entry>& entries, std::string_view id) {
        for (const Entry& entry : entries)
            if (EqualsIgnoreCase(entry.id, id)) return &entry;
        return nullptr;
    }
    /// Empty when there is none.
    static std::string ValueOf(const std::vector<NFTMappingEntry>& entries, std::string_view id) {
        const NFTMappingEntry* entry = Find(entries, id);
        return entry ? entry->value : "";
    }
};
RECORD(NFTAttributeMapping, CharacterMapping, RacketMapping, ExpressionMapping, AccessoryMapping, AnimationMapping,
       CharacterColorMappings, CharacterMaleVoiceMapping)

}
