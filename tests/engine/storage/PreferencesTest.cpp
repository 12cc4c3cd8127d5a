#include "engine/storage/Preferences.h"

#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <fstream>
#include <limits>
#include <thread>

#include "tests/engine/storage/SmallDisk.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace std::string_literals;
namespace fs = std::filesystem;

namespace {

std::string Content(const std::string& file) {
    std::ifstream stream(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

void Fill(const std::string& file, const std::string& content) { std::ofstream(file, std::ios::binary) << content; }

}

TEST(Preferences, KeepEveryKindOfValueBetweenRuns) {
    TemporaryFolder folder;
    // Line breaks, commas, digits and a zero byte could be mistaken for the structure of the file;
    // the s suffix keeps the text from ending at the \0.
    const std::string file = folder / "app/preferences", text = "two\nlines, 12 3\n, a \0 and \xc3\xa9"s;
    // The smallest float above zero, which is lost if the number is written with too few digits.
    const float tiny = std::numeric_limits<float>::denorm_min();
    {
        // There is no call to Save, so the end of this scope has to write the file.
        Preferences preferences(file);
        preferences.SetInt("lowest", std::numeric_limits<int32_t>::min());
        preferences.SetFloat("tenth", 0.1f);
        preferences.SetFloat("tiny", tiny);
        preferences.SetText("a key\nwith a line", text);
        preferences.SetText("", "");
        preferences.SetInt("gone", 1);
        preferences.Delete("gone");
    }
    Preferences preferences(file);
    EXPECT_EQ(preferences.GetInt("lowest"), std::numeric_limits<int32_t>::min());
    EXPECT_EQ(preferences.GetFloat("tenth"), 0.1f);
    EXPECT_EQ(preferences.GetFloat("tiny"), tiny);
    EXPECT_EQ(preferences.GetText("a key\nwith a line"), text);
    // An empty text under an empty key is a value like others, so the fallback isn't used.
    EXPECT_EQ(preferences.GetText("", "fallback"), "");
    EXPECT_THAT(preferences.Keys(), testing::ElementsAre("", "a key\nwith a line", "lowest", "tenth", "tiny"));
    EXPECT_EQ(fs::status(file).permissions(), fs::perms::owner_read | fs::perms::owner_write);
}

TEST(Preferences, AnswerWithTheFallbackForAbsentKeysAndOtherTypes) {
    TemporaryFolder folder;
    Preferences preferences(folder / "preferences");
    preferences.SetInt("level", 3);
    preferences.SetText("name", "7");
    // Values aren't converted: the whole number 3 doesn't answer as a float, nor the text "7" as a
    // number.
    EXPECT_EQ(preferences.GetFloat("level", 0.5f), 0.5f);
    EXPECT_EQ(preferences.GetText("level", "none"), "none");
    EXPECT_EQ(preferences.GetInt("name", 9), 9);
    EXPECT_EQ(preferences.GetInt("absent", 9), 9);
    // Setting a key with another type replaces the old value, so the whole number is gone.
    preferences.SetFloat("level", 2);
    EXPECT_EQ(preferences.GetInt("level", 9), 9);
    preferences.DeleteAll();
    EXPECT_FALSE(preferences.Has("name"));
}

TEST(Preferences, SurviveAKillInTheMiddleOfASave) {
    TemporaryFolder folder;
    const std::string file = folder / "preferences";
    Preferences(file).SetText("value", std::string(200'000, 'a'));
    for (int i = 0; i < 20; ++i) {
        pid_t child = fork();
        if (child == 0) {
            Preferences preferences(file);
            // The child saves without end and leaves this loop only by being killed, so none of
            // its destructors run.
            for (char letter = 'a';; letter = letter == 'z' ? 'a' : static_cast<char>(letter + 1)) {
                preferences.SetText("value", std::string(200'000, letter));
                preferences.Save();
            }
        }
        // The wait grows from 5000 to 19763 microseconds over the 20 rounds, so that the kill hits
        // different moments of a save.
        std::this_thread::sleep_for(std::chrono::microseconds(5000 + 777 * i));
        kill(child, SIGKILL);
        // Waits until the child is really gone, so that nothing writes while the file is checked.
        waitpid(child, nullptr, 0);

        std::string value = Preferences(file).GetText("value");
        ASSERT_EQ(value.size(), 200'000u);
        // Old or new text are both fine, but it must be whole: a single letter all through.
        ASSERT_EQ(value, std::string(200'000, value[0]));
    }
    // The kills may leave temporary files; the next ordinary save has to clear them away.
    Preferences(file).SetInt("next", 1);
    EXPECT_EQ(std::distance(fs::directory_iterator(folder.path), {}), 1) << "a temporary file was left behind";
}

TEST(Preferences, KeepTheOldFileOnAFullDiskAndSaveLater) {
    TemporaryFolder folder;
    const std::string file = folder / "preferences";
    Preferences preferences(file);
    preferences.SetInt("coins", 5);
    ASSERT_TRUE(preferences.Save());
    preferences.SetText("long", std::string(5000, 'x'));
    {
        SmallDisk disk(1000);
        EXPECT_FALSE(preferences.Save());
        // After a failed save the new value stays in memory and the old file on disk, so a later
        // Save can succeed.
        EXPECT_EQ(preferences.GetText("long").size(), 5000u);
        EXPECT_EQ(Preferences(file).GetInt("coins"), 5);
    }
    EXPECT_TRUE(preferences.Save());
    EXPECT_EQ(Preferences(file).GetText("long").size(), 5000u);
}

TEST(Preferences, StartEmptyAndSetADamagedFileAside) {
    TemporaryFolder folder;
    const std::string file = folder / "preferences";
    {
        Preferences preferences(file);
        preferences.SetInt("coins", 5);
        preferences.SetText("name", "Ada");
    }
    const std::string good = Content(file);
    // At every third byte the file is tried twice: cut off before it, and with one bit of it
    // changed. At 0 the cut leaves an empty file, which also counts as damaged.
    for (size_t i = 0; i < good.size(); i += 3) {
        std::string flipped = good;
        flipped[i] ^= 1;
        for (const std::string& damaged : {good.substr(0, i), flipped}) {
            Fill(file, damaged);
            ASSERT_TRUE(Preferences(file).Keys().empty()) << "changed or cut at " << i;
            // Opening moves the damaged file aside unchanged, replacing the one from the round
            // before.
            ASSERT_EQ(Content(file + ".damaged"), damaged);
            ASSERT_FALSE(fs::exists(file));
        }
    }
}
