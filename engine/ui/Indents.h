#pragma once

#include <string_view>
#include <vector>

namespace engine {

/// What a text's tags `<indent=8%>` and `</indent>` ask for: the characters between them, also on the lines into which
/// they wrap, begin no further left than that part of a line's width. Lines of endless width aren't indented.
class Indents {
public:
    Indents(std::string_view text, float lineWidth);

    /// Of one of the characters of the `RichText`.
    float At(size_t character) const;

private:
    struct Change {
        size_t character;
        float indent;
    };
    std::vector<Change> changes_;
};

}
