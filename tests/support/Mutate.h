#pragma once

#include <cstdlib>
#include <random>
#include <string>
#include <string_view>

/// How often a test tries its luck: more often with MUTATIONS=n in the environment.
inline size_t Rounds(size_t usual) {
    const char* rounds = std::getenv("MUTATIONS");
    return rounds ? std::stoul(rounds) : usual;
}

/// A JSON text with a few faults of the kinds that a broken or hostile peer makes.
inline std::string Mutated(std::string text, std::mt19937& luck) {
    constexpr std::string_view values[] = {"null", "-1", "1e999", "99999999999999999999", "\"\"", "[]", "{}", "true"};
    for (int faults = 1 + luck() % 2; faults > 0 && !text.empty(); --faults) {
        size_t at = luck() % text.size(), colon = text.find(':', at);
        switch (luck() % 4) {
            case 0:
                text[at] = static_cast<char>(' ' + luck() % 95);
                break;
            case 1:
                text.erase(at, 1 + luck() % 8);
                break;
            default:
                if (colon == text.npos) break;
                text.replace(colon + 1, text.find_first_of(",}", colon) - colon - 1,
                             values[luck() % std::size(values)]);
        }
    }
    return text;
}
