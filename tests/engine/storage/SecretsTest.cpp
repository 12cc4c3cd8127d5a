/*
 * Checks that secrets can be encrypted and read back under their name, and that wrong, changed or
 * lost data gives an empty answer, not an exception. The key lies in the same folder, so a new
 * Secrets object there can open what an earlier one encrypted.
 */
#include "engine/storage/Secrets.h"

#include <fstream>

#include "tests/engine/storage/SmallDisk.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/Test.h"

using namespace engine;
namespace fs = std::filesystem;

namespace {

std::pair<std::string, std::string> Split(const std::string& encrypted) {
    // Exactly one comma, even when the text has some itself, since it parts the cipher from the
    // iv.
    EXPECT_EQ(std::count(encrypted.begin(), encrypted.end(), ','), 1);
    size_t comma = encrypted.find(',');
    return {encrypted.substr(0, comma), encrypted.substr(comma + 1)};
}

}

TEST(Secrets, OpenOnlyUnderTheirAliasAndUnchanged) {
    TemporaryFolder folder;
    for (const std::string text : {"", "a token, with a comma", "\xc3\xa9"}) {
        auto [cipher, iv] = Split(Secrets(folder.path).Encrypt("tokens", text).value());
        Secrets later(folder.path);
        EXPECT_EQ(later.Decrypt("tokens", cipher, iv), text);
        // The alias is bound to the cipher, so even a similar name doesn't open it.
        EXPECT_FALSE(later.Decrypt("token", cipher, iv));
        EXPECT_FALSE(later.Decrypt("tokens", cipher, ""));
        EXPECT_FALSE(later.Decrypt("tokens", "no base64!", iv));
        // Still valid base64, so the change must be noticed by the decryption, also for the empty
        // text.
        cipher[0] = cipher[0] == 'A' ? 'B' : 'A';
        EXPECT_FALSE(later.Decrypt("tokens", cipher, iv));
    }
}

TEST(Secrets, LieUnreadableInOwnerOnlyFiles) {
    TemporaryFolder folder;
    ASSERT_TRUE(Secrets(folder.path).Set("password", "open sesame"));
    EXPECT_EQ(Secrets(folder.path).Get("password"), "open sesame");
    // Goes through every file in the folder, the one with the key included.
    for (const fs::directory_entry& file : fs::directory_iterator(folder.path)) {
        EXPECT_EQ(file.status().permissions(), fs::perms::owner_read | fs::perms::owner_write) << file.path();
        std::ifstream stream(file.path());
        EXPECT_EQ(std::string(std::istreambuf_iterator<char>(stream), {}).find("sesame"), std::string::npos);
    }
    Secrets(folder.path).Delete("password");
    EXPECT_FALSE(Secrets(folder.path).Get("password"));
}

TEST(Secrets, AreAbsentWhenTheKeyIsLostAndCanBeSetAnew) {
    TemporaryFolder folder;
    Secrets secrets(folder.path);
    secrets.Set("password", "old");
    for (const char* damaged : {"", "short"}) {
        // Overwrites the key with one that is empty or too short; the secret then counts as
        // absent.
        std::ofstream(folder / "key") << damaged;
        EXPECT_FALSE(secrets.Get("password"));
    }
    fs::remove(folder / "key");
    EXPECT_FALSE(secrets.Get("password"));
    // With the key gone, Set makes a new one. The old secret can't be read again.
    EXPECT_TRUE(secrets.Set("password", "new"));
    EXPECT_EQ(secrets.Get("password"), "new");
}

TEST(Secrets, AreRefusedWhenTheKeyCanNotBeKept) {
    TemporaryFolder folder;
    // No file can grow beyond 10 bytes, too few for the key. Encrypting anyway would give data
    // that no later run could open.
    SmallDisk disk(10);
    EXPECT_FALSE(Secrets(folder.path).Encrypt("tokens", "text"));
    EXPECT_FALSE(Secrets(folder.path).Set("password", "text"));
}
