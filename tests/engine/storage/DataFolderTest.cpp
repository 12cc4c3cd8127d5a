/*
 * Checks that a data folder reads, writes, lists and deletes files by relative names, and that no
 * name or link leads out of it. Reading and deleting answer a bad name with nothing or false,
 * while writing throws StorageError. Other tests cover the limits on Clear, writes that run beside
 * reads, and a full disk. Each test works in a temporary folder of its own.
 */
#include "engine/storage/DataFolder.h"

#include <fstream>
#include <thread>

#include "engine/storage/FileName.h"
#include "engine/storage/StorageError.h"
#include "tests/engine/storage/SmallDisk.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace std::string_literals;
using testing::ElementsAre;
namespace fs = std::filesystem;

TEST(DataFolder, NamesFullPathsWhenItsOwnIsRelative) {
    // A relative folder is completed with the current directory, and its trailing slash isn't
    // doubled.
    EXPECT_EQ(DataFolder("build/mine/").PathOf("faces/me.png"), fs::current_path() / "build/mine/faces/me.png");
}

TEST(DataFolder, KeepsFilesInSubFolders) {
    TemporaryFolder place;
    DataFolder data(place / "new/data/");
    // The folder itself doesn't exist yet; reading and listing treat that as empty, not as an
    // error.
    EXPECT_FALSE(data.ReadText("cache/list.json"));
    EXPECT_THAT(data.List(), ElementsAre());

    data.Write("cache/list.json", "[1]");
    data.Write("cache/list.json", "[]");
    data.Write("cache/deep/picture", std::vector<uint8_t>{0, 255, 10});
    data.MakeFolder("empty");
    EXPECT_EQ(data.ReadText("cache/list.json"), "[]");
    EXPECT_EQ(DataFolder(place / "new/data").ReadBytes("cache/deep/picture"), (std::vector<uint8_t>{0, 255, 10}));
    EXPECT_EQ(data.Size("cache/deep/picture"), 3u);
    EXPECT_THAT(data.List(), ElementsAre("cache", "empty"));
    EXPECT_THAT(data.List("cache"), ElementsAre("deep", "list.json"));
    EXPECT_TRUE(data.HasFolder("cache") && !data.HasFile("cache"));
    EXPECT_TRUE(data.HasFile("cache/list.json") && !data.HasFolder("cache/list.json"));
    // A file can't serve as a folder, nor can a folder be overwritten by a file.
    EXPECT_THROW(data.Write("cache/list.json/inside", ""), StorageError);
    EXPECT_THROW(data.Write("cache", ""), StorageError);

    EXPECT_TRUE(data.Delete("cache/list.json"));
    EXPECT_FALSE(data.Delete("cache/list.json"));
    // Deleting a folder takes along what is in it, here "deep/picture".
    EXPECT_TRUE(data.Delete("cache"));
    EXPECT_THAT(data.List(), ElementsAre("empty"));
}

TEST(DataFolder, NamesNeverLeadElsewhere) {
    TemporaryFolder place;
    DataFolder(place.path).Write("secret", "mine");
    DataFolder data(place / "data");
    data.Write("inside/file", "");
    // The s suffix matters for the name with \0: without it the string would end there and name
    // "inside/file", which exists. The absolute path to "secret" is tried as well as the relative
    // ones.
    for (const std::string& name : {""s, "."s, ".."s, "../secret"s, "inside/../../secret"s, place / "secret",
                                    "/secret"s, "inside//file"s, "inside/"s, "inside/file\0.png"s, ".hidden"s}) {
        EXPECT_FALSE(data.ReadText(name)) << name;
        EXPECT_FALSE(data.HasFile(name)) << name;
        EXPECT_FALSE(data.Delete(name)) << name;
        EXPECT_THROW(data.Write(name, "x"), StorageError) << name;
        EXPECT_THROW(data.PathOf(name), StorageError) << name;
    }
    EXPECT_EQ(DataFolder(place.path).ReadText("secret"), "mine");
    EXPECT_THAT(data.List(), ElementsAre("inside"));
}

TEST(DataFolder, FollowsNoLinks) {
    TemporaryFolder place;
    DataFolder outside(place / "outside"), data(place / "data");
    outside.Write("precious", "mine");
    data.Write("own", "");
    // Needed twice: the first pair of links is removed by Delete, the second by Clear.
    auto link = [&] {
        fs::create_directory_symlink(outside.Path(), place / "data/folder");
        fs::create_symlink(outside.PathOf("precious"), place / "data/file");
    };
    link();
    EXPECT_FALSE(data.ReadText("file"));
    EXPECT_FALSE(data.ReadText("folder/precious"));
    EXPECT_THAT(data.List("folder"), ElementsAre());
    EXPECT_THROW(data.Write("folder/new", "x"), StorageError);
    EXPECT_FALSE(data.Delete("folder/precious"));
    // Writing replaces the link by a file of its own and doesn't write through to "precious".
    data.Write("file", "in place of the link");
    EXPECT_EQ(data.ReadText("file"), "in place of the link");
    EXPECT_TRUE(data.Delete("file"));
    // Only the link goes; the folder it points to keeps its content, as the last lines check.
    EXPECT_TRUE(data.Delete("folder"));
    link();
    data.Clear();
    EXPECT_TRUE(fs::is_empty(data.Path()));
    EXPECT_EQ(outside.ReadText("precious"), "mine");
    EXPECT_THAT(outside.List(), ElementsAre("precious"));
}

TEST(DataFolder, RefusesToClearWhatIsNotItsOwn) {
    TemporaryFolder place;
    DataFolder(place / "users/ada/app").Write("file", "x");
    fs::create_directory_symlink(place / "users/ada/app", place / "link");
    const std::string oldHome = getenv("HOME") ? getenv("HOME") : "";
    // Makes users/ada the home folder for this test, so that Clear can be seen to refuse it
    // without touching the real one.
    setenv("HOME", (place / "users/ada").c_str(), 1);
    // The root, the home folder and a folder above it, each also in disguise: "/usr/.." is the
    // root, "app/.." is the home folder, and the link leads to a folder that could be cleared
    // under its real path.
    for (const std::string& path : {""s, "/"s, "//"s, "/usr/.."s, place / "users/ada", place / "users/ada/app/..",
                                    place / "users", place / "link", place / "link/"})
        EXPECT_THROW(DataFolder(path).Clear(), StorageError) << path;
    EXPECT_TRUE(fs::exists(place / "users/ada/app/file"));
    DataFolder(place / "users/ada/app").Clear();
    EXPECT_TRUE(fs::is_empty(place / "users/ada/app"));
    // Clearing a folder that doesn't exist is no error.
    DataFolder(place / "never made").Clear();
    setenv("HOME", oldHome.c_str(), 1);
}

TEST(DataFolder, ReadersSeeWholeFilesWhileOthersWrite) {
    TemporaryFolder place;
    DataFolder data(place.path);
    data.Write("file", std::string(100'000, 'a'));
    std::vector<std::thread> writers;
    for (char letter : {'b', 'c', 'd'})
        writers.emplace_back([&data, letter] {
            for (int i = 0; i < 30; ++i) data.Write("file", std::string(100'000, letter));
        });
    for (int i = 0; i < 200; ++i) {
        // The file must be there at every moment, also while a writer is replacing it.
        std::string text = *data.ReadText("file");
        // The first letter tells whose text it is; a mix of two writers or a cut text would differ
        // from the full string.
        ASSERT_EQ(text, std::string(100'000, text[0]));
    }
    for (std::thread& writer : writers) writer.join();
    // Only "file" may remain, with no temporary files from the 90 writes.
    EXPECT_EQ(std::distance(fs::directory_iterator(place.path), {}), 1);
}

TEST(DataFolder, KeepsTheOldFileOnAFullDisk) {
    TemporaryFolder place;
    DataFolder data(place.path);
    data.Write("file", "old");
    SmallDisk disk(1000);
    // 5000 bytes don't fit under the limit of 1000. The old text survives only if the new one
    // isn't written straight over it.
    EXPECT_THROW(data.Write("file", std::string(5000, 'x')), StorageError);
    EXPECT_EQ(data.ReadText("file"), "old");
    EXPECT_EQ(std::distance(fs::directory_iterator(place.path), {}), 1);
}

TEST(FileName, KeepsOnlyWhatIsSafe) {
    // Works byte by byte: the é in UTF-8 has two bytes and becomes two underscores. Leading dots
    // are replaced but later ones stay, so "../../etc/passwd" begins with three underscores, for
    // two dots and a slash, and then keeps its second "..". An empty name becomes "_", and long
    // ones end after 100 characters.
    const std::pair<std::string, std::string> cases[] = {
        {"Champ_12-a.PNG", "Champ_12-a.PNG"},
        {"../../etc/passwd", "___.._etc_passwd"},
        {"..", "__"},
        {".hidden", "_hidden"},
        {"a b\0c\xc3\xa9"s, "a_b_c__"},
        {"", "_"},
        {std::string(300, 'x'), std::string(100, 'x')},
    };
    for (const auto& [text, name] : cases) EXPECT_EQ(SafeFileName(text), name);
}
