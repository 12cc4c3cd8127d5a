#pragma once

#include <memory>
#include <string>

#include "engine/app/App.h"

/// A phone that sends what a player's phone sends, but plays nothing itself: it hits the ball every other second.
class Caller {
public:
    Caller(const std::string& room, uint16_t port, int offset);

    void Step(double seconds);
    int hits = 0;
    /// The server knows it.
    bool isReady = false;

private:
    void Play();

    engine::App app_;
    int steps_;
    bool joined_ = false;
};
