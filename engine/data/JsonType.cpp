#include "engine/data/JsonType.h"

namespace engine {

std::string WriteJson(const JsonType& type, const void* value, bool indented) {
    JsonWriter writer(indented);
    type.write(value, writer, {});
    return writer.Take();
}
void ReadJson(const JsonType& type, void* value, const JsonSource& source) {
    type.read(value, source.json ? *source.json : Json::Parse(source.text));
}

void FailKind(const char* expected, const Json& found) {
    static constexpr const char* Kinds[] = {"null",   "a bool",   "a number", "a number",
                                            "a text", "an array", "an object"};
    std::string message = std::string(expected) + " expected, found " + Kinds[size_t(found.GetKind())];
    if (!found.IsArray() && !found.IsObject() && !found.IsNull()) message += " " + found.AsText().substr(0, 40);
    throw JsonError(message);
}

// The outer levels put their names in front while the error passes: "items", "[3]", ".price: ...".
[[noreturn]] static void FailInside(const std::string& place, const JsonError& error) {
    std::string_view inner = error.what();
    bool more = inner.starts_with('.') || inner.starts_with('[');
    throw JsonError(place + (more ? "" : ": ") + std::string(inner), error.offset);
}

static void ReadUnlessNull(const JsonType& type, void* value, const Json& json) {
    if (!json.IsNull() || type.absent) type.read(value, json);
}

void ReadPart(const JsonType& type, void* value, const Json& json, std::string_view member, bool inText) {
    try {
        if (!inText || !json.IsText())
            ReadUnlessNull(type, value, json);
        else if (std::string text = json.AsText(); !text.empty())
            ReadUnlessNull(type, value, Json::Parse(text));
    } catch (const JsonError& error) {
        FailInside("." + std::string(member), error);
    }
}
void ReadPart(const JsonType& type, void* value, const Json& json, size_t index) {
    try {
        ReadUnlessNull(type, value, json);
    } catch (const JsonError& error) {
        FailInside("[" + std::to_string(index) + "]", error);
    }
}

const Json::Array& ExpectItems(const Json& json) {
    if (!json.IsArray()) FailKind("an array", json);
    return json.Items();
}
const Json::Object& ExpectMembers(const Json& json) {
    if (!json.IsObject()) FailKind("an object", json);
    return json.Members();
}

int64_t ReadInteger(const Json& json, int64_t lowest, int64_t highest) {
    int64_t value = 0;
    if (!json.Get(value)) FailKind("a whole number", json);
    if (value < lowest || value > highest) FailKind("a smaller number", json);
    return value;
}
uint64_t ReadUnsigned(const Json& json, uint64_t highest) {
    uint64_t value = 0;
    if (!json.Get(value)) FailKind("a whole number from 0", json);
    if (value > highest) FailKind("a smaller number", json);
    return value;
}

int ReadEnum(const Json& json, const EnumTable* table) {
    if (json.IsText() && table) {
        std::optional<int> value = ParseEnum(*table, json.AsText(), {.anyCase = true, .numbers = true});
        if (!value) FailKind("a known name", json);
        return *value;
    }
    return int(ReadInteger(json, INT32_MIN, INT32_MAX));
}
void WriteEnum(int value, const EnumTable* table, JsonWriter& writer, FieldOptions options) {
    if (table && options.Has(FieldOption::ByName))
        writer.Text(EnumName(*table, value));
    else
        writer.Literal(std::to_string(value));
}

template <class T>
static void Read(void* value, const Json& json) {
    static constexpr const char* Expected = std::is_same_v<T, bool>          ? "true or false"
                                            : std::is_same_v<T, std::string> ? "a text"
                                                                             : "a number";
    if (!json.Get(*static_cast<T*>(value))) FailKind(Expected, json);
}
template <class T>
static void Write(const void* value, JsonWriter& writer, FieldOptions) {
    writer.Value(*static_cast<const T*>(value));
}

constinit const JsonType JsonTypeOf<bool>::value{Read<bool>, Write<bool>};
constinit const JsonType JsonTypeOf<float>::value{Read<float>, Write<float>};
constinit const JsonType JsonTypeOf<double>::value{Read<double>, Write<double>};
constinit const JsonType JsonTypeOf<Decimal>::value{Read<Decimal>, Write<Decimal>};
constinit const JsonType JsonTypeOf<std::string>::value{
    Read<std::string>,
    [](const void* value, JsonWriter& writer, FieldOptions) { writer.Text(*static_cast<const std::string*>(value)); }};

constinit const JsonType JsonTypeOf<Text>::value{
    [](void* value, const Json& json) {
        std::string text;
        if (!json.IsNull()) Read<std::string>(&text, json);
        *static_cast<Text*>(value) = json.IsNull() ? Text() : Text(std::move(text));
    },
    Write<Text>, [](const void* value) { return static_cast<const Text*>(value)->IsNone(); }};

constinit const JsonType JsonTypeOf<Json>::value{
    [](void* value, const Json& json) { *static_cast<Json*>(value) = json; }, Write<Json>,
    [](const void* value) { return static_cast<const Json*>(value)->IsNull(); }};

// Its items have no address of their own.
constinit const JsonType JsonTypeOf<std::vector<bool>>::value{
    [](void* value, const Json& json) {
        auto& list = *static_cast<std::vector<bool>*>(value);
        list.clear();
        for (const Json& item : ExpectItems(json)) {
            bool flag = false;
            ReadPart(JsonTypeOf<bool>::value, &flag, item, list.size());
            list.push_back(flag);
        }
    },
    [](const void* value, JsonWriter& writer, FieldOptions) {
        writer.BeginArray();
        for (bool flag : *static_cast<const std::vector<bool>*>(value)) writer.Literal(flag ? "true" : "false");
        writer.EndArray();
    }};

}
