/*
 * Mirrors a hidden input field into a row of boxes. Typed text reaches OnInputValueChanged, which
 * refreshes code_ and the boxes and then raises OnEdited. Codes from the clipboard or a caller go
 * through OnOTPReceived, which doesn't raise it, so the caller must act on the returned bool.
 * OnCreated sizes the row before the first Reset draws it.
 */
#include "game/onboarding/ui/CodeBoxes.h"

#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/device/Clipboard.h"
#include "game/core/remoteconfig/GameServices.h"

namespace onboarding {

void CodeBoxes::OnCreated() {
    UpdateOtpFields();
    mainInput->onChanged.Add(this, &CodeBoxes::OnInputValueChanged);
    mainInput->onSelected.Add(this, &CodeBoxes::OnFocusChanged);
    mainInput->onDeselected.Add(this, &CodeBoxes::OnFocusChanged);
    Reset();
}

void CodeBoxes::UpdateOtpFields() {
    mainInput->characterLimit = std::max(0, GameServices::RemoteConfig().GetInt(RemoteConfig::OTP_DIGIT_COUNT));
    digitCount_ = static_cast<size_t>(mainInput->characterLimit);
    // With six images and a setting of 4, the last two are hidden and dropped; a larger setting
    // adds none.
    for (; charactersImages.size() > digitCount_; charactersImages.pop_back())
        charactersImages.back()->Owner().SetActive(false);
    currentCharacters.resize(charactersImages.size());
}

void CodeBoxes::Reset() {
    mainInput->SetTextSilently("");
    UpdateTextView("");
    HighlightHolder(0);
}

void CodeBoxes::OnInputValueChanged(const std::string& text) {
    UpdateTextView(text);
    // With six digits, three typed characters light index 3 and the sixth releases the field.
    // OnEdited follows, so a listener that selects the field again isn't undone.
    text.size() < digitCount_ ? HighlightHolder(text.size()) : OnDeselectedInputField();
    OnEdited();
}

void CodeBoxes::OnFocusChanged(const std::string&) { mainInput->Focused() ? OnSelectedField() : UnhighlightHolder(); }

void CodeBoxes::OnSelectedField() {
    mainInput->Focus();
    // A complete code is selected whole, so typing replaces it; "123" gets the empty selection 3
    // to 3.
    size_t start = IsComplete() ? 0 : code_.size();
    mainInput->SetSelection(static_cast<int>(start), static_cast<int>(code_.size()));
    HighlightHolder(start);
}

void CodeBoxes::OnDeselectedInputField() {
    mainInput->Release();
    UnhighlightHolder();
}

bool CodeBoxes::OnOTPReceived(const std::string& code) {
    if (code.size() != digitCount_) return false;
    mainInput->SetTextSilently(code);
    UpdateTextView(code);
    OnDeselectedInputField();
    return true;
}

bool CodeBoxes::CheckClipboardText() {
    std::string text = Clipboard::GetText();
    // Text is remembered even if it is refused below, so the same text isn't tried twice in a row.
    if (text.empty() || std::exchange(lastClipboardString_, text) == text) return false;
    if (text.find_first_not_of("0123456789") == text.npos) return OnOTPReceived(text);
    CustomLogger::Log("Wrong character in : the clipboard");
    return false;
}

void CodeBoxes::UpdateTextView(std::string code) {
    code_ = std::move(code);
    for (size_t i = 0; i < currentCharacters.size(); ++i)
        currentCharacters[i]->text = i < code_.size() ? code_.substr(i, 1) : "";
}

void CodeBoxes::HighlightHolder(size_t index) {
    UnhighlightHolder();
    // For an empty list size() - 1 would wrap round.
    if (!charactersImages.empty())
        charactersImages[std::min(index, charactersImages.size() - 1)]->color = selectedColor;
}

void CodeBoxes::UnhighlightHolder() {
    for (const Ref<Image>& box : charactersImages) box->color = unselectedColor;
}

}
