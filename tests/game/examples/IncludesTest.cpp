/*
 * Holds the includes between the folders of game to the order written in docs/game.md. It reads
 * the levels from the page, gives each folder the number of its level, then goes through the files
 * and lets a folder include its own level or an earlier one. Paths are relative, so it must run
 * from the folder that holds docs and game.
 */
#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/text/Strings.h"
#include "tests/support/Test.h"

using namespace engine;

namespace {

std::string Read(const std::filesystem::path& file) {
    std::ostringstream text;
    text << std::ifstream(file).rdbuf();
    return text.str();
}

/// The part of the text between two others.
std::string_view Between(std::string_view text, std::string_view before, std::string_view after) {
    size_t begin = text.find(before);
    if (begin == text.npos) return {};
    text.remove_prefix(begin + before.size());
    // Without the closing text the rest is returned. The result points into the given text, which
    // must outlive it.
    return text.substr(0, text.find(after));
}

}

TEST(Includes, OfFeaturesGoTheWayThatTheirPageSays) {
    std::map<std::string, size_t> places;
    std::string page = Read("docs/game.md");
    std::vector<std::string> levels = Split(Between(page, "Includes go one way:", ".\n"), ";");
    for (size_t level = 0; level < levels.size(); ++level)
        for (const std::string& word : SplitNonEmpty(levels[level], "`")) places[word] = level;

    for (const auto& entry : std::filesystem::recursive_directory_iterator("game")) {
        std::string folder(Between(entry.path().string(), "game/", "/"));
        if (!entry.is_regular_file() || entry.path().parent_path() == "game") continue;
        ASSERT_TRUE(places.contains(folder)) << folder << " has no place in docs/game.md";
        for (const std::string& line : Split(Read(entry.path()), "\n")) {
            auto included = places.find(std::string(Between(line, "#include \"game/", "/")));
            if (included != places.end())
                EXPECT_LE(included->second, places[folder]) << entry.path().string() << ": " << line;
        }
    }
}
