/*
 * Builds JSON text in one growing string. Names, values and opening brackets first pass through
 * Separate, which uses two flags to decide whether a comma or line break is due, so callers just
 * issue the pieces in document order. They must pair each Begin with its End and give a Name
 * before each member's value. Value walks a whole Json tree through these same calls.
 */
#include "engine/data/JsonWriter.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "engine/data/Json.h"
#include "engine/text/ToText.h"
#include "engine/text/Unicode.h"

namespace engine {

void JsonWriter::Begin(char bracket) {
    Separate();
    out_ += bracket;
    ++depth_;
    follows_ = false;
}

void JsonWriter::End(char bracket) {
    --depth_;
    // An empty container closes right behind its opening bracket, as [] or {}, because Begin
    // cleared follows_ and no item has set it.
    if (follows_) NewLine();
    out_ += bracket;
    // The closed container is itself an item of the outer level, so the next one there needs a
    // comma.
    follows_ = true;
}

void JsonWriter::Separate() {
    // Name has already written the comma and line break for this member, so its value stays on the
    // same line.
    if (named_) {
        named_ = false;
        return;
    }
    if (follows_) out_ += ',';
    if (depth_ > 0) NewLine();
    follows_ = true;
}

void JsonWriter::NewLine() {
    if (!indented_) return;
    out_ += '\n';
    out_.append(2 * depth_, ' ');
}

void JsonWriter::Name(std::string_view name) {
    Separate();
    Quote(name);
    out_ += indented_ ? ": " : ":";
    named_ = true;
}

void JsonWriter::Text(std::string_view text) {
    Separate();
    Quote(text);
}

void JsonWriter::Literal(std::string_view word) {
    Separate();
    out_ += word;
}

void JsonWriter::Value(const Json& value) {
    switch (value.GetKind()) {
        case Json::Kind::Array:
            BeginArray();
            for (const Json& item : value.Items()) Value(item);
            return EndArray();
        case Json::Kind::Object:
            BeginObject();
            for (const auto& [name, member] : value.Members()) {
                Name(name);
                Value(member);
            }
            return EndObject();
        case Json::Kind::Text:
            return Text(value.text_);
        case Json::Kind::Null:
            return Literal("null");
        default:
            return Literal(value.text_);
    }
}

static bool IsPlain(uint8_t c) { return c >= 0x20 && c < 0x80 && c != '"' && c != '\\'; }

void JsonWriter::Quote(std::string_view text) {
    // The two strings run in parallel: a line feed is at index 4 of Special, and Letters[4] gives
    // the n of its escape.
    static constexpr std::string_view Special = "\"\\\b\f\n\r\t", Letters = "\"\\bfnrt";
    out_ += '"';
    while (true) {
        size_t plain = 0;
        while (plain < text.size() && IsPlain(text[plain])) ++plain;
        out_ += text.substr(0, plain);
        text.remove_prefix(plain);
        if (text.empty()) break;

        char c = text[0];
        size_t length = Utf8Length(text);
        if (size_t at = Special.find(c); at != Special.npos) {
            out_ += '\\';
            out_ += Letters[at];
        } else if (uint8_t(c) < 0x20) {
            out_ += c < 0x10 ? "\\u000" : "\\u001";
            out_ += "0123456789abcdef"[c & 15];
        } else if (length == 0) {
            AppendUtf8(out_, ReplacementCharacter);
        } else {
            out_ += text.substr(0, length);
        }
        // A malformed byte has length 0, yet one byte must go or the loop would never end. Each
        // such byte gets its own replacement character.
        text.remove_prefix(std::max<size_t>(length, 1));
    }
    out_ += '"';
}

template <class T>
static std::string WithFraction(T value) {
    if (!std::isfinite(value)) return ToText(value);
    std::string text = fmt::format("{}", value);
    // A whole number such as 3 comes out of fmt as "3" and becomes "3.0", while "1e+20" already
    // has its exponent.
    return text.find_first_of(".e") == text.npos ? text + ".0" : text;
}
std::string NumberText(float value) { return WithFraction(value); }
std::string NumberText(double value) { return WithFraction(value); }

}
