/*
 * Keeps header fields in a vector and finds them by a linear search that ignores case.
 */
#include "engine/web/WebHeaders.h"

#include <algorithm>

#include "engine/text/Strings.h"

namespace engine {

static auto Named(std::string_view name) {
    // Holds a view only, so the predicate must not outlive the caller's name.
    return [name](const WebHeaders::Field& field) { return EqualsIgnoreCase(field.first, name); };
}

WebHeaders::WebHeaders(std::initializer_list<Field> fields) {
    // Through Set, so a name listed twice keeps its first place and takes the last value.
    for (auto& [name, value] : fields) Set(name, value);
}

void WebHeaders::Set(std::string_view name, std::string_view value) {
    auto field = std::find_if(fields_.begin(), fields_.end(), Named(name));
    if (field == fields_.end()) return Add(name, value);
    *field = {std::string(name), std::string(value)};
}

void WebHeaders::Add(std::string_view name, std::string_view value) { fields_.emplace_back(name, value); }

void WebHeaders::Remove(std::string_view name) { std::erase_if(fields_, Named(name)); }

const std::string* WebHeaders::Find(std::string_view name) const {
    auto field = std::find_if(fields_.begin(), fields_.end(), Named(name));
    return field == fields_.end() ? nullptr : &field->second;
}

}
