#pragma once

#include <cstdint>
#include <span>
#include <string>

/// What the command line asks for.
struct Options {
    uint64_t seed = 1;
    int level = 2;
    bool play = false;
    /// Straight into a match against a bot.
    bool match = false;
    bool online = false;
    bool realTime = false;
    bool showLog = false;
    /// Empty: no pictures.
    std::string pictureFolder;
    /// Empty: no recording.
    std::string soundFile;
    /// Empty: nothing is kept.
    std::string keepFolder;
    /// Empty: a back end in this process.
    std::string backendFolder;
    /// One of those for developers. Empty: the game.
    std::string scene;

    static const char* const usage;
    /// Throws std::invalid_argument, which says what is wrong, when a word isn't understood.
    static Options Parse(std::span<char*> words);
};
