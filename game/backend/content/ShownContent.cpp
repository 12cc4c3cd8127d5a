/*
 * Keeps for each key the texts that content has lately held, each with the second from which it
 * held. VersionsOf drops what is too old and adds what is new; ForSale uses its answer to choose
 * between the latest terms of an offer and earlier ones, and EndOthers adds "null" for keys that
 * are gone. Each frame compares the hour with the last one and raises OnHour when it differs.
 */
#include "game/backend/content/ShownContent.h"

#include <ranges>

namespace backend {

namespace {

constexpr int64_t Hour = 3600, SecondsUntilPhonesKnow = 24 * Hour;

/// In the place of what has ended. The last version reads it, too, when an operator goes back to it.
constexpr const char* Nothing = "null";

/// In any of its amounts. One in another currency has nothing to be compared with.
bool IsDearer(const Json& price, const Json& other) {
    if (const Json* amount = price.FindAnyCase("amount")) {
        auto isSame = [&](const char* name) { return price[name] == other[name]; };
        // Without a comparable amount, 0 is used. So 5 of one currency and 3 of another are each
        // dearer than the other, and ForSale then keeps the terms it already holds.
        const Json* before = isSame("currencyType") && isSame("currency") ? other.FindAnyCase("amount") : nullptr;
        return amount->AsDouble() > (before ? before->AsDouble() : 0);
    }
    for (size_t i = 0; i < price.Items().size(); ++i)
        if (IsDearer(price[i], other[i])) return true;
    return std::ranges::any_of(price.Members(),
                               [&](const auto& member) { return IsDearer(member.second, other[member.first]); });
}

}

ShownContent::ShownContent(Backend& backend) : hour_(NowInSeconds() / Hour) {
    backend.EachFrame([this] {
        if (int64_t hour = NowInSeconds() / Hour; std::exchange(hour_, hour) != hour) OnHour();
    });
}

std::vector<std::string> ShownContent::VersionsOf(const std::string& key, const std::string& latest) {
    int64_t now = NowInSeconds();
    // A version goes once its successor is a day old: if the second came at hour 10, the first is
    // dropped from hour 34 on. The newest one stays, however old.
    std::vector<ContentVersion> versions = std::as_const(versions_).Get(key);
    while (versions.size() > 1 && versions[1].since <= now - SecondsUntilPhonesKnow) versions.erase(versions.begin());
    // Stored only when the text is new. Otherwise the next call drops the old versions again.
    if (versions.empty() || versions.back().text != latest) {
        versions.push_back({latest, now});
        versions_[key] = versions;
    }
    std::vector<std::string> texts;
    for (const ContentVersion& version : versions) texts.push_back(version.text);
    return texts;
}

Json ShownContent::ForSale(const std::string& key, Json offer, const std::vector<const char*>& terms) {
    Json held;
    for (const char* name : terms) held.Set(name, offer[name]);
    // Goes from the second newest version back to the oldest. With prices of 10, 5 and now 8, the
    // terms start at 8, change to those of 5, and 10 doesn't replace them.
    for (const std::string& text : VersionsOf(key, held.ToString()) | std::views::reverse | std::views::drop(1)) {
        Json older = Json(text).AsJson();
        if (older.IsNull()) continue;
        // The first of the terms has to be the price, as only that is compared. The list must not
        // be empty.
        const Json &price = held[terms.front()], &olderPrice = older[terms.front()];
        if (IsDearer(price, olderPrice) && !IsDearer(olderPrice, price)) held = older;
    }
    for (const auto& [name, value] : held.Members()) offer.Set(name, value);
    return offer;
}

void ShownContent::EndOthers(std::string_view kind, const std::set<std::string>& keys) {
    for (const std::string& key : versions_.Keys())
        if (key.starts_with(kind) && !keys.contains(key)) VersionsOf(key, Nothing);
}

}
