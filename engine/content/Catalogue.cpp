#include "engine/content/Catalogue.h"

#include <algorithm>
#include <unordered_set>

#include "engine/data/Record.h"

namespace engine {

RECORD(ContentEntry, address, type, labels, file, size, hash, dependencies)

struct CatalogueFile {
    std::vector<ContentEntry> entries;
};
RECORD(CatalogueFile, entries)

static bool HasLabel(const ContentEntry& entry, std::string_view label) {
    return std::ranges::find(entry.labels, label) != entry.labels.end();
}

void Catalogue::Merge(std::string_view json) {
    for (auto& entry : FromJson<CatalogueFile>(json).entries) entries_[entry.address] = entry;
}

std::vector<const ContentEntry*> Catalogue::Select(std::string_view key) const {
    std::vector<const ContentEntry*> selected;
    for (auto& [address, entry] : entries_)
        if (address == key || HasLabel(entry, key)) selected.push_back(&entry);
    return selected;
}

std::vector<const ContentEntry*> Catalogue::WithDependencies(std::vector<const ContentEntry*> entries) const {
    std::unordered_set<const ContentEntry*> known(entries.begin(), entries.end());
    for (size_t i = 0; i < entries.size(); ++i)
        for (auto& address : entries[i]->dependencies)
            if (auto entry = Find(address); entry && known.insert(entry).second) entries.push_back(entry);
    return entries;
}

std::vector<std::string> Catalogue::Addresses(std::string_view label, std::string_view type) const {
    std::vector<std::string> addresses;
    for (auto& [address, entry] : entries_)
        if (entry.type == type && HasLabel(entry, label)) addresses.push_back(address);
    return addresses;
}

}
