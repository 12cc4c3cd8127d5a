#pragma once

#include <string>

#include "engine/ui/InputField.h"
#include "game/Namespaces.h"
#include "game/match/simulation/TrajectoryConfig.h"

namespace match {

class FingerTrail;
class PlaygroundBall;
class PlaygroundPlayer;
class TrajectoryDisplay;

/// Tunes the shot model without a match: the developer swipes, or types a swipe's figures, and sees the flight.
class TrajectoryPlayground : public Component {
public:
    Ref<TrajectoryDisplay> trajectoryDisplay;
    Ref<FingerTrail> fingerTrail;
    Ref<PlaygroundPlayer> player;
    Ref<PlaygroundBall> ball;
    TrajectoryConfig trajectoryConfig;
    Ref<InputField> swipeDistance, swipeTime, ballHeight, handedStat;
    /// Marks where a receiver would meet the ball; typed shots aim at it.
    Ref<SceneObject> target;

    bool serving() const { return trajectoryConfig.Serving; }
    /// Serves are hit at a height of their own.
    void SetServing(bool serving);

    /// Shows the figures in the fields, and aims at the marker.
    void UpdateInputs();
    // What is no number changes nothing.
    void SetSwipeDistance(const std::string& val) { Read(val, trajectoryConfig.DragDistance); }
    void SetSwipeTime(const std::string& val) { Read(val, trajectoryConfig.DragTime); }
    void SetBallHeight(const std::string& val) { Read(val, trajectoryConfig.BallHeight); }
    void SetHandedStat(const std::string& val) { Read(val, trajectoryConfig.HandedStat); }
    void Simulate();

    void OnCreated() override;

private:
    void Read(const std::string& text, float& figure);
};

}
