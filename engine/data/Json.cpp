#include "engine/data/Json.h"

#include <charconv>
#include <cmath>
#include <limits>
#include <optional>

#include "engine/data/JsonWriter.h"
#include "engine/text/Strings.h"

namespace engine {

struct Json::Children {
    Array items;
    Object members;
};

static const Json& Nothing() {
    static const Json nothing;
    return nothing;
}

Json::Json() = default;
Json::Json(Kind kind, std::string text) : kind_(kind), text_(std::move(text)) {}
Json::Json(float value) : Json(std::isfinite(value) ? Kind::Fraction : Kind::Text, NumberText(value)) {}
Json::Json(double value) : Json(std::isfinite(value) ? Kind::Fraction : Kind::Text, NumberText(value)) {}
Json::Json(const Decimal& value) : Json(value.Scale() > 0 ? Kind::Fraction : Kind::Integer, value.ToString()) {}
Json::Json(const engine::Text& text) : Json(text.IsNone() ? Kind::Null : Kind::Text, text.Str()) {}
Json::Json(Array items) : kind_(Kind::Array), children_(new Children{std::move(items), {}}) {}
Json::Json(Object members) : kind_(Kind::Object), children_(new Children{{}, std::move(members)}) {}

Json::Json(const Json& other)
    : kind_(other.kind_), text_(other.text_), children_(other.children_ ? new Children(*other.children_) : nullptr) {}
Json::Json(Json&& other) noexcept
    : kind_(std::exchange(other.kind_, Kind::Null)),
      text_(std::move(other.text_)),
      children_(std::move(other.children_)) {}
Json& Json::operator=(Json other) noexcept {
    kind_ = other.kind_;
    text_.swap(other.text_);
    children_.swap(other.children_);
    return *this;
}
Json::~Json() = default;

std::string Json::ToString(bool indented) const {
    JsonWriter writer(indented);
    writer.Value(*this);
    return writer.Take();
}

const Json::Array& Json::Items() const& {
    static const Array none;
    return kind_ == Kind::Array ? children_->items : none;
}
const Json::Object& Json::Members() const& {
    static const Object none;
    return kind_ == Kind::Object ? children_->members : none;
}
Json::Array Json::Items() && { return kind_ == Kind::Array ? std::move(children_->items) : Array(); }
Json::Object Json::Members() && { return kind_ == Kind::Object ? std::move(children_->members) : Object(); }

const Json& Json::operator[](std::string_view name) const {
    const Json* found = Find(name);
    return found ? *found : Nothing();
}
const Json& Json::operator[](size_t index) const { return index < Items().size() ? Items()[index] : Nothing(); }
const Json* Json::Find(std::string_view name) const { return Members().Find(name); }
const Json* Json::FindAnyCase(std::string_view name) const {
    const Json* exact = Find(name);
    return exact ? exact : engine::FindAnyCase(Members(), name);
}

const Json* Json::Select(std::string_view path) const {
    const Json* at = this;
    while (at && !path.empty()) {
        if (path[0] == '[') {
            size_t index = 0;
            auto [end, error] = std::from_chars(path.data() + 1, path.data() + path.size(), index);
            if (error != std::errc() || end == path.data() + path.size() || *end != ']') return nullptr;
            at = index < at->Items().size() ? &at->Items()[index] : nullptr;
            path.remove_prefix(size_t(end + 1 - path.data()));
        } else {
            std::string_view name = path.substr(0, path.find_first_of(".["));
            at = at->Find(name);
            path.remove_prefix(name.size());
        }
        if (path.starts_with('.')) path.remove_prefix(1);
    }
    return at;
}

Json::Array& Json::EditItems() {
    if (IsNull()) *this = Array();
    if (!IsArray()) throw JsonError("items can be added to an array only");
    return children_->items;
}
Json::Object& Json::EditMembers() {
    if (IsNull()) *this = Object();
    if (!IsObject()) throw JsonError("members can be set in an object only");
    return children_->members;
}
Json& Json::Set(std::string_view name, Json value) {
    EditMembers()[name] = std::move(value);
    return *this;
}
Json& Json::Add(Json value) {
    EditItems().push_back(std::move(value));
    return *this;
}

template <class T>
static bool ReadDigits(const std::string& text, T& out) {
    T value = 0;
    const char* end = text.data() + text.size();
    auto [stop, error] = std::from_chars(text.data(), end, value);
    if (error != std::errc() || stop != end) return false;
    out = value;
    return true;
}

// Whole numbers may also be written "3.0" or "3e2".
template <class T>
static bool ReadWhole(const std::string& text, T& out) {
    if (ReadDigits(text, out)) return true;
    std::optional<Decimal> value = Decimal::TryParse(text);
    if (!value || *value != value->Truncate()) return false;
    return ReadDigits(value->Truncate().ToString(), out);
}

template <class T>
static bool ReadFloating(const std::string& text, T& out) {
    static constexpr T Infinity = std::numeric_limits<T>::infinity();
    if (text == "NaN") return out = std::numeric_limits<T>::quiet_NaN(), true;
    if (text == "Infinity") return out = Infinity, true;
    if (text == "-Infinity") return out = -Infinity, true;
    T value = 0;
    const char* end = text.data() + text.size();
    auto [stop, error] = std::from_chars(text.data(), end, value);
    if (stop != end || !std::isfinite(value) || error == std::errc::invalid_argument) return false;
    if (error == std::errc::result_out_of_range) {
        if (!Decimal::TryParse(text)) return false; // too large; what is too small is 0
        value = 0;
    }
    out = value;
    return true;
}

static bool IsPlain(Json::Kind kind) {
    return kind == Json::Kind::Text || kind == Json::Kind::Integer || kind == Json::Kind::Fraction;
}

bool Json::Get(bool& out) const {
    int64_t number = 0;
    if (EqualsIgnoreCase(text_, "true") && (IsBool() || IsText())) return out = true, true;
    if (EqualsIgnoreCase(text_, "false") && (IsBool() || IsText())) return out = false, true;
    if (!IsNumber() || !Get(number)) return false;
    out = number != 0;
    return true;
}
bool Json::Get(int64_t& out) const { return IsPlain(kind_) && ReadWhole(text_, out); }
bool Json::Get(uint64_t& out) const { return IsPlain(kind_) && ReadWhole(text_, out); }
bool Json::Get(float& out) const { return IsPlain(kind_) && ReadFloating(text_, out); }
bool Json::Get(double& out) const { return IsPlain(kind_) && ReadFloating(text_, out); }
bool Json::Get(Decimal& out) const {
    std::optional<Decimal> value = IsPlain(kind_) ? Decimal::TryParse(text_) : std::nullopt;
    if (value) out = *value;
    return value.has_value();
}
bool Json::Get(std::string& out) const {
    if (!IsPlain(kind_) && !IsBool()) return false;
    out = text_;
    return true;
}

int Json::AsInt(int otherwise) const {
    int64_t value = 0;
    return Get(value) && value >= INT32_MIN && value <= INT32_MAX ? int(value) : otherwise;
}
int64_t Json::AsInt64(int64_t otherwise) const { return Get(otherwise), otherwise; }
double Json::AsDouble(double otherwise) const { return Get(otherwise), otherwise; }
bool Json::AsBool(bool otherwise) const { return Get(otherwise), otherwise; }
Decimal Json::AsDecimal(Decimal otherwise) const { return Get(otherwise), otherwise; }
std::string Json::AsText(std::string_view otherwise) const {
    std::string text(otherwise);
    return Get(text), text;
}
Json Json::AsJson() const {
    if (!IsText()) return {};
    try {
        return Parse(text_);
    } catch (const JsonError&) {
        return {};
    }
}

bool Json::operator==(const Json& other) const {
    if (kind_ != other.kind_) return false;
    if (IsArray()) return Items() == other.Items();
    if (IsObject()) return Members() == other.Members();
    if (text_ == other.text_) return true;
    double a = 0, b = 0;
    return kind_ == Kind::Fraction && Get(a) && other.Get(b) && a == b;
}

}
