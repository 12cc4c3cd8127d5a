#pragma once

#include <array>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/data/Json.h"
#include "engine/data/JsonWriter.h"

namespace engine {

enum class FieldOption : uint8_t {
    ReadOnly = 1,   // never written
    WriteOnly = 2,  // never read
    OmitAbsent = 4, // an absent value is left out instead of written as null
    ByName = 8,     // enumerations are written by name instead of number
    InText = 16,    // the value is JSON text inside a JSON text
    ExactCase = 32, // read by the exact name only
};

struct FieldOptions {
    uint8_t bits = 0;
    bool Has(FieldOption option) const { return bits & uint8_t(option); }
};

/// How one C++ type appears in JSON. There is one such table for each type, shared by all fields of that type.
struct JsonType {
    void (*read)(void* value, const Json& json);
    void (*write)(const void* value, JsonWriter& writer, FieldOptions options);
    /// Set for types that know "absent", which is null in JSON. For all others null leaves the value as it is.
    bool (*absent)(const void* value) = nullptr;
};

/// JsonTypeOf<T>::value is the table of T. A type of another library gets a specialisation.
template <class T>
struct JsonTypeOf;

/// A JSON text or a Json, whichever the caller has.
struct JsonSource {
    JsonSource(const Json& json) : json(&json) {}
    template <class S>
        requires std::is_convertible_v<const S&, std::string_view>
    JsonSource(const S& text) : text(text) {}

    const Json* json = nullptr;
    std::string_view text;
};

// The untyped halves of what follows.
std::string WriteJson(const JsonType& type, const void* value, bool indented);
void ReadJson(const JsonType& type, void* value, const JsonSource& source);

/// Writes any type that a field may have.
template <class T>
std::string WriteJson(const T& value, bool indented = false) {
    return WriteJson(JsonTypeOf<T>::value, &value, indented);
}
template <class T>
Json ToJson(const T& value) {
    return Json::Parse(WriteJson(value));
}

/// A new value. Fields without a member keep their default. Throws JsonError, which names the place.
template <class T>
T FromJson(const JsonSource& source) {
    T value{};
    ReadJson(JsonTypeOf<T>::value, &value, source);
    return value;
}
/// For a text that may never have been written: without a value, or with null, it gives T(). Throws JsonError.
template <class T>
T FromStored(std::string_view text) {
    Json json = text.empty() ? Json() : Json::Parse(text);
    return json.IsNull() ? T() : FromJson<T>(json);
}
/// Reads over an existing value: fields without a member stay as they were, and so does everything after an error.
template <class T>
void ReadJson(const JsonSource& source, T& value) {
    T fresh = value;
    ReadJson(JsonTypeOf<T>::value, &fresh, source);
    value = std::move(fresh);
}
/// For callers to whom every failure is "none".
template <class T>
bool TryReadJson(const JsonSource& source, T& value) {
    try {
        ReadJson(source, value);
        return true;
    } catch (const JsonError&) {
        return false;
    }
}

// The common part of the types below.

/// What a value of the wrong kind is answered with.
[[noreturn]] void FailKind(const char* expected, const Json& found);
/// Reads a part of a value; an error names the place. inText: the part may be JSON text inside a text.
void ReadPart(const JsonType& type, void* value, const Json& json, std::string_view member, bool inText = false);
void ReadPart(const JsonType& type, void* value, const Json& json, size_t index);
const Json::Array& ExpectItems(const Json& json);
const Json::Object& ExpectMembers(const Json& json);
int64_t ReadInteger(const Json& json, int64_t lowest, int64_t highest);
uint64_t ReadUnsigned(const Json& json, uint64_t highest);
int ReadEnum(const Json& json, const EnumTable* table);
void WriteEnum(int value, const EnumTable* table, JsonWriter& writer, FieldOptions options);

// clang-format off
template <> struct JsonTypeOf<bool> { static const JsonType value; };
template <> struct JsonTypeOf<float> { static const JsonType value; };
template <> struct JsonTypeOf<double> { static const JsonType value; };
template <> struct JsonTypeOf<Decimal> { static const JsonType value; };
template <> struct JsonTypeOf<std::string> { static const JsonType value; };
template <> struct JsonTypeOf<Text> { static const JsonType value; };
template <> struct JsonTypeOf<Json> { static const JsonType value; };
template <> struct JsonTypeOf<std::vector<bool>> { static const JsonType value; };
// clang-format on

template <std::integral T>
    requires(!std::is_same_v<T, bool>)
struct JsonTypeOf<T> {
    using Limits = std::numeric_limits<T>;
    static void Read(void* value, const Json& json) {
        if constexpr (Limits::is_signed)
            *static_cast<T*>(value) = T(ReadInteger(json, Limits::min(), Limits::max()));
        else
            *static_cast<T*>(value) = T(ReadUnsigned(json, Limits::max()));
    }
    static void Write(const void* value, JsonWriter& writer, FieldOptions) {
        writer.Literal(std::to_string(*static_cast<const T*>(value)));
    }
    static constexpr JsonType value{Read, Write};
};

template <class T>
    requires std::is_enum_v<T>
struct JsonTypeOf<T> {
    static const EnumTable* Table() {
        if constexpr (ListedEnum<T>)
            return &EnumTableOf(T());
        else
            return nullptr;
    }
    static void Read(void* value, const Json& json) { *static_cast<T*>(value) = T(ReadEnum(json, Table())); }
    static void Write(const void* value, JsonWriter& writer, FieldOptions options) {
        WriteEnum(int(*static_cast<const T*>(value)), Table(), writer, options);
    }
    static constexpr JsonType value{Read, Write};
};

template <class List>
struct JsonListType {
    static void Write(const void* value, JsonWriter& writer, FieldOptions options) {
        writer.BeginArray();
        for (const auto& item : *static_cast<const List*>(value))
            JsonTypeOf<typename List::value_type>::value.write(&item, writer, options);
        writer.EndArray();
    }
};
template <class T>
struct JsonTypeOf<std::vector<T>> : JsonListType<std::vector<T>> {
    static void Read(void* value, const Json& json) {
        const Json::Array& items = ExpectItems(json);
        std::vector<T>& list = *static_cast<std::vector<T>*>(value);
        list.clear();
        list.resize(items.size());
        for (size_t i = 0; i < items.size(); ++i) ReadPart(JsonTypeOf<T>::value, &list[i], items[i], i);
    }
    static constexpr JsonType value{Read, JsonListType<std::vector<T>>::Write};
};
template <class T, size_t N>
struct JsonTypeOf<std::array<T, N>> : JsonListType<std::array<T, N>> {
    static void Read(void* value, const Json& json) {
        const Json::Array& items = ExpectItems(json);
        if (items.size() != N) throw JsonError(std::to_string(N) + " items expected");
        for (size_t i = 0; i < N; ++i)
            ReadPart(JsonTypeOf<T>::value, &(*static_cast<std::array<T, N>*>(value))[i], items[i], i);
    }
    static constexpr JsonType value{Read, JsonListType<std::array<T, N>>::Write};
};

/// Maps keep their keys as member names: texts, numbers, and enumerations by name.
template <class K>
struct JsonKey {
    static std::string Write(const K& key) {
        if constexpr (std::is_enum_v<K>)
            return EnumName(key);
        else if constexpr (std::is_integral_v<K>)
            return std::to_string(key);
        else
            return std::string(key);
    }
    static K Read(const std::string& name) {
        if constexpr (std::is_enum_v<K> || std::is_integral_v<K>) {
            K key{};
            JsonTypeOf<K>::value.read(&key, name);
            return key;
        } else {
            return K(name);
        }
    }
};
template <class Map, class K, class V>
struct JsonMapType {
    static void Read(void* value, const Json& json) {
        Map& map = *static_cast<Map*>(value);
        map = Map();
        for (const auto& [name, member] : ExpectMembers(json))
            ReadPart(JsonTypeOf<V>::value, &map[JsonKey<K>::Read(name)], member, name);
    }
    static void Write(const void* value, JsonWriter& writer, FieldOptions options) {
        writer.BeginObject();
        for (const auto& [key, member] : *static_cast<const Map*>(value)) {
            writer.Name(JsonKey<K>::Write(key));
            JsonTypeOf<V>::value.write(&member, writer, options);
        }
        writer.EndObject();
    }
    static constexpr JsonType value{Read, Write};
};
template <class K, class V>
struct JsonTypeOf<OrderedMap<K, V>> : JsonMapType<OrderedMap<K, V>, K, V> {};
template <class K, class V>
struct JsonTypeOf<std::map<K, V>> : JsonMapType<std::map<K, V>, K, V> {};
template <class K, class V>
struct JsonTypeOf<std::unordered_map<K, V>> : JsonMapType<std::unordered_map<K, V>, K, V> {};

/// Optional values and shared records: null when there is none. Reading makes a new one.
template <class Holder, class T>
struct JsonHolderType {
    /// Whose absence some servers write as an empty text.
    static constexpr bool Scalar = !std::is_class_v<T> || std::is_same_v<T, Decimal>;

    static void Read(void* value, const Json& json) {
        Holder& holder = *static_cast<Holder*>(value);
        holder = Holder();
        if (json.IsNull() || (Scalar && json == Json(""))) return;
        if constexpr (std::is_same_v<Holder, std::optional<T>>)
            holder.emplace();
        else
            holder = std::make_shared<T>();
        JsonTypeOf<T>::value.read(&*holder, json);
    }
    static void Write(const void* value, JsonWriter& writer, FieldOptions options) {
        const Holder& holder = *static_cast<const Holder*>(value);
        holder ? JsonTypeOf<T>::value.write(&*holder, writer, options) : writer.Literal("null");
    }
    static bool Absent(const void* value) { return !*static_cast<const Holder*>(value); }
    static constexpr JsonType value{Read, Write, Absent};
};
template <class T>
struct JsonTypeOf<std::optional<T>> : JsonHolderType<std::optional<T>, T> {};
template <class T>
struct JsonTypeOf<std::shared_ptr<T>> : JsonHolderType<std::shared_ptr<T>, T> {};

}
