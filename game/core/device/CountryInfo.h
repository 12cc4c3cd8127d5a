#pragma once

#include <cstdint>
#include <string>

#include "engine/app/Global.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace onboarding {

/// A country and how to call it.
struct CountryInfo {
    std::string countryName;
    /// ISO 3166.
    std::string twoLetterISORegionName;
    /// The calling code.
    int32_t countryCode = 0;
    int16_t priority = 0;

    /// The device's country; none before `InitializeIsoCode`.
    static inline Global<Text> defaultCountryISOCode;
    static void InitializeIsoCode();

    /// Below 0 when this one comes first.
    int CompareTo(const CountryInfo& other) const;
    /// "+44"
    std::string DialPrefix() const { return "+" + std::to_string(countryCode); }
    /// Its numbers begin with a zero also for those who call from abroad: Côte d'Ivoire, Burkina Faso, Benin and Congo.
    bool KeepsZero() const {
        return countryCode == 225 || countryCode == 226 || countryCode == 229 || countryCode == 242;
    }
};

}
