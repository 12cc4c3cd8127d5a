/*
 * Plays announcer, banner, confetti and point screen at once and appends one text per call to a
 * single list, so that a test can compare content and order across all four as one string.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/match/scene/SceneParts.h"

/// Writes down what the match shows and calls out.
class RecordingParts : public engine::Component,
                       public match::IAnnouncer,
                       public match::IBannerMessage,
                       public match::IConfetti,
                       public match::IPointScreen {
public:
    std::vector<std::string> heard;

    std::string All() const { return fmt::format("{}", fmt::join(heard, ", ")); }

    void Announce(match::AnnounceType type) override {
        // Being told to announce nothing leaves no entry.
        if (type != match::AnnounceType::NoAnnouncement) heard.push_back(engine::EnumName(type));
    }
    void AnnounceScore(int points) override { heard.push_back(std::to_string(points)); }
    // The quotation marks tell a banner from an announcement, as in Deuce, "DEUCE".
    void ShowBanner(const match::MessageItem& message) override { heard.push_back("\"" + message.message + "\""); }
    void PlayConfetti(match::ConfettiType type) override { heard.push_back(engine::EnumName(type) + " confetti"); }
    void Show(bool won) override { heard.push_back(won ? "point won" : "point lost"); }
};
