#include "engine/data/Enum.h"

#include <algorithm>
#include <charconv>

#include "engine/text/Strings.h"

namespace engine {

static std::optional<int> Number(std::string_view text) {
    int value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return value;
}

EnumTable::EnumTable(std::string_view definition, std::initializer_list<std::string_view> texts) {
    for (int value = 0; !definition.empty(); ++value) {
        size_t comma = std::min(definition.find(','), definition.size());
        std::string_view name = TrimView(definition.substr(0, comma));
        definition.remove_prefix(std::min(comma + 1, definition.size()));
        if (name.empty()) continue; // behind the last comma
        if (size_t equals = name.find('='); equals != name.npos) {
            value = Number(TrimView(name.substr(equals + 1))).value();
            name = TrimView(name.substr(0, equals));
        }
        std::string_view text = members_.size() < texts.size() ? texts.begin()[members_.size()] : std::string_view();
        members_.push_back({name, value, text});
    }
}

const EnumTable::Member* EnumTable::Find(int value) const {
    auto found = std::find_if(members_.begin(), members_.end(), [&](const Member& m) { return m.value == value; });
    return found == members_.end() ? nullptr : &*found;
}

const EnumTable::Member* EnumTable::Find(std::string_view name, bool anyCase) const {
    for (const Member& member : members_)
        if (member.name == name) return &member;
    if (anyCase)
        for (const Member& member : members_)
            if (EqualsIgnoreCase(member.name, name)) return &member;
    return nullptr;
}

std::string EnumName(const EnumTable& table, int value) {
    const EnumTable::Member* member = table.Find(value);
    return member ? std::string(member->name) : std::to_string(value);
}

std::optional<int> ParseEnum(const EnumTable& table, std::string_view text, EnumReading reading) {
    if (const EnumTable::Member* member = table.Find(text, reading.anyCase)) return member->value;
    return reading.numbers ? Number(text) : std::nullopt;
}

}
