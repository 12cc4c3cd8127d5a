#pragma once

#include <initializer_list>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include "engine/data/KeyIndex.h"
#include "engine/data/Text.h"
#include "engine/text/Strings.h"

namespace engine {

/// A map that keeps the order in which keys were first added; setting a key again leaves it in its place.
/// Pointers into it stay valid until a key is added or erased. Don't change a key while iterating.
template <class K, class V>
class OrderedMap {
public:
    using Entry = std::pair<K, V>;
    using value_type = Entry;
    using iterator = typename std::vector<Entry>::iterator;
    using const_iterator = typename std::vector<Entry>::const_iterator;
    using KeyArg = std::conditional_t<std::is_same_v<K, std::string>, std::string_view, const K&>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<Entry> entries) {
        for (const Entry& entry : entries) (*this)[entry.first] = entry.second;
    }

    /// The key's value, added with its default when missing.
    V& operator[](KeyArg key) {
        if (V* found = Find(key)) return *found;
        entries_.emplace_back(K(key), V());
        if (entries_.size() > Short + 1)
            index_.Add(Hash(entries_.back().first));
        else
            Reindex();
        return entries_.back().second;
    }
    V* Find(KeyArg key) {
        size_t at = Position(key);
        return at < entries_.size() ? &entries_[at].second : nullptr;
    }
    const V* Find(KeyArg key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    bool Contains(KeyArg key) const { return Find(key) != nullptr; }
    /// The key's value; throws std::out_of_range when missing.
    const V& At(KeyArg key) const {
        if (const V* found = Find(key)) return *found;
        throw std::out_of_range("no such key");
    }
    /// The key's value or the given one.
    V Get(KeyArg key, V otherwise = V()) const {
        const V* found = Find(key);
        return found ? *found : std::move(otherwise);
    }

    bool Erase(KeyArg key) {
        size_t at = Position(key);
        if (at == entries_.size()) return false;
        entries_.erase(entries_.begin() + ptrdiff_t(at));
        Reindex();
        return true;
    }
    void Clear() { *this = {}; }

    size_t Size() const { return entries_.size(); }
    bool IsEmpty() const { return entries_.empty(); }
    iterator begin() { return entries_.begin(); }
    iterator end() { return entries_.end(); }
    const_iterator begin() const { return entries_.begin(); }
    const_iterator end() const { return entries_.end(); }

    /// Equal in content and order.
    bool operator==(const OrderedMap& other) const { return entries_ == other.entries_; }

private:
    static size_t Hash(KeyArg key) { return std::hash<std::remove_cvref_t<KeyArg>>{}(key); }

    size_t Position(KeyArg key) const {
        if (entries_.size() <= Short) {
            size_t at = 0;
            while (at < entries_.size() && !(entries_[at].first == key)) ++at;
            return at;
        }
        size_t hash = Hash(key), step = 0;
        for (;;) {
            size_t at = index_.Next(hash, step);
            if (at == KeyIndex::None) return entries_.size();
            if (entries_[at].first == key) return at;
        }
    }

    void Reindex() {
        index_.Clear();
        if (entries_.size() <= Short) return;
        for (const Entry& entry : entries_) index_.Add(Hash(entry.first));
    }

    static constexpr size_t Short = 16; // up to here looking through the list is quicker than the index
    std::vector<Entry> entries_;
    KeyIndex index_;
};

/// The first value whose key equals the name in any case; null when there is none.
template <class K, class V>
const V* FindAnyCase(const OrderedMap<K, V>& map, std::string_view name) {
    for (const auto& [key, value] : map)
        if (EqualsIgnoreCase(key, name)) return &value;
    return nullptr;
}
template <class K, class V>
V* FindAnyCase(OrderedMap<K, V>& map, std::string_view name) {
    return const_cast<V*>(FindAnyCase(std::as_const(map), name));
}

}
