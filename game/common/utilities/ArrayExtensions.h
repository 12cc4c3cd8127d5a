/*
 * Cuts parts out of lists, and merges maps or turns them into text; everything gives back a new
 * value except MergeLeft, which changes its first argument.
 */
#pragma once

#include <stdexcept>
#include <string>
#include <vector>

#include "engine/text/ToText.h"

namespace common {

class ArrayExtensions {
public:
    /// A part of the list; throws when it reaches beyond.
    template <class T>
    static std::vector<T> SubArray(const std::vector<T>& data, int startIndex, int length) {
        // Adding as size_t avoids int overflow. Of five elements, start 3 with length 2 passes (5
        // > 5 is false), while length 3 throws.
        if (startIndex < 0 || length < 0 || static_cast<size_t>(startIndex) + static_cast<size_t>(length) > data.size())
            throw std::out_of_range("the part reaches beyond the list");
        return {data.begin() + startIndex, data.begin() + startIndex + length};
    }
    template <class T>
    static std::vector<T> SubArray(const std::vector<T>& data, int startIndex) {
        // A start equal to the size gives an empty part; one beyond it makes the length negative,
        // which throws.
        return SubArray(data, startIndex, static_cast<int>(data.size()) - startIndex);
    }
};

class IDictionaryExtensions {
public:
    /// The others' values win.
    template <class Map>
    static void MergeLeft(Map& me, const Map& others) {
        for (const auto& [key, value] : others) me[key] = value;
    }
    /// "{a=1,b=2}"
    template <class Map>
    static std::string ToDebugString(const Map& map) {
        std::string text;
        for (const auto& [key, value] : map) {
            if (!text.empty()) text += ",";
            text += engine::ToText(key) + "=" + engine::ToText(value);
        }
        return "{" + text + "}";
    }
};

}
