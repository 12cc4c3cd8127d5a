#include <algorithm>

#include "engine/data/Json.h"
#include "engine/text/Unicode.h"

namespace engine {

/// Reads one JSON text from front to back.
class JsonReader {
public:
    JsonReader(std::string_view text, const JsonLimits& limits) : text_(text), limits_(limits) {
        if (text.size() > limits.bytes) Fail("the text is too long");
        if (text.starts_with("\xEF\xBB\xBF")) at_ = 3;
    }

    Json Document() {
        Json value = Value();
        SkipBlanks();
        if (at_ < text_.size()) Fail("more text behind the value");
        return value;
    }

private:
    [[noreturn]] void Fail(const std::string& what) const {
        throw JsonError("JSON: " + what + " at byte " + std::to_string(at_), at_);
    }

    char Peek() const { return at_ < text_.size() ? text_[at_] : '\0'; }
    bool Take(char c) {
        if (at_ >= text_.size() || text_[at_] != c) return false;
        ++at_;
        return true;
    }
    void Expect(char c) {
        if (!Take(c)) Fail(at_ < text_.size() ? std::string("'") + c + "' expected" : "the text ends too early");
    }
    void SkipBlanks() { at_ = std::min(text_.find_first_not_of(" \t\r\n", at_), text_.size()); }

    Json Value() {
        SkipBlanks();
        switch (Peek()) {
            case '{':
                return Nested([this] { return Object(); });
            case '[':
                return Nested([this] { return Array(); });
            case '"':
                return Json(Text());
            case 't':
                return Word("true", Json(true));
            case 'f':
                return Word("false", Json(false));
            case 'n':
                return Word("null", Json());
            default:
                return Number();
        }
    }

    template <class F>
    Json Nested(F read) {
        if (++depth_ > limits_.depth) Fail("nested too deeply");
        ++at_;
        Json value = read();
        --depth_;
        return value;
    }

    Json Object() {
        Json::Object members;
        SkipBlanks();
        if (Take('}')) return members;
        do {
            SkipBlanks();
            if (Peek() != '"') Fail("a member's name expected");
            std::string name = Text();
            SkipBlanks();
            Expect(':');
            members[name] = Value();
            SkipBlanks();
        } while (Take(','));
        Expect('}');
        return members;
    }

    Json Array() {
        Json::Array items;
        SkipBlanks();
        if (Take(']')) return items;
        do {
            items.push_back(Value());
            SkipBlanks();
        } while (Take(','));
        Expect(']');
        return items;
    }

    Json Word(std::string_view word, Json value) {
        if (text_.substr(at_, word.size()) != word) Fail("unknown word");
        at_ += word.size();
        return value;
    }

    void Digits() {
        if (Peek() < '0' || Peek() > '9') Fail(at_ < text_.size() ? "a value expected" : "the text ends too early");
        while (Peek() >= '0' && Peek() <= '9') ++at_;
    }

    Json Number() {
        size_t start = at_;
        bool whole = true;
        Take('-');
        if (!Take('0')) Digits();
        if (Take('.')) {
            whole = false;
            Digits();
        }
        if (Take('e') || Take('E')) {
            whole = false;
            if (!Take('+')) Take('-');
            Digits();
        }
        return Json(whole ? Json::Kind::Integer : Json::Kind::Fraction, std::string(text_.substr(start, at_ - start)));
    }

    std::string Text() {
        std::string result;
        for (++at_; !Take('"');) {
            size_t plain = at_;
            while (plain < text_.size() && text_[plain] >= 0x20 && text_[plain] != '"' && text_[plain] != '\\') ++plain;
            result += text_.substr(at_, plain - at_);
            at_ = plain;
            if (at_ >= text_.size()) Fail("the text ends too early");
            if (Take('\\')) {
                Escape(result);
            } else if (Peek() != '"') {
                size_t length = Utf8Length(text_.substr(at_));
                if (length < 2) Fail(length == 1 ? "control character in a text" : "broken UTF-8");
                result += text_.substr(at_, length);
                at_ += length;
            }
        }
        return result;
    }

    void Escape(std::string& result) {
        static constexpr std::string_view Letters = "\"\\/bfnrt", Meanings = "\"\\/\b\f\n\r\t";
        if (Take('u')) return AppendUtf8(result, EscapedCharacter());
        size_t letter = Letters.find(Peek());
        if (letter == Letters.npos) Fail(at_ < text_.size() ? "unknown escape" : "the text ends too early");
        result += Meanings[letter];
        ++at_;
    }

    // Half of a surrogate pair, as cut texts contain them, becomes the replacement character.
    uint32_t EscapedCharacter() {
        uint32_t first = Hex();
        if (first < 0xD800 || first > 0xDFFF) return first;
        if (first > 0xDBFF || text_.substr(at_, 2) != "\\u") return ReplacementCharacter;
        size_t before = at_;
        at_ += 2;
        uint32_t second = Hex();
        if (second >= 0xDC00 && second <= 0xDFFF) return 0x10000 + ((first - 0xD800) << 10) + (second - 0xDC00);
        at_ = before;
        return ReplacementCharacter;
    }

    uint32_t Hex() {
        uint32_t value = 0;
        for (int i = 0; i < 4; ++i, ++at_) {
            char c = Peek();
            bool digit = c >= '0' && c <= '9', letter = (c >= 'a' && c <= 'f') || (c >= 'A' && c <= 'F');
            if (!digit && !letter) Fail("four hexadecimal digits expected");
            value = value * 16 + uint32_t(digit ? c - '0' : (c | 0x20) - 'a' + 10);
        }
        return value;
    }

    std::string_view text_;
    const JsonLimits& limits_;
    size_t at_ = 0;
    size_t depth_ = 0;
};

Json Json::Parse(std::string_view text, const JsonLimits& limits) { return JsonReader(text, limits).Document(); }

}
