#pragma once

#include <map>

namespace core {

/// A map with two keys.
template <class K1, class K2, class V>
class MultiKeyDictionary : public std::map<K1, std::map<K2, V>> {
public:
    /// Without creating anything.
    bool ContainsKey(const K1& key1, const K2& key2) const {
        auto inner = this->find(key1);
        return inner != this->end() && inner->second.contains(key2);
    }
};

}
