#pragma once
// What the match asks of the parts that show it. They join the scene one by one; until then nothing is seen or heard of
// them, and nobody waits for them.

#include <functional>
#include <optional>
#include <string>

#include "engine/data/Enum.h"
#include "engine/event/Event.h"
#include "engine/math/Color.h"
#include "engine/math/Math.h"
#include "engine/scene/SceneObject.h"
#include "game/gameContent/data/BattleMatch.h"
#include "game/match/scene/RalvantoGameSpecificData.h"

namespace gear {
struct GearStatModHolder;
}

namespace match {

class BotPlay;

ENUM(AnnounceType, All, Deuce, NetPlayer, NetOpponent, MatchPointPlayer, MatchPointOpponent, Fault, DoubleFault,
     BallOutPlayer, BallOutOpponent, Countdown, Advantage, NoAnnouncement)
ENUM(ConfettiType, Standard, Gold, Red, Chrome)

/// A banner to be shown.
struct MessageItem {
    std::string message;
    bool playerCall = false;
    bool goodForPlayer = false;
};

using Done = std::function<void()>;

class IAnnouncer {
public:
    virtual ~IAnnouncer() = default;
    virtual void Announce(AnnounceType type) { (void)type; }
    virtual void AnnounceScore(int points) { (void)points; }
};

class IBannerMessage {
public:
    virtual ~IBannerMessage() = default;
    virtual void ShowBanner(const MessageItem& message) { (void)message; }
    virtual void ShowBattleWinBanner(bool won) { (void)won; }
    virtual void Hide() {}
};

/// Tells of a new high score. The one on the score's meter stays, whatever time is given.
class INewHighscoreNotice {
public:
    virtual ~INewHighscoreNotice() = default;
    virtual void Initialize() {}
    virtual void Show(float seconds, const Done& done) { (void)seconds, done(); }
};

/// One side's name, picture, score and state.
class IPlayerHud {
public:
    virtual ~IPlayerHud() = default;
    virtual void Initialize(const std::string& name, const std::string& pictureUrl, bool enableCheatButtons) {
        (void)name, (void)pictureUrl, (void)enableCheatButtons;
    }
    virtual void SetScore(int points, bool animate, bool hasAdvantage) {
        (void)points, (void)animate, (void)hasAdvantage;
    }
    virtual void SetEmptyScore() {}
    virtual int DisplayedScore() const { return 0; }
    /// 0 to 1.
    virtual void SetStamina(float fraction, bool animate) { (void)fraction, (void)animate; }
    virtual void SetBadPingVisible(bool visible) { (void)visible; }
    virtual void ShowPingValue(const std::string& region, int ping) { (void)region, (void)ping; }
    virtual void SetQuestInfoText(const std::string& text) { (void)text; }
    virtual void ShowNewHighscoreNotification(float seconds, const Done& done) { (void)seconds, done(); }
    virtual void SetActive(bool active) { (void)active; }
};

/// Shows a point's result between two serves.
class IPointScreen {
public:
    virtual ~IPointScreen() = default;
    virtual void Initialize(const std::string& playerPictureUrl, const std::string& opponentPictureUrl) {
        (void)playerPictureUrl, (void)opponentPictureUrl;
    }
    virtual void Show(bool won) { (void)won; }
};

/// Tells who has won while the winner celebrates.
class IResultSign {
public:
    virtual ~IResultSign() = default;
    virtual void Show(bool wonMatch) { (void)wonMatch; }
};

/// The two sides' health and the screens between the rounds of a battle.
class IBattleMode {
public:
    struct Side {
        std::string name, pictureUrl;
    };

    virtual ~IBattleMode() = default;
    virtual void Initialize(const gameContent::BattleMatch& battle, const Side& player, const Side& opponent) {
        (void)battle, (void)player, (void)opponent;
    }
    virtual void SetRoundData(int round, int baseDamage) { (void)round, (void)baseDamage; }
    virtual engine::Ref<IPlayerHud> Hud(bool ofPlayer) const {
        (void)ofPlayer;
        return {};
    }
    virtual void ShowScore(bool finalScore, const Done& done) { (void)finalScore, done(); }
    virtual void UpdateDamage(bool player, bool opponent) { (void)player, (void)opponent; }
    virtual void SyncData() {}
};

/// The crowd.
class IVisitors {
public:
    virtual ~IVisitors() = default;
    virtual void SetEnabled(bool enabled) { (void)enabled; }
    virtual void Cheer(bool flashCameras, float endDelay) { (void)flashCameras, (void)endDelay; }
    virtual void Disbelief() {}
};

class IReferees {
public:
    virtual ~IReferees() = default;
    virtual void Happy() {}
    virtual void Disbelief() {}
    virtual void Idle() {}
    /// So that the camera sees the winner.
    virtual void StepAside(bool aside) { (void)aside; }
};

class IConfetti {
public:
    virtual ~IConfetti() = default;
    virtual void PlayConfetti(ConfettiType type) { (void)type; }
    virtual void Reset() {}
};

/// The sounds of the stadium.
class IEnvironmentSfx {
public:
    virtual ~IEnvironmentSfx() = default;
    virtual void PlayAmbiance(bool play) { (void)play; }
    virtual void PointScored(bool won) { (void)won; }
    virtual void Fault() {}
    /// Before a point that may be the last.
    virtual void MatchPoint() {}
    virtual void GameWon() {}
    virtual void TutorialHit(bool hit) { (void)hit; }
    virtual void ExcitedMaleCheer() {}
    virtual void CamerasFlashing() {}
    virtual void GameLose() {}
    virtual void ServeAce() {}
    virtual void RiskyAffair() {}
    virtual void LongRallyStart() {}
    virtual void LongRallyStop() {}
};

class ICameraMovement {
public:
    virtual ~ICameraMovement() = default;
    /// Whom it follows, and against whom he plays.
    virtual void Initialize(engine::Ref<engine::SceneObject> player, engine::Ref<engine::SceneObject> opponent) {
        (void)player, (void)opponent;
    }
    /// Follows the play.
    virtual void StartMoving() {}
    virtual void GoHome(bool moveCamera) { (void)moveCamera; }
    virtual void LookAtPlayer(bool isPlayerWin) { (void)isPlayerWin; }
    virtual void Shake(float seconds, float strength, float delay) { (void)seconds, (void)strength, (void)delay; }
};

/// Short texts that pop up above a champ. A font size below 1 and 0 seconds stand for the usual ones.
class IEncouragingText {
public:
    virtual ~IEncouragingText() = default;
    virtual void ShowText(const std::string& text, engine::Color color, int fontSize, float seconds) {
        (void)text, (void)color, (void)fontSize, (void)seconds;
    }
    virtual void ShowAbility(const std::string& name, bool isCurse, int fontSize) {
        (void)name, (void)isCurse, (void)fontSize;
    }
    virtual void ShowCrit() {}
    virtual void Hide() {}
};

/// How a champ moves and sounds on the court.
class ICharacterView {
public:
    virtual ~ICharacterView() = default;
    virtual bool Loaded() const { return true; }
    virtual void HitAnimation(engine::Vec3 velocity, bool serve, engine::Vec3 ballPosition, bool missed) {
        (void)velocity, (void)serve, (void)ballPosition, (void)missed;
    }
    virtual void Windup() {}
    virtual void ResetWindup() {}
    virtual void CritShot() {}
    virtual void SlamShot() {}
    virtual void Score(bool wonPoint) { (void)wonPoint; }
    virtual void NetHit() {}
    virtual void SetFollowBall(bool follow) { (void)follow; }
    virtual void ShowServeIndicator(bool show) { (void)show; }
    /// Above the champ; 0 seconds stand for the usual time.
    virtual void ShowText(const std::string& text, engine::Color color, float seconds) {
        (void)text, (void)color, (void)seconds;
    }
    /// An ability that begins to work on this side, with a circle around the champ.
    virtual void ShowAbility(const std::string& name, bool isCurse, int fontSize) {
        (void)name, (void)isCurse, (void)fontSize;
    }
    virtual void HideTexts() {}
    /// The end of the match: how long the celebration takes, when it is a special one.
    virtual std::optional<float> PlayNFTAnimation() { return std::nullopt; }
    virtual void Lose() {}
};

/// The buttons of the player's gear abilities.
class IGearAbilityUi {
public:
    virtual ~IGearAbilityUi() = default;
    virtual void InitializeGearHUD() {}
    virtual bool AllButtonsInitialized() const { return true; }
    virtual void ResetButtonsAndStats(bool wonPoint, bool decided) { (void)wonPoint, (void)decided; }
    virtual void ShowOpponentAbility(const gear::GearStatModHolder& ability, const std::string& target) {
        (void)ability, (void)target;
    }
};

/// Lists what abilities change, on either side of the screen.
class IPowerUpFeeds {
public:
    virtual ~IPowerUpFeeds() = default;
    virtual void AddPlayerPowerUpEntry(const std::string& stat, float change, bool isCurse) {
        (void)stat, (void)change, (void)isCurse;
    }
    virtual void AddOpponentPowerUpEntry(const std::string& stat, float change, bool isCurse) {
        (void)stat, (void)change, (void)isCurse;
    }
};

/// Celebrates gear slots that were unlocked since the last match.
class IAbilityUnlocks {
public:
    virtual ~IAbilityUnlocks() = default;
    virtual void PlayAnimations() {}
    virtual bool AllAnimationsComplete() const { return true; }
};

/// What a match becomes when it is none against an opponent.
class IPractice {
public:
    virtual ~IPractice() = default;
    virtual void Initialize(const Done& onComplete) { (void)onComplete; }
};

/// A ball machine feeds, and the returns score on a target.
class IBullseyeTraining {
public:
    virtual ~IBullseyeTraining() = default;
    virtual void Initialize(const BullseyeMatch& match, const std::function<void(bool won)>& onComplete, bool isSolo) {
        (void)match, (void)onComplete, (void)isSolo;
    }
    virtual engine::Ref<BotPlay> BallMachine() const { return {}; }
    virtual void PauseGame(bool pause) { (void)pause; }
    /// Before a solo round; 0 when there is none yet.
    virtual void ShowHighscoreToBeat(int score) { (void)score; }
};

class ITutorial {
public:
    struct Callbacks {
        Done onLoaded, onComplete, onSkip;
        std::function<void(int viewNum)> onNextStep;
        std::function<void(bool correctAction, int viewNum)> onAction;
    };

    virtual ~ITutorial() = default;
    virtual void AddFtue(const Done& onAdded) { onAdded(); }
    virtual void RemoveFtue() {}
    virtual void Init(const Callbacks& callbacks) { (void)callbacks; }
};

/// The dialog that ends a stage of the story.
class IStoryDialog {
public:
    virtual ~IStoryDialog() = default;
    virtual void Show(bool wonMatch, const Done& onClosed) { (void)wonMatch, onClosed(); }
};

/// Shows developers what goes on, and lets them steer it.
class ICheatHud {
public:
    /// For the handlers of the same names.
    engine::Event<int> OnDebugMatchStateChanged, OnDebugQuestProgress;

    virtual ~ICheatHud() = default;
    virtual void ShowBotId(const std::string& botId) { (void)botId; }
};

/// The developers' menu.
class IHarnessMenu {
public:
    virtual ~IHarnessMenu() = default;
    virtual void Show(bool show, bool stopMusic) { (void)show, (void)stopMusic; }
};

}
