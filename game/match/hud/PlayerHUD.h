#pragma once

#include <map>
#include <string>

#include "engine/tween/TweenHandle.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/match/scene/Part.h"
#include "game/match/scene/SceneParts.h"

namespace match {

/// One side of a match at the edge of the screen: picture, name, score, stamina and connection. The opponent's is
/// mirrored. Developers find figures of the match here too.
class PlayerHUD : public engine::Component, public IPlayerHud {
public:
    /// In place of the number.
    static constexpr const char* ADVANTAGE = "Adv.";

    // Set by the scene.

    engine::Ref<engine::Image> profileImage;
    engine::Ref<engine::Label> name, score;
    engine::Ref<engine::Rect> staminaFill;
    bool isPlayer1 = false;
    engine::Ref<engine::Button> debugButton;
    engine::Ref<engine::SceneObject> statsButton, botDebugButton;
    engine::Ref<engine::Label> pingText, debugQuestInfo, debugStatsText, debugGravityText, debugBotText;
    engine::Ref<engine::SceneObject> cheatHud;
    float staminaBarFillMinimumThreshold = 0.05f;
    engine::Ref<engine::Image> badPingIndicator;
    engine::Color transparentWhite{1, 1, 1, 0};
    Part<INewHighscoreNotice> newHighscoreNotification, newHighscoreNotificationOnScoreMeter;

    /// What the bot is up to.
    std::map<std::string, std::string> botData;

    void Initialize(const std::string& displayName, const std::string& profileUrl, bool enableCheatButtons) override;
    void SetActive(bool active) override { Owner().SetActive(active); }

    void SetScore(int points, bool animate, bool showAdvantage) override;
    /// For an opponent who can't score.
    void SetEmptyScore() override;
    int DisplayedScore() const override { return displayedScore_; }
    void SetStamina(float stamina, bool animate) override;

    void SetBadPingVisible(bool visible) override { visible ? ShowBadPing() : HideBadPing(); }
    void ShowBadPing();
    void HideBadPing();

    /// On the screen first, then on the score's meter.
    void ShowNewHighscoreNotification(float displayTime, const Done& onComplete) override;

    // For developers.

    void ShowCheatHud(bool isEnabled);
    void OnDebugButtonClicked();
    void ToggleShowDebugStats();
    void ToggleShowBotStats();
    void UpdateBotData(const std::string& key, const std::string& value) { botData[key] = value; }
    /// The gear of a side and what it makes of the side's stats; those also go to the analytics.
    static std::string BuildGearStatsString(bool isPlayer);
    engine::Routine ResetQuestInfo();

private:
    void ShowCountedScore(int points, int target, bool leavesAdvantage);
    void DeactivatePing();

    float lastFill_ = 0;
    int displayedScore_ = 0;
    bool isBadPingShowing_ = false;
    bool isShowingAdvantage_ = false;
    bool isShowingDebugMenu_ = false;
    engine::TweenHandle scoreCount_, staminaMove_;
};

}
