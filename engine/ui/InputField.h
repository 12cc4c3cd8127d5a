#pragma once

#include <string>
#include <string_view>

#include "engine/event/Event.h"
#include "engine/ui/Control.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

class Label;

/// Takes a text from the player. Places in it count characters.
class InputField : public Control, public IPointerClick {
public:
    enum class Content { Standard, Integer, Decimal, Phone, Alphanumeric, Email, Password, Pin };

    Content content = Content::Standard;
    /// 0 for none. What goes beyond is refused.
    int characterLimit = 0;
    /// Shows the text, or stars for what is secret.
    Ref<Label> label;
    /// Seen while there is no text.
    Ref<Graphic> placeholder;

    Event<const std::string&> onChanged;
    Event<const std::string&> onSelected;
    Event<const std::string&> onDeselected;
    /// The player is done; comes before `onDeselected`.
    Event<const std::string&> onEndEdit;

    const std::string& Text() const { return text_; }
    /// The caret keeps its place before what stands behind it.
    void SetText(std::string text) { Put(std::move(text), true); }
    void SetTextSilently(std::string text) { Put(std::move(text), false); }

    /// The keyboard opens for it. Only one has the focus.
    void Focus() { Select(this); }
    void Release() {
        if (Focused()) Select({});
    }
    bool Focused() const { return Selected().Get() == this; }

    /// What the keyboard sends: takes the place of the selection.
    void Type(std::string_view characters);
    /// The selection, or the character before the caret.
    void Erase();

    int Caret() const { return caret_; }
    void SetCaret(int place) { SetSelection(place, place); }
    void SetCaretToEnd() { SetCaret(Length()); }
    /// From one place to the other, where the caret is.
    void SetSelection(int from, int to);
    std::string SelectedText() const;

    void OnCreated() override;
    void OnPointerClick(const PointerEvent&) override { Focus(); }

private:
    void OnSelected() override { onSelected(text_); }
    void OnDeselected() override;
    bool Accepts(char32_t character, const std::string& before, const std::string& after) const;
    int Length() const;
    void Put(std::string text, bool tell);
    void Change(std::string text, bool tell);
    void Show();

    std::string text_;
    int selectionStart_ = 0;
    int caret_ = 0;
};

}
