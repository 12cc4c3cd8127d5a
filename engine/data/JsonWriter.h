#pragma once

#include <string>
#include <string_view>

namespace engine {

class Json;

/// Writes JSON piece by piece, compact or with two blanks for each level.
class JsonWriter {
public:
    explicit JsonWriter(bool indented = false) : indented_(indented) {}

    void BeginObject() { Begin('{'); }
    void EndObject() { End('}'); }
    void BeginArray() { Begin('['); }
    void EndArray() { End(']'); }
    /// The name of the member whose value comes next.
    void Name(std::string_view name);

    void Value(const Json& value);
    void Text(std::string_view text);
    /// A number, true, false or null as it stands.
    void Literal(std::string_view word);

    std::string Take() { return std::move(out_); }

private:
    void Begin(char bracket);
    void End(char bracket);
    void Separate();
    void NewLine();
    void Quote(std::string_view text);

    std::string out_;
    size_t depth_ = 0;
    bool indented_;
    bool follows_ = false; // something stands before on this level
    bool named_ = false;   // a member's name stands before
};

/// The shortest digits that read back as the same number, always with a fraction or an exponent; "NaN", "Infinity" and
/// "-Infinity" for what is no number.
std::string NumberText(float value);
std::string NumberText(double value);

}
