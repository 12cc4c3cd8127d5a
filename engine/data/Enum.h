#pragma once
// Enumerations that know the names of their members:
//
//     ENUM(RewardType, NONE, CASH, TICKET = 5, CHAMP)
//
//     ENUM_WITH_TEXTS(UiPage, (None, "unknown"), (Shop, "shop_view"))
//
// Explicit values are plain decimal numbers.

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Each.h"

namespace engine {

/// The members of one enumeration in the order of their definition.
class EnumTable {
public:
    struct Member {
        std::string_view name;
        int value;
        std::string_view text;
    };

    /// From the definition's own text: "NONE, CASH, TICKET = 5".
    explicit EnumTable(std::string_view definition, std::initializer_list<std::string_view> texts = {});

    std::span<const Member> Members() const { return members_; }
    const Member* Find(int value) const;
    const Member* Find(std::string_view name, bool anyCase = false) const;

private:
    std::vector<Member> members_;
};

/// How an enumeration member is recognised in a text: by its exact name unless more is allowed.
struct EnumReading {
    bool anyCase = false;
    bool numbers = false; // "3" is the member with that value, or the bare value when there is none
};

std::string EnumName(const EnumTable& table, int value);
std::optional<int> ParseEnum(const EnumTable& table, std::string_view text, EnumReading reading);

template <class E>
concept ListedEnum = std::is_enum_v<E> && requires(E value) { EnumTableOf(value); };

/// The member's name; the number when the value has no name.
template <ListedEnum E>
std::string EnumName(E value) {
    return EnumName(EnumTableOf(value), int(value));
}
/// The text given beside the member in ENUM_WITH_TEXTS; empty when there is none.
template <ListedEnum E>
std::string_view EnumText(E value) {
    const EnumTable::Member* member = EnumTableOf(value).Find(int(value));
    return member ? member->text : std::string_view();
}
template <ListedEnum E>
std::optional<E> ParseEnum(std::string_view text, EnumReading reading = {}) {
    std::optional<int> value = ParseEnum(EnumTableOf(E()), text, reading);
    return value ? std::optional(E(*value)) : std::nullopt;
}
template <ListedEnum E>
bool IsEnumName(std::string_view text) {
    return EnumTableOf(E()).Find(text) != nullptr;
}
template <ListedEnum E>
std::vector<E> EnumValues() {
    std::vector<E> values;
    for (const EnumTable::Member& member : EnumTableOf(E()).Members()) values.push_back(E(member.value));
    return values;
}

/// Tells at compile time whether all explicit values are plain decimal numbers.
constexpr bool HasPlainValues(std::string_view definition) {
    bool inValue = false;
    for (char c : definition) {
        if (c == '=' || c == ',')
            inValue = c == '=';
        else if (inValue && !(c >= '0' && c <= '9') && c != ' ' && c != '-')
            return false;
    }
    return true;
}

}

#define ENUM(Type, ...)                                                                    \
    enum class Type { __VA_ARGS__ };                                                       \
    static_assert(::engine::HasPlainValues(#__VA_ARGS__), "values must be plain numbers"); \
    inline const ::engine::EnumTable& EnumTableOf(Type) {                                  \
        static const ::engine::EnumTable table(#__VA_ARGS__);                              \
        return table;                                                                      \
    }

#define ENUM_WITH_TEXTS(Type, ...)                                                                              \
    enum class Type { EACH(ENUM_MEMBER_, __VA_ARGS__) };                                                        \
    inline const ::engine::EnumTable& EnumTableOf(Type) {                                                       \
        static const ::engine::EnumTable table(EACH(ENUM_NAME_, __VA_ARGS__), {EACH(ENUM_TEXT_, __VA_ARGS__)}); \
        return table;                                                                                           \
    }
#define ENUM_MEMBER_(item) ENUM_FIRST_ item,
#define ENUM_NAME_(item) ENUM_FIRST_AS_TEXT_ item ","
#define ENUM_TEXT_(item) ENUM_SECOND_ item,
#define ENUM_FIRST_(member, text) member
#define ENUM_FIRST_AS_TEXT_(member, text) #member
#define ENUM_SECOND_(member, text) text
