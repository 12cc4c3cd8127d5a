/*
 * Treats a query as plain text cut at "&" and "=", so encoded keys and values come out still
 * encoded. GetProperties gathers the values by key, and StripDuplicateKeys rebuilds an address
 * from that result. Parts without "=" are dropped.
 */
#include "game/api/QueryUtil.h"

#include "engine/text/Query.h"
#include "engine/text/Strings.h"

namespace api {

std::string QueryUtil::AddQueries(std::string_view url, const Pairs& pairs) {
    std::string result(url);
    for (const auto& [key, value] : pairs) result = AddQuery(result, key, value.Str());
    return result;
}

// An address without "?" is read as a bare query: "a=1&a=2" gives a the values 1 and 2.
OrderedMap<std::string, std::vector<std::string>> QueryUtil::GetProperties(std::string_view url) {
    OrderedMap<std::string, std::vector<std::string>> properties;
    size_t mark = url.find('?');
    for (const std::string& part : Split(mark == url.npos ? url : url.substr(mark + 1), "&")) {
        std::vector<std::string> pieces = Split(part, "=");
        if (pieces.size() > 1) properties[pieces[0]].push_back(pieces[1]);
    }
    return properties;
}

std::string QueryUtil::StripDuplicateKeys(std::string_view url) {
    size_t mark = url.find('?');
    if (mark == url.npos) return std::string(url);
    std::vector<std::string> parts;
    // A key exists only once a value was pushed, so values[0] is there. "x?a=1&b=2&a=3" becomes
    // "x?a=1&b=2".
    for (const auto& [key, values] : GetProperties(url)) parts.push_back(key + "=" + values[0]);
    return std::string(url.substr(0, mark + 1)) + Join(parts, "&");
}

OrderedMap<std::string, std::string> QueryUtil::GetQueryFromFinalUrl(std::string_view url) {
    OrderedMap<std::string, std::string> query;
    // Turning "?" into "&" makes the path a part of its own, which falls out for want of a "=". A
    // repeated key keeps its last value.
    for (const std::string& part : Split(Replace(url, "?", "&"), "&")) {
        std::vector<std::string> pieces = Split(part, "=");
        if (pieces.size() > 1) query[pieces[0]] = pieces[1];
    }
    return query;
}

}
