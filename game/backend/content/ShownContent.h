#pragma once

#include <set>

#include "game/backend/Backend.h"
#include "game/backend/Stored.h"

namespace backend {

/// What content has said about something.
struct ContentVersion {
    std::string text;
    /// In seconds.
    int64_t since = 0;
};
RECORD(ContentVersion, text, since)

/// What phones may still show: they hear of other content only when their app starts anew.
class ShownContent : public Service {
public:
    /// For who keeps what `ForSale` has answered.
    Event<> OnHour;

    explicit ShownContent(Backend& backend);

    /// Notes what content says now about this. Answers all that some phone shows, the latest last.
    std::vector<std::string> VersionsOf(const std::string& key, const std::string& latest);
    /// On the terms on which it can be had now. These members are its price, and what that brings: they change
    /// together, else the old fee would win the new prize. A dearer price holds a day later than phones get it, a lower
    /// one at once, and so does one that is neither, such as one in another currency.
    Json ForSale(const std::string& key, Json offer, const std::vector<const char*>& terms);
    /// Only these, of all whose key begins so, can still be had. What comes back when no phone shows it any more is
    /// new.
    void EndOthers(std::string_view kind, const std::set<std::string>& keys);

private:
    Stored<std::vector<ContentVersion>> versions_{"shown_content"};
    int64_t hour_;
};

}
