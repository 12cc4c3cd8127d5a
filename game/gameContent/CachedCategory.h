#pragma once

#include <functional>
#include <string>

#include "engine/data/Json.h"
#include "engine/data/Record.h"
#include "engine/event/Event.h"
#include "game/api/QueryUtil.h"
#include "game/gameContent/DataVersions.h"

namespace gameContent {

/// What every category's document looks like, on the wire and in the cache.
struct StaticDataResponse {
    int64_t version = 0;
    /// An object with the category's list.
    Json data;
    Text dataCategory;
};
RECORD(StaticDataResponse, version, data, dataCategory)

enum class DataOrigin { Server, Cache };

/// One category of the static data: fetched when its version has changed, else read from its file.
///
///     CachedCategory{.type = SALE, .path = "game-content/events/SALE", .source = Constant::API_SOURCE_GAME_CONTENT,
///                    .list = "saleEvents", .hold = [](const Json::Array& events, DataOrigin) { ... }}.Fetch(callback);
struct CachedCategory {
    /// With the HTTP status: 200 also for the cache, 0 without a network.
    using Callback = std::function<void(int64_t)>;
    /// The status for a server that reports success with a document that can't be read.
    static constexpr int64_t UnreadableAnswer = 502;

    /// A category's new data is held.
    static inline Global<Event<StaticDataTypes, DataOrigin>> OnLoaded;

    StaticDataTypes type{};
    /// Below the static-content address.
    std::string path;
    /// For the event that reports a failure.
    const char* source = "";
    api::QueryUtil::Pairs extraQuery = {};
    /// The list's name in the document's data.
    const char* list = "";
    std::function<void(const Json::Array& items, DataOrigin origin)> hold;
    /// The file is out of date whatever the versions say.
    bool isStale = false;
    /// `OnLoaded` comes after the callback, not before.
    bool announcesLast = false;

    void Fetch(Callback callback) const;
    /// Goes to the server when the file is missing or can't be read.
    void FetchLocal(Callback callback) const;

    /// An item that is no T is logged and left out.
    template <class T>
    static std::vector<T> Read(const Json::Array& items) {
        std::vector<T> records;
        for (const Json& item : items)
            if (!item.IsNull()) Guarded("Static data", [&] { records.push_back(FromJson<T>(item)); });
        return records;
    }

private:
    void FetchRemote(Callback callback) const;
    /// None for a text that isn't this category's document.
    std::optional<StaticDataResponse> Parse(std::string_view text) const;
    void Deliver(const StaticDataResponse& document, DataOrigin origin, int64_t code, const Callback& callback) const;
};

}
