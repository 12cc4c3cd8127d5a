#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/animation/Curve.h"
#include "engine/ui/Button.h"
#include "game/wallet_and_xp/currency/WheelConfigModel.h"

namespace spinner {

class RewardsConfig;

/// The wheel. It turns at full speed until it is given its `Result`, and then slows down onto that slice.
class SpinWheelManager : public Component {
public:
    struct SpinItem {
        WheelConfigModel::Slot slotInfo;
        /// For the log.
        std::string text;
        /// Checked, but never used to pick.
        int chance = 1;
    };

    static constexpr const char* SPIN_DONE_SFX = "SpinDone";
    static constexpr const char* SPIN_BEEP_SFX = "SpinBeep";

    std::shared_ptr<RewardsConfig> m_RewardsConfig;
    std::vector<SpinItem> items;
    /// From the part of the last stretch that is left to the part of the speed range.
    Curve m_AnimationCurve;
    /// The address of the line between two slices.
    std::string m_SpaceTemplate;
    Vec2 m_SpaceSize{5, 234};
    std::vector<Color> slotsColors;
    Ref<SceneObject> wheel, autoGenerateParent;
    /// Both may be absent.
    Ref<SceneObject> handle;
    Ref<Button> startButton;
    bool reverseWheelRotation = false, reverseHandleRotation = false;
    /// Degrees a second.
    float spinSpeed = 400, minSpinSpeed = 40;
    /// The last two are the final phase.
    int spinRounds = 7;
    bool hasItemSpace = true;

    /// A square of that size in the middle of a column, without slices. It registers the templates of its parts.
    static Ref<SpinWheelManager> Make(SceneObject& column, float size = 600);
    /// Under which a slice's colour is kept.
    static std::string ColorKey(size_t index, const WheelConfigModel::Slot& slot);

    /// -1 for none.
    int Result() const { return selectedItem; }
    void SetResult(std::optional<int> slice);
    /// Ignored while the wheel turns. The callback gets the result.
    void SpinWheel(std::function<void(int)> callback);
    virtual void OnSpinButtonClick();
    bool IsWheelSpinning() const { return isSpinning || isSpinningFinal; }

    void AddSlice(std::vector<SpinItem> newItems, bool autoGenerate);
    void AddSlice(std::string text, int chance);
    void RemoveSlice(int index);
    void TestRemoveLastSlice() { RemoveSlice(static_cast<int>(items.size()) - 1); }
    /// Puts that slice under the pointer; the first one for an index that there isn't.
    void WheelRotationOffset(int index);
    void AutoGenerateSpin();

    void OnFrame() override;

protected:
    virtual void OnFinishedSpin();

private:
    float ItemDegree() const { return 360.0f / static_cast<float>(std::max<size_t>(items.size(), 1)); }
    bool CheckItems();
    int ColorIndexOf(size_t slice, int previous) const;
    void CreateSpaces();
    void Spin();
    void TurnAtFullSpeed(float seconds);
    void SlowDown(float seconds);
    void AdjustHandleRotation();

    bool isSpinning = false, isSpinningFinal = false, tickSFXPlayed = false;
    int mSpinCount = 0, selectedItem = -1;
    /// Degrees, 0 or below.
    float rotationSpin = 0, finalRotation = 0;
    std::function<void(int)> mOnSpinFinishCallback;
};

}
