/*
 * Builds the wheel from its items and turns it until a result is known, then slows it to rest in
 * the middle of the chosen slice. A spin has two phases, full speed under isSpinning and slowing
 * under isSpinningFinal, and OnFrame drives both. The angle rotationSpin falls from 0 to -360 and
 * is then wrapped, while mSpinCount counts the turns. SetResult has to come after Spin, which
 * clears the selected slice, and until it does the wheel keeps turning.
 */
#include "game/spinner/wheel/SpinWheelManager.h"

#include "engine/ui/Widgets.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/spinner/wheel/Slot.h"
#include "game/ui/OptionalParts.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace spinner {

namespace {

constexpr float FullTurn = 360, HandleSwing = 45;

void TurnTo(const Ref<SceneObject>& object, float degrees) {
    if (object) object->transform.SetLocalEuler({0, 0, degrees});
}

bool Check(bool holds, const char* otherwise) {
    if (!holds) LogError("{}", otherwise);
    return holds;
}

}

// ---- the slices

std::string SpinWheelManager::ColorKey(size_t index, const WheelConfigModel::Slot& slot) {
    return std::to_string(index) + slot.rewardType.Str();
}

void SpinWheelManager::AddSlice(std::vector<SpinItem> newItems, bool autoGenerate) {
    items = std::move(newItems);
    if (autoGenerate) AutoGenerateSpin();
}

void SpinWheelManager::AddSlice(std::string text, int chance) {
    items.push_back({.text = std::move(text), .chance = chance});
    TurnTo(wheel, rotationSpin = 0);
    AutoGenerateSpin();
}

void SpinWheelManager::RemoveSlice(int index) {
    if (index < 0 || index >= std::ssize(items)) return;
    items.erase(items.begin() + index);
    TurnTo(wheel, rotationSpin = 0);
    AutoGenerateSpin();
}

void SpinWheelManager::WheelRotationOffset(int index) {
    if (index < 0 || index >= std::ssize(items)) index = 0;
    // Slice 2 of 8 gives -(2.5 * 45) = -112.5, which turns the middle of that slice back to the
    // top.
    TurnTo(wheel, -(static_cast<float>(index) + 0.5f) * ItemDegree());
}

bool SpinWheelManager::CheckItems() {
    if (!Check(items.size() >= 3, "Minimum Items Count Is 3.")) return false;
    auto [least, most] = std::ranges::minmax_element(items, {}, &SpinItem::chance);
    if (!Check(least->chance >= 0, "Items chance can't be negative.")) return false;
    // Chances of 0, 0, 0 become 1, 1, 1, while 0, 5, 0 stays as it is.
    if (most->chance < 1)
        for (SpinItem& item : items) item.chance = 1;
    return true;
}

void SpinWheelManager::AutoGenerateSpin() {
    // A list that fails the check leaves the slices already on the wheel standing.
    if (!CheckItems()) return;
    while (int left = autoGenerateParent->ChildCount()) DestroyNow(autoGenerateParent->Child(left - 1));
    TurnTo(wheel, 0);
    TurnTo(autoGenerateParent, 0);

    SceneObject& slices = MakeWidget<Rect>("slices", *autoGenerateParent)->Owner();
    int color = -1;
    for (size_t i = 0; i < items.size(); ++i) {
        color = ColorIndexOf(i, color);
        Instantiate(m_RewardsConfig->GetTemplate(items[i].slotInfo), &slices)
            ->Get<Slot>()
            ->SetupSlot(static_cast<int>(i), static_cast<int>(items.size()), items[i].slotInfo, slices,
                        slotsColors.empty() ? Color() : slotsColors[color]);
    }
    if (hasItemSpace) CreateSpaces();
}

// A stored colour wins even if the neighbour has the same one. Otherwise, with 4 colours and 1
// before it, a draw of 1, 2 or 3 gives 2, 3 or 0, so the neighbour's colour is left out.
int SpinWheelManager::ColorIndexOf(size_t slice, int previous) const {
    std::string key = ColorKey(slice, items[slice].slotInfo);
    int count = static_cast<int>(slotsColors.size()), index = ReaderWriter::GetInt(key, -1);
    if (index >= 0 && index < count) return index;
    if (count < 2) return 0;
    // One of the others, in a single draw.
    index = previous < 0 ? Chance().Range(0, count) : (previous + Chance().Range(1, count)) % count;
    ReaderWriter::SetInt(key, index);
    return index;
}

void SpinWheelManager::CreateSpaces() {
    SceneObject& spaces = MakeWidget<Rect>("spaces", *autoGenerateParent)->Owner();
    for (size_t i = 0; i < items.size(); ++i) {
        Ref<SceneObject> space = Instantiate(m_SpaceTemplate, &spaces);
        space->name = Fill("space {0}", i);
        // With the pivot at its foot the divider turns about that end, so divider i points along
        // the edge where slice i begins.
        space->Get<Rect>()->pivot = {0.5f, 0};
        space->Get<Rect>()->SetSize(m_SpaceSize);
        TurnTo(space, ItemDegree() * static_cast<float>(i));
    }
}

// ---- a spin

void SpinWheelManager::SetResult(std::optional<int> slice) {
    selectedItem = slice.value_or(-1);
    finalRotation = -(static_cast<float>(selectedItem) + 0.5f) * ItemDegree();
}

void SpinWheelManager::SpinWheel(std::function<void(int)> callback) {
    if (IsWheelSpinning()) return;
    mOnSpinFinishCallback = std::move(callback);
    Spin();
}

void SpinWheelManager::OnSpinButtonClick() {
    if (!IsWheelSpinning()) Spin();
}

void SpinWheelManager::Spin() {
    // The checks come before any change, so a refused spin leaves the wheel as it was and the
    // callback isn't run. Three rounds are the least because the last two belong to the slowing
    // down.
    if (!Check(items.size() >= 3, "Minimum Items Count Is 3.") || !Check(spinRounds > 2, "Minimum Spin Count Is 3.") ||
        !Check(spinSpeed > 0 && minSpinSpeed > 0, "Negative speed or 0 value will not work."))
        return;
    SetInteractable(startButton, false);
    TurnTo(wheel, rotationSpin = 0);
    TurnTo(handle, 0);
    mSpinCount = 0;
    tickSFXPlayed = false;
    selectedItem = -1;
    isSpinning = true;
}

void SpinWheelManager::OnFrame() {
    if (!IsWheelSpinning()) return;
    isSpinning ? TurnAtFullSpeed(Time().FrameTime()) : SlowDown(Time().FrameTime());
    TurnTo(wheel, reverseWheelRotation ? -rotationSpin : rotationSpin);
    AdjustHandleRotation();
    // SlowDown holds the angle at finalRotation in the last round, so being equal has to count as
    // having arrived.
    if (!isSpinningFinal || mSpinCount < spinRounds || rotationSpin > finalRotation) return;
    isSpinningFinal = false;
    OnFinishedSpin();
    SetResult(std::nullopt);
}

void SpinWheelManager::TurnAtFullSpeed(float seconds) {
    rotationSpin -= spinSpeed * seconds;
    if (rotationSpin > -FullTurn) return;
    rotationSpin += FullTurn;
    // The result is looked at only when a turn is complete. With spinRounds at 5, slowing can
    // begin after 3 turns. A later result means more turns, and the count is then set back to 3 so
    // that the slowing has its full length.
    if (++mSpinCount < spinRounds - 2 || selectedItem == -1) return;
    isSpinning = false;
    isSpinningFinal = true;
    mSpinCount = spinRounds - 2;
    rotationSpin = 0;
}

void SpinWheelManager::SlowDown(float seconds) {
    // With spinRounds at 5, a count of 4 and an angle of -90, 360 + 90 = 450 degrees are gone. For
    // slice 2 of 8 the whole way is 720 + 112.5 = 832.5, so about 0.46 is left. The curve turns
    // that share into speed, and minSpinSpeed is added so that the wheel doesn't stall where the
    // curve reaches 0.
    float gone = static_cast<float>(mSpinCount - spinRounds + 2) * FullTurn - rotationSpin;
    float left = 1 - gone / (2 * FullTurn - finalRotation);
    rotationSpin -= (minSpinSpeed + m_AnimationCurve.At(left) * (spinSpeed - minSpinSpeed)) * seconds;
    if (mSpinCount < spinRounds && rotationSpin <= -FullTurn) {
        rotationSpin += FullTurn;
        ++mSpinCount;
    }
    // A long frame must not carry the pointer into the next slice.
    if (mSpinCount == spinRounds) rotationSpin = std::max(rotationSpin, finalRotation);
}

// The pointer swings out over the first quarter of a slice, back over the second, and rests over the other half.
void SpinWheelManager::AdjustHandleRotation() {
    // With 8 slices an angle of -11.25 gives 1 and the full swing of 45. A stop in the middle of a
    // slice gives 2, where the pointer is back at rest.
    float quarters = 4 * std::fmod(-rotationSpin, ItemDegree()) / ItemDegree();
    // The tick is armed again in the slice's second half, so several frames within the first
    // quarter make one sound.
    if (quarters > 2) tickSFXPlayed = false;
    if (quarters <= 1 && !std::exchange(tickSFXPlayed, true)) AudioManager::Instance()->PlaySFX(SPIN_BEEP_SFX);
    float swing = HandleSwing * std::max(0.0f, 1 - std::abs(quarters - 1));
    TurnTo(handle, reverseHandleRotation ? -swing : swing);
}

void SpinWheelManager::OnFinishedSpin() {
    std::string text = selectedItem >= 0 && selectedItem < std::ssize(items) ? items[selectedItem].text : "";
    LogLine("You have won, item : {}{}", selectedItem, text.empty() ? "" : " ( " + text + " )");
    // The call goes through a copy, so the callback may replace mOnSpinFinishCallback without
    // destroying the function that is running.
    if (auto callback = mOnSpinFinishCallback) callback(selectedItem);
    SetInteractable(startButton, true);
    AudioManager::Instance()->PlaySFX(SPIN_DONE_SFX);
}

}
