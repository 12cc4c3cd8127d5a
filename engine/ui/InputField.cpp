/*
 * Edits a text whose caret and selection count code points, while the string itself holds UTF-8
 * bytes. Type and Erase cut the text around the selection, and Put shifts the caret for a text set
 * from code. All three end in Change, which applies the limit, clamps the selection, refreshes the
 * labels and tells the listeners.
 */
#include "engine/ui/InputField.h"

#include <algorithm>

#include "engine/text/Unicode.h"
#include "engine/ui/Label.h"

namespace engine {

namespace {

// Turns a place into a byte offset. A place beyond the end gives the text's size, a negative one
// gives 0.
size_t ByteOf(std::string_view text, int character) {
    std::string_view rest = text;
    while (character-- > 0 && !rest.empty()) TakeCodePoint(rest);
    return text.size() - rest.size();
}

int CountCharacters(std::string_view text) {
    int count = 0;
    for (; !text.empty(); ++count) TakeCodePoint(text);
    return count;
}

/// Keyboards of some languages have digits of their own, and another point and comma.
char32_t PlainCharacter(char32_t character) {
    // Each of these is the zero of a run of ten digits, so the distance from it is the digit's
    // value.
    for (char32_t zero : {U'٠', U'۰', U'०', U'０'})
        if (character >= zero && character < zero + 10) return U'0' + (character - zero);
    if (character == U'٫') return U'.';
    if (character == U'،') return U',';
    return character;
}

/// Phone numbers, codes and prices.
bool HasPlainDigits(InputField::Content content) {
    using enum InputField::Content;
    return content == Integer || content == Decimal || content == Phone || content == Pin || content == Alphanumeric;
}

bool IsDigit(char32_t character) { return character >= U'0' && character <= U'9'; }
bool IsLetter(char32_t character) {
    return (character >= U'a' && character <= U'z') || (character >= U'A' && character <= U'Z');
}

}

bool InputField::Accepts(char32_t character, const std::string& before, const std::string& after) const {
    bool isSign = character == U'-' && before.empty();
    // The selected part is in neither string, so a point that is being replaced may be typed
    // again.
    std::string others = before + after;
    switch (content) {
        case Content::Integer:
            return IsDigit(character) || isSign;
        case Content::Decimal:
            return IsDigit(character) || isSign || character == U',' ||
                   (character == U'.' && others.find('.') == others.npos);
        case Content::Phone:
            return IsDigit(character) || (character == U'+' && others.empty());
        case Content::Alphanumeric:
            return IsDigit(character) || IsLetter(character);
        case Content::Email:
            // Each character is compared with 128 before the cast, which could otherwise turn a
            // larger one into a permitted sign.
            return IsDigit(character) || IsLetter(character) ||
                   (character == U'@' && others.find('@') == others.npos) ||
                   (character < 128 && std::string_view(".!#$%&'*+-/=?^_`{|}~").find(static_cast<char>(character)) !=
                                           std::string_view::npos);
        case Content::Pin:
            return IsDigit(character);
        case Content::Standard:
        case Content::Password:
            // Keeps out the control characters below the space, line breaks among them.
            return character >= U' ';
    }
    return false;
}

void InputField::Type(std::string_view characters) {
    if (!Responds()) return;
    size_t from = ByteOf(text_, std::min(selectionStart_, caret_));
    size_t to = ByteOf(text_, std::max(selectionStart_, caret_));
    std::string before = text_.substr(0, from), after = text_.substr(to);
    // What is selected doesn't count: with a limit of 5 and two of five characters selected, two
    // new ones fit.
    int count = CountCharacters(before) + CountCharacters(after);
    while (!characters.empty()) {
        char32_t character = TakeCodePoint(characters);
        // A full field ends the input, while a character that isn't accepted is only skipped:
        // "1a2" typed into an integer field gives "12".
        if (characterLimit > 0 && count >= characterLimit) break;
        if (HasPlainDigits(content)) character = PlainCharacter(character);
        if (!Accepts(character, before, after)) continue;
        // Accepted characters join the text before the caret, so the next one is judged with them
        // in place.
        AppendUtf8(before, character);
        ++count;
    }
    int caret = CountCharacters(before);
    selectionStart_ = caret_ = caret;
    Change(before + after, true);
}

void InputField::Erase() {
    // Without a selection, the character before the caret becomes one. At the start it stays
    // empty, and Change finds the same text.
    if (selectionStart_ == caret_) selectionStart_ = std::max(0, caret_ - 1);
    size_t from = ByteOf(text_, std::min(selectionStart_, caret_));
    size_t to = ByteOf(text_, std::max(selectionStart_, caret_));
    selectionStart_ = caret_ = std::min(selectionStart_, caret_);
    Change(text_.substr(0, from) + text_.substr(to), true);
}

void InputField::Put(std::string text, bool tell) {
    // Moves both places by the difference in length: a caret at 3 of 5 goes to 5 of 7, still two
    // from the end. Change clamps what falls below 0.
    int longer = CountCharacters(text) - Length();
    selectionStart_ += longer;
    caret_ += longer;
    Change(std::move(text), tell);
}

/// A handler may set the text again: with the same text that ends here.
void InputField::Change(std::string text, bool tell) {
    if (characterLimit > 0) text.resize(ByteOf(text, characterLimit));
    if (text == text_) return SetSelection(selectionStart_, caret_);
    text_ = std::move(text);
    // Must follow the assignment, since SetSelection measures the stored text.
    SetSelection(selectionStart_, caret_);
    Show();
    // Handlers get a copy, because one that sets the text would change the string under a
    // reference to it.
    if (tell) onChanged(std::string(text_));
}

int InputField::Length() const { return CountCharacters(text_); }

void InputField::SetSelection(int from, int to) {
    int length = Length();
    selectionStart_ = std::clamp(from, 0, length);
    caret_ = std::clamp(to, 0, length);
}

std::string InputField::SelectedText() const {
    size_t from = ByteOf(text_, std::min(selectionStart_, caret_));
    return text_.substr(from, ByteOf(text_, std::max(selectionStart_, caret_)) - from);
}

void InputField::OnCreated() {
    // The base finds the target graphic, so an override has to call it.
    Control::OnCreated();
    Show();
}

void InputField::OnDeselected() {
    onEndEdit(std::string(text_));
    onDeselected(std::string(text_));
}

void InputField::Show() {
    bool secret = content == Content::Password || content == Content::Pin;
    // One star for each character, not each byte, so the label's places match the caret's.
    if (label) label->text = secret ? std::string(static_cast<size_t>(Length()), '*') : text_;
    if (placeholder) placeholder->SetEnabled(text_.empty());
}

}
