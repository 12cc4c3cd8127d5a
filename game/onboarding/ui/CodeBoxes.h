#pragma once

#include <string>
#include <vector>

#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace onboarding {

/// Shows what is typed into a hidden field, one character in each box, and lights the box that takes the next one. The
/// remote settings say how long a code is; further boxes are hidden.
class CodeBoxes : public Component {
public:
    Ref<InputField> mainInput;
    /// The grounds of the boxes and their texts.
    std::vector<Ref<Image>> charactersImages;
    std::vector<Ref<Label>> currentCharacters;
    Color selectedColor, unselectedColor;
    /// The player has typed or erased; the boxes show it already.
    Event<> OnEdited;

    const std::string& GetInputString() const { return code_; }
    bool IsComplete() const { return !code_.empty() && code_.size() == digitCount_; }

    /// Empty, with the first box lit.
    void Reset();
    /// Opens the keyboard, to type after the last character; another code in place of a complete one.
    void OnSelectedField();
    void OnDeselectedInputField();
    /// A code that wasn't typed; false, and nothing changes, unless it is as long as the boxes.
    bool OnOTPReceived(const std::string& code);
    /// Takes a code of digits from the clipboard, unless that text was looked at before.
    bool CheckClipboardText();

    void OnCreated() override;

private:
    void OnInputValueChanged(const std::string& text);
    void OnFocusChanged(const std::string&);
    void UpdateOtpFields();
    void UpdateTextView(std::string code);
    /// The last one for a place beyond them.
    void HighlightHolder(size_t index);
    void UnhighlightHolder();

    size_t digitCount_ = 0;
    std::string code_;
    std::string lastClipboardString_;
};

}
