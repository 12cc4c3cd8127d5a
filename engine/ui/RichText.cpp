#include "engine/ui/RichText.h"

#include <algorithm>

#include "engine/text/Strings.h"
#include "engine/text/Unicode.h"

namespace engine {

namespace {

constexpr std::string_view KnownTags[] = {
    "align",    "allcaps", "alpha",  "b",           "br",          "color",     "cspace",    "font",      "font-weight",
    "gradient", "i",       "indent", "line-height", "line-indent", "link",      "lowercase", "margin",    "mark",
    "material", "mspace",  "nobr",   "pos",         "rotate",      "s",         "size",      "smallcaps", "space",
    "sprite",   "style",   "sub",    "sup",         "u",           "uppercase", "voffset",   "width",
};

struct Tag {
    std::string name;
    std::string_view value;
    bool closing = false;
    /// With both brackets; 0 when the text doesn't begin with a known tag.
    size_t length = 0;
};

std::string_view Unquoted(std::string_view value) {
    if (value.size() >= 2 && value.front() == '"' && value.back() == '"') return value.substr(1, value.size() - 2);
    return value;
}

Tag ReadTag(std::string_view text) {
    size_t end = text.find_first_of(">\n");
    if (end == text.npos || text[end] == '\n') return {};
    std::string_view inside = text.substr(1, end - 1);
    Tag tag;
    tag.closing = inside.starts_with('/');
    if (tag.closing) inside.remove_prefix(1);
    // A colour may stand alone: <#FF0000>.
    size_t nameEnd = inside.find_first_of("= ");
    tag.name = inside.starts_with('#') ? "color" : ToLower(inside.substr(0, nameEnd));
    if (std::find(std::begin(KnownTags), std::end(KnownTags), tag.name) == std::end(KnownTags)) return {};
    if (inside.starts_with('#')) tag.value = inside;
    if (nameEnd != inside.npos && inside[nameEnd] == '=') tag.value = Unquoted(inside.substr(nameEnd + 1));
    if (tag.name == "sprite" && tag.value.empty()) // name="coin" or index=3, then perhaps a colour
        if (size_t at = inside.find('='); at != inside.npos) {
            std::string_view rest = inside.substr(at + 1);
            tag.value = Unquoted(rest.substr(0, rest.find(' ')));
        }
    tag.length = end + 1;
    return tag;
}

}

RichText RichText::Parse(std::string_view text) {
    RichText rich;
    int link = -1;
    std::vector<Color> colors;
    int bold = 0;
    auto add = [&](char32_t code) {
        rich.characters.push_back({code, link, colors.empty() ? std::optional<Color>() : colors.back(), bold > 0});
    };
    while (!text.empty()) {
        Tag tag = text.front() == '<' ? ReadTag(text) : Tag();
        if (tag.length == 0) {
            add(TakeCodePoint(text));
            continue;
        }
        text.remove_prefix(tag.length);
        if (tag.name == "br") add(U'\n');
        if (tag.name == "sprite") add(Picture), rich.characters.back().sprite = tag.value;
        if (tag.name == "b") bold += tag.closing ? -1 : 1;
        if (tag.name == "color") {
            Color color;
            if (!tag.closing && Color::FromHtml(tag.value, color)) colors.push_back(color);
            if (tag.closing && !colors.empty()) colors.pop_back();
        }
        if (tag.name != "link") continue;
        link = tag.closing ? -1 : static_cast<int>(rich.linkIds.size());
        if (!tag.closing) rich.linkIds.emplace_back(tag.value);
    }
    return rich;
}

std::string RichText::Plain() const {
    std::string plain;
    for (const Character& character : characters)
        if (character.code != Picture) AppendUtf8(plain, character.code);
    return plain;
}

}
