#pragma once

#include <fmt/format.h>

#include <compare>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

class Text;

/// What is a text without being a Text: literals, strings and views.
template <class S>
concept PlainText =
    std::is_convertible_v<const S&, std::string_view> && !std::is_same_v<S, Text> && !std::is_null_pointer_v<S>;

/// A text that may be absent, which is not the same as empty. An absent one reads as "".
class Text {
public:
    Text() = default;
    Text(std::nullopt_t) {}
    Text(std::string text) : value_(std::move(text)), present_(true) {}
    Text(std::string_view text) : value_(text), present_(true) {}
    /// A null pointer gives an absent text.
    Text(const char* text) : value_(text ? text : ""), present_(text != nullptr) {}

    static Text None() { return {}; }
    bool IsNone() const { return !present_; }
    /// Absent or without characters.
    bool IsEmpty() const { return value_.empty(); }
    /// The text, or the given one when absent.
    std::string Or(std::string_view other) const { return present_ ? value_ : std::string(other); }

    const std::string& Str() const { return value_; }
    operator const std::string&() const { return value_; }
    operator std::string_view() const { return value_; }
    const std::string* operator->() const { return &value_; }

    Text& operator+=(std::string_view more) {
        value_ += more;
        present_ = true;
        return *this;
    }

    bool operator==(const Text&) const = default;
    std::strong_ordering operator<=>(const Text& other) const {
        return present_ == other.present_ ? value_ <=> other.value_ : present_ <=> other.present_;
    }
    template <PlainText S>
    friend bool operator==(const Text& a, const S& b) {
        return a.present_ && a.value_ == std::string_view(b);
    }
    friend std::string operator+(const Text& a, const Text& b) { return a.value_ + b.value_; }
    template <PlainText S>
    friend std::string operator+(const Text& a, const S& b) {
        return a.value_ + std::string(b);
    }
    template <PlainText S>
    friend std::string operator+(const S& a, const Text& b) {
        return std::string(a) + b.value_;
    }

private:
    std::string value_;
    bool present_ = false;
};

}

template <>
struct std::hash<engine::Text> {
    size_t operator()(const engine::Text& text) const { return std::hash<std::string>{}(text.Str()); }
};

template <>
struct fmt::formatter<engine::Text> : fmt::formatter<std::string_view> {
    auto format(const engine::Text& text, fmt::format_context& context) const {
        return fmt::formatter<std::string_view>::format(std::string_view(text), context);
    }
};
