/*
 * Rotates through the lines of a built-in text, advancing on frame time and fading between tips.
 * The position is stored at each switch, so Begin can go on from there.
 */
#include "game/battle/matchmaking/scripts/RotatingTips.h"

#include "engine/text/Strings.h"
#include "engine/tween/Tween.h"
#include "game/core/content/BuiltIn.h"
#include "game/core/storage/ReaderWriter.h"

namespace battle::scripts {

void RotatingTips::Begin() {
    switching_.Kill();
    tipsText->SetAlpha(1);
    tips_ = SplitNonEmpty(BuiltIn::Text("TipsText").value_or(""), "\n");
    currentTime_ = 0;
    // The default of -1 makes Advance start at 0. After a stored 4, tip 5 comes first, or tip 0 if
    // 4 was the last.
    currentIndex_ = ReaderWriter::GetInt(TIPS_INDEX_KEY, -1);
    Advance();
    tipsText->text = tips_.empty() ? "" : tips_[currentIndex_];
}

void RotatingTips::OnFrame() {
    if (tips_.empty() || (currentTime_ += Time().FrameTime()) < tipsRotationTime) return;
    currentTime_ = 0;
    Advance();
    ReaderWriter::SetInt(TIPS_INDEX_KEY, currentIndex_);
    SwitchText(tips_[currentIndex_]);
}

void RotatingTips::Advance() {
    // An index outside the list, as after the list got shorter, also leads back to 0.
    currentIndex_ = currentIndex_ >= 0 && currentIndex_ < std::ssize(tips_) - 1 ? currentIndex_ + 1 : 0;
}

void RotatingTips::SwitchText(const std::string& newText) {
    switching_ = TweenSequence()
                     .Append(Tween::Fade(tipsText, 0, 0.3))
                     .AppendCall(WhileAlive(this, [this, newText] { tipsText->text = newText; }))
                     .Append(Tween::Fade(tipsText, 1, 0.3));
}

}
