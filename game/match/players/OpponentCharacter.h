#pragma once

#include "game/match/players/CourtCharacter.h"

namespace match {

/// The champ on the far side, whoever plays it. Against a ball machine there is none.
class OpponentCharacter : public CourtCharacter {
public:
    OpponentCharacter()
        : CourtCharacter({.isPlayer = false,
                          .serveHit = 0.62,
                          .followAfterHit = 0.2,
                          .followAfterServe = 0.2,
                          .modelPosition = {0, -0.02f, 0},
                          .holdsLastPose = true}) {}

protected:
    character::Item Champ() const override;
    void Follow() override;
    engine::Routine Hit(engine::Vec3 velocity, bool serve, engine::Vec3 ballPosition, bool missed) override;

private:
    bool IsMachine() const;
    void ShowStamina();
    void CheckBallRange();

    float lastStamina_ = 0;
    bool inRange_ = false;
};

}
