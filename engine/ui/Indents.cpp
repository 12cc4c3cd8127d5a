/*
 * Scans the tags once and records where the indent changes, so that At needs only a binary search.
 */
#include "engine/ui/Indents.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/ui/RichText.h"

namespace engine {

namespace {

constexpr std::string_view Opening = "<indent=", Closing = "</indent>";

/// From "8%". Anything but a percentage that leaves room for text is none.
float PartOf(std::string_view value) {
    float percent = 0;
    std::from_chars(value.begin(), value.end(), percent);
    return value.ends_with('%') && percent > 0 && percent < 100 ? percent / 100 : 0;
}

}

Indents::Indents(std::string_view text, float lineWidth) {
    if (!std::isfinite(lineWidth) || text.find(Opening) == text.npos) return;
    // The zero at the bottom is never popped, so a surplus closing tag changes nothing. A nested
    // indent replaces the outer one until it closes.
    std::vector<float> open{0};
    size_t character = 0;
    while (true) {
        // A tag that isn't found gives npos, the largest number, so min picks the nearer one, and
        // with neither left the search for '>' fails too.
        size_t begin = std::min(text.find(Opening), text.find(Closing)), end = text.find('>', begin);
        if (end == text.npos) return;
        std::string_view tag = text.substr(begin, end - begin);
        if (tag.starts_with(Opening))
            open.push_back(PartOf(tag.substr(Opening.size())) * lineWidth);
        else if (open.size() > 1)
            open.pop_back();
        character += RichText::Parse(text.substr(0, end + 1)).characters.size();
        changes_.push_back({character, open.back()});
        text.remove_prefix(end + 1);
    }
}

float Indents::At(size_t character) const {
    // Finds the first change after the character; the one before it holds. Of several at one
    // place, the last counts.
    auto next = std::ranges::upper_bound(changes_, character, {}, &Change::character);
    return next == changes_.begin() ? 0 : std::prev(next)->indent;
}

}
