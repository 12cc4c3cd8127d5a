#pragma once

#include "engine/tween/TweenHandle.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/battle/results/ResultOutcome.h"
#include "game/rewards/levelup/ILevelUpInteractor.h"
#include "game/ui/effects/SizeSlider.h"
#include "game/wallet_and_xp/data/UserXPResponse.h"

namespace battle {

/// A result's headline, in whose place the champ's points, the XP and the level's bar show one after the other.
class ResultProgressView : public Component, public profile::ILevelUpInteractor {
public:
    Ref<CanvasGroup> xpCanvasGroup;
    Ref<SceneObject> resultLabelHolder, noInternetIconSceneObject, sizeSliderHolder;
    Ref<Label> resultLabel, lowerLevelLabel, upperLevelLabel;
    Ref<SizeSlider> sizeSlider;
    Vec2 resultTextAnchoredPosition{0, 120};
    std::string resultBarFill = "Results_Bar_Fill", xpAwarded = "Results_XP";
    /// For the level-up popup.
    Text RequestId, InstanceId, EventId;

    Event<> OnChampPointsUpdated;
    /// The XP's part is over, with or without a new level.
    Event<> levelupDone;

    void UpdateResultText(const std::string& resultText, ResultTextMode resultTextMode);
    void UpdateChampPoints(const Text& characterId);
    void UpdateXpResponseAndAddAnimation(const wallet_and_xp::UserXPResponse& response);
    void RestoreResultText(const std::string& resultText, float resultTextSize, double delay);
    void ShowNoInternetIcon();
    void Cleanup();
    /// From where the stored record was to where it is.
    Routine IncreaseXP();

    Vec3 GetXPOriginalPosition() override { return xpCanvasGroup->Place().Position(); }
    void StartXPToOriginal(Vec3 position) override;

private:
    void ShowEarned(int64_t amount, const char* what, float fontSize);
    void SetLevels(int level);
    void ShowBar(int oldLevel);
    Rect& Block() const { return xpCanvasGroup->GetRect(); }

    Vec2 _canvasAnchoredPosition{0, -58};
    TweenHandle currentSequence, restoreSequence;
};

}
