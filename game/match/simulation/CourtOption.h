/*
 * Answers how a court plays for a given style: each getter goes through one lookup, which picks
 * either the style's override or the court itself.
 */
#pragma once

#include <map>
#include <string>
#include <string_view>

namespace match {

/// How a court plays. Players of some styles may find other values on it.
class CourtOption {
public:
    float frictionValue = 1;
    float bounceValue = 0.8f;
    float staminaMultiplierValue = 1;
    float radiusMultiplierValue = 1;
    std::map<std::string, CourtOption, std::less<>> playStyleOverrides;

    float GetFriction(std::string_view playStyle) const { return For(playStyle).frictionValue; }
    float GetBounce(std::string_view playStyle) const { return For(playStyle).bounceValue; }
    float GetStaminaMultiplier(std::string_view playStyle) const { return For(playStyle).staminaMultiplierValue; }
    float GetRadiusMultiplier(std::string_view playStyle) const { return For(playStyle).radiusMultiplierValue; }

private:
    const CourtOption& For(std::string_view playStyle) const {
        auto found = playStyleOverrides.find(playStyle);
        // An override replaces all four values together, and its own overrides are not consulted.
        // An empty or unknown style gets the court's values.
        return playStyle.empty() || found == playStyleOverrides.end() ? *this : found->second;
    }
};

}
