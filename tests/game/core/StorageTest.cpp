/*
 * Pins down what saved values and files look like when read back, including after a restart.
 * Values go through ReaderWriter by key and files through FileHelper by folder and name. A second
 * TestApp on the same TestFolder plays the next start of the game, so it sees only what had
 * reached the disk.
 */
#include "engine/data/Record.h"
#include "engine/device/Device.h"
#include "engine/picture/Picture.h"
#include "engine/render/Texture.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/FileHelper.h"
#include "game/core/storage/ReaderWriter.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace common;
using namespace core;

namespace {

struct Skin {
    std::string name;
    int level = 0;
    bool operator==(const Skin&) const = default;
};
// Lists the fields that are stored; one left out here would come back with its default and fail
// the comparison.
RECORD(Skin, name, level)

}

TEST(ReaderWriter, AMissingKeyIsNoError) {
    TestApp app;
    // The second argument isn't returned for a missing key: the text is None. A number comes back
    // as 0 and a record pointer as empty, while GetBool does give its fallback.
    EXPECT_TRUE(ReaderWriter::GetData("name", "Ann").IsNone());
    EXPECT_EQ(ReaderWriter::GetData<int64_t>("count"), 0);
    EXPECT_FALSE(ReaderWriter::GetData<std::shared_ptr<Skin>>("skin"));
    EXPECT_TRUE(ReaderWriter::GetBool("seen", true));
}

TEST(ReaderWriter, KeepsEachKindInItsForm) {
    TestApp app;
    ReaderWriter::SetBool("seen", true);
    EXPECT_EQ(ReaderWriter::GetInt("seen"), 1);
    // A bool is kept as an int, and only 1 reads as true here: 2 gives false even though the
    // fallback is true.
    ReaderWriter::SetInt("seen", 2);
    EXPECT_FALSE(ReaderWriter::GetBool("seen", true));

    // SaveData writes a bool as the text "true", not as the int that SetBool writes, so each must
    // be read with its own partner.
    ReaderWriter::SaveData("listed", true);
    EXPECT_EQ(ReaderWriter::GetData("listed"), "true");
    EXPECT_TRUE(ReaderWriter::GetData<bool>("listed"));

    ReaderWriter::SaveData("skin", Skin{"gold", 3});
    EXPECT_EQ(ReaderWriter::GetData<Skin>("skin"), (Skin{"gold", 3}));
    // The stored text "null" reads as an empty pointer, not as a Skin with default fields.
    ReaderWriter::SaveData("skin", "null");
    EXPECT_FALSE(ReaderWriter::GetData<std::shared_ptr<Skin>>("skin"));
    // An empty text is a stored value: it comes back as it is, and neither None nor the second
    // argument takes its place.
    ReaderWriter::SaveData("skin", "");
    EXPECT_EQ(ReaderWriter::GetData("skin", "other"), "");
}

TEST(ReaderWriter, TextsAreOnDiskAtOnce) {
    TestFolder home;
    TestApp app(home);
    ReaderWriter::SaveData("ids", std::vector{1, 2});
    // A list isn't on disk right after the save, unlike a plain text, so code that needs it after
    // a sudden end can't count on SaveData alone.
    EXPECT_FALSE(TestApp(home)([] { return ReaderWriter::HasData("ids"); }));
    ReaderWriter::SaveData("name", "Ann");
    EXPECT_EQ(TestApp(home)([] { return ReaderWriter::GetData("name"); }), "Ann");
}

TEST(ReaderWriter, ALogOutKeepsTheAnalyticsDeviceIdOnlyAndIsOnDisk) {
    for (bool known : {true, false}) {
        TestFolder home;
        TestApp app(home);
        if (known) ReaderWriter::SaveData("STRELL_DEVICE_ID_KEY", "d-1");
        ReaderWriter::SaveData("user", "Ann");
        ReaderWriter::DeleteAllExceptStrellDeviceId();
        // Opened while the first app is still alive, so nothing from an orderly end can help: the
        // deletion itself must have been written out.
        TestApp next(home);
        EXPECT_FALSE(ReaderWriter::HasData("user"));
        // Without a known id the key must stay absent. Saving it back as an empty text would fail
        // here, as that differs from None.
        EXPECT_EQ(ReaderWriter::GetData("STRELL_DEVICE_ID_KEY"), known ? Text("d-1") : Text::None());
    }
}

TEST(FileHelper, KeepsRecordsBytesAndPictures) {
    TestApp app;
    FileHelper::WriteTextFile(Skin{"gold", 3}, "NftData", "skin.json");
    EXPECT_EQ(FileHelper::ReadTextFile<Skin>("NftData", "skin.json"), (Skin{"gold", 3}));
    FileHelper::DeleteFile("NftData", "skin.json");
    // Reading a deleted file gives an empty result that can be tested, not an exception.
    EXPECT_FALSE(FileHelper::ReadTextFile<Skin>("NftData", "skin.json"));

    Bitmap picture(2, 1, {9, 8, 7, 255});
    FileHelper::SaveTextureAsPNG(Texture(picture), Constant::PROFILE_PIC_DIR, "profile.png");
    // PNG loses nothing, so the decoded picture must equal the first one pixel by pixel.
    EXPECT_EQ(DecodePicture(FileHelper::ReadByteFile(Constant::PROFILE_PIC_DIR, "profile.png").value()), picture);
}

TEST(FileHelper, SaysWhatIsMissing) {
    TestApp app;
    EXPECT_FALSE(FileHelper::HasFile("profile_pic", "profile.gif"));
    EXPECT_TRUE(app.Logged("Directory does not exist " + Device::Current->home + "/data/profile_pic"));
    // Writing no bytes still creates the folder and the file. From here on a wrong name is
    // reported as a missing file instead of a missing directory.
    FileHelper::WriteByteFile({}, "profile_pic", "profile.png");
    EXPECT_TRUE(FileHelper::HasFile("profile_pic", "profile.png"));
    EXPECT_FALSE(FileHelper::HasFile("profile_pic", "profile.gif"));
    app.Step(0);
    EXPECT_TRUE(app.Logged("File does not exist profile_pic/profile.gif"));
}
