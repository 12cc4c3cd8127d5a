#pragma once

#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/data/Decimal.h"
#include "engine/data/OrderedMap.h"
#include "engine/data/Text.h"

namespace engine {

/// A text that is no JSON, or a value of another kind than was asked for. The message says where.
class JsonError : public std::runtime_error {
public:
    explicit JsonError(const std::string& message, size_t offset = 0) : std::runtime_error(message), offset(offset) {}
    /// The place in the text, in bytes; 0 for a value of the wrong kind.
    size_t offset;
};

/// What a reader accepts from outside.
struct JsonLimits {
    size_t depth = 128;
    size_t bytes = 32 << 20;
};

/// One JSON value. Objects keep the order of their members; a number keeps its digits, so 1 and 1.0 differ and a
/// Decimal is read exactly. Copying copies everything below.
///
///     Json config = Json::Parse(text);
///     int level = config["user"]["level"].AsInt(1);
///     config.Set("seen", true).Set("fee", Decimal::Parse("2.50"));
class Json {
public:
    enum class Kind : uint8_t { Null, Bool, Integer, Fraction, Text, Array, Object };
    using Array = std::vector<Json>;
    using Object = OrderedMap<std::string, Json>;

    Json();
    Json(std::nullptr_t) : Json() {}
    template <class T>
        requires std::is_same_v<T, bool>
    Json(T value) : Json(Kind::Bool, value ? "true" : "false") {}
    template <class T>
        requires(std::is_integral_v<T> && !std::is_same_v<T, bool>)
    Json(T value) : Json(Kind::Integer, std::to_string(value)) {}
    Json(float value);
    Json(double value);
    Json(const Decimal& value);
    Json(std::string text) : Json(Kind::Text, std::move(text)) {}
    Json(std::string_view text) : Json(Kind::Text, std::string(text)) {}
    Json(const char* text) : Json(engine::Text(text)) {}
    /// Null when absent.
    Json(const engine::Text& text);
    Json(Array items);
    Json(Object members);

    Json(const Json& other);
    Json(Json&& other) noexcept;
    Json& operator=(Json other) noexcept;
    ~Json();

    /// Throws JsonError.
    static Json Parse(std::string_view text, const JsonLimits& limits = {});
    /// Compact, or over several lines with two blanks for each level.
    std::string ToString(bool indented = false) const;

    Kind GetKind() const { return kind_; }
    bool IsNull() const { return kind_ == Kind::Null; }
    bool IsBool() const { return kind_ == Kind::Bool; }
    bool IsNumber() const { return kind_ == Kind::Integer || kind_ == Kind::Fraction; }
    bool IsText() const { return kind_ == Kind::Text; }
    bool IsArray() const { return kind_ == Kind::Array; }
    bool IsObject() const { return kind_ == Kind::Object; }

    /// A member or an item; a null value when there is none.
    const Json& operator[](std::string_view name) const;
    const Json& operator[](size_t index) const;
    /// Null pointers when there is none.
    const Json* Find(std::string_view name) const;
    const Json* FindAnyCase(std::string_view name) const;
    /// "a.b" for a nested member, "a[0]" for an item, "" for the value itself.
    const Json* Select(std::string_view path) const;

    /// Empty for other kinds. A value that is about to end gives its parts away.
    const Array& Items() const&;
    const Object& Members() const&;
    Array Items() &&;
    Object Members() &&;

    /// For changing them; a null becomes an array or object, other kinds throw JsonError.
    Array& EditItems();
    Object& EditMembers();
    Json& Set(std::string_view name, Json value);
    Json& Add(Json value);

    /// The value in another form when it has one: numbers also from numeric text, texts also from numbers and bools.
    int AsInt(int otherwise = 0) const;
    int64_t AsInt64(int64_t otherwise = 0) const;
    double AsDouble(double otherwise = 0) const;
    bool AsBool(bool otherwise = false) const;
    Decimal AsDecimal(Decimal otherwise = {}) const;
    std::string AsText(std::string_view otherwise = "") const;
    /// The value that this text holds as JSON text; null when it holds none.
    Json AsJson() const;

    /// The same conversions; false leaves out as it was.
    bool Get(bool& out) const;
    bool Get(int64_t& out) const;
    bool Get(uint64_t& out) const;
    bool Get(float& out) const;
    bool Get(double& out) const;
    bool Get(Decimal& out) const;
    bool Get(std::string& out) const;

    /// Same kind and same value; members also in the same order.
    bool operator==(const Json& other) const;

private:
    friend class JsonReader;
    friend class JsonWriter;
    struct Children;

    Json(Kind kind, std::string text);

    Kind kind_ = Kind::Null;
    std::string text_; // a text, or the digits or word of a plain value
    std::unique_ptr<Children> children_;
};

}
