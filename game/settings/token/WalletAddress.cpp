/*
 * Lays out a row with the wallet's address and a copy button, and swaps the button for the word
 * "Copied" until a routine brings it back. Both share one place, so one is scaled to zero while
 * the other is at full size.
 */
#include "game/settings/token/WalletAddress.h"

#include "engine/tween/Tween.h"
#include "game/core/device/Clipboard.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace settings {

namespace {

constexpr float CopiedSeconds = 3;

}

Ref<WalletAddress> WalletAddress::Make(SceneObject& column) {
    SceneObject& row = Row(column, {.gap = 16});
    return row.Add<WalletAddress>([&](WalletAddress& made) {
        made.addressText = Grow(WriteLine(row, "", Small, Tone::Dim()));
        SceneObject& place = FixSize(Row(row), {130, -1});
        Ref<Button> copy = Share(Tappable(place, "Copy", Tone::Quiet()));
        copy->onClick.Add(&made, &WalletAddress::OnClickedCopy);
        made.copyButton = &copy->Owner();
        Ref<Label> copied = Write(place, "Copied", Normal, Tone::Gold());
        copied->alignment = Align::Center;
        made.copiedText = &Stretch(copied->Owner());
    });
}

void WalletAddress::Show(const std::string& address) {
    addressText->text = address;
    // Visibility is kept apart from scale: the reset below sets the button's scale to 1 even when
    // an empty address has hidden it.
    SetVisible(copyButton, !address.empty());
    ResetCopyFeedback();
}

void WalletAddress::OnClickedCopy() {
    Tween::Scale(copyButton, 0, 0.25);
    Tween::Scale(copiedText, 1, 0.35);
    Clipboard::SetText(addressText->text);
    StartRoutine(timer_, EnableCopyAction(CopiedSeconds));
}

Routine WalletAddress::EnableCopyAction(float seconds) {
    co_await RealSeconds(seconds);
    ResetCopyFeedback();
}

void WalletAddress::ResetCopyFeedback() {
    // Both tweens end before the scales are set, as a running one would go on changing them.
    Tween::Kill(copiedText);
    Tween::Kill(copyButton);
    copiedText->transform.SetLocalScale(Vec3(0));
    copyButton->transform.SetLocalScale(Vec3(1));
}

}
