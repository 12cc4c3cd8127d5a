#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/content/Catalogue.h"
#include "engine/routine/Operation.h"
#include "engine/storage/DataFolder.h"

namespace engine {

/// The downloaded files of the catalogues. Their names on disk are digests, so nothing that a catalogue says chooses a
/// path, and a file whose hash changes is another file.
class ContentCache {
public:
    /// On the current app's device.
    ContentCache();

    bool Has(const ContentEntry& entry) const;
    std::optional<std::string> Read(const ContentEntry& entry) const { return folder_.ReadText(NameOf(entry)); }
    /// Fetches a file that is missing; the same one only once at a time.
    std::shared_ptr<Operation> Download(const ContentEntry& entry, const std::string& url);

private:
    static std::string NameOf(const ContentEntry& entry);

    DataFolder folder_;
    std::map<std::string, std::weak_ptr<Operation>> running_;
};

}
