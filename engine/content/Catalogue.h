#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/OrderedMap.h"

namespace engine {

/// One piece of content and the file that holds it. An address without a file only stands for its dependencies.
struct ContentEntry {
    std::string address;
    std::string type;
    std::vector<std::string> labels;
    std::string file; // a web address, or a name below the load path
    int64_t size = 0; // 0 when unknown
    std::string hash; // SHA-256 in hexadecimal; empty when unknown
    std::vector<std::string> dependencies;
};

/// What the loaded catalogue files list, in their order:
///
///     {"entries": [{"address": "Arena", "type": "scene", "labels": ["Match"], "file": "arena.bundle", "size": 7,
///                   "dependencies": ["Crowd"]}, ...]}
class Catalogue {
public:
    /// An address that is already known gets its new entry. Throws JsonError.
    void Merge(std::string_view json);

    const ContentEntry* Find(std::string_view address) const { return entries_.Find(address); }
    /// What has this address or label.
    std::vector<const ContentEntry*> Select(std::string_view key) const;
    /// These and all that they depend on, each once. Dependencies that no catalogue lists are left out.
    std::vector<const ContentEntry*> WithDependencies(std::vector<const ContentEntry*> entries) const;
    std::vector<std::string> Addresses(std::string_view label, std::string_view type) const;

private:
    OrderedMap<std::string, ContentEntry> entries_;
};

}
