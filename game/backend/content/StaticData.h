#pragma once

#include "game/backend/Backend.h"
#include "game/gameContent/DataVersions.h"

namespace backend {

/// What is the same for all players, by category, and the list of versions by which a phone knows what to fetch anew. A
/// version is computed from its document.
class StaticData : public Service {
public:
    explicit StaticData(Backend& backend);

    /// Serves this payload at this path, in the envelope that names its version.
    void Publish(gameContent::StaticDataTypes category, std::string_view pattern, Json data);
    /// The same for a table that also ships with the app, in this file of the content.
    void PublishTable(gameContent::StaticDataTypes category, std::string_view pattern, std::string_view file);
    /// Another payload for a category that is published.
    void Replace(gameContent::StaticDataTypes category, Json data);
    const Json& Payload(gameContent::StaticDataTypes category) const { return documents_.at(category).data; }
    /// One of the tables and settings that phones get as key-value pairs.
    void SetValue(const char* key, const Json& value);
    /// The list of `core::ServerABTestVariantData` that every user is in; empty at first.
    void SetVariants(Json variants) {
        Replace(gameContent::StaticDataTypes::AB_TEST_VARIANT_DATA, std::move(variants));
    }

private:
    struct Document {
        int32_t version = 0;
        Json data;
    };

    void PublishShipped();
    WebResponse ListVersions() const;

    Backend& backend_;
    std::map<gameContent::StaticDataTypes, Document> documents_;
};

}
