/*
 * Takes a marked-up text apart into characters that each carry their own style, colour, link and
 * picture. Parse goes through the text once: at a '<' it asks ReadTag for a tag, which Pen then
 * follows, and whatever is no tag is written as a character in the Pen's present state. Known tags
 * without an effect here, such as size, are still taken out.
 */
#include "engine/ui/RichText.h"

#include <algorithm>

#include "engine/text/Strings.h"
#include "engine/text/Unicode.h"

namespace engine {

namespace {

// In lower case, because ReadTag lowers a name before it looks here.
constexpr std::string_view KnownTags[] = {
    "align",    "allcaps", "alpha",  "b",           "br",          "color",     "cspace",    "font",      "font-weight",
    "gradient", "i",       "indent", "line-height", "line-indent", "link",      "lowercase", "margin",    "mark",
    "material", "mspace",  "nobr",   "pos",         "rotate",      "s",         "size",      "smallcaps", "space",
    "sprite",   "style",   "sub",    "sup",         "u",           "uppercase", "voffset",   "width",
};

struct Tag {
    std::string name;
    // Points into the text being parsed; Parse copies it into a string where it has to last.
    std::string_view value;
    bool closing = false;
    /// With both brackets; 0 when the text doesn't begin with a known tag.
    size_t length = 0;
};

std::string_view Unquoted(std::string_view value) {
    if (value.size() >= 2 && value.front() == '"' && value.back() == '"') return value.substr(1, value.size() - 2);
    return value;
}

/// From `sprite=coin`, `sprite index=3 tint=1` or `sprite="sheet" name="gold coin"`: the name, else the first value.
std::string_view SpriteOf(std::string_view inside) {
    // Without " name=" the inner search gives npos, and a search that starts there finds nothing,
    // which leads to the first equals sign instead.
    size_t equals = inside.find('=', inside.find(" name="));
    if (equals == inside.npos) equals = inside.find('=');
    if (equals == inside.npos) return {};
    std::string_view value = inside.substr(equals + 1);
    // The three forms give coin, 3 and gold coin. When the closing quote is missing, the count
    // becomes huge and substr takes all that is left.
    return value.starts_with('"') ? value.substr(1, value.find('"', 1) - 1) : value.substr(0, value.find(' '));
}

Tag ReadTag(std::string_view text) {
    size_t end = text.find_first_of(">\n");
    // A tag has to close on its own line, otherwise its '<' is plain text.
    if (end == text.npos || text[end] == '\n') return {};
    std::string_view inside = text.substr(1, end - 1);
    Tag tag;
    tag.closing = inside.starts_with('/');
    if (tag.closing) inside.remove_prefix(1);
    // A colour may stand alone: <#FF0000>.
    size_t nameEnd = inside.find_first_of("= ");
    tag.name = inside.starts_with('#') ? "color" : ToLower(inside.substr(0, nameEnd));
    // The empty tag has length 0, which tells Parse to keep the '<' as a character.
    if (std::find(std::begin(KnownTags), std::end(KnownTags), tag.name) == std::end(KnownTags)) return {};
    if (inside.starts_with('#')) tag.value = inside;
    if (nameEnd != inside.npos && inside[nameEnd] == '=') tag.value = Unquoted(inside.substr(nameEnd + 1));
    if (tag.name == "sprite") tag.value = SpriteOf(inside);
    tag.length = end + 1;
    return tag;
}

/// What the tags that are open make of the next character.
class Pen {
public:
    RichText::Character Write(char32_t code, std::string_view sprite = {}) const {
        return {code, link, colors_.back(), {bold_ > 0, italic_ > 0, underlined_ > 0}, std::string(sprite)};
    }

    void Follow(const Tag& tag) {
        // Counts nested tags, so in <b><b>x</b>y</b> the y is still bold. A surplus closing tag
        // stops at 0 and can't cancel a later opening one.
        auto count = [&](int& open) { open = std::max(0, open + (tag.closing ? -1 : 1)); };
        if (tag.name == "b") count(bold_);
        if (tag.name == "i") count(italic_);
        if (tag.name == "u") count(underlined_);
        if (tag.name != "color") return;
        Color color;
        // A colour that can't be read repeats the present one, so that its closing tag has an
        // entry of its own to remove.
        if (!tag.closing) colors_.push_back(Color::FromHtml(tag.value, color) ? color : colors_.back());
        // The lowest entry stands for the label's own colour and has to stay, since Write reads
        // the last entry unchecked.
        if (tag.closing && colors_.size() > 1) colors_.pop_back();
    }

    int link = -1;

private:
    std::vector<std::optional<Color>> colors_{std::nullopt};
    int bold_ = 0, italic_ = 0, underlined_ = 0;
};

}

RichText RichText::Parse(std::string_view text) {
    RichText rich;
    Pen pen;
    while (!text.empty()) {
        Tag tag = text.front() == '<' ? ReadTag(text) : Tag();
        if (tag.length == 0) {
            rich.characters.push_back(pen.Write(TakeCodePoint(text)));
            continue;
        }
        text.remove_prefix(tag.length);
        pen.Follow(tag);
        if (tag.name == "br") rich.characters.push_back(pen.Write(U'\n'));
        if (tag.name == "sprite" && !tag.closing) rich.characters.push_back(pen.Write(Picture, tag.value));
        if (tag.name != "link") continue;
        // The size before the id is added is the index the id will get. Links don't nest: a
        // closing tag ends whichever is open.
        pen.link = tag.closing ? -1 : static_cast<int>(rich.linkIds.size());
        if (!tag.closing) rich.linkIds.emplace_back(tag.value);
    }
    return rich;
}

std::string RichText::Plain() const {
    std::string plain;
    // Line breaks that came from br tags are kept.
    for (const Character& character : characters)
        if (character.code != Picture) AppendUtf8(plain, character.code);
    return plain;
}

}
